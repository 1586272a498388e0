/*
 * Checks what a FIELDS list makes possible: reading and printing JSON, calling a method by name
 * and copying a record with its base. DescribeType comes before typeInfo is used.
 */
#include "engine/base/Values.h"

#include <gtest/gtest.h>

ENUM(Fruit, APPLE, PEAR)

struct Basket {
  int count = 1;
  float weight = 0.5f;
  bool full = false;
  std::string owner;
  Fruit best = Fruit::APPLE;
  std::vector<int> sizes;
  std::map<int, std::string> notes;
  static inline int baskets = 0;
  int Add(int more) { return count += more; }
  FIELDS(Basket, count, weight, full, owner, best, sizes, notes, baskets, Add)
};

struct BigBasket : Basket {
  using Base = Basket;
  Vec2 size;
  std::vector<Basket> inner;
  FIELDS(BigBasket, size, inner)
};

TEST(Values, ARecordReadsItsFieldsFromJsonWhateverTheirCase) {
  Basket basket;
  EXPECT_TRUE(FromJson(Json::Parse(R"({"Count":3,"WEIGHT":1,"full":true,"owner":"Ann","best":"PEAR",
                                       "sizes":[4,5],"notes":{"7":"ripe","x":"?"},"unknown":1})"),
                       basket));
  // The enum is read by name and printed as its number. The note under "x" is dropped, as that key
  // is no int, and "unknown" is passed over without failing the read. The static field is printed,
  // the operation is not.
  EXPECT_EQ(
      ToJson(basket).Print(),
      R"({"count":3,"weight":1.0,"full":true,"owner":"Ann","best":1,"sizes":[4,5],"notes":{"7":"ripe"},)"
      R"("baskets":0})");
}

TEST(Values, AnOperationIsCalledByNameWithTextArguments) {
  BigBasket basket;
  DescribeType<BigBasket>();
  const Operation* add = typeInfo<BigBasket>.FindOperation("Add");
  ASSERT_TRUE(add);
  // Add is found through the base; count starts at 1, so 1 + 4 comes back as the text "5".
  EXPECT_EQ(add->call(&basket, "4"), "5");
  EXPECT_THROW(add->call(&basket, "four"), std::exception);
}

TEST(Values, CopyingTakesInheritedFieldsAndNestedRecords) {
  BigBasket from, to;
  from.owner = "a name that is too long to be stored in place";
  from.size = {2, 3};
  from.inner.push_back({.count = 9});
  DescribeType<BigBasket>();
  typeInfo<BigBasket>.CopyFields(&to, &from);
  EXPECT_EQ(to.owner, from.owner);
  EXPECT_EQ(to.size, from.size);
  ASSERT_EQ(to.inner.size(), 1u);
  EXPECT_EQ(to.inner[0].count, 9);
}
