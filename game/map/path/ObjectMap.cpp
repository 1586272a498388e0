/*
 * Keeps the restaurants of a map in step with their gates and runs the opening of a new one.
 * RestaurantFacts gives each restaurant its indices into the parallel lists of buildings, signs
 * and buttons, and KeyGates tells whether it is open. OnCreated binds buttons and events, while
 * OnEnabled brings each restaurant to its present state and makes a building site for a closed
 * one. AnimNewRes later takes that site from sites_ and lets Open replace it by the building. The
 * way to the next world depends on the keys and on whether the world's reward was claimed.
 */
#include "game/map/path/ObjectMap.h"

#include <ranges>

#include "engine/controls/Skeleton.h"
#include "engine/draw/Camera.h"
#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/core/RestaurantFacts.h"
#include "game/data/DataManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/DragSelectLevel.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/Landmark.h"
#include "game/map/path/ManageLevel.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"
#include "game/upgrades/BtnUpgradeManage.h"
#include "game/upgrades/PopupUpgrade.h"

// Declared only to be named as template arguments of UIController::IsOpen below.
class DownloadBundleRestaurant;
class UINoInternetEvent;

COMPONENT(ObjectMap, Component);

namespace {
// Gives null for a negative index, one past the end or an empty entry, so a restaurant without
// such a place, or a map with a shorter list, needs no check of its own beyond the null.
template <class List>
auto* At(const List& list, int index) {
  return index >= 0 && index < int(list.size()) ? list[size_t(index)].Get() : nullptr;
}
// The progress events have to follow each other in the order of restaurant ids: restaurant 3 gets
// ChangeProgressRes1 + 2. ChangeProgress reckons the id back from the event in the same way.
EventName ProgressOf(const RestaurantFacts& restaurant) {
  return EventName(int(EventName::ChangeProgressRes1) + restaurant.id - 1);
}
void Show(const std::vector<Ref<Object>>& list, int index, bool shown) {
  if (Object* object = At(list, index)) object->SetActive(shown);
}
}  // namespace

// Works without a map too: then only the music is paused or resumed.
void ObjectMap::PauseSounds(bool pause) {
  auto set = [pause](AudioSource* source) {
    if (source && pause) source->Pause();
    else if (source) source->Resume();
  };
  if (AudioManage::instance) set(AudioManage::instance->Music.Get());
  if (Instance) set(Instance->audioSource.Get());
}

// Levels count from 1, so level 1 is entry 0, and 0 gives index -1 and thereby null.
Object* ObjectMap::GetLevelOnMap(int indexLevel) { return At(LstLevelOnScene1, indexLevel - 1); }

Landmark* ObjectMap::GetLandmark(int number) {
  Object* landmark = At(lstLandMark, number);
  return landmark ? landmark->Get<Landmark>() : nullptr;
}

// ---- Entry ----

void ObjectMap::OnCreated() {
  if (!Instance) Instance = this;
  if (LstLevelOnScene1.empty())
    for (DragSelectLevel* node : object().AllBelow<DragSelectLevel>())
      LstLevelOnScene1.push_back(node->object());
  BindButtons();
  SetActionDownLoad();
  ShowUpgradeButtons();
  PlaceMarkers();
  CheckShowObjectCloneTut();
  EventDispatcher::instance.AddListener(EventName::ClickTutCupcakeStep1,
                                        {this, &ObjectMap::SetActiveTutCupcake});
  // Listens for the restaurants of all worlds, not just this one; ChangeProgress drops those that
  // belong elsewhere. OnDestroyed has to go through the same rows to take the listeners away.
  for (const RestaurantFacts& restaurant : RestaurantFacts::All())
    if (restaurant.levels.world)
      EventDispatcher::instance.AddListener(ProgressOf(restaurant), {this, &ObjectMap::ChangeProgress});
  if (GameSetting::IDWorldMap == 2 && objNewWorld) {
    const bool claimed = DataManager::GetDataWorld(2).RewardWorld != 0;
    objNewWorld->SetActive(!claimed);
    if (claimed && objComingSoon) objComingSoon->SetActive(true);
  }
}

void ObjectMap::OnDestroyed() {
  for (const RestaurantFacts& restaurant : RestaurantFacts::All())
    if (restaurant.levels.world)
      EventDispatcher::instance.RemoveListener(ProgressOf(restaurant), {this, &ObjectMap::ChangeProgress});
}

void ObjectMap::BindButtons() {
  auto bind = [this](Button* button, std::function<void()> step) {
    if (button) button->onClick.Add(*this, std::move(step));
  };
  // The two lists are indexed differently, one by upgrade and one by site. A restaurant without a
  // site has a negative index there, for which At gives null and bind does nothing.
  for (const RestaurantFacts& slot : RestaurantFacts::All()) {
    if (slot.levels.world != GameSetting::IDWorldMap) continue;
    // The id is copied because the handler outlives the loop.
    auto upgrade = [this, id = slot.id] { OnClickUpgrade(id); };
    bind(At(btnUpgradeRes, slot.upgrade), upgrade);
    bind(At(btnProgress, slot.site), upgrade);
  }
  bind(btnPreviousWorld.Get(), [this] { ClickBtnPreviousWorld(); });
  bind(btnNextWorld.Get(), [this] { ClickBtnNextWorld(); });
}

void ObjectMap::ShowUpgradeButtons() {
  for (const RestaurantFacts& slot : RestaurantFacts::All())
    if (slot.levels.world == GameSetting::IDWorldMap && KeyGates::IsOpen(slot.id))
      Show(objUpgradeRes, slot.upgrade, true);
}

void ObjectMap::OnEnabled() {
  // Runs at each enabling, so gates passed while the map was disabled show their buildings now.
  for (const RestaurantFacts& slot : RestaurantFacts::All())
    if (slot.levels.world == GameSetting::IDWorldMap && slot.site >= 0) ShowRestaurant(slot);
  Run(WaitForHub());
  Every("RunAnimBoostTutmap", 2, 3, [this] { RunAnimBoostTutmap(); });
  if (GameSetting::IDWorldMap == 1 && GameSetting::GetKeyUnlock() == 90 && AnimCar) AnimCar->SetActive(true);
}

Sequence ObjectMap::WaitForHub() {
  co_await Until([] { return bool(UIMapHandle::Instance); });
  SetActiveAnimhandNewWord();
}

// ---- Restaurants ----

void ObjectMap::ShowRestaurant(const RestaurantFacts& slot) {
  // Open and with its bundle: building and upgrade sign. Open without the bundle: building and
  // download button. Closed: neither sign nor button, but a building site.
  const bool open = KeyGates::IsOpen(slot.id), current = GameSetting::HasBundleRes(slot.id);
  Site& site = sites_[slot.id];
  if (Object* building = At(animResUnlock, slot.building)) {
    // A scale tween may have been cut short or still be running; the building must end at full
    // size either way.
    Tween::Kill(*building);
    building->scale = {1, 1};
    building->SetActive(open);
  }
  Show(animResUnlock, slot.sign, open && current);
  Show(lstDownloadBtn, slot.upgrade, open && !current);
  if (open) {
    if (site.building) site.building->Destroy();
    if (site.opening) site.opening->object().Destroy();
    if (Button* keys = At(btnProgress, slot.site)) keys->object().SetActive(false);
    return;
  }
  // An existing site is kept, or each enabling would put another one on the same place.
  if (!site.building) MakeSite(slot);
}

void ObjectMap::MakeSite(const RestaurantFacts& slot) {
  Object* place = At(ParentRes, slot.site);
  if (!place) return;
  // The copy inherits the inactive state and stays hidden until Open shows it. IsOpening relies on
  // this, since it takes an active ribbon for an opening under way.
  khaitruongResTemplate->SetActive(false);  // it begins as soon as it is shown
  Object& building = contrucResTemplate->Copy(place);
  building.SetActive(true);
  building.SetLocalPos(slot.sitePlace);
  // While the gate is closed, OnClickUpgrade answers this tap with the restaurant's info popup.
  building.Add<Button>().onClick.Add(*this, [this, id = slot.id] { OnClickUpgrade(id); });
  building.Child(1).Need<Skeleton>().Play("idle", true);
  Object& opening = khaitruongResTemplate->Copy(place);
  opening.SetLocalPos(slot.openingPlace);
  sites_[slot.id] = {building, opening.Need<Khaitruong>()};
}

void ObjectMap::AnimNewRes(int IDRes) {
  const RestaurantFacts* slot = RestaurantFacts::Find(IDRes);
  // One opening runs at a time; a request during another is dropped, not queued. The same goes for
  // a restaurant that has no ribbon or whose ribbon is being tapped.
  if (!slot || slot->site < 0 || opening_) return;
  const Ref<Khaitruong>& ribbon = sites_[IDRes].opening;
  if (!ribbon || ribbon->tapping) return;
  GameSetting::DoUnlockRes = true;
  ribbon->SetIDRes(IDRes);
  opening_ = Run(Open(IDRes));
}

// The building site makes way for the restaurant, then its ribbon is cut.
Sequence ObjectMap::Open(int restaurant) {
  const RestaurantFacts& slot = *RestaurantFacts::Find(restaurant);
  // A copy, so the sequence holds on to the same building and ribbon through its waits, whatever
  // happens to the entry in sites_.
  const Site site = sites_[restaurant];
  // at() throws for a bad index where At would give null: an opening needs its sign and its
  // building.
  GroupAlpha& sign = btnProgress.at(size_t(slot.site))->object().Need<GroupAlpha>();
  co_await Tween::Value(sign, sign.alpha, 0, 0.3f).SetEase(Ease::Linear);
  co_await Tween::Scale(*site.building, 0, 1);
  if (AudioManage* audio = AudioManage::instance.Get()) {
    audio->PlayFireSound();
    audio->PlayCalpCut();
  }
  site.opening->object().SetActive(true);
  Object& house = *animResUnlock.at(size_t(slot.building));
  // Scaled to nothing before it is shown, or it would flash at full size for a moment. It then
  // swings through 1.15, 0.95 and 1.05 to 1, in 0.3 + 0.15 + 0.15 + 0.3 = 0.9 seconds.
  house.scale = {};
  house.SetActive(true);
  co_await Tween::Scale(house, 1.15f, 0.3f);
  site.opening->Playeffect();
  co_await Tween::Scale(house, 0.95f, 0.15f);
  co_await Tween::Scale(house, 1.05f, 0.15f);
  co_await Tween::Scale(house, 1, 0.3f);
  // Cuts the ribbon as a tap on it would, so the opening goes on without the player.
  site.opening->ClickbtnKhaitruong();
}

// The sequence may have ended while its ribbon is still active, so both are asked, and then each
// landmark for its click flag.
bool ObjectMap::IsOpening() const {
  return opening_ ||
         std::ranges::any_of(
             sites_ | std::views::values,
             [](const Site& site) { return site.opening && site.opening->object().IsActive(); }) ||
         std::ranges::any_of(lstLandMark, [](const Ref<Object>& landmark) {
           return landmark && landmark->Need<Landmark>().click;
         });
}

bool ObjectMap::IsFirstRestaurantDue() {
  return GameSetting::IDWorldMap == 2 && !KeyGates::IsOpen(5) &&
         !GameSetting::HasTutorial("TUTORIAL_NEW_COIN");
}

// Needs a map with a level 1, as neither Instance nor the node is checked.
void ObjectMap::OpenFirstRestaurant() { Instance->GetLevelOnMap(1)->Need<DragSelectLevel>().Unlock(); }

void ObjectMap::ChangeProgress(EventName restaurant, const Payload& keys) {
  // With ChangeProgressRes1 + 2 this gives 1 + 2 = 3, the reverse of ProgressOf.
  const RestaurantFacts* slot =
      RestaurantFacts::Find(1 + int(restaurant) - int(EventName::ChangeProgressRes1));
  if (!slot || slot->levels.world != GameSetting::IDWorldMap) return;
  if (Text* label = At(txtProgresRes, slot->site)) label->SetText(keys.Text());
}

void ObjectMap::OnClickUpgrade(int restaurant) {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  const RestaurantFacts* slot = RestaurantFacts::Find(restaurant);
  if (!slot) return;
  // The order matters: a closed restaurant only shows its info, an open one without its bundle
  // only scrolls the map to its place, and the upgrade view comes last, when both conditions are
  // met.
  if (!KeyGates::IsOpen(restaurant)) return UIController::Instance->InitPopupInfoRes(restaurant);
  if (!GameSetting::HasBundleRes(restaurant)) {
    if (ManageLevel::Instance) ManageLevel::Instance->ScrollMap(slot->mapIndex, 0.5f);
    return;
  }
  if (restaurant > 1) GameSetting::CheckLoadBundleRes(restaurant);
  UIMapHandle::Instance->OnShowUpgradeRes(restaurant);
}

void ObjectMap::CheckUpgrade() {
  // Entries may be empty or lack a BtnUpgradeManage; those are skipped.
  for (const Ref<Object>& button : objUpgradeRes)
    if (auto* upgrade = button ? button->Get<BtnUpgradeManage>() : nullptr) upgrade->CheckUpgrade();
}

void ObjectMap::CheckShowUpgrade() {
  ShowUpgradeButtons();
  const bool downloads = UIController::IsOpen<DownloadBundleRestaurant>();
  for (const RestaurantFacts& slot : RestaurantFacts::All()) {
    if (slot.levels.world != GameSetting::IDWorldMap || slot.site < 0) continue;
    const bool open = KeyGates::IsOpen(slot.id), current = GameSetting::HasBundleRes(slot.id);
    Show(animResUnlock, slot.sign, open && current);
    // Hiding is done at once, but while the download popup is open no button is newly shown: it
    // stays as it was until a later call.
    if (!open || current) Show(lstDownloadBtn, slot.upgrade, false);
    else if (!downloads) Show(lstDownloadBtn, slot.upgrade, true);
  }
  if (GameSetting::IDWorldMap == 1 && GameSetting::GetKeyUnlock() == 90 && AnimCar) AnimCar->SetActive(true);
}

// ---- Worlds ----

void ObjectMap::ClickBtnNextWorld() {
  // The flag lets one click through until ResetClickNextWorld clears it, so quick taps dispatch a
  // single event.
  if (!std::exchange(isclickNextWorld, true))
    EventDispatcher::instance.Dispatch(EventName::clickBtnNextWorld);
}
void ObjectMap::ClickBtnPreviousWorld() {
  EventDispatcher::instance.Dispatch(EventName::clickBtnPreviousWorld);
}

void ObjectMap::SetActiveAnimhandNewWord() {
  const int world = GameSetting::IDWorldMap;
  const bool claimed = DataManager::GetDataWorld(world).RewardWorld != 0;
  // The reward is due once the keys reach the number of levels: with 60 levels, 59 keys are too
  // few and 60 are enough.
  const bool rewarded = !claimed && DataManager::GetWorldMapKeys(world) >= LevelCount(world);
  if (world == 2 && objNewWorld && objComingSoon) {
    objNewWorld->SetActive(!claimed);
    objComingSoon->SetActive(claimed);
  }
  if (world == 2 && btnNextWorld)
    btnNextWorld->object().Need<Text>().SetTerm(rewarded ? "Reward/Title" : "Coming soon");
  if (!animHandNewWord) return;
  // The hand points to a reward that is due. After the claim it shows only while HasMap2 is false
  // and the no-internet popup is closed.
  animHandNewWord->SetActive(
      rewarded || (claimed && !GameSetting::HasMap2() && !UIController::IsOpen<UINoInternetEvent>()));
}
