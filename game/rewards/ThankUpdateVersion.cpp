/*
 * Shows the notes for the running version and pays a timed gift of lives for one tap on the claim
 * button. IsDue compares the stored version with the running one, and onClaim brings the stored
 * one up to date. The popup closes itself after the gift has flown.
 */
#include "game/rewards/ThankUpdateVersion.h"

#include "engine/device/Device.h"
#include "game/core/GameConstan.h"
#include "game/data/DataManager.h"
#include "game/rewards/Presents.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/rewards/MiniTopbar.h"

COMPONENT(ThankUpdateVersion, PopupBase);

namespace {
constexpr auto thankedKey = "ThanksVersion";
constexpr int minutes = 30;
}  // namespace

// With nothing stored, the running version stands in and is compared with itself.
bool ThankUpdateVersion::IsDue() {
  return GameConstan::compareString(Preferences::Text(thankedKey, Device::version), Device::version);
}

void ThankUpdateVersion::OnCreated() {
  btnClaim->onClick.Add(*this, [this] { onClaim(); });
}

void ThankUpdateVersion::OnEnabled() {
  Instance = this;
  MapBars::Hide();
  MiniTopbar::Open(false, false, false, true);
  const std::string own = "What new/Content_" + Device::version;
  Content->SetTerm(Words::Has(own) ? own : "What new/Content_Defauft");
  scroll->ScrollTo(1, 0.1f);
}

void ThankUpdateVersion::onClaim() {
  // A second tap finds the button switched off and pays nothing.
  if (!btnClaim->object().IsActive()) return;
  btnClaim->object().SetActive(false);
  Click();
  {
    // One transaction, so that the mark and the lives are stored together.
    SaveTransaction together;
    Preferences::SetText(thankedKey, Device::version);
    GameConstan::AddInfinityHeart(minutes);
  }
  Presents::Fly(*this, REWARD_TYPE::HeartIntiny, *posIH, 0.5f, [this] { Run(Close()); });
}

Sequence ThankUpdateVersion::Close() {
  co_await Seconds(1);
  MiniTopbar::Close();
  Hide();
}
