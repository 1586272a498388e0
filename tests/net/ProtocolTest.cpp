/*
 * Checks how requests are written and answers are read, without any server. Requests are turned
 * into one line of text and compared field by field, while answers are parsed from literal JSON.
 * Parsing an answer can also change preferences and game settings, which the festival test relies
 * on. The data behind the requests are static, so what one line sets stays for the lines after it.
 * The last test covers the center that passes notifications to observers.
 */
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/net/APIRequests.h"
#include "game/social/NotificationCenter.h"

namespace {
// Values are left out where they are long.
std::string Written(const APIBase& request) {
  // Keeps the order of the form, so a field that moves fails the test. A value of nine or more
  // characters leaves just its name.
  std::string text;
  for (const auto& [name, value] : request.GetPostData())
    text += Cat(text.empty() ? "" : " ", name, value.size() > 8 ? "" : "=" + value);
  return text;
}

// Wraps the data in an envelope that reports success, so a test sees how the data are read and not
// how a refusal is handled. What Parse throws reaches the caller.
template <class Result>
Result Answer(std::string_view data) {
  Result result;
  result.Parse(Cat(R"({"status":"0","data":)", data, "}"));
  return result;
}
}  // namespace

TEST(Requests, CarryTheirFieldsInOrder) {
  DataLoginUtils::SyncDeviceId = "d1";
  DataLoginUtils::SyncLastTime = "then";
  EXPECT_EQ(Written(APILoginByDevice()), "device_id=d1 username=d1 user_id=0 client_info basic_info");
  // Set after the first check, which expects user_id=0 for a device without an account.
  DataLoginUtils::SyncUserId = 7;
  DataLoginUtils::SyncLoginType = 1;
  DataManager::m_DataSocial.fbId = "fb";
  const std::string push =
      "device_id=d1 user_id=7 username=fb login_type=1 data_sync={} last_time_sync=then ";
  EXPECT_EQ(Written(APIPushData("{}", 0)), push + "is_force_update=0");
  // A forced push also carries the two infos about the device; an ordinary one leaves them out.
  EXPECT_EQ(Written(APIPushData("{}", 1)), push + "is_force_update=1 client_info basic_info");
  EXPECT_EQ(Written(APITeamMe()), "device_id=d1 user_id=7 username= login_type=1");
  EXPECT_EQ(Written(APISendScoreEvent()), "device_id=d1 user_id=7");
  EXPECT_EQ(Written(APITeamInfoGetList("[5]")), "device_id=d1 team_ids=[5]");
  Device::version = "1.2.7";
  EXPECT_EQ(Written(APIForceAvarID()), "device_id=d1 user_id=7 need_force=1 version=1.2.7");
}

TEST(Answers, KeepWhatWasReadOfABrokenEnvelope) {
  // Data that come as a text holding JSON end up the same as data given directly. In the third
  // case the text is no JSON: status and data are kept, but msg is lost because reading stops
  // there. Without an object at the top all three stay empty.
  const struct {
    const char *body, *status, *data, *msg;
  } cases[] = {{R"({"status":0,"data":[],"msg":"hi"})", "0", "[]", "hi"},
               {R"({"status":"1","data":"{\"a\":1}","msg":"hi","msg_params":{}})", "1", R"({"a":1})", "hi"},
               {R"({"status":"0","data":"words","msg":"hi"})", "0", "words", ""},
               {"[1]", "", "", ""},
               {"<html>", "", "", ""}};
  for (const auto& each : cases) {
    const auto result = APIResultBase::_Parse(each.body, "team_search");
    EXPECT_EQ(std::tie(result->status, result->data, result->msg),
              std::tie(each.status, each.data, each.msg));
    // The cast to a reference throws on another type, so this also checks that a broken body still
    // gives the result that belongs to its protocol.
    EXPECT_TRUE(dynamic_cast<APITeamSearchResult&>(*result).teamDatas.empty());
  }
  // The name of the protocol has to match in case as well.
  EXPECT_FALSE(dynamic_cast<APITeamSearchResult*>(APIResultBase::_Parse("{}", "Team_Search").get()));
}

TEST(Answers, HoldRecordsInsideOfTexts) {
  // Of the three entries one is kept: a record without content is dropped and does not become a
  // member with default values.
  EXPECT_EQ(Answer<APIUserInfoGetListResult>(R"({"4":"{\"star\":9}","x":"{}","5":"{}"})").memberData.size(),
            1u);
  EXPECT_TRUE(Answer<APIUserInfoGetListResult>(R"({"4":"{}","5":{}})").memberData.empty());
  const auto team = Answer<APITeamGetInfoResult>(R"({"mem":"{}","team_info":"{\"id\":3}"})");
  EXPECT_TRUE(team.memberDatas.empty());
  // The missing join_status reads as -1, which keeps it apart from a real 0.
  EXPECT_EQ(std::pair(team.teamDatas->id, team.teamDatas->join_status), std::pair(3, -1));
  EXPECT_FALSE(Answer<APITeamMeResult>(R"({"team_info":"{}"})").teamDatas);
  // Here such an entry is an error, while the list of users above passes over it.
  EXPECT_THROW(Answer<APITeamInfoGetListResult>(R"({"x":"{}"})"), std::runtime_error);
}

TEST(Answers, BeginAFestivalOnlyWhenTheLastOneIsOver) {
  Clock::SetUtc(DateTime::Of(2026, 6, 1));
  // Puts in a score of 5 and parses an answer for its side effect: 5 means that the score was
  // kept, 0 that a festival began.
  auto scoreAfter = [](int id, int status) {
    Preferences::SetInt("SCORE_FOODFEST", 5);
    Answer<APIGetEventInfoResult>(
        Cat(R"({"id":)", id, R"(,"status":)", status, R"(,"time_to":"2026/06/08 00:00:00"})"));
    return Preferences::Int("SCORE_FOODFEST");
  };
  // Status 0 begins nothing, and status 1 begins festival 1. Festival 2 has to wait while 1 runs
  // until 8 June. On the 9th, 1 does not begin again, but 2 does and clears the score.
  EXPECT_EQ(scoreAfter(1, 0), 5);
  EXPECT_EQ(scoreAfter(1, 1), 0);
  EXPECT_EQ(scoreAfter(2, 1), 5);
  Clock::SetUtc(DateTime::Of(2026, 6, 9));
  EXPECT_EQ(scoreAfter(1, 1), 5);
  EXPECT_EQ(scoreAfter(2, 1), 0);
  EXPECT_EQ(GameSetting::OpenFoodFest, 2);

  // A clock that stood ahead had begun a later one. What was won goes on in that of today.
  Clock::SetUtc(DateTime::Of(2026, 6, 7));
  // An end a year ahead would block each festival until then. The answer's own end replaces it,
  // and the score of 5 survives.
  Preferences::SetText("TIME_END_FOODFEST", "2027/06/08 00:00:00");
  EXPECT_EQ(scoreAfter(1, 1), 5);
  EXPECT_EQ(GameSetting::OpenFoodFest, 1);
  EXPECT_EQ(Preferences::Text("TIME_END_FOODFEST"), "2026/06/08 00:00:00");
}

TEST(Notifications, ObserversMayComeAndGoDuringAPost) {
  NotificationCenter2& center = NotificationCenter2::DefaultInstance();
  std::string heard;
  int first = 0, second = 0, third = 0;
  // In the first post the second observer is removed before its turn and stays silent, and the
  // third, added during the post, does not hear "a". The second post gives "1" and then "b", hence
  // "11b".
  center.AddObserver(&first, "n", [&] {
    heard += "1";
    center.RemoveObserver(&second, "n");
    center.AddObserver(&third, "n", [&](const std::vector<Json>& args) { heard += args.at(0).Text(); });
  });
  // The same observer with the same name is already there, so this one is ignored and "again" is
  // not heard.
  center.AddObserver(&first, "n", [&] { heard += "again"; });
  center.AddObserver(&second, "n", [&] { heard += "2"; });
  center.PostNotification("n", {"a"});
  center.PostNotification("n", {"b"});
  EXPECT_EQ(heard, "11b");
}
