/*
 * Sells products by asking on a card and keeps each purchase in store.json until the game
 * completes it. Open sets the listener and, after the frame, the products; Buy shows the card,
 * Charge writes the purchase down and Tell reports it. Complete then takes it off the list. What
 * was not completed is told again at the next opening, so the game has to recognise a receipt it
 * has already served.
 */
#include "engine/device/Store.h"

#include "engine/base/Text.h"
#include "engine/device/DeviceCard.h"
#include "engine/draw/Words.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"

namespace {
std::vector<Store::Product> products;
Store::Listener listener;
bool open = false, isSlow = false;
std::string asked;  // the product that its card is about

// The state that outlives a run. `sold` only grows, and counts completed purchases too;
// `unfinished` holds those the game has yet to complete.
struct Books {
  struct Entry {
    std::string product, receipt, note;
    FIELDS(Entry, product, receipt, note)
  };
  int sold = 0;
  std::vector<Entry> unfinished;
  FIELDS(Books, sold, unfinished)

  static std::string Path() { return Files::Data() + "/store.json"; }
  static Books Read() {
    Books books;
    if (Files::Exists(Path())) FromJson(Json::Parse(Files::Read(Path()).value_or("")), books);
    return books;
  }
  bool Write() const { return Files::Write(Path(), ToJson(*this).Print()); }
};

std::string PriceText(const Store::Product& product) {
  char number[32];
  std::snprintf(number, sizeof number, "%.2f", product.price);
  return Cat(number, " ", product.currency);
}

void Tell(const Books::Entry& entry) {
  const Store::Product* product = Store::Find(entry.product);
  if (listener.bought)
    listener.bought({product ? *product : Store::Product{entry.product}, entry.receipt, entry.note});
}
void TellUnfinished() {
  // Goes over a copy read from the file, so the listener may call Complete from within and change
  // the file without disturbing this loop.
  for (const Books::Entry& entry : Books::Read().unfinished) Tell(entry);
}

// Why not, or nothing.
std::string_view Charge(const Store::Product& product, const std::string& note, bool wanted) {
  // Comes before the player's choice, so a cancel without a connection is reported as the missing
  // network.
  if (!Network::IsReachable()) return "NetworkUnavailable";
  if (!wanted) return "UserCancelled";
  Books books = Books::Read();
  // The receipt joins the time and the running count, as in "5000-3", so two purchases in the same
  // millisecond still differ.
  books.unfinished.push_back({product.id, Cat(DateTime::UtcNow().ms, "-", ++books.sold), note});
  // Written before it is told: should the program stop in between, the next opening makes up for
  // it.
  if (!books.Write()) return "PurchasingUnavailable";
  SentLog::Add("store", "bought", product.id);
  if (!isSlow) Tell(books.unfinished.back());
  return {};
}
}  // namespace

void Store::Open(std::vector<Product> all, Listener told) {
  listener = std::move(told);
  Stage::AfterFrame([all = std::move(all)] {
    open = Network::IsReachable();
    // Without a connection the list is emptied, so Find gives null and Buy refuses.
    products = open ? all : std::vector<Product>();
    if (listener.opened) listener.opened(open);
    if (open) TellUnfinished();
  });
}
bool Store::IsOpen() { return open; }
const std::vector<Store::Product>& Store::Products() { return products; }

// The pointer leads into the list and holds until the next opening replaces it. Buy therefore
// copies the product for its card.
const Store::Product* Store::Find(std::string_view id) {
  for (const Product& product : products)
    if (product.id == id) return &product;
  return nullptr;
}

bool Store::Buy(std::string_view id, std::string note) {
  const Product* found = Find(id);
  if (!found) return false;
  // A second tap on the same product is accepted without a second card.
  if (!asked.empty()) return asked == id;
  asked = id;
  DeviceCard::Show({.title = Words::Get("Device/Store"),
                    .text = Words::Get("Device/Price", {{"", PriceText(*found)}}),
                    .buttons = {Words::Get("Device/Buy"), Words::Get("Device/Cancel")},
                    .answer = [product = *found, note = std::move(note)](int button) {
                      // Cleared before the listener hears anything, so that it can start another
                      // purchase from within its callback.
                      asked.clear();
                      const std::string_view reason = Charge(product, note, button == 0);
                      if (reason.empty()) return;
                      SentLog::Add("store", reason, product.id);
                      if (listener.failed) listener.failed(product, reason);
                    }});
  return true;
}

void Store::Complete(std::string_view receipt) {
  Books books = Books::Read();
  // A receipt that is unknown or already completed changes nothing and causes no write.
  if (std::erase_if(books.unfinished, [&](const Books::Entry& entry) { return entry.receipt == receipt; }))
    books.Write();
}

void Store::Restore() {
  Stage::AfterFrame([] {
    const bool good = Network::IsReachable();
    if (listener.restored) listener.restored(good, good ? Books::Read().sold : 0);
  });
}

void Store::SetSlow(bool slow) {
  // Only the change from slow to quick tells what was held back; a repeated call with the same
  // value does nothing.
  if (std::exchange(isSlow, slow) && !slow) Stage::AfterFrame(TellUnfinished);
}
