#pragma once
// What the player owns in all worlds: gems, boosters, stars and cards, the clocks of lives, purchases,
// cosmetics. Coins belong to a world, see DataWorldmap. For gems and lives call GameConstan, which also
// reports the change.
#include <map>

#include "game/data/DataKey.h"
#include "game/data/DataManagerBase.h"
#include "game/data/Rewards.h"

class DataCurrency : public DataManagerBase {
  struct HeartSource : AmountSource {
    using AmountSource::AmountSource;
    int Get() const;  // at first as many as there can be
  };

 public:
  using AnalyticDatas = std::map<std::string, Json>;

  DataCurrency() : DataManagerBase(DataKey::DataCategory::Currency) {}

  Amount Gems{*this, "pg"};
  Amount Boost1{*this, "boost1", 0}, Boost2{*this, "boost2", 0}, Boost3{*this, "boost3", 0},
      Boost4{*this, "boost4", 0}, Boost5{*this, "boost5", 0}, Boost6{*this, "boost6", 0},
      Boost7{*this, "boost7", 3}, Boost8{*this, "boost8", 3}, Boost9{*this, "boost9", 3},
      Boost10{*this, "boost10", 0}, Boost11{*this, "boost11", 0}, Boost12{*this, "boost12", 0},
      Boost26{*this, "boost26", 3};
  Saved<int> PlayerMaxHeart{*this, "PlayerMaxHeart", 5};
  Saved<int> TotalStars{*this, "total_stars"};
  Saved<int> TotalCard{*this, "total_card", 6};
  Saved<int> CountPurchase{*this, "count_purchase"};
  Saved<int> NewUser{*this, "newUser", 310};  // 310: the server had no save for the account
  // How often a coin exchange was taken in a world, and whether its advert was watched.
  Saved<int> ExChanged(int world, REWARD_TYPE type) {
    return Saved<int>(*this, Cat("ExChanged__", world, "_", NameOf(type)));
  }
  Saved<int> ExChangeAds(REWARD_TYPE type) { return Saved<int>(*this, Cat("ExChangeAds_", NameOf(type))); }

  Saved<float> TotalPurchases{*this, "total_purchase"};  // in the store's price units

  Saved<std::string> TypeUser{*this, "TypeUser", "KM"};
  Saved<std::string> NoAds{*this, "NoAds", ""};  // "ok" after any purchase
  Saved<std::string> TimeActiveGame{*this, "TimeActiveGame1", ""};
  Saved<std::string> TimeLoginGame{*this, "TimeLogin_1", ""};
  Saved<std::string> TimeHeart{*this, "time_heart1", ""};                   // start of the running refill
  Saved<std::string> TimeHeartInfinity{*this, "time_heart_infinity1", ""};  // start of unlimited lives
  Saved<std::string> FPE_CODE{*this, "FPE_CODE", ""}, FPE_CONFIRM{*this, "FPE_CONFIRM", ""},
      FPE_CLAIM{*this, "FPE_CLAIM", ""};
  // "owned"
  Saved<std::string> FrameAvarDefaul{*this, "FrameDefaul"}, Frame_puppy{*this, "Frame_puppy"},
      Avartar_puppy_1{*this, "Avatar_puppy_1"}, Avartar_puppy_2{*this, "Avatar_puppy_2"},
      Avartar_puppy_3{*this, "Avatar_puppy_3"}, Emoji_puppy_1{*this, "Emoji_puppy_1"},
      Emoji_puppy_2{*this, "Emoji_puppy_2"}, Emoji_puppy_3{*this, "Emoji_puppy_3"};

  int GetBooster(BOOST_TYPE type);  // 0 for a kind that does not exist
  void AddBooster(BOOST_TYPE type, int delta, AnalyticDatas* analyticDatas = nullptr,
                  bool updateImmediately = true,
                  CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
  void MinusBooster(BOOST_TYPE type, int delta, AnalyticDatas* analyticDatas = nullptr,
                    bool updateImmediately = true);
  void SetBooster(BOOST_TYPE type, int delta, AnalyticDatas* analyticDatas = nullptr,
                  bool updateImmediately = true);
  int TotalBoost();

  void SetGem(int gem, AnalyticDatas* = nullptr) { Gems = gem; }
  void AddGem(int gem, bool updateImmediately = true);  // also counts for an achievement and a daily task
  void CostGem(int gem, AnalyticDatas* = nullptr, bool updateImmediately = true);

  // Lives as this category keeps them. Those that the game shows are GameConstan's.
  Property<HeartSource> Heart{*this, "ht"};
  void SetHeart(int numheart, AnalyticDatas* = nullptr);
  void AddHeart(int numheart, AnalyticDatas* = nullptr);

 private:
  Amount* Booster(BOOST_TYPE type);
  static int CountBooster(std::string_view what, BOOST_TYPE type);
};
