/*
 * Keeps a moment as text, in a field of the save if the stamp has one, otherwise in a preference.
 * Age, Days, LeftOf and TurnDay all go through Get, so merely asking can rewrite a stamp that lies
 * ahead.
 */
#include "game/core/Stamp.h"

#include <algorithm>

#include "game/core/Dates.h"

void Stamp::Set(DateTime time) const {
  const std::string text = Dates::ConvertTimeToString(time);
  if (field_) *field_ = text;
  else Preferences::SetText(preference_, text);
}

void Stamp::Clear() const {
  if (!field_) Preferences::Delete(preference_);
  else if (!field_->empty()) *field_ = "";
}

std::optional<DateTime> Stamp::Get() const {
  DateTime time;
  if (!Dates::TryParseExactFormat(Text(), time)) return {};
  const DateTime now = now_();
  if (time <= now) return time;
  Set(now);
  return now;
}

std::optional<DateTime> Stamp::Get(const Stamp& noticed) const {
  DateTime time;
  if (!Dates::TryParseExactFormat(Text(), time)) return {};
  if (time <= now_()) {
    if (noticed.IsSet()) noticed.Clear();
    return time;
  }
  if (!noticed.Get()) noticed.SetNow();
  const DateTime since = *noticed.Get();
  // For the first day only the answer changes; the stored time stays, in case the clock is put
  // right.
  if (noticed.LeftOf(86400) > 0) return since;
  Set(since);
  noticed.Clear();
  return since;
}

std::optional<double> Stamp::Age() const {
  const auto time = Get();
  return time ? std::optional(now_() - *time) : std::nullopt;
}

std::optional<int> Stamp::Days() const {
  const auto time = Get();
  return time ? std::optional(int((now_().Date() - time->Date()) / 86400)) : std::nullopt;
}

double Stamp::LeftOf(double seconds) const { return std::max(seconds - Age().value_or(seconds), 0.0); }

bool Stamp::TurnDay() const {
  const std::optional<int> days = Days();
  // An empty result also differs from 0, so a first stamp is set, yet it is not greater than 0, so
  // the answer is false.
  if (days != 0) SetNow();
  return days > 0;
}
