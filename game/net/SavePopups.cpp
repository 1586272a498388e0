/*
 * Both popups pass the player's answer on: ConfirmLogin runs the action that ShowInfo stored, and
 * NoticeErrorChooseData calls APIServerManager itself.
 */
#include "game/net/SavePopups.h"

#include "game/core/GameConstan.h"
#include "game/net/APIServerManager.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"

COMPONENT(ConfirmLogin, Component);
COMPONENT(NoticeErrorChooseData, PopupBase);

void ConfirmLogin::ShowInfo(std::function<void()> chooseData, const StorageData& data, const std::string& map,
                            int level, int coins, int gem) {
  _actionChooseData = std::move(chooseData);
  txtMap->ChangeContent(map);
  txtLevel->ChangeContent(Words::Get("Level1", {{"", Cat(level)}}));
  txtCoin->ChangeContent(Cat(coins));
  txtGem->ChangeContent(Cat(gem));
  coin->SetSprite(data.mapId == 1 ? "Ui_topbarmap_coin" : "Ui_topbarmap_coin2");
}

// It goes at once, so that it lies over nothing that follows.
void ConfirmLogin::onClickConfirm() {
  Click();
  // The exchange leaves an action that does nothing, so another click before the object is gone
  // cannot start the choice twice.
  std::exchange(_actionChooseData, [] {})();
  object().Destroy();
}

void NoticeErrorChooseData::ClickbtnReload() {
  Click();
  // Without a connection the notice stays open, so the player can try again later or leave.
  if (!GameConstan::HasInternet()) return;
  APIServerManager::Instance->DownloadBundle();
  Hide();
}

void NoticeErrorChooseData::Leave() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  APIServerManager::StayInWorld1();
  Hide();
}
