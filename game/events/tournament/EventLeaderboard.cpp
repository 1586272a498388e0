/*
 * The board takes the ranking from GameSetting::ItemsLeaderB, or has it loaded first, and makes
 * the rows from it. It then asks the server for names and avatars and shows the rows once an
 * answer or an error has come. The player's row is copied into a pinned one, which is visible
 * while the real row is not. Each frame CountTime renews the clock and closes the board when its
 * ranking no longer holds. A tap on a gift previews the prize or claims it.
 */
#include "game/events/tournament/EventLeaderboard.h"

#include "game/app/GameController.h"
#include "game/decoration/ReviewRewardMSB.h"
#include "game/events/tournament/Tournament.h"
#include "game/events/tournament/TournamentPrize.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/net/APIServerManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/labels/Countdown.h"
#include "game/ui/motion/LoopAnimations.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(ItemLeaderboard, Component);
COMPONENT(EventLeaderboard, PopupBase);

namespace {
// Has to stay in ascending order of lastRank, because TierOf counts the entries that end before a
// rank and the count serves as index.
constexpr struct {
  int lastRank;
  std::string EventRewardInfo::* prizes;
} tiers[] = {{1, &EventRewardInfo::rank1},
             {2, &EventRewardInfo::rank2},
             {3, &EventRewardInfo::rank3},
             {7, &EventRewardInfo::rank_to7},
             {20, &EventRewardInfo::rank_to20}};

constexpr int ownPicture = 3;  // the avatar that is fetched from an address

// The first one for a number that the list lacks.
const std::string& Numbered(const std::vector<std::string>& sprites, int number) {
  // Numbers count from 1, so 1 is the first picture, and so are 0 and anything past the end. The
  // list must not be empty, or at() throws.
  return sprites.at(number >= 1 && size_t(number) <= sprites.size() ? size_t(number - 1) : 0);
}

void ClosePreview() {
  if (ReviewRewardMSB::Instance) ReviewRewardMSB::Instance->Close();
}
}  // namespace

// ---- A row ----

size_t ItemLeaderboard::TierOf(int rank) {
  // Rank 5 lies behind the tiers ending at 1, 2 and 3, which gives index 3, the tier up to 7. Rank
  // 21 gives 5, the number of tiers, and wins nothing.
  return size_t(std::ranges::count_if(tiers, [rank](const auto& tier) { return tier.lastRank < rank; }));
}

bool ItemLeaderboard::IsPrizeWaiting() {
  const auto& board = GameSetting::ItemsLeaderB;
  const auto own = std::ranges::find_if(board, Tournament::IsOwn, &DataItemLeaderBoard::user_id);
  // The rank is the place in the list plus one, so the list has to be in order of rank. The test
  // against end() must come first, as the others read the entry.
  return own != board.end() && TierOf(int(own - board.begin()) + 1) < std::size(tiers) &&
         own->is_claimed != 1 && !TournamentPrize::IsClaimed(GameSetting::EventInfo.id);
}

bool ItemLeaderboard::IsClaimed() const {
  // A claim is known from the entry itself or from TournamentPrize, whichever has it first. Other
  // players' rows never count as claimed.
  return Tournament::IsOwn(user_id) &&
         (is_claimed == 1 || TournamentPrize::IsClaimed(GameSetting::EventInfo.id));
}

bool ItemLeaderboard::CanClaim() const {
  return Tournament::IsOwn(user_id) && !IsClaimed() && Tournament::IsFinal() &&
         GameSetting::CheckTimeClaimEvent();
}

void ItemLeaderboard::UpdateUI() {
  if (Tournament::IsOwn(user_id)) {
    const Color blue = Color::Hex(0x0d53fa);
    txtName->ChangeStyleTextCustomize(blue, TYPE_OUTLINE_SHADOW::None);
    txtRank->ChangeStyleTextCustomize(blue, TYPE_OUTLINE_SHADOW::Leaderboard);
    Score->ChangeStyleTextCustomize(Color(), TYPE_OUTLINE_SHADOW::ScoreLB);
  }
  // With three medals, rank 3 shows its medal and rank 4 its number. Rank 4 is still given the
  // first medal below, but hidden.
  const bool hasMedal = size_t(rank) <= spriteRank.size();
  txtRank->ChangeContent(Cat(rank));
  txtRank->object().SetActive(!hasMedal);
  imgStar->SetSprite(Numbered(spriteRank, rank));
  imgStar->object().SetActive(hasMedal);
  Score->ChangeContent(Cat(score));

  Object& gift = btnGift->object();
  gift.SetActive(Tier() < std::size(tiers));
  // Tiers count from 0 and Numbered from 1, hence the addition.
  gift.Need<Image>().SetSprite(Numbered(sprGift, int(Tier()) + 1));
  gift.Need<EffectGift>().SetEnabled(CanClaim());
  // Copies a claim that only TournamentPrize knows into the row.
  is_claimed |= IsClaimed();
  iconClaimed->SetActive(IsClaimed());
}

void ItemLeaderboard::ButtonGift() {
  if (Tier() >= std::size(tiers)) return;
  // Valid only after the check of the tier above, since the tier is used as an index here.
  const EventPrizes prizes = EventPrizes::Read(GameSetting::rewardInfos.*tiers[Tier()].prizes);
  if (prizes.Rewards.empty()) return;
  if (CanClaim()) SendUserDataClaim();
  else if (!Tournament::IsOwn(user_id) || GameSetting::CheckTimeEvent() || IsClaimed()) ShowUIReward(prizes);
}

void ItemLeaderboard::ShowUIReward(const EventPrizes& prizes) {
  UIController::Instance->InitReviewRewardEvent(btnGift->object().WorldPos() + Vec2{0, 1.5f},
                                                int(prizes.Rewards.size()));
  prizes.ShowReviewReward();
}

void ItemLeaderboard::SendUserDataClaim() {
  // Nothing is sent without a connection, so the prize remains to be claimed.
  if (!GameConstan::HasInternet()) return UIController::Instance->InitUINoInternetEvent();
  TournamentPrize::Claim(GameSetting::EventInfo.id);
}

// ---- The board ----

void EventLeaderboard::OnCreated() {
  if (!Instance) Instance = this;
  EventDispatcher::instance.AddListener(EventName::ClickBtnGiftEventLD,
                                        {this, &EventLeaderboard::ChangeInterractableBtnGift});
}

void EventLeaderboard::OnEnabled() {
  MapBars::Hide();
  MiniTopbar::Open(true, true, false, true);
  Tween::Spin(BGLoadding->Child(0), -360, 10).SetEase(Ease::Linear).Loop(100);
  Init();
  // Sets the clock before the first frame, and may hide the board again at once.
  CountTime();
}

void EventLeaderboard::Hide() {
  // CountTime can call this frame after frame. Without the check, the sound and the event would
  // repeat on a board that is already hidden.
  if (!object().IsShown()) return;
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MiniTopbar::Close();
  MapBars::Show();
  // EventLevelPlay listens to this and hides along with the board.
  EventDispatcher::instance.Dispatch(EventName::CloseEventLevelPlay);
  ClosePreview();
  PopupBase::Hide();
}

// The next board finds the list empty and loads the ranking again.
void EventLeaderboard::OnDestroyed() { GameSetting::ItemsLeaderB.clear(); }

void EventLeaderboard::Init() {
  // Rows are made once and kept when the board is enabled again.
  if (!LstItemLeadbTemp.empty()) return;
  isCompleteInitItems = false;
  BGLoadding->SetActive(true);
  if (!GameSetting::ItemsLeaderB.empty() && !Tournament::IsBoardOutdated()) return InitIteamLeaderBoard();
  const auto show = [board = Ref(*this)] {
    // The answer may come after the board has gone, or after an earlier answer has made the rows.
    if (board && board->LstItemLeadbTemp.empty()) board->InitIteamLeaderBoard();
  };
  Tournament::IsFinal() ? Tournament::LoadRankingFinalEvent(show) : Tournament::LoadRankingEvent(show);
}

void EventLeaderboard::InitIteamLeaderBoard() {
  content->SetActive(false);
  UserIDs userIDs;
  for (const DataItemLeaderBoard& entry : GameSetting::ItemsLeaderB) {
    const int index = int(userIDs.user_ids.size());
    const bool isOwn = Tournament::IsOwn(entry.user_id), isListed = index <= GameSetting::EventInfo.max_user;
    // Must come before the row can be skipped: index is the size of this list, and a missing entry
    // would shift all later ranks.
    userIDs.user_ids.push_back(entry.user_id);
    if (!isListed && !isOwn) continue;
    auto& row = rowTemplate->Copy(content.Get()).Need<ItemLeaderboard>();
    row.rank = index + 1;
    row.object().SetName(Cat("Rank", row.rank));
    row.score = entry.score;
    row.user_id = entry.user_id;
    row.is_claimed = entry.is_claimed;
    row.UpdateUI();
    row.object().Need<Image>().SetSprite(LstcacheBoder.at(isOwn));
    // The own row is made even beyond the limit, but hidden, so that there is something to copy
    // for the pinned one.
    row.object().SetActive(isListed);
    LstItemLeadbTemp.push_back(row);
    if (isOwn) Me = row;
  }
  isCompleteInitItems = true;
  GetAvatarAndNameUser(userIDs);
}

// Without an answer the ranks show all the same.
void EventLeaderboard::GetAvatarAndNameUser(const UserIDs& userIDs) {
  if (userIDs.user_ids.empty() || !APIServerManager::Instance) return UpdateAvartarAndName({});
  APIUserInfoGetList request;
  request.AddField("user_ids", ToJson(userIDs.user_ids).Print());
  APIServerManager::Instance->SendPostAPI(
      request,
      [board = Ref(*this)](const APIUserInfoGetListResult& result) {
        if (board) board->UpdateAvartarAndName(result.memberData);
      },
      [board = Ref(*this)](long, std::string_view) {
        if (board) board->UpdateAvartarAndName({});
      });
}

void EventLeaderboard::UpdateAvartarAndName(const std::map<int, MemberData>& memberData) {
  // Copied before the names are filled in, so that the pinned row gets its name and avatar in the
  // loop below. A second answer makes no second copy.
  if (Me && !MeClone) InitMeClone(*Me);
  // A copy of the list, so the pinned row does not end up among the listed ones.
  std::vector<Ref<ItemLeaderboard>> rows = LstItemLeadbTemp;
  if (MeClone) rows.push_back(MeClone);
  for (const Ref<ItemLeaderboard>& row : rows) {
    const auto member = memberData.find(row->user_id);
    ShowMember(*row, member == memberData.end() ? MemberData() : member->second);
  }
  After("DelayLoading", 0.1f, [this] { DelayLoading(); });
}

void EventLeaderboard::ShowMember(ItemLeaderboard& row, const MemberData& member) {
  const char* nameless = Tournament::IsOwn(row.user_id) ? "FoodTournament/You" : "FoodTournament/Player";
  row.txtName->ChangeContent(member.name.empty() ? Words::Get(nameless) : Writing::WithoutMarks(member.name));
  row.imgFrame->SetSprite(Numbered(LstCacheFrame, member.avatar_frame));
  // Shown until the player's own picture arrives, and kept if it does not.
  LoadAvar(member.avatar_id, *row.imgAvatar);
  if (member.avatar_id == ownPicture && !member.avatar_url.empty() && GameController::Instance)
    GameController::Instance->LoadFaceBookOrGoogleAvatar(member.avatar_url, {}, row.imgAvatar);
}

void EventLeaderboard::LoadAvar(int idAvar, Image& image) const {
  image.SetSprite(Numbered(cacheAvar, idAvar));
}

void EventLeaderboard::DelayLoading() {
  BGLoadding->SetActive(false);
  nobody->SetActive(LstItemLeadbTemp.empty());
  content->SetActive(true);
  // Only with a pinned row, since the check behind it reads Me without testing it.
  if (MeClone) Every("SetMask", 0, 0.1f, [this] { SetMask(); });
}

void EventLeaderboard::InitMeClone(const ItemLeaderboard& item) {
  MeClone = item.object().Copy(ParentMeClone.Get()).Need<ItemLeaderboard>();
  MeClone->object().SetLocalPos({});
  MeClone->object().Need<Image>().SetSprite(LstcacheBoder.at(2));
  // The copied row may have been a hidden one from beyond the limit.
  MeClone->object().SetActive(true);
  MeClone->UpdateUI();
}

void EventLeaderboard::SetMask() { ParentMeClone->SetActive(!checkInvi()); }

bool EventLeaderboard::checkInvi() const {
  // Goes by the origin of the row alone: one that is half in view counts as hidden once that point
  // leaves the viewport.
  return Me->object().IsActive() && viewport->Bounds().Has(Me->object().Convert({}, *viewport));
}

void EventLeaderboard::CountTime() {
  const bool isOver = Tournament::IsFinal() && !GameSetting::CheckTimeClaimEvent();
  // The board closes when the time to claim is over, while the scores are being counted, or when
  // the ranking is outdated.
  if (isOver || Tournament::IsBeingCounted() || Tournament::IsBoardOutdated()) return Hide();
  const double left = Tournament::SecondsLeft();
  txtTime->SetText(left > 0 ? Countdown::Text(left) : Words::Get("FoodTournament/Finish"));
  for (const Ref<Object>& button : {btnPlay, btnTut}) button->SetActive(left > 0);
}

void EventLeaderboard::AnimBtnGift() {
  for (const Ref<ItemLeaderboard>& own : {Me, MeClone})
    if (own) own->UpdateUI();
}

void EventLeaderboard::ShowReward(const EventPrizes& prizes) {
  DestroyEffectGift();
  Run(EventPrizes::CreateDataBoxReward(prizes, [] {
    MiniTopbar::Open(true, true, false, true);  // which the box gives back
    UIController::Instance->InitBoxReward();
  }));
}

void EventLeaderboard::ChangeInterractableBtnGift(const Payload& interactable) {
  for (const Ref<ItemLeaderboard>& row : LstItemLeadbTemp)
    row->btnGift->interactable = interactable.As<bool>();
}

// ---- Taps ----

void EventLeaderboard::Play() {
  // Only the first tap passes, because exchange returns the old value and nothing here sets click
  // back.
  if (std::exchange(click, true)) return;
  Click();
  Tournament::OpenNextLevel();
  Hide();
}

void EventLeaderboard::PlayNotMax() {
  const int level = KeyGates::LevelForKey();
  // Stays put only if keys are lacking and the level is the last before the gate: with
  // GetKeyUnlock() at 31, that is level 30.
  if (!KeyGates::LacksKeys() || level != GameSetting::GetKeyUnlock() - 1) ManageLevel::Instance->GoTo(level);
}

void EventLeaderboard::ShowTut() {
  Click();
  ClosePreview();
  UIController::Instance->InitPopupTutEvent();
}
