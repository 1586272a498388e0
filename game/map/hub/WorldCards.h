#pragma once
// What stands on the strip of the world list.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "engine/controls/ProgressBar.h"
#include "engine/draw/Image.h"

ENUM(StatusRes, Lock, Unlock, Complete, Commingsoon)

// A restaurant, with its share of the keys of both worlds.
class ItemWorldMap : public Component {
 public:
  static constexpr int countKeyRes[] = {0,  10, 20, 30, 30,
                                        30, 30, 30, 40, 30};  // that fill it, by restaurant

  int IDRes = 0;  // 9 is still to come
  StatusRes status = StatusRes::Lock;
  Ref<Button> btnItem;
  Ref<Text> txtNameRes, txtProgress, txtComingsoon;
  Ref<ProgressBar> progressBar;
  Ref<Image> imgRes, imgBgHeader, imgBGProgress, imgBGItem;
  std::vector<std::string> lstImgIconRes;  // by restaurant; then one for those that are locked, and to come
  std::vector<std::string> lstImgHeader, lstImgBGProgress, lstImgBgItem;  // locked, unlocked, complete
  Ref<Object> obProgress, obProgressLocked, obHeaderPro, obComPlete;
  std::vector<Ref<Object>> obChid;  // stand higher while it is unlocked
  FIELDS(ItemWorldMap, IDRes, status, btnItem, txtNameRes, txtProgress, txtComingsoon, progressBar, imgRes,
         imgBgHeader, imgBGProgress, imgBGItem, lstImgIconRes, lstImgHeader, lstImgBGProgress, lstImgBgItem,
         obProgress, obProgressLocked, obHeaderPro, obComPlete, obChid, ClickItem)

  void SetIDes(int restaurant) { IDRes = restaurant; }
  void ClickItem();
  void OnCreated() override;

 private:
  void SetStatus();
  void UpdateUI();
  void Enter();
  void Visit();
};

// The head of a world's cards. That of world 2 fetches its map.
class ItemSeparateWorld : public Component {
 public:
  int IDMap = 1;
  Ref<Text> txtWorld, txtComingSoon;
  Ref<Image> imgWorld;
  Ref<Button> btnDownload, btnWorld;
  Ref<Object> AnimHand;      // points at the download
  Ref<Object> lockDownload;  // stands in its place meanwhile
  FIELDS(ItemSeparateWorld, IDMap, txtWorld, txtComingSoon, imgWorld, btnDownload, btnWorld, AnimHand,
         lockDownload, DownBundleMap)

  void SetID(int world) { IDMap = world; }
  void UpdateUI();
  void SetActiveHand(bool shown);
  void DownBundleMap();
  void OnCreated() override;
};
