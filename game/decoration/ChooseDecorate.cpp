/*
 * Shows a popup with an entry for each of two places, which opens its place or, for the second,
 * fetches the bundle first. A download runs from StartDownloadDeco through OnProgress to Enter
 * once it is on disk, or to OnDownloadError, which puts Reload behind the same button. Entries
 * reach the popup only through the BlockClickChooseDeco event, which lays a cover over them while
 * something is under way.
 */
#include "game/decoration/ChooseDecorate.h"

#include "engine/objects/Scenes.h"
#include "game/app/ListUrl.h"
#include "game/app/LoadingNew.h"
#include "game/core/GameSetting.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/Offline.h"

COMPONENT(ChooseDecorate, PopupBase);
COMPONENT(ChooseDecorateItem, DownloadHandle);

namespace {
constexpr int gardenScene = 5;

void Block(bool blocked) { EventDispatcher::instance.Dispatch(EventName::BlockClickChooseDeco, blocked); }
}  // namespace

void ChooseDecorate::OnCreated() {
  GameSetting::setAlphaBlack(*imgBlack);
  InitItem();
  blockClick->SetActive(false);
  EventDispatcher::instance.AddListener(EventName::BlockClickChooseDeco, {this, &ChooseDecorate::BlockClick});
}

void ChooseDecorate::InitItem() {
  for (int id : {1, 2}) {
    auto& entry = entryTemplate->object().Copy(Parent.Get()).Need<ChooseDecorateItem>();
    entry.object().SetName(Cat("Decorate", id));
    // Set before the entry is switched on, since UpdateUI picks its pictures, name and readiness
    // by this id.
    entry.setID(id);
    entry.object().SetActive(true);
    lstClone.push_back(entry);
  }
}

void ChooseDecorate::Hide() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  for (const Ref<ChooseDecorateItem>& entry : lstClone) entry->CloseDownload();
  PopupBase::Hide();
}

// ---- An entry ----

void ChooseDecorateItem::OnCreated() {
  btnItem->onClick.Add(*this, [this] { LoadDeco(IDDecorate); });
  UpdateUI();
}

void ChooseDecorateItem::UpdateUI() {
  // Ids count from 1 and the lists from 0: id 2 takes picture 1. A list that is too short makes
  // at() throw.
  imgBGDeco->SetSprite(lstsprBG.at(size_t(IDDecorate - 1)));
  imgCicle->SetSprite(lstCicle.at(size_t(IDDecorate - 1)));
  txtTagname->SetTerm(Cat("Decorate/Decorate", IDDecorate, "_Name"));
  const bool ready = IDDecorate == 1 || GameSetting::HasDecorate2();
  btnItem->SetEnabled(ready);
  imgFill->object().SetActive(!ready);
  imgFill->fillAmount = 1;
  OfferDownload(&ChooseDecorateItem::StartDownloadDeco);
  // Has to follow OfferDownload, which shows the button in any case; a place that is ready hides
  // it again here.
  btnDownload->object().SetActive(!ready);
}

void ChooseDecorateItem::OfferDownload(void (ChooseDecorateItem::*step)()) {
  txtProgress->object().SetActive(false);
  btnDownload->object().SetActive(true);
  // Without this a tap after an error would run both StartDownloadDeco and Reload.
  btnDownload->onClick.Clear();
  btnDownload->onClick.Add(*this, [this, step] { (this->*step)(); });
}

void ChooseDecorateItem::LoadDeco(int id) {
  Click();
  // The first tap sets the flag, so a second one can't load the place again.
  if (std::exchange(isclick, true) || (id != 1 && id != 2)) return;
  Block(true);
  GameSetting::LoadBundleDecorate(id);
  LoadDecorate_id = {true, id};
  EventDispatcher::instance.Dispatch(EventName::ClickBtnResort, LoadDecorate_id);
}

void ChooseDecorateItem::StartDownloadDeco() {
  Click();
  if (!CheckInterNet() || IDDecorate != 2) return;
  Block(true);
  OnProgress(0);
  DownloadFile(
      {.address = ListUrl::UrlBundleDecorate2,
       .file = "decorate2.zip",
       .location = object().Name(),
       .contents = {{"decorate2", PrefsKeyDownload::BundleDecorate2, GameSetting::versionBundleDeco2}}});
}

void ChooseDecorateItem::Reload() {
  DownloadHandle::Reload();
  if (CheckInterNet()) StartDownloadDeco();
}

void ChooseDecorateItem::CloseDownload() {
  if (IsRunning()) DownloadHandle::CloseDownload();
}

void ChooseDecorateItem::ResetProgress() {
  txtProgress->ChangeContent("0%");
  imgProgress->fillAmount = 1;
  if (progressBar) progressBar->SetNow(1);
}

// The picture clears as it arrives.
void ChooseDecorateItem::OnProgress(float progress) {
  btnDownload->object().SetActive(false);
  txtProgress->object().SetActive(true);
  DownloadHandle::OnProgress(progress);
  // At 0.25 the image still fills 0.75.
  imgProgress->fillAmount = 1 - progress;
}

void ChooseDecorateItem::OnDownloadError() {
  DownloadHandle::OnDownloadError();
  Block(false);
  // Brings back the button that OnProgress hid.
  OfferDownload(&ChooseDecorateItem::Reload);
  txtDownload->SetTerm("Decorate/Reload");
  ResetProgress();
  TellOffline();
}

// A bundle that is open is exchanged where the player stands.
Sequence ChooseDecorateItem::Enter() {
  OnProgress(1);
  co_await Seconds(1);
  // Asked before the cache is cleared, because the last step still needs the answer.
  const bool wasOpen = !GameSetting::myBundleResort2.empty();
  if (wasOpen) GameSetting::ClearCacheResort();
  GameSetting::LoadBundleDecorate(2);
  UpdateUI();
  // If the garden's scene or its bundle was open already, only the cover goes; otherwise the scene
  // is loaded and the cover stays.
  if (wasOpen || Scenes::CurrentNumber() == gardenScene) Block(false);
  else LoadingNew::Instance->LoadingData(gardenScene);
}
