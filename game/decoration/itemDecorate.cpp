/*
 * Carries one item of a decorated place from a tap to a stored look. A tap on a built item selects
 * it and opens the chooser, whose events come back to SetOption; that previews a look with its
 * price or, once confirmed, builds or changes the item. Both ways end in Keep, which stores the
 * result and plays the build animation. ID ties the item to its mission, its progress and the
 * events, and rest_ is where its movements end.
 */
#include "game/decoration/itemDecorate.h"

#include "engine/controls/EventTrigger.h"
#include "engine/controls/Taps.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/data/AppTables.h"
#include "game/data/DataManager.h"
#include "game/decoration/DecorateCamera.h"
#include "game/decoration/DecorateController.h"
#include "game/decoration/MissionController.h"
#include "game/decoration/SelectOptionController.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(itemDecorate, Component);

namespace {
using Chooser = SelectOptionController;
void Raise(EventName event) { EventDispatcher::instance.Dispatch(event); }
}  // namespace

void itemDecorate::OnCreated() {
  rest_ = object().WorldPos();
  EventDispatcher& events = EventDispatcher::instance;
  events.AddListener(EventName::ChangeOptionItemDecorate, {this, &itemDecorate::SetOption});
  events.AddListener(EventName::ChooseOptionItemDecorate, {this, &itemDecorate::SetOption});
  events.AddListener(EventName::BackMap, {this, &itemDecorate::Backmap});
}

ProcessMission& itemDecorate::Progress() const { return MissionController::ProgressOf(ID); }
const MisionData& itemDecorate::Mission() const { return GameSetting::_MissionDecorateData.at(ID); }

void itemDecorate::UpdateUI() {
  SetSprite();
  OnEffectSpecial();
}

void itemDecorate::SetSprite() {
  NameSprite = DecorateController::Instance->SpriteOf(ID, option);
  Shown().SetSprite(NameSprite);
  SetactiveCollider();
  if (!Selecting || !Chooser::Instance) return;
  // A new look restarts the pulse. Each round fits into its interval: 2 x 0.3 = 0.6 of 1 second
  // for the color, 5 x 0.2 = 1 of 1.2 seconds for the scale.
  StopTimer("Pulse");
  if (isEffectColor) Every("Pulse", 0, 1, [this] { EffectColor(); });
  else if (EffectScale) Every("Pulse", 0, 1.2f, [this] { EffectAnimScale(); });
}

// ---- Taps ----

void itemDecorate::SetactiveCollider() {
  // An unbuilt item that is showing a tried look takes no taps; as an empty plot it does, since a
  // tap there leads to the missions.
  if (auto* area = object().Get<Collider>()) area->SetEnabled(Progress().Builted || option == 0);
}

void itemDecorate::OnClicked(const Tap& tap) {
  pressTime = float(tap.seconds);
  if (pressTime > PRESS_TIME || tap.HasMoved() || (Chooser::Instance && Taps::FingerCount() > 0)) return;
  if (!Progress().Builted) {
    if (!Chooser::Instance && ButtonMap::Instance) ButtonMap::Instance->ClickbtnMission();
    return;
  }
  Select(bundlepack);
  Raise(EventName::EventTutDecorate);
}

// IDMission and Selecting are set before the chooser opens, because its creation already previews
// a look and so starts the pulse. The pictures are loaded afterwards, as they need the new
// Instance.
void itemDecorate::Select(int pack) {
  if (Chooser::Instance) Chooser::Instance->Hide();
  Chooser::IDMission = ID;
  Selecting = true;
  DecorateController::Instance->RemoveArrow();
  PichZoom::instance->MoveCamera(rest_.x, rest_.y);
  UIController::Instance->InitSelectOptionController();
  Chooser::Instance->LoadAtlast(pack, ID);
  Raise(EventName::ClickbtnDoit);
}

// ---- Trying and paying ----

void itemDecorate::SetOption(const Payload& payload) {
  const OptionChoice& choice = payload.As<OptionChoice>();
  // The events reach the other items as well, so a foreign id is dropped, and so is an option
  // outside 1 to 3.
  if (choice.id != ID || choice.option < 1 || choice.option > 3) return;
  option = choice.option;
  UpdateUI();
  if (!choice.confirmed) return Preview();
  Progress().Builted ? Change() : Build();
}

void itemDecorate::Preview() {
  const auto& videos = GameSetting::_AdsDecoMission;
  // Entry 1 holds the limit, so a shorter table means no videos. If NumAds were 3, counts 0 to 2
  // would offer one and 3 would not.
  ShowPrice(GameConstan::HasInternet() && videos.size() > 1 &&
            Preferences::Int(Chooser::videosKey) < videos[1].NumAds);
}

// The first look comes with the mission, and the one that is tried in the tutorial is free.
void itemDecorate::ShowPrice(bool mayWatch) {
  if (Chooser* chooser = Chooser::Instance.Get()) {
    chooser->isShowBupbleGem =
        Progress().Builted && !Progress().Owned(option) && Mission().Gem > 0 && !TutorialManage::IsRunning();
    chooser->isShowBupbleAds = chooser->isShowBupbleGem && mayWatch;
    chooser->SetNumGemOption(Mission().Gem);
  }
  Raise(EventName::ShowBupbleGemoption);
}

// What is built with gems counts for nothing else.
void itemDecorate::Build() {
  auto& cards = DataManager::m_DataCurrency.TotalCard;
  // Cards go first, gems are the fallback. For a mission of 3 cards or 50 gems, 3 cards pay and
  // the gems stay; 2 cards and 50 gems cost the gems; 2 cards and 49 gems open the shop and build
  // nothing.
  const bool withCards = cards >= Mission().Card;
  if (!withCards && GameConstan::GetGem() < Mission().Gem)
    return UIController::Instance->InitShopAI(Mission().Gem);
  {
    SaveTransaction together;
    if (withCards) {
      DecorateController::Instance->PlusProcessMSB();
      GameSetting::AddScoreDailyTask(DailyTask::Decorations, 1);
      cards -= Mission().Card;
    } else {
      PayGems();
    }
    Keep();
  }
  if (TopBarMap::Instance) TopBarMap::Instance->UpdateCard();
  if (withCards && std::ranges::all_of(MissionController::processMissions, &ProcessMission::Builted))
    UIController::Instance->InitCongratDecorate();
}

void itemDecorate::Change() {
  // The free ways are tested before the gems: an owned look, a video, then a tutorial. A player
  // with 0 gems can therefore still switch back to an owned look.
  if (Progress().Owned(option) || !Chooser::UserinteractRewardAds.Take().empty()) return Keep();
  ShowPrice(false);
  if (TutorialManage::IsRunning()) return Keep();
  if (GameConstan::GetGem() < Mission().Gem) return UIController::Instance->InitShopAI(Mission().Gem);
  SaveTransaction together;
  PayGems();
  MyFirebaseTracking::TrackChangeMission("Gem", GameSetting::isUserTest);
  Keep();
}

void itemDecorate::PayGems() { GameConstan::AddGem("Decorate", "Buy_option", "", -Mission().Gem, true); }

// It stands in this look from now on.
void itemDecorate::Keep() {
  // Change comes here without a transaction of its own when the look is owned or a tutorial runs,
  // so the writes are grouped here.
  SaveTransaction together;
  DataSyncUtils::NotePlay();
  Progress().Builted = Progress().Owned(option) = true;
  DecorateController::Instance->ParseProcessToJson(MissionController::processMissions);
  DecorateController::Instance->ChangeDataDecorateItem(ID, option, true);
  AnimBuild();
  ActionSetoption();
}

void itemDecorate::ActionSetoption() {
  // A trail is only continued, not begun: if it is empty when the look is kept, it stays empty.
  if (!Chooser::UserinteractDoitChoose.IsEmpty()) Chooser::UserinteractDoitChoose.Add("ActionSetoption");
}

// ---- Movement ----

void itemDecorate::Settle() {
  for (const Tween& tween : std::exchange(tweens_, {})) tween.Kill();
  object().SetWorldPos(rest_);
  object().scale = {1, 1};
  Shown().color = {};
}

// Before each pulse.
bool itemDecorate::IsChosen() {
  Settle();
  Selecting = Chooser::Instance && Chooser::IDMission == ID;
  if (!Selecting) StopTimer("Pulse");
  return Selecting;
}

void itemDecorate::EffectColor() {
  if (!IsChosen()) return;
  Play(Tween::Value(Shown(), Shown().color, Color::Hex(0xd2d2d2), 0.3f).SetEase(Ease::Linear).Loop(2, true));
}

void itemDecorate::EffectAnimScale() {
  if (!IsChosen()) return;
  float at = 0;
  for (Vec2 scale : {Vec2{0.85f, 1.1f}, {1.1f, 0.9f}, {0.95f, 1.05f}, {1.03f, 0.97f}, {1, 1}}) {
    Play(Tween::Scale(object(), scale, 0.2f).SetEase(Ease::Linear).Delay(at));
    at += 0.2f;
  }
}

void itemDecorate::AnimBuild() {
  // With the timer still running, the next pulse would call Settle and cut the drop short.
  StopTimer("Pulse");
  Selecting = false;
  Settle();
  OnEffectBuild();
  OnEffectSpecial();
  if (!animbuild) return;
  Shown().SetAlpha(125 / 255.f);
  if (typeAnimDeco != TypeAnimDeco::UpToDownScaleY) return;
  Play(Tween::Value(Shown(), Shown().color, Color(), 0.5f).SetEase(Ease::Linear));

  // It falls from 6 above its place to 0.1 below in 0.5 seconds and is back at rest at 0.6.
  object().SetWorldPos(rest_ + Vec2{0, 6});
  Play(Tween::MoveWorld(object(), rest_ - Vec2{0, 0.1f}, 0.5f));
  Play(Tween::MoveWorld(object(), rest_, 0.1f).Delay(0.5f));

  object().scale = {1, 1.1f};
  // The squash to 0.9 runs from 0.3 to 0.5 seconds, so it is deepest on landing; the smaller
  // bounces go on until 0.9.
  float at = 0.3f;
  for (auto [height, seconds] :
       {std::pair{0.9f, 0.2f}, {1.05f, 0.1f}, {0.95f, 0.1f}, {1.025f, 0.1f}, {1, 0.1f}}) {
    Play(Tween::Scale(object(), {1, height}, seconds).Delay(at));
    at += seconds;
  }
}

void itemDecorate::OnEffectBuild() {
  if (!EffectBuild) return;
  AudioManage::Play(&AudioManage::PlayUpgrade);
  for (const Ref<Particles>& effect : lstEffectbuild) effect->Play();
}

// An empty plot has none.
void itemDecorate::OnEffectSpecial() {
  for (const Ref<Particles>& effect : lstEffectSpecial)
    EffectSpecial&& option > 0 ? effect->Play() : effect->Stop();
}
