/*
 * Draws a row of the missions and leads a tap on its button through to the chooser. ClickDoit
 * compares the cards owned with the price, then either opens the ticket popup or runs Begin, which
 * waits for FlyCard, slides the row away and selects the item. Nothing is deducted on this path:
 * the remaining count is passed along only for display. FlyingCard, held in MissionController,
 * spans the whole walk and blocks another tap.
 */
#include "game/decoration/itemmission.h"

#include "engine/draw/Camera.h"
#include "game/app/GameController.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/MissionController.h"
#include "game/decoration/SelectOptionController.h"
#include "game/decoration/itemDecorate.h"
#include "game/map/hub/TopBarMap.h"
#include "game/shop/ShopController.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(itemmission, Component);

void itemmission::UpdateUI(std::string_view, std::string_view Numcard) {
  txtNumberCard->SetText(Numcard);
  const bool second = DecorateController::Instance->IDDecorate == 2;
  txtHeader->SetTerm(Cat(second ? "Decorate2/" : "Decorate/MissionContent", ID));
}

void itemmission::LoadIcon() {
  nameIcon = DecorateController::Instance->SpriteOf(ID, 2) + "_avar";
  imgIcon->SetSprite(nameIcon);
  imgIcon->SetNativeSize();
  imgIcon->object().SetLocalPos({});
  imgIcon->object().scale = {0.6f, 0.6f};
}

void itemmission::ClickDoit() {
  MissionController& missions = *MissionController::Instance;
  if (missions.FlyingCard) return;
  Click();
  // The balance may end at zero. With 5 cards and a price of 3, Begin gets 2; with 2 cards the
  // result is -1 and the ticket popup opens.
  const int left = DataManager::m_DataCurrency.TotalCard - GameSetting::_MissionDecorateData.at(ID).Card;
  if (left >= 0) return void(Run(Begin(left)));
  UIController::Instance->InitMoreTicket();
  missions.Hide();
}

// The card is the canvas's, so it lands also when the missions are closed meanwhile.
Tween itemmission::FlyCard(int cardsLeft) {
  TopBarMap& bar = *TopBarMap::Instance;
  bar.SetCurrentCoinGemBoost(GameConstan::GetCoin(), GameConstan::GetGem(), GameConstan::GetHeart(),
                             cardsLeft);
  Object& card =
      MissionController::Instance->cardEffect->Copy(GameController::Instance->CanvasDecorate.Get());
  card.SetWorldPos(bar.imgCard->WorldPos());
  card.SetActive(true);
  Tween::Scale(card, 0.5f, 1);
  Tween::Spin(card, -360, 1);
  // Scale and spin run beside the jump for the same second, and Begin waits for the jump alone.
  // The callback holds the copy by reference, so nothing else may destroy it before it lands.
  return Tween::Jump(card, imgCard->WorldPos(), Camera::Main().object().WorldPos().y + 8, 1, 1)
      .OnEnd([&card] {
        AudioManage::Play(&AudioManage::PlayCollectKey);
        card.Destroy();
      });
}

Sequence itemmission::Begin(int cardsLeft) {
  const Ref<MissionController> missions = MissionController::Instance;
  missions->FlyingCard = true;
  co_await FlyCard(cardsLeft);
  missions->Viewport->SetEnabled(false);
  co_await Tween::MoveX(object(), object().pos.x + 1000, 0.5f);
  missions->Viewport->SetEnabled(true);
  // The counter of gems leads there meanwhile.
  co_await Until([] { return !UIController::IsOpen<ShopController>(); });
  missions->FlyingCard = false;
  // A trail that already has an entry keeps its beginning.
  InteractionTrail& trail = SelectOptionController::UserinteractDoitChoose;
  if (trail.IsEmpty()) trail.Add("ClickDoit");
  DecorateController::Instance->Item(ID).Select(bundlepack);
}
