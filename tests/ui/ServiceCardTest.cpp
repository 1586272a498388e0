/*
 * Shows a rewarded advert twice, closing it early once and letting it run out once, and compares
 * what its closed callback reports.
 */
#include "game/ui/popups/ServiceCard.h"

#include <gtest/gtest.h>

#include "engine/device/Advert.h"
#include "engine/objects/Stage.h"

TEST(ServiceCard, AnAdvertPaysOnlyWhoStaysToItsEnd) {
  TextStyles::Load();
  DeviceCard::show = ServiceCard::Open;
  Advert advert(Advert::Kind::Rewarded, "test");
  std::string seen;
  advert.closed = [&](bool rewarded) { seen += rewarded ? "paid " : "left "; };
  for (bool stays : {false, true}) {
    advert.Load();
    Stage::Frame(0.1);
    ASSERT_TRUE(advert.Show());
    // 2.5 s in, the card still shows 3. Leaving happens here; staying takes another 4 s, 6.5 s in
    // total.
    for (int i = 0; i < 25; ++i) Stage::Frame(0.1);
    auto* card = Object::FindAny<ServiceCard>();
    ASSERT_TRUE(card);
    EXPECT_EQ(card->seconds->Shown(), "3");
    if (!stays) card->buttons[0]->Click();
    for (int i = 0; i < 40; ++i) Stage::Frame(0.1);
    EXPECT_FALSE(Object::FindAny<ServiceCard>());
  }
  EXPECT_EQ(seen, "left paid ");
  Stage::Clear();
}
