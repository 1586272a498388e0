#include "engine/device/Store.h"

#include "engine/base/Text.h"
#include "engine/device/DeviceCard.h"
#include "engine/network/Http.h"
#include "engine/objects/Stage.h"

namespace {
std::vector<Store::Product> products;
Store::Listener listener;
bool open = false, asking = false;

std::string PriceText(const Store::Product& product) {
  char number[32];
  std::snprintf(number, sizeof number, "%.2f", product.price);
  return Cat(number, " ", product.currency);
}
}  // namespace

void Store::Open(std::vector<Product> all, Listener told) {
  listener = std::move(told);
  Stage::AfterFrame([all = std::move(all)] {
    open = Network::IsReachable();
    products = open ? all : std::vector<Product>();
    if (listener.opened) listener.opened(open);
  });
}
bool Store::IsOpen() { return open; }
const std::vector<Store::Product>& Store::Products() { return products; }

const Store::Product* Store::Find(std::string_view id) {
  for (const Product& product : products)
    if (product.id == id) return &product;
  return nullptr;
}

bool Store::Buy(std::string_view id) {
  const Product* found = Find(id);
  if (!found) return false;
  if (std::exchange(asking, true)) return true;
  DeviceCard::Show({.title = "Store",
                    .text = Cat("Buy this for ", PriceText(*found), "?\nNo money is taken here."),
                    .buttons = {"Buy", "Cancel"},
                    .answer = [product = *found](int button) {
                      asking = false;
                      const char* reason = !Network::IsReachable() ? "NetworkUnavailable" : "UserCancelled";
                      bool bought = button == 0 && Network::IsReachable();
                      SentLog::Add("store", bought ? "bought" : reason, product.id);
                      if (bought && listener.bought) listener.bought(product);
                      if (!bought && listener.failed) listener.failed(product, reason);
                    }});
  return true;
}

void Store::Restore() {
  Stage::AfterFrame([] {
    if (listener.restored) listener.restored(Network::IsReachable());
  });
}
