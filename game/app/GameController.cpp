/*
 * Outlives the scenes and turns events of a level into pictures that move over its canvas. Each
 * SwitchScene stops the running sequences and looks up the canvas and cameras again. Prices,
 * dishes and likes are copied onto the canvas and pass through EffectCV, which sends
 * CompCoinFoodGamePlay on arrival; tips stay in place and send it themselves. A copy can vanish
 * with its level during a wait, so the sequences hold it by Ref and test it before they touch it
 * again.
 */
#include "game/app/GameController.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Scenes.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/Stamp.h"
#include "game/level/TopBar.h"
#include "game/levelflow/TableEffects.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/effects/EffectController.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/motion/Placing.h"

COMPONENT(GameController, Component);

void GameController::OnCreated() {
  SingletonPersistent::OnCreated();
  // A second instance must not listen as well, or each tip would be counted and shown twice.
  if (Instance != this) return;
  EventDispatcher& events = EventDispatcher::instance;
  events.AddListener(EventName::SwitchScene, {this, &GameController::LoadCanvas});
  events.AddListener(EventName::InitCoinTips, {this, &GameController::InitCoinTips});
  events.AddListener(EventName::InitCoinPrice, {this, &GameController::InitCoinPriceFood});
  events.AddListener(EventName::InitDishDW, {this, &GameController::InitDishDW});
  events.AddListener(EventName::FlyLikeGameplay, {this, &GameController::InitLikeFly});
  events.AddListener(EventName::ChangeSizeMainCamera, {this, &GameController::ChangeSizeMainCamera});
  events.AddListener(EventName::ActionCompHideEventReward,
                     {this, &GameController::ActionCompHideEventReward});
  CheckLastTimeLogin();
  Preferences::Delete("CurentItemSpecial");
}

void GameController::OnStarted() {
  LoadCanvas();
  GetCurrentUserData();
}

void GameController::CheckLastTimeLogin() {
  constexpr Stamp day{"LAST_TIME_LOGIN_1"};
  GameSetting::CheckCurrentDay();
  if (day.IsToday()) return;
  {
    // Groups the stamp of the day with its resets, so that the day is not noted as begun while its
    // free things are still used up. If the day does not turn, neither the resets nor the event
    // follow.
    SaveTransaction together;
    if (!day.TurnDay()) return;
    GameSetting::ResetVariableNewDay();
  }
  // Sent after the block has closed, so listeners already see the values of the new day.
  EventDispatcher::instance.Dispatch(EventName::NewDay);
}

// ---- Scenes ----

void GameController::LoadCanvas() {
  // Catches a midnight that passes while the app stays open, which OnAppResumed would not notice.
  CheckLastTimeLogin();
  StopSequences();
  // In a decoration scene canvas and MainCamera keep their former values; only the decoration's
  // references are looked up.
  if (IsDecoration(Scenes::CurrentNumber())) LoadCameraCanvasDecorate();
  else FindCanvas();
}

void GameController::FindCanvas() {
  canvas = Object::FindAny("Canvas");
  MainCamera = Object::FindAny("Main Camera");
}

void GameController::LoadCameraCanvasDecorate() {
  if (GameData::OnGetLevel(1) < 4) return;
  CameraCanvasDecorate = Object::FindAny("DecorateCameraCanvas");
  if (!CameraCanvasDecorate) return;
  // Camera and canvas are found by their position among the children, so their order in the scene
  // must stay as it is.
  CameraDecorate = CameraCanvasDecorate->Child(0);
  CanvasDecorate = CameraCanvasDecorate->Child(2);
}

void GameController::ReLoadCameraCanvas() {
  StopSequences();
  Run(IEReloadCameraCanvas());
}

Sequence GameController::IEReloadCameraCanvas() {
  // Waits until the old canvas is destroyed, as FindAny could otherwise return it again. With no
  // canvas known, the wait ends at once.
  co_await Until([old = canvas] { return !old; });
  if (Scenes::Current() == "DownloadData") co_return;
  FindCanvas();
  LoadCameraCanvasDecorate();
}

void GameController::ChangeSizeMainCamera(const Payload& size) {
  // Also in a scene without this camera: the thanks for a purchase wait for it before they close.
  GameSetting::isMinSizeCamera = size.As<int>() == GameSetting::MinSizeCamera;
  if (Camera* camera = MainCamera ? MainCamera->Get<Camera>() : nullptr) camera->size = float(size.As<int>());
}

// ---- What is earned in a level ----

Object& GameController::Place(const Ref<Object>& item, Vec2 place) const {
  Object& copy = item->Copy(canvas.Get());
  // Stays hidden until its sequence shows it, so nothing flashes up during the first wait.
  copy.SetActive(false);
  copy.SetWorldPos(place);
  return copy;
}

void GameController::InitCoinTips(const Payload& tips) {
  if (!canvas) return;
  const auto [amount, place, atMachine] = tips.As<CoinTips>();
  // Added at once, while the event that counts the tip for the goal comes seconds later and is
  // lost if the level ends first.
  GameSetting::Coins_Tip += amount;
  Object& item = Place(coinItem, place);
  item.Need<ItemCoinTipDW>().txtNumCoinTips->SetText(Cat("+", amount));
  Run(AnimationCoinTips(item, amount, atMachine));
}

// Tips stay where they fall. Like all that is earned, they may go with their level while this waits.
Sequence GameController::AnimationCoinTips(Ref<Object> item, int amount, bool atMachine) {
  // Points into the item, so it may be used only after a test that the item still exists.
  ItemCoinTipDW& coins = item->Need<ItemCoinTipDW>();
  const bool taught = GameSetting::HasTutorial("TUTORIAL_TIPS");
  if (AudioManage* audio = AudioManage::instance.Get())
    taught ? audio->PlayGetCoins() : audio->PlayClickCoin();
  item->SetActive(true);
  coins.imgCoin->object().SetActive(false);
  coins.RunAnimCoinTips(amount < 2, atMachine);
  // The first tip is frozen after a second so that the tutorial can point at it. The 0.3 seconds
  // give the tutorial time to begin; otherwise the wait for its end could pass immediately. Such a
  // tip stays at least 1 + 0.3 + 3 = 4.3 seconds, a later one 3.
  if (!taught) {
    co_await Seconds(1);
    if (!item) co_return;
    coins.animcoinTips->timeScale = 0;
    positionTips = item->WorldPos();
    MoreTutorialBase::Start(TypeMoreTutorial::TutorialTips);
    co_await Seconds(0.3);
    co_await Until([] { return !TutorialManage::IsRunning(); });
    if (!item) co_return;
    coins.animcoinTips->timeScale = 1.1f;
  }
  co_await Seconds(3);
  if (!item) co_return;
  if (GameSetting::Type_Level == 1)
    EventDispatcher::instance.Dispatch(EventName::CompCoinFoodGamePlay, amount);
  item->Destroy();
}

void GameController::InitCoinPriceFood(const Payload& price) {
  if (!canvas) return;
  const auto [amount, place] = price.As<CoinPrice>();
  Object& item = Place(coinItem, place);
  const ItemCoinTipDW& coins = item.Need<ItemCoinTipDW>();
  // The template is shared with the tips, whose texts a price does not need.
  coins.txtTips->object().SetActive(false);
  coins.txtNumCoinTips->object().SetActive(false);
  Run(WaitShowCoinTips(item, coins.imgCoin->object(), amount));
}

void GameController::InitDishDW(const Payload& place) {
  if (!canvas) return;
  Object& item = Place(dishItem, place.As<Vec2>());
  const ItemPlusDishDW& dish = item.Need<ItemPlusDishDW>();
  dish.txtNumDish->object().SetActive(false);
  Run(WaitShowCoinTips(item, dish.imgDish->object(), 1));
}

Sequence GameController::WaitShowCoinTips(Ref<Object> item, Ref<Object> picture, int amount) {
  co_await Seconds(0.9);
  if (!item) co_return;
  // Read before the scale is set to zero, because the pop needs it as its base and returns to it.
  const Vec2 rest = picture->scale;
  picture->scale = {};
  item->SetActive(true);
  picture->SetActive(true);
  ScaleThrough(*picture, rest, {1.15f, 0.9f, 1.05f, 0.95f, 1}, 0.1f, Ease::Linear);
  co_await Seconds(0.6);
  if (item) EffectCV(*item, *picture, amount);
}

void GameController::InitLikeFly(const Payload& like) {
  if (!canvas) return;
  const Object& picture = *like.As<Ref<Object>>();
  Object& copy = picture.Copy(canvas.Get());
  Lift(copy, SortingLayer::Popup, 2);
  copy.SetActive(true);
  // Set in world coordinates, since the copy hangs below the canvas and not below the original's
  // parent.
  copy.SetWorldPos(picture.WorldPos());
  Run(AnimationLikeFly(copy));
}

Sequence GameController::AnimationLikeFly(Ref<Object> like) {
  const Vec2 rest = like->scale;
  co_await Seconds(0.3);
  if (!like) co_return;
  like->pos.y -= 15;
  ScaleThrough(*like, rest, {3.2f, 2.5f, 2.8f, 1}, 0.2f);
  co_await Seconds(0.8);
  // Item and picture are the same object here, so what flies is also what gets destroyed on
  // arrival.
  if (like) EffectCV(*like, *like, 1);
}

// Flies to the goal, which counts it on arrival.
void GameController::EffectCV(Object& item, Object& picture, int amount) {
  if (!TopBar::instance) return;
  const Vec2 from = picture.WorldPos(), to = TopBar::instance->posEffect->WorldPos();
  Tween::MoveWorld(picture, to, 0.3f).OnEnd([&item, amount] {
    EventDispatcher::instance.Dispatch(EventName::CompCoinFoodGamePlay, amount);
    item.Destroy();
  });
  // Comes after the flight has been started, so without effects only the trails are missing and
  // the amount still counts. The trails share its ends and its 0.3 seconds to keep pace with it.
  if (!EffectController::Instance) return;
  for (const char* trail : {EffectName::EffectLineLight, EffectName::EffectFollowLineV2})
    if (Object* shown = EffectController::Instance->MoveEffectDotween(trail, from, to, 0.3f, 0, {}))
      Lift(*shown, SortingLayer::Popup, 1);  // behind the pause, as what it follows
}

void GameController::AnimNotice(Object& badge) {
  // A badge already in motion is left alone, so repeated calls do not pile up bounces.
  if (!Tween::IsOn(badge)) Bounce(badge, 1.1f);
}
