/*
 * Draws the cards of restaurants and the heads of worlds, and decides where a tap on them leads. A
 * restaurant card takes its status from GameSetting, raises it to Complete when the keys suffice,
 * and then either plays on, visits the restaurant or has WorldMap show a notice through the
 * ClickItemLockRes event. A world head offers the download of map 2 while it is absent. WorldMap
 * sets the ids, which must be in place before OnCreated reads them.
 */
#include "game/map/hub/WorldCards.h"

#include "game/app/download/DownloadBundleMap.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/hub/WorldMap.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

COMPONENT(ItemWorldMap, Component);
COMPONENT(ItemSeparateWorld, Component);

namespace {
using enum StatusRes;
constexpr int lockedPicture = 10, comingPicture = 11;

// A map that has to be fetched first makes its world the current one when it has arrived.
void TravelTo(int world) {
  if (world == 2) UIController::Instance->LoadingMap(GameConstan::id_map2);
  if (world == 1 || GameSetting::HasMap2()) UIMapHandle::Instance->LoadingMap(world);
}
}  // namespace

// ---- A restaurant ----

void ItemWorldMap::OnCreated() {
  btnItem->onClick.Add(*this, [this] { ClickItem(); });
  SetStatus();
}

void ItemWorldMap::SetStatus() {
  status =
      IDRes == GameConstan::IDRes9 ? Commingsoon : StatusRes(GameSetting::StatusAllRes.at(size_t(IDRes)));
  UpdateUI();
}

void ItemWorldMap::UpdateUI() {
  const int keys = GameSetting::GetCurrentKeyRes(IDRes), needed = countKeyRes[IDRes];
  // Complete is worked out here: restaurant 2 needs 20 keys, so an unlocked one with 20 becomes
  // complete. A locked one stays locked, however many keys there are.
  if (status == Unlock && keys >= needed) status = Complete;
  const bool reached = status == Unlock || status == Complete;
  const size_t look = reached ? size_t(status) : 0;
  // Restaurant 3 takes picture 3 once reached, picture 10 while locked, and one still to come
  // takes 11. The list must reach that far, since at() throws beyond its end.
  imgRes->SetSprite(lstImgIconRes.at(size_t(reached          ? IDRes
                                            : status == Lock ? lockedPicture
                                                             : comingPicture)));
  imgRes->SetNativeSize();
  imgBgHeader->SetSprite(lstImgHeader.at(look));
  imgBGProgress->SetSprite(lstImgBGProgress.at(look));
  imgBGItem->SetSprite(lstImgBgItem.at(look));
  obProgressLocked->SetActive(!reached);
  obHeaderPro->SetActive(status == Unlock);
  obComPlete->SetActive(status == Complete);
  obProgress->SetActive(status != Commingsoon);
  txtComingsoon->object().SetActive(status == Commingsoon);
  object().scale = Vec2{1, 1} * (status == Unlock ? 1 : 0.95f);
  if (status == Unlock)
    for (const Ref<Object>& part : obChid) part->pos.y += 10;

  txtNameRes->SetText(Trim(GameData::RestaurantName[IDRes]));
  txtProgress->SetText(Cat(keys, "/", needed));
  progressBar->SetNow(0);
  // The bar is emptied first and filled by a timer. The share is capped, so 45 keys of 30 give 1.
  After("Fill", 0, [=, this] { progressBar->value = std::min(float(keys) / float(needed), 1.f); });
}

void ItemWorldMap::ClickItem() {
  Click();
  // The payload chooses the words of the notice: true for locked, false for still to come.
  if (status == Lock || status == Commingsoon)
    return EventDispatcher::instance.Dispatch(EventName::ClickItemLockRes, status == Lock);
  if (WorldMap::IsDownloading()) return;
  if (status == Unlock) Enter();
  else Visit();
}

void ItemWorldMap::Enter() {
  if (LevelsOf(IDRes).world == 1 || GameSetting::IDWorldMap == 2) WorldMap::Instance->PlayCurrentLevel();
  else if (GameSetting::HasMap2()) TravelTo(2);
  else WorldMap::Instance->CloneWorld2->SetActiveHand(true);
}

void ItemWorldMap::Visit() {
  const int world = LevelsOf(IDRes).world;
  ManageLevel::Instance->ChooseRes(IDRes);
  if (world != GameSetting::IDWorldMap) TravelTo(world);
  WorldMap::Instance->Hide();
}

// ---- A world ----

void ItemSeparateWorld::OnCreated() {
  btnDownload->onClick.Add(*this, [this] { DownBundleMap(); });
  btnWorld->onClick.Add(*this, [this] {
    if (IDMap == 3) EventDispatcher::instance.Dispatch(EventName::ClickItemLockRes, false);
  });
  UpdateUI();
}

void ItemSeparateWorld::UpdateUI() {
  txtWorld->SetTerm(Cat("Mapname_", IDMap));
  imgWorld->SetSprite(Cat("Worlds/world_", IDMap));
  txtComingSoon->object().SetActive(IDMap == 3);
  btnDownload->object().SetActive(IDMap == 2 && !GameSetting::HasMap2() && !WorldMap::IsDownloading());
}

void ItemSeparateWorld::SetActiveHand(bool shown) {
  if (AnimHand) AnimHand->SetActive(shown);
}

void ItemSeparateWorld::DownBundleMap() {
  // The button's conditions are checked again at the tap, as they may have changed since it was
  // drawn.
  if (IDMap != 2 || GameSetting::HasMap2() || WorldMap::IsDownloading()) return;
  EventDispatcher::instance.Dispatch(EventName::ChangeActiveHandNewWorld);
  if (!GameConstan::HasInternet()) return UIController::Instance->InitUINoInternetEvent();
  UIController::Instance->InitDownloadBundle();
  UpdateUI();
  SetActiveHand(false);
  lockDownload->SetActive(true);
  // InitDownloadBundle comes earlier because the Instance used here belongs to the popup it opens.
  DownloadBundleMap::Instance->SetIndexDowload(1);
  DownloadBundleMap::Instance->StartDownloadMap2("Navigation");
}
