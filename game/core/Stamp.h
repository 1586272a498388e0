#pragma once
// When something happened last: the day of a claim, or the beginning of a wait. It is a text in a preference
// or in the save.
//
//   constexpr Stamp claimed{"showcustomerads"};
//   if (!claimed.IsToday()) Give(), claimed.SetNow();
//
// One that lies ahead was written before the clock was set back. It becomes now as soon as anybody asks for
// it, so that turning the clock wins nothing and loses nothing.
#include <optional>

#include "engine/time/Clock.h"
#include "game/data/DataManagerBase.h"

class Stamp {
 public:
  using Source = DateTime (*)();  // the clock that it goes by

  constexpr explicit Stamp(const char* preference, Source now = DateTime::Now)
      : preference_(preference), now_(now) {}
  constexpr explicit Stamp(Saved<std::string>& field, Source now = DateTime::Now)
      : field_(&field), now_(now) {}

  bool IsSet() const { return !Text().empty(); }  // also when it cannot be read
  void SetNow() const { Set(now_()); }
  void Set(DateTime time) const;
  void Clear() const;

  // Nothing when there is none, or none that can be read.
  std::optional<DateTime> Get() const;
  std::optional<double> Age() const;  // seconds
  std::optional<int> Days() const;    // midnights since then
  // The beginning of what lasts for weeks, which a clock that stands behind for a moment must not move: one
  // that lies ahead becomes the time when `noticed` first saw that, but only when a day has passed since.
  std::optional<DateTime> Get(const Stamp& noticed) const;

  bool IsToday() const { return Days() == 0; }
  double LeftOf(double seconds) const;  // of a time that began then; 0 when it is over, or none began
  // For what begins anew each day: true once on each later day. The first day is only noted.
  bool TurnDay() const;

 private:
  const char* preference_ = nullptr;
  Saved<std::string>* field_ = nullptr;
  Source now_;

  std::string Text() const { return field_ ? field_->Get() : Preferences::Text(preference_); }
};
