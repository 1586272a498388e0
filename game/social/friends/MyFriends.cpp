/*
 * Builds the popup's rows and switches its tabs. Opening it starts the grow-in animation and
 * InitFriends, which fills the ranking with the player and a fixed rival, fills the list of
 * received lives from GameSetting::LstInfoSend and, a second later, lights the first tab. Rows of
 * both lists come from AddRow; AddCook adds the place on the map. The tabs only show and hide
 * groups, while the Open methods hide the popup and call a page of SocialFriends through LeadTo.
 */
#include "game/social/friends/MyFriends.h"

#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/GameSupportUI.h"
#include "game/data/DataLoginUtils.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/social/SocialResouces.h"
#include "game/social/SocialScreen.h"
#include "game/social/friends/AppRequests.h"
#include "game/ui/Click.h"
#include "game/ui/UIUtils.h"

COMPONENT(FriendsItem, Component);
COMPONENT(MyFriends, PopupBase);

namespace {
// Levels are counted through all worlds.
struct Place {
  int world = 1, level;
};
// Takes off the levels of worlds 1 and 2 as long as the rest exceeds them; world 3 keeps whatever
// is left. If world 1 had 100 levels, 130 would give world 2, level 30.
Place PlaceOf(int level) {
  Place place{1, level};
  while (place.world < 3 && place.level > LevelCount(place.world)) place.level -= LevelCount(place.world++);
  return place;
}
}  // namespace

void FriendsItem::OnEnabled() {
  checkSeclect->object().SetActive(!isDisable);
  if (!isAvataDefault) SocialResouces::ShowFriend(*imgPic, fId);
}

// Ranks 1 to 3 show a medal and no number, 4 and up show the number alone, and 0 shows neither.
void FriendsItem::SetRank(int rank) {
  const bool hasMedal = rank >= 1 && rank <= 3;
  imgRank->object().SetActive(hasMedal);
  if (hasMedal) imgRank->SetSprite(rank == 1 ? sprRank1 : rank == 2 ? sprRank2 : sprRank3);
  txtRank->SetText(hasMedal || rank == 0 ? "" : Cat(rank));
}

// ---- The popup ----

void MyFriends::OnEnabled() {
  Instance = this;
  OnShow();
  InitFriends();
}

void MyFriends::OnShow() {
  BG->scale = {};
  // The alpha goes to 0 first because the tween below takes its start from the current colour.
  imgBlack->SetAlpha(0);
  Tween::Value(*imgBlack, imgBlack->color.a, GameSupportUI::fadeAmount, GameSupportUI::timeClose).RealTime();
  Tween::Scale(*BG, 1, GameSupportUI::timeStart).SetEase(Ease::OutBack).RealTime().OnEnd([this] {
    ShowInboxCount();
  });
}

void MyFriends::OnClose() {
  Click();
  imgBlack->object().SetActive(false);
  // Hide waits for the end of the tween, or the shrinking would not be seen.
  Tween::Scale(*BG, GameSupportUI::endScale, GameSupportUI::timeClose).RealTime().OnEnd([this] { Hide(); });
}

void MyFriends::ShowInboxCount() {
  SetNotiInbox(int(GameSetting::LstInfoSend.size()), int(GameSetting::LstInfoAsk.size()));
}

// Clears the map's mark when nothing is waiting, but never sets it.
void MyFriends::SetNotiInbox(int send, int ask) {
  objNoti->SetActive(send + ask > 0);
  txtNumInbox->SetText(Cat(send + ask));
  if (send + ask < 1) UIMapHandle::SetNotiInbox(false);
}

std::string MyFriends::_getMapName(int level) { return Words::Get(Cat("Mapname_", PlaceOf(level).world)); }
std::string MyFriends::_getLevel(int level, int n) { return Cat(PlaceOf(level).level, "-", n); }

FriendsItem& MyFriends::AddRow(Object& list, const std::string& id, const std::string& name) {
  auto& row = itemFriends->Copy(&list).Need<FriendsItem>();
  row.fId = id;
  row.isAvataDefault = id.empty();
  row.isDisable = true;
  row.txtName->SetText(name);
  // The row is switched on last, so that the id and the flags stand when OnEnabled reads them.
  row.object().SetActive(true);
  return row;
}

FriendsItem& MyFriends::AddCook(const std::string& id, const std::string& name, int level, int stars) {
  FriendsItem& row = AddRow(*target, id, name);
  row.txtMapName->SetText(_getMapName(level));
  row.txtLevel->SetText(_getLevel(level, stars));
  return row;
}

// The rival stands outside the ranking, which leaves the player its first place.
void MyFriends::InitFriends() {
  // The old rows go first, so ShowMe can run this again without doubling them.
  UIUtils::Destroy(target.Get());
  // PlaceOf wants a count through the worlds. With IDWorldMap 2 and OnGetLevel 5 the sum is
  // LevelCount(1) + 5, which it splits back into world 2, level 5.
  const int before = GameSetting::IDWorldMap > 1 ? LevelCount(1) : 0;
  AddCook(DataLoginUtils::GetUserName(), DataLoginUtils::SyncFullName, before + GameData::OnGetLevel(), 1)
      .SetRank(1);
  // The empty id keeps the template's picture. The level splits into world 3, level 90, so the row
  // reads "90-3".
  AddCook("", "Top Chef", LevelCount(1) + LevelCount(2) + 90, 3).SetRank(0);

  UIUtils::Destroy(received.Get());
  for (const RequetsInfo& life : InOrder(GameSetting::LstInfoSend)) {
    FriendsItem& row = AddRow(*received, life.id, life.title);
    row.txtMapName->SetText(life.message);
    row.imgRank->SetSprite("heart");
  }
  noneReceived->SetActive(GameSetting::LstInfoSend.empty());
  Run(OpenFirstTab());
}

Sequence MyFriends::OpenFirstTab() {
  co_await RealSeconds(1);
  objLoad->SetActive(false);
  ShowSend();
}

void MyFriends::LeadTo(void (SocialFriends::*page)()) {
  Hide();
  // The tab clears its Instance when it is disabled; then the popup closes and no page opens.
  if (SocialFriends::Instance) (SocialFriends::Instance.Get()->*page)();
}

// Tab 3 matches none of the groups below, so it lights its button and hides them all.
void MyFriends::ShowTab(size_t tab) {
  Click();
  for (size_t each = 0; each < lstMenu.size(); ++each) {
    lstMenu[each]->SetSprite(each == tab ? sprMenuActive : sprMenuUnActive);
    lstTextMenu[each]->color = Color::Hex(each == tab ? 0xe25700 : 0x283ca9);
  }
  objSend->SetActive(tab == 0);
  objInbox->SetActive(tab == 1);
  objAsk->SetActive(tab == 2);
  lstInbox->SetActive(tab == 1);
  lstSendAsk->SetActive(tab == 0 || tab == 2);
}
