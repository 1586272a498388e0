#pragma once
// Everything that a level has on the screen hangs on this: it places the restaurant, opens the level's popups
// and leads back to the map when the level is over.
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class CustomerObject;

class UIGameplayManager : public Component {
 public:
  static inline Ref<UIGameplayManager> Instance;  // only in the gameplay scene

  Ref<Object> _parent;                           // the restaurant stands here, and dishes fly in it
  Ref<Object> _canvasScaler;                     // popups
  Ref<Object> ObjectTut;                         // carries the tutorials
  Ref<Object> _lockClick;                        // swallows all taps
  std::vector<Ref<CustomerObject>> lstCustomer;  // those who take turns

  // How the level that is being left ended.
  bool isgamewin = false, isCanWhatchAdsInter = false, isGameLose = false;

  FIELDS(UIGameplayManager, _parent, _canvasScaler, ObjectTut, _lockClick, lstCustomer, isgamewin,
         isCanWhatchAdsInter, isGameLose, onShowGamewin, onShowGameLose, onShowLevelFail, onShowGamePause,
         onShowWarningPause, onShowWarningLose, onShowNMC, onShowNMT, onShowChance, onShowRate,
         onShowMegaPack, OnInitNoInternet, ShowLockClick, CheckShowWelcomePack, CheckBackMap, Loading)

  // Each popup is made once and then shown again, until it destroys itself.
  void onShowGamewin() { Show(_uiGamewin, "UI/Gameplay/GameWin"); }
  void onShowGameLose() { Show(_uiGameLose, "UI/Gameplay/GameLose"); }
  void onShowGamePause() { Show(_uiGamePause, "UI/Gameplay/GamePause"); }
  void PauseWhileAway();  // the player looks away from a level that runs
  void onShowWarningPause();
  void onShowWarningLose();
  void onShowNMC();
  void onShowNMT();
  void onShowChance(int type);  // the condition that was broken, a LEVEL_TYPE; 0: as it was
  void onShowRate();
  void onShowMegaPack() { Show(_uiMegaPack, "UI/Gameplay/MegaPack"); }
  // These are new each time.
  void onShowLevelFail();
  void OnInitNoInternet();
  // Explains `obj` in a bubble that moves to `endPos` beside it. There is one bubble at a time.
  void initPopUpWarning(int idType, Object& obj, const std::string& content, Vec2 endPos);

  void ShowLockClick(bool isActive) { _lockClick->SetActive(isActive); }

  // Back to the map: after an offer when one is due, after an advert, or at once.
  void CheckShowWelcomePack();
  void CheckBackMap();
  void Loading();
  static bool CheckExpireWelcomePack(int idPack);  // 1 starter pack, 2 special offer, 3 mega pack

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  Ref<Object> _uiGamewin, _uiGameLose, _uiNeedMoreCus, _uiNeedMoreTimes, _uiChance, _uiRate, _uiMegaPack,
      _uiGamePause, _warningLost, _warningPause;
  Ref<Object> ObjectInit;  // the bubble

  void InitRestaurant();
  Sequence LeaveAfterOffer();
  Object& Show(Ref<Object>& popup, const char* path);
};
