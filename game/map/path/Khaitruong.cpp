/*
 * Plays the opening of a restaurant: a tap runs the cutting animation, then the NewRestaurant
 * popup is created for the gate found by IDRes, and finally this object destroys itself. IDRes
 * therefore has to be set before the animation ends. Restaurants from 5 on also start their
 * download, or offer a button for it.
 */
#include "game/map/path/Khaitruong.h"

#include "engine/objects/Templates.h"
#include "game/core/GameConstan.h"
#include "game/core/GameSetting.h"
#include "game/map/path/KeyGates.h"
#include "game/map/path/ManageLevel.h"
#include "game/map/path/NewRestaurant.h"
#include "game/map/path/ObjectMap.h"
#include "game/ui/AudioManage.h"
#include "game/ui/popups/UIController.h"

COMPONENT(Khaitruong, Component);

void Khaitruong::OnCreated() {
  btnKhaitruong->onClick.Add(*this, [this] { ClickbtnKhaitruong(); });
}

void Khaitruong::OnEnabled() {
  btnKhaitruong->SetEnabled(true);
  ObjectMap::PauseSounds(true);
  tapping = true;
}

// While this flag is set the gate's sign stays in its unready look, so it is cleared however the
// object goes.
void Khaitruong::OnDestroyed() { GameSetting::DoUnlockRes = false; }

void Khaitruong::Playeffect() {
  for (const Ref<Particles>& effect : lstEffect) effect->Play();
}

void Khaitruong::ClickbtnKhaitruong() {
  // A second tap during the animation finds `click` set and cannot open another popup.
  if (std::exchange(click, true)) return;
  if (AudioManage* audio = AudioManage::instance.Get()) {
    audio->PlayButtonClick();
    audio->PlayFireNew();
  }
  Run(AnimHide());
  if (ManageLevel::Instance) ManageLevel::Instance->WantNextLevel();
}

Sequence Khaitruong::AnimHide() {
  AnimKhaitruong->Play("active");
  co_await Seconds(AnimKhaitruong->Length("active"));
  const KeyGate* gate = KeyGates::Of(IDRes);
  if (!gate) co_return;
  OnInitNewRes(IDRes, gate->level);
  if (IDRes >= 5) Download();
}

// The restaurants of world 2 are not part of the game as it is installed.
void Khaitruong::Download() {
  // Restaurant 5 has place 0 among the buttons, 6 has place 1.
  const size_t place = size_t(IDRes - 5);
  ObjectMap& map = *ObjectMap::Instance;
  const auto [key, version] = GameSetting::VersionOf(IDRes);
  if (GameConstan::HasInternet()) map.DownloadRes(key, version, IDRes);
  else if (!GameSetting::HasBundleRes(IDRes) && place < map.lstDownloadBtn.size())
    map.lstDownloadBtn[place]->SetActive(true);
}

void Khaitruong::OnInitNewRes(int idRes, int level) {
  Object& popup = Templates::Create("Prefabs/NewRestaurant", UIController::Instance->_parent.Get());
  NewRestaurant& restaurant = popup.Need<NewRestaurant>();
  restaurant.SetIDResIdLevel(idRes, level);
  restaurant.LoadReward();
  restaurant.SetDataUnlockRes();
  restaurant.UpdateUI();
  // The popup is switched on only after its data and texts are filled in.
  popup.SetActive(true);
  Run(IEInitNewRes());
}

Sequence Khaitruong::IEInitNewRes() {
  // The overlay is lifted only once the popup has registered itself and a frame has ended. Destroy
  // comes last, as this sequence runs on the object it removes.
  co_await Until([] { return bool(NewRestaurant::Instance); });
  co_await EndOfFrame();
  ManageLevel::Instance->imgOvelay->object().SetActive(false);
  object().Destroy();
}
