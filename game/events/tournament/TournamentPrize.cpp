/*
 * Claims a prize through an errand whose subject is the tournament's id. When the answer comes,
 * Take marks the tournament as claimed, grants the goods and notes a receipt, while Show presents
 * them on the leaderboard or, if there is none, adds them to missedPrizes.
 */
#include "game/events/tournament/TournamentPrize.h"

#include "game/data/Receipts.h"
#include "game/events/UserDataLogin.h"
#include "game/events/tournament/EventLeaderboard.h"
#include "game/net/Errands.h"

namespace {
std::string ClaimKey(std::string_view event) { return Cat("CLAIM_REWARD_FT", event); }

// "{}" stands for no prize, or one that another device has claimed.
EventPrizes PrizesIn(const APIResultBase& answer) {
  DataReward reward;
  // Show does not check the answer itself, so a failed one is not parsed here and the reward keeps
  // its defaults.
  if (answer.IsSucessRequest()) FromJson(answer.dataResponse, reward);
  return EventPrizes::Read(reward.reward_gift);
}

void Take(const Errand& errand, const APIResultBase& answer) {
  if (!answer.IsSucessRequest()) return;
  // Set before the prizes are looked at, so that a tournament with an empty answer counts as
  // claimed too.
  Preferences::SetText(ClaimKey(errand.subject), "ok");
  const EventPrizes prizes = PrizesIn(answer);
  if (prizes.Rewards.empty()) return;  // an empty receipt would keep out that of the device that has it
  prizes.Grant("Reward_event");
  Receipts::Note("tournament-" + errand.subject, {.goods = prizes.Rewards, .isGift = true});
}

void Show(const Errand&, const APIResultBase& answer) {
  const EventPrizes prizes = PrizesIn(answer);
  if (EventLeaderboard::Instance) return EventLeaderboard::Instance->ShowReward(prizes);
  for (const Reward& reward : prizes.Rewards) EventPrizes::Join(UserDataLogin::missedPrizes, reward);
}

const bool added = Errands::Add<APISetUserClaimEvent>("event_id", Take, Show);
}  // namespace

bool TournamentPrize::IsClaimed(int event) { return Preferences::Has(ClaimKey(Cat(event))); }

void TournamentPrize::Claim(int event) { Errands::Send<APISetUserClaimEvent>(Cat(event)); }
