/*
 * Draws one level on the map path and decides what a tap on it opens. UpdateLevelStatus sets the
 * look from the reached level, the next key gate and the finished stages, then sets whether the
 * button reacts. ClickButton sorts out the cases in a fixed order: another turn on the map, an
 * extra job, a node beyond the last level, a gate, and at last the next stage or a replay. The
 * icon and the skeleton animation take turns: starting the animation makes the icon transparent,
 * and SetIcon normally makes it visible again.
 */
#include "game/map/path/DragSelectLevel.h"

#include "engine/controls/Skeleton.h"
#include "engine/objects/Templates.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/MapTurns.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/social/LoadAvata.h"
#include "game/tutorial/Explainers.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/popups/UIController.h"

// Declarations are enough here, since these classes serve only as template arguments to IsOpen.
class DownloadBundleMap;
class DownloadBundleRestaurant;

COMPONENT(DragSelectLevel, OnScreen);

namespace {
constexpr float iconScale = 1.2f;
constexpr int lastStage = 3;

int World() { return GameSetting::IDWorldMap; }
}  // namespace

// ---- Look ----

bool DragSelectLevel::IsGate() const {
  const KeyGate* gate = KeyGates::Next();
  // Without a next gate no level is a gate.
  return gate && gate->level == idLevel;
}

void DragSelectLevel::UpdateLevelStatus() {
  SetUILevel();
  SetActionLevel();
}

void DragSelectLevel::SetUILevel() {
  const int world = World(), current = GameSetting::LevelFindKey;
  const bool reached = idLevel <= GameData::OnGetLevel();
  const KeyGate* gate = KeyGates::Next();
  // With the next gate at level 20, level 20 is the gate, 21 and up are hidden, and 19 looks
  // normal. Without a gate nothing is hidden.
  const bool isGate = IsGate(), isHidden = gate && idLevel > gate->level;
  if (idLevel <= LevelCount(world)) txtLevel->ChangeContent(ToText((long long)idLevel));

  objKey->SetActive(reached && !isGate && !GameSetting::CheckKeyDone(world, idLevel));
  objCard->SetActive(reached && !isGate && !GameSetting::CheckCardDone(world, idLevel));
  if (idLevel != current) DropAnimation();
  SetIcon(reached ? "Yellow" : "Lock2");
  returninvi = idLevel == current;
  // Has to follow SetIcon, which would make the icon opaque again over the animation.
  if (returninvi) InitStarAnim("Blue", true);
  if (isGate) SetIcon(KeyGates::HasKeys() ? "Map1/gate_open" : "Lock2");  // the player stands behind it
  txtLevel->object().SetActive(!isHidden);
  // Comes after the SetIcon calls above, as they would undo it. ChangeUILevelExtra may still
  // follow, because it leaves the alpha alone.
  if (isHidden) imgIcon->SetAlpha(0);  // nobody knows yet what comes there
  ShowStage(reached && !isGate);
  if (isLevelExtra) ChangeUILevelExtra();
}

void DragSelectLevel::ShowStage(bool reached) {
  numberStar = DataManager::GetLevelStage(World(), idLevel);
  const bool complete = numberStar >= lastStage;
  star->object().SetActive(reached && !complete);
  if (!complete) {
    star->SetSprite(Cat("Star", numberStar));
    // A level that has just earned its third star is left out, so that AnimCompleteLevel can play;
    // that sequence ends in SupperStarIdle itself.
    star->SetNativeSize();
  } else if (idLevel != GameSetting::Num_Levels || !GameSetting::isEffect3star) {
    SupperStarIdle();
  }
}

void DragSelectLevel::SetIcon(const char* sprite, bool opaque) {
  imgIcon->SetSprite(sprite);
  imgIcon->SetNativeSize();
  imgIcon->object().SetSize(imgIcon->object().Size() * iconScale);
  // Only a fully transparent icon is reset, so other tints survive a change of sprite.
  if (opaque && imgIcon->color.a == 0) imgIcon->color = {};
}

void DragSelectLevel::SetActionLevel() {
  SetTappable(idLevel <= GameData::OnGetLevel() || IsGate());
  // The status may be updated many times; without clearing, one tap would run several handlers.
  btnClick->onClick.Clear();
  btnClick->onClick.Add(*this, [this] { ClickButton(); });
}

void DragSelectLevel::SetTappable(bool tappable) {
  unlock = tappable;
  btnClick->SetEnabled(tappable);
}

void DragSelectLevel::UnlockLevel() {
  const int world = World(), last = LevelCount(world);
  if (idLevel > last) return;
  if (idLevel == GameSetting::LevelFindKey) {
    InitStarAnim("Blue", true);
  } else if (idLevel > GameSetting::GetKeyUnlock() - 10) {
    if (idLevel != last || DataManager::GetLevelStage(world, idLevel - 1) < 1) return;
  } else {
    SetIcon("Yellow");
    DropAnimation();
  }
  SetTappable(true);
  txtLevel->object().SetActive(true);
  if (isLevelExtra) ChangeUILevelExtra();
}

// ---- Animations and badges ----

void DragSelectLevel::DropAnimation() {
  if (animLevel) animLevel->Destroy();
}

void DragSelectLevel::InitStarAnim(const std::string& nameAnim, bool loop) {
  // An animation that is already there is used again and only changes its clip.
  if (!animLevel) animLevel = Templates::Create("MapScreen/animLevel", &object());
  animLevel->SetIndex(0);  // behind the number
  Skeleton& picture = animLevel->Need<Skeleton>();
  picture.Initialize();
  picture.Play(nameAnim, loop);
  imgIcon->color = {1, 1, 1, 0};
}

void DragSelectLevel::AddBadge() {
  if (imgSuperStar) return;
  imgSuperStar = Object::Create("SuperStar", &object());
  imgSuperStar->Add<Image>().SetSprite("SupperStar");
  imgSuperStar->SetSize({76, 76});
  imgSuperStar->SetLocalPos({0, 43});
}

void DragSelectLevel::SupperStarIdle() {
  SetIcon("Yellow");
  DropAnimation();
  // An extra level turns purple and loses its badge; other finished levels get one.
  if (isLevelExtra) ChangeUILevelExtra();
  else AddBadge();
}

Sequence DragSelectLevel::AnimCompleteLevel() {
  imgIcon->color = {};
  co_await Seconds(1);
  InitStarAnim("SuperStar", false);
  star->object().SetActive(false);
  co_await Seconds(1.333);
  // Cleared only now, so that a status update during the animation doesn't replace it with the
  // idle look.
  GameSetting::isEffect3star = false;
  SupperStarIdle();
}

void DragSelectLevel::ChangeUILevelExtra() {
  isLevelExtra = true;
  // Keeps the alpha, so a hidden level or one under an animation doesn't reappear.
  SetIcon("Purple", false);
  if (imgSuperStar) imgSuperStar->Destroy();
}

void DragSelectLevel::ShowFriendLevel(const std::string& _name, const std::string& fbID) {
  // Made at the first call and refilled afterwards, so a level shows one friend at a time.
  if (!_loadFriend) _loadFriend = Templates::Create("MapScreen/Friend", &object()).Need<LoadAvata>();
  _loadFriend->strName = _name;
  _loadFriend->fb_ID = fbID;
  _loadFriend->object().SetActive(true);
}

// ---- Taps ----

bool DragSelectLevel::IsBusy() const { return LevelScreen::instance || GameSetting::isTapingLandmark; }

bool DragSelectLevel::HasLife() const {
  // Either a heart or the unlimited lives will do. Otherwise the offer to buy is made here, and
  // the caller only has to stop.
  if (GameConstan::GetHeart() > 0 || GameSetting::CheckImmortalHeart()) return true;
  if (TopBarMap::Instance) TopBarMap::Instance->BuyHeart();
  return false;
}

void DragSelectLevel::ClickButton() {
  ManageLevel& path = *ManageLevel::Instance;
  // Forgets an earlier tap first. If something else on the map comes first, this level is noted in
  // its place and nothing opens now.
  path.tapped = {};
  if (MapTurns::ComesFirst()) return void(path.tapped = this);
  AudioManage* audio = AudioManage::instance.Get();
  if (isLevelExtra) {
    if (audio) audio->PlayLvBtnClick();
    return ClickExtraJob();
  }
  // There is no level to open beyond the last one. The node can only lead to the key popup, while
  // a gate is left and keys are lacking.
  if (idLevel > LevelCount(World())) {
    if (KeyGates::Next() && !KeyGates::HasKeys()) UIMapHandle::Instance->OnShowFindKey();
    return;
  }
  if (IsBusy()) return;
  if (audio) audio->PlayLvBtnClick();
  // OnCheckUnlock does more than check: it may open the gate or the key popup, so it has to come
  // before a stage is chosen.
  if (OnCheckUnlock() || UIController::IsOpen<DownloadBundleMap>()) return;

  const int stage = DataManager::GetLevelStage(World(), idLevel);
  if (stage < lastStage) {
    if (!unlock || !HasLife()) return;
    // Stages count from 0 and ranks from 1: a level with stage 1 done opens at rank 2.
    return OpenLevel(stage + 1);
  }
  if (GameSetting::HasTutorial("TUTORIAL_REPLAY")) UIController::Instance->InitPopupNojob(idLevel);
  else ShowTutorialReplay(idLevel);
}

void DragSelectLevel::ClickExtraJob() {
  if (IsBusy()) return;
  // HasLife stands last because it may offer hearts for sale, which should not happen when the tap
  // has already been used or a download is open.
  if (OnCheckUnlock() || UIController::IsOpen<DownloadBundleMap>() || !HasLife()) return;
  OpenLevel(LevelChoice::extraJob);
}

void DragSelectLevel::OpenLevel(int rank) {
  // The first time a higher rank is due, the replay tutorial opens and the level doesn't. Extra
  // jobs skip this.
  if (!isLevelExtra && rank > 1 && !GameSetting::HasTutorial("TUTORIAL_REPLAY"))
    return ShowTutorialReplay(idLevel);
  if (ManageLevel::Instance) ManageLevel::Instance->isNextLevelDue = false;  // the player has chosen
  UIController::Instance->InitLevelScreen({World(), idLevel, rank});
}

void DragSelectLevel::ShowTutorialReplay(int levelReShow) {
  // The popup gets its level through this static field, so it is set before the popup opens.
  TutorialReplayPopup::levelReShow = levelReShow;
  UIController::Instance->InitTutorialReplayPopup();
}

bool DragSelectLevel::OnCheckUnlock() {
  // True means that the tap is used up: by an open download, an opened gate or the key popup.
  // ClickButton and ClickExtraJob then stop.
  if (UIController::IsOpen<DownloadBundleRestaurant>()) return true;
  Click();
  if (!IsGate()) return false;
  if (KeyGates::HasKeys()) Unlock();
  else UIMapHandle::Instance->OnShowFindKey();
  return true;
}

void DragSelectLevel::Unlock() {
  Click();
  KeyGates::Open();
}
