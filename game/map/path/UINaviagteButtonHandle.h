#pragma once
// The map's navigation bar: slides up from the lower edge, with a tab for each stretch of the path.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/draw/Image.h"

class UINaviagteButtonHandle : public Component {
 public:
  static inline Ref<UINaviagteButtonHandle> Instance;

  Ref<Object> navPanelTransform;
  Ref<Image> imgBlack;
  Ref<Button> openBtn, exitBtn;
  Ref<Button> btnComingSoon;  // what hangs on it follows the way to the end; may be missing
  Ref<ScrollView> scrollMap;
  // On tabs whose stretch is not reached: two of world 1, two of the later ones.
  Ref<Image> navBurgerLockImg, navBBQLockImg, navSteakHouseLockImg, navMexicanLockImg, lastLockImg;
  std::vector<Ref<Object>> lstTabHand;
  Ref<Object> disableHand;  // takes the tap that sends a hand away
  Ref<Text> cupcakeWarning;
  bool isShown = false, ShowHand = false, showWarning = false;
  FIELDS(UINaviagteButtonHandle, navPanelTransform, imgBlack, openBtn, exitBtn, btnComingSoon, scrollMap,
         navBurgerLockImg, navBBQLockImg, navSteakHouseLockImg, navMexicanLockImg, lastLockImg, lstTabHand,
         disableHand, cupcakeWarning, isShown, ShowHand, showWarning, ToggleButton, scrollToDonut,
         scrollToComingSoon, scrollToIceCreamTruck, ScrollToLevel, scrollToBurger, scrollToDiner, scrollToBBQ,
         scrollToChicken, scrollToPizza, scrollToSeafood, scrollToSteakHouse, scrollToRes9)

  void ToggleButton();
  void DisableHand();
  void HideLockImages();
  void ScrollMap(const Object* node, float seconds = 0.5f);

  void scrollToDonut();
  void scrollToComingSoon();
  void scrollToIceCreamTruck();
  void ScrollToLevel();  // sweeps slowly over the whole map
  // With `active` the bar closes; without, a hand points at the tab.
  void scrollToBurger(bool active) { ScrollToTab(11, 0, active); }
  void scrollToDiner(bool active) { ScrollToTab(42, 1, active); }
  void scrollToBBQ(bool active) { ScrollToTab(2, 0, active); }
  void scrollToChicken(bool active) { ScrollToTab(31, 1, active); }
  void scrollToPizza(bool active) { ScrollToTab(62, 2, active); }
  void scrollToSeafood(bool active) { ScrollToTab(3, 0, active); }
  void scrollToSteakHouse(bool active) { ScrollToTab(34, 1, active); }
  void scrollToRes9(bool active) { ScrollToTab(63, 2, active); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override { HideLockImages(); }
  void OnDisabled() override { Instance = nullptr; }

 private:
  void ShowOpener() { openBtn->object().SetActive(true); }
  void HideOpener() { openBtn->object().SetActive(false); }
  void ScrollToTab(int node, size_t hand, bool active);
  Sequence Warn();
  Sequence UIDisable();
};
