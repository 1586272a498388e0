/*
 * Builds the strip of restaurant cards and world heads, pages it between worlds 1 and 2 and shows
 * the notice for cards that lead nowhere. OnCreated fills the strip, and OnStarted arranges it and
 * moves it to the current world's page, as positions are needed for that. From then on a timer
 * keeps idWorldMap in step with what the player scrolls into view. While a download runs, neither
 * the close button nor PlayCurrentLevel closes the list.
 */
#include "game/map/hub/WorldMap.h"

#include "engine/controls/Layout.h"
#include "game/app/download/DownloadBundleMap.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"

COMPONENT(WorldMap, PopupBase);

void WorldMap::OnCreated() {
  Instance = this;
  EventDispatcher::instance.AddListener(EventName::ClickItemLockRes, {this, &WorldMap::ShowNoticeLock});
  btnNext->onClick.Add(*this, [this] { NextWorld(); });
  btnBack->onClick.Add(*this, [this] { BackWorld(); });
  btnClose->onClick.Add(*this, [this] { OnclickBtnClose(); });
  btnCloseNotice->onClick.Add(*this, [this] { CloseNoticeLock(); });
  idWorldMap = GameSetting::IDWorldMap;
  UpdateUI();
  InitItemWorld();
}

void WorldMap::OnStarted() {
  Layout::Arrange(*content);
  content->pos.x = -WayTo(idWorldMap);
  Every("CheckcurrentWorld", 1, 0.2f, [this] { CheckcurrentWorld(); });
}

// In their order: each card learns from the one before it whether it is reached.
void WorldMap::InitItemWorld() {
  for (int restaurant : GameConstan::lstIdRestaurant) {
    // The head of world 2 goes in just before its first restaurant, so lstIdRestaurant must name
    // the restaurants of world 1 first. The check on CloneWorld2 keeps it to one head.
    if (!CloneWorld2 && LevelsOf(restaurant).world == 2) CloneWorld2 = AddHeader(2);
    Object& card = cardTemplate->Copy(content.Get());
    card.SetName(Cat("Card", restaurant));
    ItemsWorldMap.push_back(card.Need<ItemWorldMap>());
    ItemsWorldMap.back()->SetIDes(restaurant);
    card.SetActive(true);
  }
  CloneWorld3 = AddHeader(3);
}

Ref<ItemSeparateWorld> WorldMap::AddHeader(int world) {
  Object& copy = headerTemplate->Copy(content.Get());
  copy.SetName(Cat("World", world));
  copy.Need<ItemSeparateWorld>().SetID(world);
  copy.SetActive(true);
  return copy.Need<ItemSeparateWorld>();
}

// ---- Pages ----

float WorldMap::WayTo(int world) const {
  // Measured from the first child: heads at 100 and 2100 give a way of 2000.
  return world == 1 ? 0 : CloneWorld2->object().LocalPos().x - content->Child(0).LocalPos().x;
}

void WorldMap::TurnTo(int world) {
  Click();
  idWorldMap = world;
  UpdateUI();
  // ScrollTo gets a share of the scrollable way. With a strip of 5000, a view of 1000 and a way of
  // 2000 that is 0.5.
  turning_ = viewPort->ScrollTo(WayTo(world) / (content->Size().x - viewPort->object().Size().x), 0.5f);
}

void WorldMap::CheckcurrentWorld() {
  // During a turn the old page may still be in view, and the check would set the title back.
  if (turning_.IsOn()) return;
  const Object& view = viewPort->object();
  // The third card decides: while its origin lies in the view, the page is world 1. There must be
  // at least three cards.
  idWorldMap = view.Bounds().Has(ItemsWorldMap[2]->object().Convert({}, view)) ? 1 : 2;
  UpdateUI();
}

void WorldMap::UpdateUI() {
  txtIDWorld->SetTerm(Cat("Mapname_", idWorldMap));
  btnBack->object().SetActive(idWorldMap > 1);
  btnNext->object().SetActive(idWorldMap == 1);
}

// ---- The notice ----

void WorldMap::ShowNoticeLock(const Payload& payload) {
  const bool locked = payload.As<bool>();
  txtHeaderNotice->SetTerm(locked ? "RestaurantLocked1" : "Coming soon");
  txtcontentNotice->SetTerm(locked ? "RestaurantLocked2" : "ContentComingsoon");
  txtbtnNotice->SetTerm(locked ? "Play" : "OK");
  // The button means something else for each kind of notice; without clearing, earlier handlers
  // would run too.
  btnPlay->onClick.Clear();
  btnPlay->onClick.Add(*this, [this, locked] { locked ? ClickPlayNotice() : ClickOKNotice(); });
  obPopupNoticeLock->SetActive(true);
}

void WorldMap::ClickPlayNotice() {
  ClickOKNotice();
  PlayCurrentLevel();
}

void WorldMap::ClickOKNotice() {
  Click();
  obPopupNoticeLock->SetActive(false);
}

void WorldMap::CloseNoticeLock() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  obPopupNoticeLock->SetActive(false);
}

// ---- Closing ----

bool WorldMap::IsDownloading() { return bool(DownloadBundleMap::Instance); }

void WorldMap::PlayCurrentLevel() {
  if (IsDownloading()) return;
  // The list closes and the bars return before the level is shown.
  Hide();
  ManageLevel::Instance->AutoShowLevelKey();
}

void WorldMap::OnclickBtnClose() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  if (!IsDownloading()) Hide();
}

void WorldMap::Hide() {
  MapBars::Show();
  PopupBase::Hide();
}
