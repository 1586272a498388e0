#include "game/map/path/MysteryGift.h"

#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/data/DataManager.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ObjectMap.h"
#include "game/services/MyFirebaseTracking.h"
#include "game/services/ads/VideoOffer.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/ui/rewards/RewardFlight.h"

COMPONENT(MysteryGift, PopupBase);
COMPONENT(ItemMysteryGift, Component);

namespace {
constexpr size_t boxes = 4;
constexpr int consolation = 2;  // gems, when no box was opened
constexpr auto place = "Mystery Gift";
const RewardSource source{"Reward_MisteryGift", "Reward_MisteryGift", "Reward_MisteryGift"};
}  // namespace

void MysteryGift::OnCreated() {
  if (!Instance) Instance = this;
  GameSetting::setAlphaBlack(imgBlack->object());
  btnClose->onClick.Add(*this, [this] { Hide(); });
  InitItemMystery();
  MapBars::Hide();
  MiniTopbar::Open(true, true, false, true);
}

// Each box holds another row of the table.
void MysteryGift::InitItemMystery() {
  if (GameSetting::_GiftboxLandmarkData.empty()) ConnectDB::LoadDataGiftLanmark();
  std::vector<GiftboxLandmarkData> rows = GameSetting::_GiftboxLandmarkData;
  while (lstClones.size() < boxes && !rows.empty()) {
    const auto drawn = rows.begin() + Random::Range(0, int(rows.size()));
    auto& box = PrefabItem->object().Copy(ParentItem.Get()).Need<ItemMysteryGift>();
    box.SetdataReward(REWARD_TYPE(drawn->Type), drawn->Quantity);
    box.object().SetActive(true);
    lstClones.push_back(box);
    rows.erase(drawn);
  }
}

void MysteryGift::UpdateStatusClaim() {
  for (const Ref<ItemMysteryGift>& box : lstClones) box->UpdateUI();
}

void MysteryGift::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  if (!FreeClaim || lstClones.empty()) return PopupBase::Hide();
  btnClose->object().SetActive(false);
  lstClones[0]->Claim();
  Run(DelayHide());
}

Sequence MysteryGift::DelayHide() {
  co_await Until([this] { return !Rewarding; });
  PopupBase::Hide();
}

void MysteryGift::OnDestroyed() {
  GameSetting::checkClaimMysteryGift = false;
  MiniTopbar::Close();
  MapBars::Show();
  if (const int gate = std::exchange(GameSetting::idLevelEffectGroup, 0); gate && UIMapHandle::Instance)
    UIMapHandle::Instance->EffectUnlock(gate);
  if (FreeClaim) {
    SaveTransaction together;
    GrantRewards({{REWARD_TYPE::Gems, consolation}}, {"Mystery_Gift", "Mystery_Gift", "Mystery_Gift"});
    Owed = false;
  }
  if (TopBarMap::Instance)
    TopBarMap::Instance->UpdateCoinsGemEffect();  // also after a reward that still flew
  ObjectMap::PauseSounds(false);
}

// ---- A box ----

void ItemMysteryGift::OnCreated() {
  ItemReward->object().SetActive(false);
  btnClaim->onClick.Add(*this, [this] { Claim(); });
}

void ItemMysteryGift::OnEnabled() {
  AnimBoxReward->Play("wait", true, 0.75f);
  UpdateUI();
}

void ItemMysteryGift::SetdataReward(REWARD_TYPE type, int value) {
  Type_Reward = type;
  Quantity = value;
  ItemReward->SetReward(type, value);
}

void ItemMysteryGift::UpdateUI() {
  const bool free = MysteryGift::Instance && MysteryGift::Instance->FreeClaim;
  txtClaim->ChangeContent(Words::Get(Claimed ? "Giftbox_Received" : "Giftbox_Open"));
  txtClaim->ChangeStyleText(Claimed ? TYPE_TEXT::ButtonGrey : TYPE_TEXT::ButtonGreen);
  btnClaim->object().Need<Image>().SetSprite(lstSpriteBtn.at(Claimed));
  imgVideo->object().SetActive(!free && !Claimed);
}

void ItemMysteryGift::Claim() {
  if (Claimed || GameSetting::checkClaimMysteryGift) return;
  Click();
  if (std::exchange(MysteryGift::Instance->FreeClaim, false)) Run(StepFirstClaim());
  else WatchAds();
}

void ItemMysteryGift::WatchAds() {
  WatchOnMap(*this, place, [this] {
    GameSetting::SetLevelStartEndGroup(GameSetting::Num_LevelsTmp);
    MyFirebaseTracking::TrackAdsLandMark(GameSetting::IDResTracking, GameSetting::LevelStartGroup);
    Run(StepFirstClaim());
  });
}

// The reward is the player's from the first moment; the counters wait until it has flown to them.
Sequence ItemMysteryGift::StepFirstClaim() {
  MysteryGift& gift = *MysteryGift::Instance;
  gift.Rewarding = GameSetting::checkClaimMysteryGift = true;
  Claimed = true;
  {
    SaveTransaction together;
    GrantRewards({{Type_Reward, Quantity}}, source);
    MysteryGift::Owed = false;
  }
  gift.UpdateStatusClaim();
  AudioManage::Play(&AudioManage::PlayCollectCream);
  AnimBoxReward->Play("open");
  co_await Seconds(AnimBoxReward->Length("open"));
  for (const Ref<Particles>& canon : lstCanonPaper) canon->Play();
  co_await Tween::Value(*AnimBoxReward, AnimBoxReward->color.a, 0, 0.2f).RealTime();
  ItemReward->object().SetActive(true);
  co_await Seconds(0.3);
  if (RewardFlight::Send(*ItemReward, *ItemReward->object().Parent())) co_await Seconds(1.1);
  MysteryGift::Instance->Rewarding = GameSetting::checkClaimMysteryGift = false;
}
