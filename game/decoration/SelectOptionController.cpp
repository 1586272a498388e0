/*
 * Runs the popup in which the player tries the looks of one item and settles on one. Both steps go
 * out as events that carry IDMission, so it must be set before the popup is created. The item with
 * that id answers a try by writing the price flags and raising ShowBupbleGemoption, which shows or
 * hides the price bubble. A choice is confirmed at once or after a video, and then the popup
 * closes.
 */
#include "game/decoration/SelectOptionController.h"

#include <cmath>
#include <numbers>

#include "engine/draw/Camera.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/MissionController.h"
#include "game/decoration/itemDecorate.h"
#include "game/services/AllAdsController.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/motion/Motion.h"
#include "game/ui/popups/UIController.h"

COMPONENT(SelectOptionController, PopupBase);

namespace {
constexpr std::string_view strUserInteractDoitChoose = "ClickDoit ActionSetoption ";
constexpr int lowItems[] = {18, 19, 25, 34, 35};  // of the garden: they lie where the book usually does
}  // namespace

// It listens first: the item answers the first preview at once.
void SelectOptionController::OnCreated() {
  // Instance has to be set before SetDefaulOption, since the item writes its price for that first
  // preview through Instance.
  if (!Instance) Instance = this;
  EventDispatcher& events = EventDispatcher::instance;
  MapBars::Hide();
  events.AddListener(EventName::ShowBupbleGemoption, {this, &SelectOptionController::SetactiveBupblGem});
  SetDefaulOption();
  UserinteractRewardAds.Clear();
  Setpos();
}

void SelectOptionController::Show() {
  PopupBase::Show();
  UpdateUITick();
  Run(AnimBook());
}

void SelectOptionController::Hide() {
  if (!object().IsShown()) return;
  PopupBase::Hide();
  DecorateController::Instance->UpdateItemDecorate();
  AudioManage::Play(&AudioManage::PlayButtonClose);
  MapBars::Show();  // with the cards that the player really has
}

void SelectOptionController::Setpos() {
  // Only in place 2 is the book moved: item 25 is in the list and gets 0, item 20 is not and gets
  // -230.
  if (DecorateController::Instance->IDDecorate == 2)
    RectBG->SetLocalPos({0, std::ranges::count(lowItems, IDMission) ? 0.f : -230.f});
}

void SelectOptionController::LoadAtlast(int, int IDAtlas) {
  int option = 0;
  for (const Ref<Image>& picture : {imgOption1, imgOption2, imgOption3}) {
    picture->SetSprite(DecorateController::Instance->SpriteOf(IDAtlas, ++option) + "_avar");
    picture->SetNativeSize();
  }
}

void SelectOptionController::UpdateUITick() {
  for (int option = 1; option <= 3; ++option)
    ticks.at(size_t(option - 1))->SetActive(MissionController::ProgressOf(IDMission).Owned(option));
}

// ---- Trying ----

void SelectOptionController::SetDefaulOption() {
  // An empty plot has option 0, so the middle look is tried first.
  const int shown = DecorateController::Instance->Item(IDMission).option;
  SetOption(shown ? shown : 2);
}

// A tutorial wants a look to be tried before anything else can be done.
void SelectOptionController::SetOption(int option) {
  Click();
  Option = option;
  PaintPages();
  ID_Option_Choose = {IDMission, option, false};
  // The first call after creation comes from SetDefaulOption and finds checkTut false, so in a
  // tutorial both buttons stay hidden. The next pick shows them and raises the tutorial event.
  const bool tried = std::exchange(checkTut, true);
  const bool taught = TutorialManage::IsRunning();
  for (const Ref<Button>& button : {btnClose, btnChoose}) button->object().SetActive(tried || !taught);
  if (tried && taught) EventDispatcher::instance.Dispatch(EventName::EventTutDecorate);
  EventDispatcher::instance.Dispatch(EventName::ChangeOptionItemDecorate, ID_Option_Choose);
}

void SelectOptionController::SetNumGemOption(int numgem) {
  imgIconGemBupble->SetSprite(lstSprIcon.at(isShowBupbleAds));
  isShowBupbleAds ? txtnumGem->SetTerm("Ads/Free") : txtnumGem->SetText(Cat(numgem));
}

void SelectOptionController::SetactiveBupblGem() { bupbleGem->SetActive(isShowBupbleGem); }

// ---- Choosing ----

void SelectOptionController::ChooseOption() {
  Click();
  // For a video the popup stays open, and without internet nothing is confirmed. Otherwise Confirm
  // precedes Hide, so that a look that was paid for is stored before Hide has the items updated.
  if (isShowBupbleAds && GameConstan::HasInternet()) return WatchAds();
  isShowBupbleAds ? UIController::Instance->InitUINoInternetEvent() : Confirm();
  Hide();
}

void SelectOptionController::Confirm() {
  ID_Option_Choose = {IDMission, Option, true};
  EventDispatcher::instance.Dispatch(EventName::ChooseOptionItemDecorate, ID_Option_Choose);
  checkTut = false;
}

void SelectOptionController::WatchAds() {
  auto earned = [this] {
    UserinteractRewardAds.Add("WatchAds");
    Run(DelayRewardAds());
  };
  if (!AllAdsController::PayWithVideo(*this, "Decorate Mission", earned, [this] { Hide(); }))
    UIController::Instance->InitUINoInternetEvent();
}

Sequence SelectOptionController::DelayRewardAds() {
  co_await EndOfFrame();
  // During Confirm the item finds the WatchAds trail and keeps the look without taking gems. The
  // transaction groups that with the raised count, which the item's Preview compares with its
  // limit.
  SaveTransaction together;
  Confirm();
  Preferences::SetInt(videosKey, countAds = Preferences::Int(videosKey) + 1);
  Hide();
  MyFirebaseTracking::TrackChangeMission("Ads", GameSetting::isUserTest);
}

void SelectOptionController::SetAutoReShowMission() {
  // The match is exact, down to the last space: the trail must have begun with ClickDoit and gone
  // on to the item keeping a look.
  AutoReshowMission = UserinteractDoitChoose.Take() == strUserInteractDoitChoose;
}

// ---- The book ----

void SelectOptionController::PaintPages() {
  for (size_t i = 0; i < std::size(showsBack_); ++i) {
    Image& page = *lstImgBGOption.at(i);
    page.SetSprite(showsBack_[i] ? sprBiasach : lstSprBGOption.at(int(i) + 1 == Option));
    page.object().Child(0).SetActive(!showsBack_[i]);
  }
}

Tween SelectOptionController::TurnPage(size_t index, Angles from, float delay) {
  Object& page = lstImgBGOption.at(index)->object();
  auto paint = [this, &page, index] {
    // Past 90 degrees the cosine is negative and the back shows: at 200 degrees it is about -0.94,
    // while at 60 it is 0.5 and the front shows.
    showsBack_[index] = std::cos(page.turn.y * std::numbers::pi / 180) < 0;
    PaintPages();
  };
  page.turn = from;
  paint();
  return Tween::Turn(page, Angles{}, 0.5f).Delay(delay).OnStep(paint);
}

Sequence SelectOptionController::AnimBook() {
  const Ref<Object> buttons[] = {btnChoose->object(), btnClose->object()};
  for (const Ref<Object>& button : buttons) {
    button->Need<GroupAlpha>().alpha = 0;
    button->scale = {0.85f, 0.85f};
  }
  // The outer pages unfold while the middle one lies still. The wait is for the later one, 0.15 +
  // 0.5 = 0.65 seconds, and only then do the invisible buttons fade in.
  TurnPage(2, {0, 200, 0}, 0);
  co_await TurnPage(0, {0, 150, -3}, 0.15f);
  for (const Ref<Object>& button : buttons) {
    GroupAlpha& group = button->Need<GroupAlpha>();
    Tween::Value(group, group.alpha, 1, 0.2f).SetEase(Ease::Linear);
    Motion{Motion::Scale, 1.02f, 0, 0.15f, Ease::Linear}.Play(*button);
    Motion{Motion::Scale, 0.995f, 0.15f, 0.1f, Ease::Linear}.Play(*button);
    Motion{Motion::Scale, 1, 0.25f, 0.1f, Ease::Linear}.Play(*button);
  }
}
