/*
 * Fills the cards of the shop and starts the purchase when one is pressed. A card's pack number is
 * turned into an IAPType by name, and that type into a store product, so the price shown and the
 * product bought come from the same table. PackRow holds the common course of the gem and combo
 * rows: price first, then SetData of the derived row, which reads its figures from GameSetting by
 * composed names. Prices may come from the store later than the card, so rows and the bundle's
 * card also register to show them again.
 */
#include "game/shop/ShopRows.h"

#include "game/core/GameSetting.h"
#include "game/core/Products.h"
#include "game/data/ConnectDB.h"
#include "game/shop/IAPControler.h"
#include "game/shop/RewardIAP2020.h"
#include "game/shop/ShopAI.h"
#include "game/shop/WelcomeOffers.h"
#include "game/ui/Click.h"
#include "game/ui/labels/Countdown.h"

COMPONENT(IAPItem, Component);
COMPONENT(PackRow, Component);
COMPONENT(ItemShopGem, PackRow);
COMPONENT(ItemShopBundle, PackRow);
COMPONENT(ComboIAP, Component);
COMPONENT(BundlePackItem, Component);

std::string IAPItem::ProductOf(IAPType type) {
  using P = Products;
  // The position is the numeric value of IAPType, so a new type needs its entry here at the same
  // place as in the enum. IAP_COMBO5, for instance, has the value 20 and finds its product at
  // index 20. The table holds pointers to the preferences, so the product is read at the time of
  // the call.
  static constexpr const Preference<std::string>* products[] = {// by type
                                                                &P::IAP_GEM_PACK1,
                                                                &P::IAP_GEM_PACK2,
                                                                &P::IAP_GEM_PACK3,
                                                                &P::IAP_GEM_PACK4,
                                                                &P::IAP_GEM_PACK5,
                                                                &P::IAP_GEM_PACK6,
                                                                &P::IAP_WELCOMEPACK,
                                                                &P::IAP_COMBO1,
                                                                &P::IAP_WELCOMEPACK_SALE,
                                                                &P::IAP_COMBO2,
                                                                &P::IAP_COMBO3,
                                                                &P::IAP_COMBO4,
                                                                &P::IAP_LimatedSale,
                                                                nullptr,
                                                                nullptr,
                                                                nullptr,
                                                                nullptr,
                                                                nullptr,
                                                                &P::IAP_Bundle1_Sale,
                                                                &P::IAP_LimatedSale,
                                                                &P::IAP_COMBO5,
                                                                &P::IAP_COMBO6,
                                                                &P::IAP_GEM_PACK7,
                                                                &P::IAP_GEM_PACK8};
  return products[size_t(type)] ? products[size_t(type)]->Get() : "";
}

// Goes by name because the numbers of a family are not contiguous in the enum: gem pack 6 has the
// value 5, but gem pack 7 has 22. A name that does not exist throws, so a wrong idPack shows up at
// once.
IAPType IAPItem::TypeOf(std::string_view stem, int number) {
  IAPType type{};
  if (!FromName(Cat(stem, number), type)) throw std::runtime_error(Cat("there is no ", stem, number));
  return type;
}

void IAPItem::ButtonClick() {
  using enum IAPType;
  // No new purchase begins while the reward popup of an earlier one is there.
  if (RewardIAP2020::Instance) return;
  const std::string product = ProductOf(iapType);
  if (product.empty()) return Click();
  const bool welcome = iapType == IAP_STARTERPARK || iapType == IAP_STARTERPARK_SALESOFF;
  // Copies welcome, as the callback may run after this method has returned. The two instances are
  // looked up when it runs, since either popup may be gone by then.
  const auto granted = [welcome] {
    if (welcome && IAPManagerStarterPack::instance) IAPManagerStarterPack::instance->Hide();
    if (ShopAI::Instance) ShopAI::Instance->OnBought();
  };
  IAPControler::Buy(product, *this, granted, true);
  if (iapType == IAP_BundlePack1 || iapType == IAP_BundlePack1_Sale || iapType == IAP_Limited_Sale)
    Preferences::SetInt("OpenOffer", 1);
}

// ---- Rows ----

void PackRow::OnCreated() {
  PackLabels::WhenPricesCome(*this, [this] { RefreshPrice(); });
}

void PackRow::OnEnabled() {
  SetPricePack();
  SetData();
}

void PackRow::SetPricePack() { PackLabels::ShowPrice(*txtPrice, IAPItem::ProductOf(Type())); }

// For pack 3, "GemsPack" and "Sales" give the member GemsPack3Sales. The name is put together at
// run time, so the compiler does not notice when a member of GameSetting is renamed.
int PackRow::Value(std::string_view stem, std::string_view end) const {
  return GameSetting::Member<int>(Cat(stem, idPack, end));
}

// If a pack were both best and popular, best would win the text. The lives come in minutes and are
// shown from seconds: 90 minutes are passed on as 5400, and 0 hides the label.
void PackRow::SetLabelPack(int best, int popular, int minutes) {
  objLabel1->SetActive(idPack == best || idPack == popular);
  txtLabel->SetTerm(idPack == best ? "IAP10" : "IAP21");
  objLabel2->SetActive(minutes >= 1);
  txtInfinityHeart->SetText(Countdown::Length(minutes * 60));
}

void ItemShopGem::SetData() {
  // Has to come before SetImagePack, which looks at objLabel2 to place the picture.
  SetLabelPack(8, 3, Value("infinityHeartGemPack"));
  SetImagePack();
  txtGem->SetText(Cat(Value("GemsPack", "Sales")));
  txtMore->SetTerm("Save", {{"", Cat(Value("SavePack"), "%")}});
  txtMore->object().SetActive(Value("SavePack") > 0);
}

void ItemShopGem::SetImagePack() {
  imgPack->SetSprite(Cat("pack_gems_", idPack));
  // SetSizeImagePack multiplies the present size. Without this reset a row shown repeatedly would
  // shrink: 100 to 80, then to 64.
  imgPack->SetNativeSize();
  SetSizeImagePack(idPack == 7 ? 0.7f : idPack == 8 ? 0.56f : 0.8f);
  constexpr float besideLives = -20;
  imgPack->object().pos.x = objLabel2->IsActive() ? besideLives : 0;
}

void ItemShopGem::SetSizeImagePack(float scale) {
  imgPack->object().SetSize(imgPack->object().Size() * scale);
}

void ItemShopBundle::SetNamePack() {
  constexpr int terms[] = {14, 15, 16, 17, 23, 24};
  // Needs an idPack from 1 to 6; 5 gives IAP23. OnEnabled asks for the price first, where TypeOf
  // throws for a combo that does not exist, so no other number gets this far.
  txtPackName->SetTerm(Cat("IAP", terms[idPack - 1]));
}

void ItemShopBundle::SetData() {
  SetLabelPack(4, 2, Value("infinityHeartComboPack"));
  SetNamePack();
  GameSetting::ChangeUICoin(*imgCoin1);
  PackLabels::ShowAmount(*objCoin, *txtCoin, Value("CoinsCombo", "Sales"));
  PackLabels::ShowAmount(*objGem, *txtGem, Value("GemsCombo", "Sales"));
  PackLabels::ShowBoosters(objBoost, txtBoost, PackBoosters::OfCombo(idPack));
}

void ComboIAP::SetInfoCombo() {
  // IDCombo is 0 until it is set, and the boosters are then left as they are.
  if (IDCombo >= 1 && IDCombo <= 6)
    PackLabels::ShowBoosters(lstBoost, LstTxtBoostNum, PackBoosters::OfCombo(IDCombo));
}

// ---- The bundle's card ----

void BundlePackItem::OnCreated() {
  PackLabels::WhenPricesCome(*this, [this] { ShowPrice(); });
}

void BundlePackItem::OnEnabled() {
  LstBoost->columns = 4;
  LoadData();
  ShowPrice();
}

void BundlePackItem::ShowPrice() {
  if (!txtPrice) return;
  // Takes the type from the IAPItem that the price text belongs to, so the card shows the price of
  // what its button buys.
  PackLabels::ShowPrice(*txtPrice, IAPItem::ProductOf(txtPrice->object().GetAbove<IAPItem>()->iapType));
}

void BundlePackItem::LoadData() {
  // For the other packs the card keeps the texts it already has.
  if (_packBundle != PackBundle::PACK1) return;
  // Runs before the bundle's title, gems and boosters are read from GameSetting below.
  ConnectDB::LoadBundle();
  _bundlePack.txtName->SetText(Words::Has("IAP2") ? Words::Get("IAP2") : GameSetting::Title1);
  _bundlePack.txtGem->SetText(Cat(GameSetting::B1_Gem));
  PackLabels::ShowBoosters(_bundlePack, {GameSetting::lstBoostBundle, GameSetting::QuatityBoostBundle});
}
