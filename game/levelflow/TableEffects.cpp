/*
 * Plays small tweened and skeletal effects on the table and in the street. A tip runs as a
 * sequence, coins first and then the bubble, while a hand effect is a burst of overlapping tweens.
 * ManageAI counts time per frame and shows a random passer-by whenever its interval is over.
 */
#include "game/levelflow/TableEffects.h"

#include <algorithm>

#include "game/core/GameSetting.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/motion/Placing.h"

COMPONENT(ItemCoinTipDW, Component);
COMPONENT(ItemPlusDishDW, Component);
COMPONENT(HandEffect, Component);
COMPONENT(ManageAI, Component);

void ItemCoinTipDW::OnCreated() {
  GameSetting::ChangeUICoin(*imgCoin);
  if (GameSetting::IDWorldMap != 1) animcoinTips->skin = "2";
  animcoinTips->object().SetActive(false);
  bupbble->object().SetActive(false);
}

Sequence ItemCoinTipDW::AnimCoinTips(bool isMin, bool isPosMachine) {
  Object& coins = animcoinTips->object();
  Object& bubble = bupbble->object();
  const int restaurant = GameSetting::IDRestaurant;
  if (restaurant == 8) {
    Lift(coins, SortingLayer::TableTop, 3);
    Lift(bubble, SortingLayer::TableTop, 0);
  } else if (!isPosMachine) {
    Lift(coins, SortingLayer::TableTop, 2);
    Lift(bubble, SortingLayer::TableTop, 2);
  } else if (restaurant <= 3) {
    Lift(coins, SortingLayer::TableTop, restaurant == 1 ? 0 : 2);
    Lift(bubble, SortingLayer::TableTop, 0);
  }
  coins.SetActive(true);
  animcoinTips->timeScale = isMin ? 1.1f : 1.45f;
  animcoinTips->Play(isMin ? "coin_2" : "coin_1");
  const float length = animcoinTips->Length();
  if (GameSetting::HasTutorial("TUTORIAL_TIPS")) {
    co_await Seconds(length);
  } else {
    // The wait is split so that a running tutorial can hold the bubble back. With a length of 2 it
    // is 1.2 + 1 = 2.2 seconds when no tutorial runs.
    co_await Seconds(1.2);
    co_await Until([] { return !TutorialManage::IsRunning(); });
    co_await Seconds(length - 1);
  }
  co_await ShowBubble();
}

Sequence ItemCoinTipDW::ShowBubble() {
  Object& bubble = bupbble->object();
  animcoinTips->object().SetActive(false);
  // The last step below fades this to 0, so it must be restored for another showing.
  bupbble->alpha = 1;
  bubble.SetActive(true);
  ScaleThrough(bubble, {{{1.1f, 0.9f}, 0.1f}, {{0.9f, 1.1f}, 0.1f}, {{1, 1}, 0.1f}}, Ease::Linear);
  // Slightly longer than the three scale steps of 0.1 seconds, so the bubble has settled before it
  // rises.
  co_await Seconds(0.35);
  Tween::MoveY(bubble, bubble.pos.y + 150, 0.3f).SetEase(Ease::Linear);
  co_await Tween::Value(*bupbble, bupbble->alpha, 0, 0.3f).SetEase(Ease::Linear);
}

void HandEffect::OnPlayEffectFood() { ScaleThrough(object(), {{1.1f, 0.05f}, {1, 0.1f}}); }

void HandEffect::OnPlayEffect() {
  if (GameSetting::IDRestaurant < 1 || GameSetting::IDRestaurant > 9) return;
  ScaleThrough(object(), {{{1.1f, 0.95f}, 0.1f}, {{1, 1.2f}, 0.1f}, {{1.1f, 0.95f}, 0.1f}, {{1, 1}, 0.1f}});
  // Turns the remembered local height into the space of pos. With localY 20, a local height of 30
  // and pos.y 500, rest is 490, so a hop begun in the middle of another still ends at the right
  // height.
  const float rest = localY - object().LocalPos().y + object().pos.y;
  Tween::MoveY(object(), rest + 20, 0.05f).Delay(0.1f);
  Tween::MoveY(object(), rest, 0.05f).Delay(0.15f);
}

void ManageAI::Next() {
  if (!LstCus.empty()) LstCus[size_t(Random::Range(0, int(LstCus.size())))]->SetActive(true);
  timeInit = float(Random::Range(10, 15));
}

void ManageAI::OnFrame() {
  time += Clock::Delta();
  // Time keeps adding up while CUS_NUM is zero or less, so somebody may appear in the first frame
  // after it rises.
  if (GameSetting::CUS_NUM <= 0 || time < timeInit) return;
  time = 0;
  Next();
}
