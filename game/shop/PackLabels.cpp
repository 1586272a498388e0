/*
 * Writes prices, discounts, sale ends and booster figures for the sellers. Prices come from
 * GameSetting by product, with a word in their place until they are known. Sale ends live in
 * Preferences as text: EndOf reads them and Begin writes them, so asking for an end can start a
 * sale.
 */
#include "game/shop/PackLabels.h"

#include "engine/objects/Templates.h"
#include "game/app/LoadAds.h"
#include "game/core/GameSetting.h"
#include "game/core/GameUtils.h"
#include "game/shop/IAPControler.h"
#include "game/social/EventManager.h"

std::string PackLabels::Price(const std::string& product) {
  IAPControler::instance();  // asks the store
  const std::string price = GameSetting::getIAPPriceText(product);
  return price.empty() ? Words::Get("Buy") : price;
}

void PackLabels::ShowPrice(Text& label, const std::string& product) {
  const bool works = IAPControler::instance().isClickBuy(product);
  label.SetText(works ? "" : Price(product));
  LoadAds* wheel = label.object().GetBelow<LoadAds>();
  // Created only if none is below the label yet; after the order it is switched off, not
  // destroyed.
  if (!wheel && works) wheel = &Templates::Create("Shop/StoreWorks", &label.object()).Need<LoadAds>();
  if (wheel) wheel->object().SetActive(works);
}

void PackLabels::WhenPricesCome(Component& owner, std::function<void()> refresh) {
  EventManager::onRefreshPriceIAPEvent.Add(owner, std::move(refresh));
}

void PackLabels::ShowPrices(Text& price, Text& oldPrice, const std::string& product, const std::string& old,
                            float raised) {
  // Before the store has answered, both labels would read "Buy", so the old price stays hidden.
  const bool both = GameSetting::isLoadIAPDone && !old.empty();
  ShowPrice(price, product);
  price.object().SetLocalPos({0, both ? raised : 3});
  oldPrice.object().SetActive(both);
  if (both) oldPrice.SetText(Price(old));
}

int PackLabels::Discount(float normal, float sale) {
  // Drops the fraction, then rounds up to a multiple of 5: from 8 to 5 is 37.5, cut to 37 and
  // shown as 40. Two prices of 0 give 0 without a division.
  return sale < normal ? (int((normal - sale) / normal * 100) + 4) / 5 * 5 : 0;
}

void PackLabels::ShowDiscount(Text& label, const std::string& normal, const std::string& sale) {
  const int percent = Discount(GameSetting::getIAPPriceInt(normal), GameSetting::getIAPPriceInt(sale));
  label.object().SetActive(percent > 0);
  label.SetText(Cat("- ", percent, "%"));
}

// An end that has passed is returned as it is, so the caller can see that the sale is over. With
// hours of 0 or less, any readable end is accepted.
DateTime PackLabels::EndOf(const std::string& key, DateTime now, int hours) {
  DateTime end;
  const bool runs = GameSetting::TryParseExactFormat(Preferences::Text(key), end);
  // One that lies further away was set before the clock was set back.
  return runs && (hours <= 0 || end <= now.AddSeconds(hours * 3600.0)) ? end : Begin(key, now, hours);
}

DateTime PackLabels::Begin(const std::string& key, DateTime now, int hours) {
  const DateTime end = now.AddSeconds(hours * 3600.0);
  Preferences::SetText(key, GameSetting::ConvertTimeToString(end));
  return end;
}

void PackLabels::ShowAmount(Object& figure, Text& label, int amount) {
  figure.SetActive(amount > 0);
  label.SetText(Cat(amount));
}

void PackLabels::ShowBoosters(const std::vector<Ref<Object>>& figures, const std::vector<Ref<Text>>& labels,
                              const PackBoosters& boosters) {
  // An empty reference keeps its place in the list, so the figures after it still match their
  // boosters.
  for (size_t k = 0; k < figures.size(); ++k)
    if (figures[k]) figures[k]->SetActive(boosters.Has(int(k) + 1));
  for (const Ref<Text>& label : labels) label->SetText(Cat("x", boosters.count));
}
