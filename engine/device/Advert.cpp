/*
 * Shows adverts as a DeviceCard that runs for some seconds, and reports through callbacks. Load
 * makes an advert ready, Show spends it, and the card's answer closes it. The delayed steps hold a
 * Ref and check it, because the advert may be gone by then.
 */
#include "engine/device/Advert.h"

#include "engine/device/DeviceCard.h"
#include "engine/draw/Words.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"

namespace {
constexpr float interstitialSeconds = 3, rewardedSeconds = 5;

// Copies the callback: it may replace itself, or end the advert that holds it.
template <class... Arguments>
void Tell(std::function<void(Arguments...)> callback, Arguments... arguments) {
  if (callback) callback(arguments...);
}
}  // namespace

void Advert::Load() {
  Stage::AfterFrame([self = Ref<Advert>(this)] {
    if (!self) return;
    self->loaded_ = Network::IsReachable();
    Tell(self->loaded, self->IsLoaded());
  });
}

bool Advert::Show() {
  // Taking loaded_ back makes one Load good for one Show; a second Show gives false until the next
  // Load.
  if (!std::exchange(loaded_, false)) return false;
  SentLog::Add("adverts", "shown", unit_);
  Ref<Advert> self = this;
  Stage::AfterFrame([self] {
    if (self) Tell(self->opened);
  });
  bool rewarded = kind_ != Kind::Interstitial;
  showing_ = true;
  DeviceCard::Show({.title = Words::Get("Device/Advert"),
                    .text = Words::Get(rewarded ? "Device/AdvertPays" : "Device/AdvertEnds"),
                    .buttons = {Words::Get(rewarded ? "Device/Leave" : "Device/Skip")},
                    .seconds = rewarded ? rewardedSeconds : interstitialSeconds,
                    .answer = [self, rewarded](int button) {
                      if (!self) return;
                      // Cleared first, so a handler of `closed` can start the next video. It hears
                      // true when a rewarded card runs to its end, and false when people leave
                      // early.
                      self->showing_ = false;
                      Tell(self->closed, rewarded && button == DeviceCard::timeIsUp);
                    }});
  return true;
}

AdvertNetwork::AdvertNetwork(std::string_view key, std::string interstitialUnit, std::string videoUnit)
    : interstitial(Advert::Kind::Interstitial, std::move(interstitialUnit)),
      video(Advert::Kind::Rewarded, std::move(videoUnit)) {
  SentLog::Add("adverts", "start", key);
}

void AdvertNetwork::Check() {
  if (!video.IsLoaded()) video.Load();
}

bool AdvertNetwork::ShowVideo() {
  // The next video is loaded while this one runs, so without IsShowing a second call could open
  // another during it.
  if (video.IsShowing() || !video.Show()) return false;
  video.Load();
  return true;
}
