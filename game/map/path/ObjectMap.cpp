#include "game/map/path/ObjectMap.h"

#include "engine/controls/Skeleton.h"
#include "engine/draw/Camera.h"
#include "engine/time/Tween.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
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

class DownloadBundleRestaurant;
class UINoInternetEvent;

COMPONENT(ObjectMap, Component);

// Where a restaurant's things stand in the lists.
struct ObjectMap::Slot {
  int restaurant, world;
  int upgrade;         // its upgrade button,
  int shownFrom;       // which comes with this level
  int site;            // its sign of keys and its building site; -1: it is open from the start
  int building, sign;  // in animResUnlock
  Vec2 sitePlace, openingPlace;
  int levels;  // where its levels begin, as ManageLevel.ScrollMap counts
};
const ObjectMap::Slot ObjectMap::slots[] = {{1, 1, 0, 1, -1, -1, -1, {}, {}, 0},
                                            {2, 1, 1, 11, 0, 0, 2, {-125, 40}, {-113, 59}, 0},
                                            {3, 1, 2, 31, 1, 1, 3, {420, 52}, {452, 90}, 0},
                                            {4, 1, 3, 61, 2, 5, 4, {-514, 20}, {-493, 50}, 0},
                                            {5, 2, 0, 1, 0, 0, 1, {-140, 10}, {-125, 80}, 1},
                                            {6, 2, 1, 31, 1, 2, 3, {486, 60}, {490, 90}, 34},
                                            {7, 2, 2, 61, 2, 4, 5, {-520, 57}, {-500, 100}, 62},
                                            {8, 2, 3, 91, 3, 6, 7, {-1180, 57}, {-1150, 110}, 92}};

namespace {
template <class List>
auto* At(const List& list, int index) {
  return index >= 0 && index < int(list.size()) ? list[size_t(index)].Get() : nullptr;
}
void Show(const std::vector<Ref<Object>>& list, int index, bool shown) {
  if (Object* object = At(list, index)) object->SetActive(shown);
}
}  // namespace

const ObjectMap::Slot* ObjectMap::SlotOf(int restaurant) {
  return restaurant >= 1 && restaurant <= int(std::size(slots)) ? &slots[restaurant - 1] : nullptr;
}

void ObjectMap::PauseSounds(bool pause) {
  auto set = [pause](AudioSource* source) {
    if (source && pause) source->Pause();
    else if (source) source->Resume();
  };
  if (AudioManage::instance) set(AudioManage::instance->Music.Get());
  if (Instance) set(Instance->audioSource.Get());
}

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
  for (int i = 0; i < 8; ++i)
    EventDispatcher::instance.AddListener(EventName(int(EventName::ChangeProgressRes1) + i),
                                          {this, &ObjectMap::ChangeProgress});
  if (GameSetting::IDWorldMap == 2 && objNewWorld) {
    const bool claimed = DataManager::GetDataWorld(2).RewardWorld != 0;
    objNewWorld->SetActive(!claimed);
    if (claimed && objComingSoon) objComingSoon->SetActive(true);
  }
}

void ObjectMap::OnDestroyed() {
  for (int i = 0; i < 8; ++i)
    EventDispatcher::instance.RemoveListener(EventName(int(EventName::ChangeProgressRes1) + i),
                                             {this, &ObjectMap::ChangeProgress});
}

void ObjectMap::BindButtons() {
  auto bind = [this](Button* button, std::function<void()> step) {
    if (button) button->onClick.Add(*this, std::move(step));
  };
  for (const Slot& slot : slots) {
    if (slot.world != GameSetting::IDWorldMap) continue;
    auto upgrade = [this, id = slot.restaurant] { OnClickUpgrade(id); };
    bind(At(btnUpgradeRes, slot.upgrade), upgrade);
    bind(At(btnProgress, slot.site), upgrade);
  }
  bind(btnPreviousWorld.Get(), [this] { ClickBtnPreviousWorld(); });
  bind(btnNextWorld.Get(), [this] { ClickBtnNextWorld(); });
}

void ObjectMap::ShowUpgradeButtons() {
  for (const Slot& slot : slots)
    if (slot.world == GameSetting::IDWorldMap &&
        (slot.upgrade == 0 || GameData::OnGetLevel() >= slot.shownFrom))
      Show(objUpgradeRes, slot.upgrade, true);
}

void ObjectMap::OnEnabled() {
  for (const Slot& slot : slots)
    if (slot.world == GameSetting::IDWorldMap && slot.site >= 0) ShowRestaurant(slot);
  Run(WaitForHub());
  Every("RunAnimBoostTutmap", 2, 3, [this] { RunAnimBoostTutmap(); });
  if (GameSetting::IDWorldMap == 1 && GameSetting::GetKeyUnlock() == 90 && AnimCar) AnimCar->SetActive(true);
}

Sequence ObjectMap::WaitForHub() {
  co_await Until([] { return bool(UIMapHandle::Instance); });
  SetActiveAnimhandNewWord();
}

// ---- Restaurants ----

void ObjectMap::ShowRestaurant(const Slot& slot) {
  const bool open = KeyGates::IsOpen(slot.restaurant), current = GameSetting::HasBundleRes(slot.restaurant);
  Site& site = sites_[size_t(slot.restaurant)];
  if (Object* building = At(animResUnlock, slot.building)) {
    Tween::Kill(*building);
    building->scale = {1, 1};
    building->SetActive(open);
  }
  Show(animResUnlock, slot.sign, open && current);
  Show(lstDownloadBtn, slot.upgrade, open && !current);
  if (open) {
    if (site.building) site.building->Destroy();
    if (site.opening) site.opening->object().Destroy();
    Show(objUpgradeRes, slot.upgrade, true);
    if (Button* keys = At(btnProgress, slot.site)) keys->object().SetActive(false);
    return;
  }
  if (!site.building) MakeSite(slot);
}

void ObjectMap::MakeSite(const Slot& slot) {
  Object* place = At(ParentRes, slot.site);
  if (!place) return;
  khaitruongResTemplate->SetActive(false);  // it begins as soon as it is shown
  Object& building = contrucResTemplate->Copy(place);
  building.SetActive(true);
  building.SetLocalPos(slot.sitePlace);
  building.Add<Button>().onClick.Add(*this, [this, id = slot.restaurant] { OnClickUpgrade(id); });
  building.Child(1).Need<Skeleton>().Play("idle", true);
  Object& opening = khaitruongResTemplate->Copy(place);
  opening.SetLocalPos(slot.openingPlace);
  sites_[size_t(slot.restaurant)] = {building, opening.Need<Khaitruong>()};
}

void ObjectMap::AnimNewRes(int IDRes) {
  const Slot* slot = SlotOf(IDRes);
  if (!slot || slot->site < 0 || opening_) return;
  const Ref<Khaitruong>& ribbon = sites_[size_t(IDRes)].opening;
  if (!ribbon || ribbon->tapping) return;
  GameSetting::DoUnlockRes = true;
  ribbon->SetIDRes(IDRes);
  opening_ = Run(Open(IDRes));
}

// The building site makes way for the restaurant, then its ribbon is cut.
Sequence ObjectMap::Open(int restaurant) {
  const Slot& slot = *SlotOf(restaurant);
  const Site site = sites_[size_t(restaurant)];
  GroupAlpha& sign = btnProgress.at(size_t(slot.site))->object().Need<GroupAlpha>();
  co_await Tween::Value(sign, sign.alpha, 0, 0.3f).SetEase(Ease::Linear);
  co_await Tween::Scale(*site.building, 0, 1);
  if (AudioManage* audio = AudioManage::instance.Get()) {
    audio->PlayFireSound();
    audio->PlayCalpCut();
  }
  site.opening->object().SetActive(true);
  Object& house = *animResUnlock.at(size_t(slot.building));
  house.scale = {};
  house.SetActive(true);
  co_await Tween::Scale(house, 1.15f, 0.3f);
  site.opening->Playeffect();
  co_await Tween::Scale(house, 0.95f, 0.15f);
  co_await Tween::Scale(house, 1.05f, 0.15f);
  co_await Tween::Scale(house, 1, 0.3f);
  site.opening->ClickbtnKhaitruong();
}

bool ObjectMap::IsOpening() const {
  return opening_ ||
         std::ranges::any_of(
             sites_, [](const Site& site) { return site.opening && site.opening->object().IsActive(); }) ||
         std::ranges::any_of(lstLandMark, [](const Ref<Object>& landmark) {
           return landmark && landmark->Need<Landmark>().click;
         });
}

bool ObjectMap::IsFirstRestaurantDue() {
  return GameSetting::IDWorldMap == 2 && !KeyGates::IsOpen(5) &&
         !GameSetting::HasTutorial("TUTORIAL_NEW_COIN");
}

void ObjectMap::OpenFirstRestaurant() { Instance->GetLevelOnMap(1)->Need<DragSelectLevel>().Unlock(); }

void ObjectMap::ChangeProgress(EventName restaurant, const Payload& keys) {
  const Slot* slot = SlotOf(1 + int(restaurant) - int(EventName::ChangeProgressRes1));
  if (!slot || slot->world != GameSetting::IDWorldMap) return;
  if (Text* label = At(txtProgresRes, slot->site)) label->SetText(keys.Text());
}

void ObjectMap::OnClickUpgrade(int restaurant) {
  AudioManage::Play(&AudioManage::PlayButtonClick);
  const Slot* slot = SlotOf(restaurant);
  if (!slot) return;
  if (!KeyGates::IsOpen(restaurant)) return UIController::Instance->InitPopupInfoRes(restaurant);
  if (!GameSetting::HasBundleRes(restaurant)) {
    if (ManageLevel::Instance) ManageLevel::Instance->ScrollMap(slot->levels, 0.5f);
    return;
  }
  if (restaurant > 1) GameSetting::CheckLoadBundleRes(restaurant);
  UIMapHandle::Instance->OnShowUpgradeRes(restaurant);
}

void ObjectMap::CheckUpgrade() {
  for (const Ref<Object>& button : objUpgradeRes)
    if (auto* upgrade = button ? button->Get<BtnUpgradeManage>() : nullptr) upgrade->CheckUpgrade();
}

void ObjectMap::CheckShowUpgrade() {
  const bool downloads = UIController::IsOpen<DownloadBundleRestaurant>();
  for (const Slot& slot : slots) {
    if (slot.world != GameSetting::IDWorldMap || slot.site < 0) continue;
    const bool open = KeyGates::IsOpen(slot.restaurant), current = GameSetting::HasBundleRes(slot.restaurant);
    Show(animResUnlock, slot.sign, open && current);
    if (!open || current) Show(lstDownloadBtn, slot.upgrade, false);
    else if (!downloads) Show(lstDownloadBtn, slot.upgrade, true);
  }
  if (GameSetting::IDWorldMap == 1 && GameSetting::GetKeyUnlock() == 90 && AnimCar) AnimCar->SetActive(true);
}

// ---- Worlds ----

void ObjectMap::ClickBtnNextWorld() {
  if (!std::exchange(isclickNextWorld, true))
    EventDispatcher::instance.Dispatch(EventName::clickBtnNextWorld);
}
void ObjectMap::ClickBtnPreviousWorld() {
  EventDispatcher::instance.Dispatch(EventName::clickBtnPreviousWorld);
}

void ObjectMap::SetActiveAnimhandNewWord() {
  const int world = GameSetting::IDWorldMap;
  const bool claimed = DataManager::GetDataWorld(world).RewardWorld != 0;
  if (world == 2 && objNewWorld && objComingSoon) {
    objNewWorld->SetActive(!claimed);
    objComingSoon->SetActive(claimed);
  }
  if (!animHandNewWord) return;
  animHandNewWord->SetActive(claimed ? !GameSetting::HasMap2() && !UIController::IsOpen<UINoInternetEvent>()
                                     : DataManager::GetWorldMapKeys(world) >= 90);
}
