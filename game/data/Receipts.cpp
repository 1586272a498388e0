/*
 * Keeps a receipt for each order as JSON text in the store category, under the prefix and the
 * order. Read turns such entries, from this device or from a server's save, into a Book.
 * GrantMissing goes through a Book, skips what Has finds, and grants and notes the rest in one
 * transaction.
 */
#include "game/data/Receipts.h"

#include "game/core/LevelProgress.h"
#include "game/core/RunState.h"
#include "game/data/DataManager.h"

namespace {
constexpr std::string_view prefix = "receipt_";
constexpr int mostOfOneKind = 1'000'000;  // of goods that a server's save names

DataManagerBase& Category() { return DataManager::GetDataModel().store; }

// Other entries of the category and unreadable receipts are left out. The prefix is cut off, so
// "receipt_A1" is found in the book as "A1".
Receipts::Book Read(const Json& texts) {
  Receipts::Book book;
  for (const auto& [key, text] : texts.Members())
    if (Receipt receipt; key.starts_with(prefix) && FromJson(Json::Parse(text.Text()), receipt))
      book[key.substr(prefix.size())] = std::move(receipt);
  return book;
}

// With a key of each level before it, since these can no more be won.
void MoveOn(int world, int level) {
  if (!RestaurantAt(world, level) || level > LevelCount(world) ||
      level <= DataManager::GetWorldmapLevels(world))
    return;
  LevelProgress::Reach(world, level);
  // Keys are only ever raised: moving to level 5 makes 2 keys into 4, but leaves 6 as they are.
  DataManager::SetWorldMapKeys(world, std::max(DataManager::GetWorldMapKeys(world), level - 1));
}
}  // namespace

bool Receipts::Has(std::string_view order) {
  return Category().HasKey(Cat(prefix, order)) ||
         Preferences::Has(Cat("Granted_", order));  // by an earlier version
}

// World 0 means the current one, which may be another by the time the receipt is granted again, so
// the real number is written down now.
void Receipts::Note(const std::string& order, Receipt receipt) {
  for (Reward& reward : receipt.goods)
    if (reward.world == 0) reward.world = RunState::IDWorldMap;
  Category().SetString(Cat(prefix, order), ToJson(receipt).Print());
}

Receipts::Book Receipts::Here() { return Read(Json::Parse(Category().StringValuesToJson())); }

Receipts::Book Receipts::In(std::string_view serversSave) {
  // Parsed twice, because the save holds the category's strings as JSON inside a text.
  return Read(Json::Parse(Json::Parse(serversSave)[Category().GetStringStorageKey()].Text()));
}

void Receipts::GrantMissing(const Book& other, bool hasLostLives) {
  SaveTransaction together;
  DataCurrency& purse = DataManager::m_DataCurrency;
  for (const auto& [order, receipt] : other) {
    if (Has(order)) continue;
    std::vector<Reward> lost = receipt.goods;
    std::erase_if(lost, [=](const Reward& reward) {
      const bool isLife = reward.type == REWARD_TYPE::Heart || reward.type == REWARD_TYPE::HeartIntiny;
      return reward.amount < 1 || reward.amount > mostOfOneKind || (isLife && !hasLostLives);
    });
    GrantRewards(lost, {"BUY_IAP", "Receipt", order});
    for (const auto& [world, level] : receipt.progress) MoveOn(world, level);
    if (!receipt.isGift) purse.NoAds = "ok";
    if (receipt.seasonPass) DataManager::GetDataModel().dataSeasonPass.Buy();
    if (receipt.total > 0) {
      purse.TotalPurchases += receipt.total;
      purse.CountPurchase += 1;
    }
    // Notes the whole receipt, including goods that were filtered out above; the order then counts
    // as granted and they are not given later.
    Note(order, receipt);
  }
}
