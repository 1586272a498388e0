#pragma once
// What a mail gives when it is claimed: rewards, and with a force-set mail also progress.
#include "game/data/Receipts.h"
#include "game/social/EmailData.h"

struct MailGift {
  std::vector<Reward> rewards;  // without the kinds and worlds that a mail cannot give
  std::vector<Receipt::Progress> progress;
  bool hasWorlds = false;  // it names a list of them: keys are set, not added, and the map is shown anew

  explicit MailGift(const EmailData& mail);
  bool IsEmpty() const { return rewards.empty() && progress.empty(); }
  void Grant() const;  // all of it, or nothing
};
