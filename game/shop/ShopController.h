#pragma once
// The shop: a page of bundles, one of gems, one of boosters. Its cards sell by themselves.
#include "engine/controls/Button.h"
#include "game/core/EventDispatcher.h"
#include "game/ui/labels/TextStyle.h"
#include "game/ui/popups/PopupBase.h"

class ItemShopBoost;
enum class TypeMoreTutorial;

ENUM(TAB_IAP, BUNDLES, GEM, BOOST)

class ShopController : public PopupBase {
 public:
  static inline Ref<ShopController> Instance;  // while it is shown
  static constexpr bool isOffer = false;       // for analytics

  Ref<Object> imgBG, imgBlack;
  Ref<Object> tabBundles, tabGem, tabBoost;             // the pages,
  Ref<Object> contentbundle, contentGem, contentBoost;  // what is on them,
  Ref<Button> btnBundles, btnGem, btnBoost;             // and the ways there
  Ref<TextStyle> txtTabBundles, txtTabGem, txtTabBoost;
  Ref<Object> objMenu;
  Ref<Button> btnClose;
  Ref<Object> Notice;                             // a gift is free
  std::vector<Ref<ItemShopBoost>> itemShopBoost;  // tutorials count on booster 10 at index 9
  Ref<Object> DailyGift, WeeklyGift, btnDailyGift;
  FIELDS(ShopController, imgBG, imgBlack, tabBundles, tabGem, tabBoost, contentbundle, contentGem,
         contentBoost, btnBundles, btnGem, btnBoost, txtTabBundles, txtTabGem, txtTabBoost, objMenu, btnClose,
         Notice, itemShopBoost, DailyGift, WeeklyGift, btnDailyGift, OnShowShop, OnClickBtnBundles,
         OnClickBtnGem, OnClickBtnBoost, ShowMore, ShowShop, Close)

  void OnShowShop(TAB_IAP tabIAP);
  void OnClickBtnBundles();
  void OnClickBtnGem();
  void OnClickBtnBoost();
  void ShowMore() { OnClickBtnGem(); }
  void ShowShop(TAB_IAP) { imgBlack->SetActive(true); }
  static constexpr int firstLevelWithGifts = 25;  // of world 1: the daily and the weekly one
  static bool HasGifts();
  static void Explain(Object& cell, const std::string& words);  // in a bubble
  // The details of an upgrade have a dark of their own. False when they are not open.
  static bool BlurUpgrade(bool dark);
  void CheckShowNotice();
  void Close();
  void HideShop();  // brings nothing back

  NamePopups GetNamePopup() const override { return NamePopups::ShopController; }
  int GetPriority() const override { return Priority; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  void OnDisabled() override { Instance = nullptr; }
  void OnDestroyed() override;

 private:
  DateTime timeCount;  // 75 hours after the first visit

  void ShowShopPopup();
  void ShowPage(const Ref<Object>& page);
  void ShowbtnClose(const Payload& delay) { Run(WaitShowbtnClose(delay.As<float>())); }
  Sequence WaitShowbtnClose(float delay);
};
