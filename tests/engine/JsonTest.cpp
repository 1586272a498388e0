/*
 * Checks that JSON survives being printed and parsed again, that unsuitable values give the
 * fallback, and that broken text gives a null value with an error.
 */
#include "engine/base/Json.h"

#include <gtest/gtest.h>

TEST(Json, KeepsOrderKindsAndLettersThroughATextAndBack) {
  std::string text = R"({"b":1,"a":[true,null,2.5,3.0,"Zoë \"x\"\n"],"c":{"d":-7}})";
  Json value = Json::Parse(text);
  EXPECT_EQ(value.Print(), text);
  EXPECT_EQ(Json::Parse(value.Print(true)), value);
}

TEST(Json, ReadsWhatIsMissingOrOfAnotherKindAsTheFallback) {
  Json value = Json::Parse(R"({"number":"12","text":"abc","huge":99999999999})");
  EXPECT_EQ(value["number"].Int(), 12);
  EXPECT_EQ(value["text"].Int(5), 5);
  // Too large for a 32-bit int, so the fallback comes back instead of a cut-off number.
  EXPECT_EQ(value["huge"].Int(5), 5);
  EXPECT_EQ(value["none"]["deeper"][3].Text(), "");
}

TEST(Json, TellsWhatIsWrongWithABrokenText) {
  // The last text nests 100,000 levels deep: the parser has to give up with an error before its
  // stack runs out.
  for (std::string text :
       {std::string("{\"a\":"), std::string("[1,]"), std::string(), std::string(100000, '[')}) {
    std::string error;
    EXPECT_TRUE(Json::Parse(text, &error).IsNull());
    EXPECT_FALSE(error.empty());
  }
}
