#pragma once
// The list of the places that can be decorated. The second one is downloaded first.
#include "game/app/download/DownloadHandle.h"
#include "game/core/EventDispatcher.h"

class ChooseDecorateItem : public DownloadHandle {
 public:
  int IDDecorate = 1;
  Ref<Button> btnItem, btnDownload;
  Ref<Text> txtDownload, txtTagname;
  Ref<Image> imgFill;  // dims what is not there yet
  Ref<Image> imgBGDeco, imgCicle;
  std::vector<std::string> lstsprBG, lstCicle;
  bool isclick = false;
  FIELDS(ChooseDecorateItem, IDDecorate, btnItem, btnDownload, txtDownload, txtTagname, imgFill, imgBGDeco,
         imgCicle, lstsprBG, lstCicle, isclick, setID, LoadDeco, StartDownloadDeco)

  void setID(int id) { IDDecorate = id; }
  void LoadDeco(int id);
  void StartDownloadDeco();
  void Reload() override;
  void CloseDownload() override;  // if one is under way
  void OnCreated() override;

 private:
  std::pair<bool, int> LoadDecorate_id{false, 0};

  void UpdateUI();
  void OfferDownload(void (ChooseDecorateItem::*step)());
  void ResetProgress() override;
  void OnProgress(float progress) override;
  void OnDownloadError() override;
  void OnSavedToDisk() override { Run(Enter()); }
  Sequence Enter();
};

class ChooseDecorate : public PopupBase {
 public:
  Ref<ChooseDecorateItem> entryTemplate;
  std::vector<Ref<ChooseDecorateItem>> lstClone;
  Ref<Object> Parent, imgBlack;
  Ref<Button> btnClose;
  Ref<Object> blockClick;  // over the entries, while a place is loaded or downloaded
  FIELDS(ChooseDecorate, entryTemplate, lstClone, Parent, imgBlack, btnClose, blockClick)

  NamePopups GetNamePopup() const override { return NamePopups::ChooseDecorate; }
  void Hide() override;
  void OnCreated() override;

 private:
  void InitItem();
  void BlockClick(const Payload& blocked) { blockClick->SetActive(blocked.As<bool>()); }
};
