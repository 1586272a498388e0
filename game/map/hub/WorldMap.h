#pragma once
// The popup that lists the restaurants of all worlds, as cards on a strip that is paged world by world.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "game/core/EventDispatcher.h"
#include "game/map/hub/WorldCards.h"
#include "game/ui/popups/PopupBase.h"

class WorldMap : public PopupBase {
 public:
  static inline Ref<WorldMap> Instance;

  Ref<Button> btnNext, btnBack, btnClose;
  Ref<Text> txtIDWorld;
  Ref<ScrollView> viewPort;
  Ref<Object> content;                       // the strip; begins with the head of world 1
  Ref<Object> cardTemplate, headerTemplate;  // of restaurants and worlds
  std::vector<Ref<ItemWorldMap>> ItemsWorldMap;
  Ref<ItemSeparateWorld> CloneWorld2, CloneWorld3;
  int idWorldMap = 1;  // in view
  // Says why a card leads nowhere.
  Ref<Object> obPopupNoticeLock;
  Ref<Text> txtHeaderNotice, txtcontentNotice, txtbtnNotice;
  Ref<Button> btnPlay, btnCloseNotice;
  FIELDS(WorldMap, btnNext, btnBack, btnClose, txtIDWorld, viewPort, content, cardTemplate, headerTemplate,
         ItemsWorldMap, CloneWorld2, CloneWorld3, idWorldMap, obPopupNoticeLock, txtHeaderNotice,
         txtcontentNotice, txtbtnNotice, btnPlay, btnCloseNotice, NextWorld, BackWorld, OnclickBtnClose,
         CloseNoticeLock)

  static bool IsDownloading();  // the list stays until that is over
  void SetLockDownLoad(bool locked) { CloneWorld2->lockDownload->SetActive(locked); }
  void SetTextDownload() { CloneWorld2->UpdateUI(); }  // the download has ended, well or not
  void PlayCurrentLevel();                             // closes the list first

  void NextWorld() { TurnTo(2); }
  void BackWorld() { TurnTo(1); }
  void OnclickBtnClose();
  void CloseNoticeLock();

  NamePopups GetNamePopup() const override { return NamePopups::WorldMap; }
  int GetPriority() const override { return 1; }
  void Hide() override;
  void OnCreated() override;
  void OnStarted() override;

 private:
  Tween turning_;

  void InitItemWorld();
  Ref<ItemSeparateWorld> AddHeader(int world);
  float WayTo(int world) const;  // from the beginning of the strip to its page
  void TurnTo(int world);
  void CheckcurrentWorld();
  void UpdateUI();
  void ShowNoticeLock(const Payload& locked);
  void ClickPlayNotice();
  void ClickOKNotice();
};
