/*
 * Fills and closes panels about other games. MorgameManage builds its rows anew when it is
 * enabled, copying one template per game, and AppItem puts the icon, name and link into a row and
 * opens the link on a click. The closing methods hide their object in the callback that they pass
 * to Close.
 */
#include "game/gallery/MoreGames.h"

#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/draw/PictureFile.h"
#include "engine/storage/Files.h"
#include "game/core/GameSetting.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"

COMPONENT(AppItem, Component);
COMPONENT(MorgameManage, SwingingPanel);
COMPONENT(UIMoreGameHandle, SwingingPanel);
COMPONENT(UICupcakePopupEffectHandle, SwingingPanel);

void AppItem::ShowApp(int ID, const std::string& Name, const std::string& linkApp) {
  LoadIcon(ID);
  AppName->SetText(Writing::WithoutMarks(Name));
  LinkApp = linkApp;
}

void AppItem::LoadIcon(int ID) {
  const std::string file = Cat(Files::Data(), "/AvartaMoregame/", ID, ".png");
  // Without the file, or if it yields no picture, Logo keeps the sprite it had.
  if (!Files::Exists(file)) return;
  PictureFile icon(Files::Read(file).value_or(""));
  if (icon.width > 0)
    Logo->SetSprite(Sprites::Add(file, icon.width, icon.height, std::move(icon.pixels))->name);
}

void AppItem::OnClick() { Device::OpenUrl(LinkApp); }

void MorgameManage::OnEnabled() {
  ClearMoregame();
  const auto &names = GameSetting::LstAppName, &links = GameSetting::LstLinkGoodglePlay;
  // Stops at the shorter list, so a name without a link gets no row. IDs count from 1: the first
  // name uses 1.png.
  for (size_t i = 0; i < std::min(names.size(), links.size()); ++i) {
    Object& row = MorgameItem->object().Copy(LstItem.Get());
    row.SetActive(true);
    row.Need<AppItem>().ShowApp(int(i) + 1, names[i], links[i]);
  }
  none->SetActive(LstItem->ChildCount() == 0);
  // The base OnEnabled runs through this call, after the rows are in place.
  ShowMoreGame();
}

void MorgameManage::ClearMoregame() {
  // From the last child down, so removing one doesn't shift those still to come.
  for (size_t i = LstItem->ChildCount(); i-- > 0;) LstItem->Child(i).Destroy();
}

void MorgameManage::HideMoregame() {
  if (AudioManage::instance) AudioManage::instance->Music->Stop();
  Close([this] { HideComplete(); });
}

void UIMoreGameHandle::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Close([this] { object().SetActive(false); });
}

void UIMoreGameHandle::OnClickPlayNowButton() {
  Click();
  Device::OpenUrl(Settings::Get().moreGamesPage);
}

void UICupcakePopupEffectHandle::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Close([this] { object().SetActive(false); }, true);
}
