/*
 * Stores the answer to each request that carries an id, and gives it again when the same account
 * repeats that id, without running the handler.
 */
#include "server/Repeats.h"

namespace {
constexpr int keptAnswers = 10'000;

const bool added = Service::Add({
    .tables = R"(CREATE TABLE IF NOT EXISTS answers (
      account INTEGER, request TEXT, answer TEXT, PRIMARY KEY (account, request)))",
    .prepare =
        [](ServerState& state) {
          // Row ids rise as answers come in: with 25,000 as the highest, those up to 15,000 go. An
          // empty table has no maximum, and nothing is deleted.
          state.sql.Run("DELETE FROM answers WHERE rowid <= (SELECT max(rowid) FROM answers) - ?",
                        keptAnswers);
        },
});
}  // namespace

// In one transaction with what the handler does. A refusal has done nothing, and so is not kept.
Json Repeats::Answer(ServerCall& call, Json (*handler)(ServerCall&)) {
  const std::string& request = call.Text("request_id");
  if (request.empty()) return handler(call);
  // Checked before the lookup, so that a stored answer goes only to a device logged in to the
  // account.
  const int user = call.User();
  if (const Json before =
          call.sql.Row("SELECT answer FROM answers WHERE account = ? AND request = ?", user, request);
      !before.IsNull())
    return Json::Parse(before["answer"].Text());
  Json answer = handler(call);
  call.sql.Run("INSERT INTO answers VALUES (?, ?, ?)", user, request, answer.Print());
  return answer;
}
