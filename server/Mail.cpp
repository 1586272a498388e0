/*
 * Keeps the mails of all players in one table and lets their owner list them, mark them as read
 * and claim their gifts. Mail::Send writes the rows; a new account gets its first one through
 * Accounts::onCreated. Claiming deletes the mail, and that is what keeps a gift from being claimed
 * twice. Expired mails are hidden from the list at once but deleted only at the next start.
 */
#include "server/Mail.h"

#include "server/Accounts.h"

namespace {
constexpr int mostListed = 200;

// Newest first. Times are compared as text, which works because ServerTime writes them from year
// to second with leading zeros. The check for mail counts this same list, so it reports 200 at
// most.
Json List(ServerCall& call) {
  return Json::List(call.sql.Rows(
      "SELECT id, title, content, time_send, sent_by, expire_time, email_type, is_read, gift FROM mails "
      "WHERE account = ? AND expire_time > ? ORDER BY id DESC LIMIT ?",
      call.User(), ServerTime(call.now), mostListed));
}

Json Read(ServerCall& call) {
  // The account in the condition keeps players from touching each other's mails by guessing an id.
  if (!call.sql.Run("UPDATE mails SET is_read = 1 WHERE id = ? AND account = ?", call.Int("email_id"),
                    call.User()))
    throw Refusal{"no such mail"};
  return Json::Object();
}

Json Claim(ServerCall& call) {
  // One statement both checks and takes the gift. A notice, an expired mail or a second claim
  // matches no row and is refused. The answer does not repeat the gift, which List has shown.
  if (!call.sql.Run("DELETE FROM mails WHERE id = ? AND account = ? AND gift != '' AND expire_time > ?",
                    call.Int("email_id"), call.User(), ServerTime(call.now)))
    throw Refusal{"no such gift"};
  return Json::Object();
}

void Welcome(ServerState& state, int account) {
  Mail::Send(
      state, account,
      {.title = "Welcome, chef!",
       .content = "The ovens are warm and the first guests are at the door. Here is a little something "
                  "for your start.\n\nHappy cooking!",
       .gift = Mail::Gift({{Mail::Coins, 100}, {Mail::Gems, 3}, {3, 1}})});
}

const bool added = Service::Add({
    .tables = R"(
      CREATE TABLE IF NOT EXISTS mails (
        id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER, sent_by TEXT, title TEXT, content TEXT,
        email_type INTEGER, gift TEXT, time_send TEXT, expire_time TEXT, is_read INTEGER DEFAULT 0);
      CREATE INDEX IF NOT EXISTS mails_by_account ON mails (account))",
    .prepare =
        [](ServerState& state) {
          state.sql.Run("DELETE FROM mails WHERE expire_time <= ?", ServerTime(state.now));
        },
    .protocols = {{"email_user_get", List},
                  {"email_user_read", Read},
                  {"email_user_claim_gift", Claim},
                  {"email_user_check_has_mail",
                   [](ServerCall& call) { return Json::Object({{"has_email", int(List(call).Size())}}); }}},
});
const bool welcomes = (Accounts::onCreated.push_back(Welcome), true);
}  // namespace

// {{Coins, 100}, {3, 1}} gives [{"type": 14, "quantity": 100, "map_id": 1}, {"type": 3,
// "quantity": 1}].
Json Mail::Gift(std::initializer_list<std::pair<int, int>> kindsAndAmounts) {
  Json gift;
  for (const auto& [kind, amount] : kindsAndAmounts) {
    Json reward = Json::Object({{"type", kind}, {"quantity", amount}});
    if (kind == Coins) reward.Set("map_id", 1);
    gift.Add(std::move(reward));
  }
  return gift;
}

void Mail::Send(ServerState& state, int account, const Mail& mail) {
  if (account < Accounts::firstRealId) return;  // nobody would read it
  // A mail without a gift is stored with '' instead of NULL, the value that Claim looks for.
  state.sql.Run(
      "INSERT INTO mails (account, sent_by, title, content, email_type, gift, time_send, expire_time) "
      "VALUES (?, ?, ?, ?, ?, coalesce(?, ''), ?, ?)",
      account, mail.sender, mail.title, mail.content, mail.type, mail.gift, ServerTime(state.now),
      ServerTime(state.now.AddDays(mail.days)));
}
