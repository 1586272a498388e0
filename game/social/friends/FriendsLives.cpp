/*
 * Runs the three sheets for asking, sending and collecting lives, based on the friends and
 * requests held in GameSetting. Rows are built in the order of InOrder when a sheet is enabled;
 * once the network has replied, those that are done are dropped and the others stay as they were.
 * The first two sheets act on ticked rows, whose ids OnTicked mirrors in GameSetting, while the
 * third takes single requests or as many as there is room for. A reply can arrive after its sheet
 * has closed, so the callbacks test Instance or a Ref before they touch it.
 */
#include "game/social/friends/FriendsLives.h"

#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/social/FacebookManager.h"
#include "game/social/SocialResouces.h"
#include "game/social/SocialScreen.h"
#include "game/social/friends/MyFriends.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"
#include "game/ui/UIUtils.h"
#include "game/ui/rewards/Counters.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(SocialItemAskLives, SocialItemFriends);
COMPONENT(TickList, Component);
COMPONENT(AskHeartController, TickList);
COMPONENT(SocialItemSendLives, Component);
COMPONENT(SendHeartController, TickList);
COMPONENT(ItemsRequet, Component);
COMPONENT(AcceptHeartController, Component);

namespace {
template <class Row>
void DropRows(std::vector<Ref<Row>>& rows, auto isDone) {
  for (const Ref<Row>& row : rows)
    if (isDone(*row)) row->object().Destroy();
  std::erase_if(rows, [](const Ref<Row>& row) { return !row; });
}

int MissingLives() {
  const int lives = GameConstan::GetHeart();  // which also reads the maximum anew
  // Lives above the maximum give 0: with 7 of 5, a result of -2 would turn into a huge count when
  // AcceptAll converts it to size_t.
  return std::max(GameConstan::maxHeart - lives, 0);
}
}  // namespace

void TickList::OnAllTicked() {
  Click();
  if (btnSelectAll->isOn) SelectAll();
  else UnSelectAll();
}

void TickList::TickAll(bool ticked) {
  for (Toggle* tick : target->AllBelow<Toggle>()) tick->Set(ticked);
}

// To be called whenever rows were added or dropped: it clears the tick for all and shows either
// the controls or the notice that there is nothing.
void TickList::ShowButtons(Button& button, Object& emptyNotice) {
  const bool hasRows = target->ChildCount() > 0;
  btnSelectAll->isOn = false;
  btnSelectAll->object().SetActive(hasRows);
  button.object().SetActive(hasRows);
  emptyNotice.SetActive(!hasRows);
}

// ---- Asking ----

void SocialItemAskLives::OnTicked() {
  // Erasing first keeps an id in the list at most once, however often the toggle reports.
  std::erase(GameSetting::LstIDFriends, fbID);
  if (checkItem->isOn && !fbID.empty()) GameSetting::LstIDFriends.push_back(fbID);
}

void AskHeartController::OnEnabled() {
  Instance = this;
  GameSetting::LstIDFriends.clear();
  // Emptying the list makes RefreshData build the rows afresh from the current friends.
  DropRows(_lstItemAsk, [](auto&) { return true; });
  RefreshData();
}

void AskHeartController::RefreshData() {
  // After a reply the rows are still there and are kept, along with the ticks of friends who were
  // not reached.
  if (_lstItemAsk.empty())
    for (const InfoFriends& person : InOrder(GameSetting::_lstInfoFriends)) {
      _lstItemAsk.push_back(SocialScreen::AddRow<SocialItemAskLives>(*objFriends, *target));
      // The row is already in the list, so the numbers start at 1.
      _lstItemAsk.back()->SetData(int(_lstItemAsk.size()), person);
    }
  DropRows(_lstItemAsk, [](auto& row) { return ModelAppRequestData{row.fbID}.WasAskedToday(); });
  ShowButtons(*btnAsk, *objListNull);
}

void AskHeartController::OnClickBtnAsk() {
  Click();
  if (!GameSetting::LstIDFriends.empty() && RequireInternet())
    AppRequests::Send(TypeRequest::ASK, GameSetting::LstIDFriends, AskLivesRequestCallBack);
}

void AskHeartController::AskLivesRequestCallBack(const AppRequests::Ids& reached) {
  // This happens even when the sheet has closed; friends who weren't reached stay chosen.
  for (const std::string& id : reached) std::erase(GameSetting::LstIDFriends, id);
  if (Instance) Instance->RefreshData();
}

// ---- Sending ----

void SocialItemSendLives::SetData(const RequetsInfo& request) {
  fbID = request.id;
  idRequest = request.requetID;
  txtUsername->SetText(request.title);
  txtMessage->SetText(request.message);
  SocialResouces::ShowFriend(*imgAvatar, fbID);
}

void SendHeartController::OnEnabled() {
  Instance = this;
  RefreshData();
}

void SendHeartController::ClearList() {
  UIUtils::Destroy(target.Get());
  lstItemSend.clear();
  // With no rows left, this empties the three lists in GameSetting, which would otherwise still
  // name the old ones.
  OnTicked();
}

void SendHeartController::OnTicked() {
  // The lists are rebuilt from the rows each time, so that the same index means the same row in
  // all three. OnClickBtnSend depends on this when it pairs friends with requests.
  GameSetting::LstIDSendHeart = GameSetting::LstIDRequestSendHeart = {};
  GameSetting::lstObjAsk.clear();
  for (const Ref<SocialItemSendLives>& row : lstItemSend) {
    if (!row->checkItem->isOn || row->fbID.empty()) continue;
    GameSetting::LstIDSendHeart.push_back(row->fbID);
    GameSetting::LstIDRequestSendHeart.push_back(row->idRequest);
    GameSetting::lstObjAsk.push_back(row->object());
  }
}

void SendHeartController::RefreshData() {
  ClearList();
  for (const RequetsInfo& request : InOrder(GameSetting::LstInfoAsk)) {
    lstItemSend.push_back(SocialScreen::AddRow<SocialItemSendLives>(*objFriends, *target));
    lstItemSend.back()->SetData(request);
  }
  ShowButtons(*btnSend, *objRequestNull);
}

void SendHeartController::OnClickBtnSend() {
  Click();
  if (!RequireInternet()) return;
  // Copies, because ticks made before the reply would rewrite the lists in GameSetting.
  const AppRequests::Ids askers = GameSetting::LstIDSendHeart, requests = GameSetting::LstIDRequestSendHeart;
  if (askers.empty()) return;
  AppRequests::Send(TypeRequest::SEND, askers, [=](const AppRequests::Ids& reached) {
    // With askers 7 and 8, requests a and b, and only 8 reached, b is deleted and a goes on
    // waiting. A friend who stands in the list twice has both requests answered.
    for (size_t i = 0; i < askers.size(); ++i) {
      if (!std::ranges::count(reached, askers[i])) continue;
      SocialNetwork::Delete("/" + requests[i], {});
      GameSetting::LstInfoAsk.erase(requests[i]);
    }
    if (Instance) Instance->DropAnswered();
  });
}

void SendHeartController::DropAnswered() {
  DropRows(lstItemSend, [](auto& row) { return !GameSetting::LstInfoAsk.contains(row.idRequest); });
  // The lists still hold the dropped rows until they are gathered again.
  OnTicked();
  ShowButtons(*btnSend, *objRequestNull);
}

// ---- Collecting ----

void ItemsRequet::Init(AcceptHeartController& panel) { acceptHeart = panel; }

void ItemsRequet::ShowInfo(const RequetsInfo& request, TypeRequest type) {
  ID = request.id;
  IDRequet = request.requetID;
  typeRequest = type;
  txtButton->SetText(request.btnName);
  txtName->SetText(request.title);
  txtMessage->SetText(request.message);
  objHeart->SetActive(type == TypeRequest::SEND);
  if (type == TypeRequest::SEND) GameSetting::lstObjSend.push_back(object());
  SocialResouces::ShowFriend(*Avata, ID);
}

void ItemsRequet::GetRequets() {
  Click();
  // Only a life that was sent can be collected; for a wish the button does nothing more.
  if (!RequireInternet() || typeRequest != TypeRequest::SEND) return;
  if (MissingLives() == 0) return SocialScreen::Tip(acceptHeart->object(), "your_heart_is_full");
  acceptHeart->Accept(IDRequet);
}

void AcceptHeartController::OnEnabled() {
  MiniTopbar::Open(false, false, false, true);
  ShowInbox();
}

void AcceptHeartController::OnDisabled() { MiniTopbar::Close(false); }

void AcceptHeartController::ShowInbox() {
  UIUtils::Destroy(LstInboxItems.Get());
  listItemsRequet.clear();
  // ShowInfo adds each new row's object to this list, so it has to be emptied before the rows are
  // built.
  GameSetting::lstObjSend.clear();
  for (const RequetsInfo& request : InOrder(GameSetting::LstInfoSend)) CreateListInboxItems(request);
  // Nothing can be dropped yet, as the rows were just built from the same table; the call is for
  // the notice and the button.
  DropTaken();
}

void AcceptHeartController::CreateListInboxItems(const RequetsInfo& request) {
  auto& row = SocialScreen::AddRow<ItemsRequet>(*ObjInboxItems, *LstInboxItems);
  row.Init(*this);
  row.ShowInfo(request, TypeRequest::SEND);
  listItemsRequet.push_back(row);
}

void AcceptHeartController::DropTaken() {
  DropRows(listItemsRequet, [](auto& row) { return !GameSetting::LstInfoSend.contains(row.IDRequet); });
  objAcceptNull->SetActive(listItemsRequet.empty());
  btnAcceptAll->SetActive(!listItemsRequet.empty());
}

void AcceptHeartController::Accept(const std::string& request) {
  // The Ref lets the reply notice that the panel is gone. The counters and the inbox count are
  // brought up to date either way.
  AppRequests::TakeLife(request, [panel = Ref(*this)] {
    Counters::CountUp();
    if (panel) panel->DropTaken();
    if (MyFriends::Instance) MyFriends::Instance->ShowInboxCount();
  });
}

void AcceptHeartController::AcceptAll() {
  Click();
  if (listItemsRequet.empty() || !RequireInternet()) return;
  // With 3 of 5 lives and 6 requests, the first 2 are taken and 4 stay for later.
  const size_t count = std::min(size_t(MissingLives()), listItemsRequet.size());
  if (count == 0) return ShowFullHeart();
  for (size_t i = 0; i < count; ++i) Accept(listItemsRequet[i]->IDRequet);
}

void AcceptHeartController::ShowFullHeart() {
  Object& notice = _fullHeart->object().Copy(&object());
  notice.SetActive(true);
  notice.Need<UIWarningFullHeart>().Show();
}
