/*
 * Runs the upgrade popup from opening to closing. OnEnabled sets Instance, OnStarted activates
 * upgRes, which makes the tiles for that instance's restaurant, and DelayShowTab waits for them
 * before it picks a tab. Showing a tab places the recommendation mark and may start the tutorial;
 * a purchase arrives through UpdateItem, which renews the tile and then the mark. Closing stops
 * the running sequences, shrinks the popup and destroys it. The searches for a tab and for a tile
 * share index and min, so each resets them first.
 */
#include "game/upgrades/PopupUpgrade.h"

#include "engine/controls/Layout.h"
#include "engine/controls/Taps.h"
#include "engine/draw/Camera.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/levelflow/LevelScreen.h"
#include "game/levelflow/UIGameplayManager.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ObjectMap.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/AudioManage.h"
#include "game/ui/Click.h"
#include "game/ui/MapBars.h"
#include "game/ui/popups/ShrinkAway.h"
#include "game/ui/popups/UIController.h"
#include "game/ui/rewards/MiniTopbar.h"
#include "game/upgrades/UpgradeItem.h"

COMPONENT(ManageItemUpgrade, Component);
COMPONENT(PopupUpgrade, PopupBase);

namespace {
// Consider takes only numbers below min, so starting from 40 leaves out 40 and above.
constexpr int nothingRecommended = 40;
constexpr int levelOfLesson = 3;  // there the level's popup leads here, and teaches by itself

std::span<const UpgradeItem> Items() { return UpgradeItem::Of(PopupUpgrade::Instance->restaurant); }

void ShowTabButton(Button& tab, std::string_view stem, bool chosen) {
  tab.object().Need<Image>().SetSprite(Cat(stem, chosen ? "_select" : "_unselect"));
  // The chosen tab takes no taps, so its page is not shown a second time.
  tab.object().Need<GroupAlpha>().takesTaps = !chosen;
  // Ends a movement still running from a quick change of tabs, which would work against the new
  // one.
  Tween::Kill(tab.object());
  Tween::MoveY(tab.object(), chosen ? 15 : 12, 0.3f);
  Tween::Scale(tab.object(), chosen ? 1 : 0.7f, 0.3f);
}
}  // namespace

void UIController::InitPopupUpgrade(int restaurant) {
  // Nothing opens for a restaurant without items, or while the popup is already there.
  if (UpgradeItem::Of(restaurant).empty() || PopupUpgrade::Instance) return;
  Open("Prefabs/UIUpgrade", nullptr,
       [restaurant](Object& popup) { popup.Need<PopupUpgrade>().restaurant = restaurant; });
}

void UIController::OnShowUpgrade() { InitPopupUpgrade(GameSetting::IDRestaurant); }

// ---- The pages ----

void ManageItemUpgrade::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::PlaySoundOpenFood,
                                        {this, &ManageItemUpgrade::PlaySoundOpenFood});
  // The items come from PopupUpgrade::Instance, so this object may be activated only after the
  // popup's OnEnabled.
  FillPage(*GroupCook, true, LstItemTabCook);
  FillPage(*GroupCarrot, false, LstItemTabCarrot);
}

// Two even rows, or one of large tiles; the tiles share the width of the page.
void ManageItemUpgrade::FillPage(Object& page, bool cook, std::vector<Ref<ItemUpgradeBase>>& views) {
  const int count = int(std::ranges::count(Items(), cook, &UpgradeItem::IsOnCookTab));
  if (count == 0) return;
  const bool oneRow = count <= 4;
  if (oneRow) page.scale = {1.45f, 1.45f};
  Grid& grid = page.Need<Grid>();
  // An odd count leaves the second row one short: 9 items make 5 columns, with rows of 5 and 4.
  grid.columns = oneRow ? count : (count + 1) / 2;
  // The width is divided by the scale because the cells grow with the page. An unscaled page 1000
  // wide with 5 columns and a gap of 10 gives cells of 190.
  grid.cell.x = page.Size().x / page.scale.x / float(grid.columns) - grid.gap.x;
  Object& model = grid.cell.x >= wideTile->Size().x ? *wideTile : *tile;
  for (const UpgradeItem& item : Items()) {
    if (item.IsOnCookTab() != cook) continue;
    Object& copy = model.Copy(&page);
    copy.SetName(Cat("Item", item.id));
    copy.SetSize(grid.cell);
    copy.SetActive(true);
    auto& view = copy.Need<ItemUpgradeBase>();
    // The id goes before the loading, which throws without a valid one. Loading here also gives
    // values to tiles whose page is hidden.
    view.id = item.id;
    view.OnLoadItemData();
    views.push_back(view);
  }
}

ItemUpgradeBase* ManageItemUpgrade::Find(int id) const {
  for (const auto* page : {&LstItemTabCook, &LstItemTabCarrot})
    for (const Ref<ItemUpgradeBase>& view : *page)
      if (view->id == id) return view.Get();
  return nullptr;
}

void ManageItemUpgrade::PlaySoundOpenFood() {
  // The first call sets the flag and plays; calls within the next 0.45 seconds find it set and
  // stay silent.
  if (std::exchange(playSound, true)) return;
  AudioManage::Play(&AudioManage::PlayOpenFood);
  After("playSound", 0.45f, [this] { playSound = false; });
}

// ---- Opening ----

void PopupUpgrade::OnCreated() {
  btnClose->onClick.Add(*this, [this] { OnClickCloseButton(); });
  tabCook->onClick.Add(*this, [this] { ClickTabCook(); });
  tabCarrot->onClick.Add(*this, [this] { ClickTabCarrot(); });
}

void PopupUpgrade::OnEnabled() {
  // First of all, since the tiles and the item list find their restaurant through it.
  Instance = this;
  isClosePopup = false;
  if (!GameSetting::isIphoneX) {
    btnClose->object().pos = {-72, 305};
    BGItem->scale = {0.95f, 0.95f};
    BGItem->SetLocalPos({});
  }
  txtTitle->SetText(GameData::RestaurantName[size_t(restaurant)]);
  MiniTopbar::Open(true, true, false, false);
  Run(DelayShowTab());
  ObjectMap::PauseSounds(true);
  _AudioUpgrade->volume = GameSetting::VolumeUpgrade;
  _AudioUpgrade->Play();
  GameSetting::PlayAllAudio();
}

void PopupUpgrade::OnStarted() {
  // Only now: the level's popup, which closes after it has opened this one, brings the map's bars back.
  if (UIMapHandle::Instance && !isClosePopup) MapBars::Hide();
  Taps::manyFingers = false;
  InitObjectUpgrade();
}

void PopupUpgrade::InitObjectUpgrade() {
  // Comes before the tiles are made, as they show the restaurant's pictures. Restaurant 1 needs no
  // such call.
  if (restaurant > 1) GameSetting::CheckLoadBundleRes(restaurant);
  upgRes->object().SetActive(!isClosePopup);
}

Sequence PopupUpgrade::DelayShowTab() {
  co_await Seconds(0.1);
  // The pages set their Instance when OnStarted has activated them; until then ShowTab would have
  // no tiles to mark.
  co_await Until([] { return bool(ManageItemUpgrade::Instance); });
  CheckshowTab();
}

// ---- What is recommended ----

void PopupUpgrade::GetRecommendUpgrade() {
  LstRecommend.clear();
  for (const UpgradeItem& item : Items()) {
    const TableUpgrade* next = item.RowsAt(item.Level()).next;
    if (!next) break;
    // A full item gets 0, which Consider passes over, but keeps its entry, so places in this list
    // match those in Items().
    LstRecommend.push_back({item.IsFull() ? 0 : next->Recomment, next->Type, next->levelUnlock});
  }
}

void PopupUpgrade::Consider(int place, int value, int levelUnlock) {
  // On a tie the earlier place wins: 5, 3, 3 ends with index 1 and min 3. Steps above the level
  // reached do not count.
  if (value >= 1 && value < min && levelUnlock <= GameData::OnGetLevel()) index = place, min = value;
}

void PopupUpgrade::CheckshowTab() {
  GetRecommendUpgrade();
  if (LstRecommend.empty()) return;
  // If no step qualifies, index stays 0 and the first item decides the tab.
  index = 0, min = nothingRecommended;
  for (int place = 0; const Recommend& step : LstRecommend) Consider(place++, step.value, step.LevelUnlock);
  ShowTab(LstRecommend[size_t(index)].idTab == 1);
}

void PopupUpgrade::ShowTab(bool cook) {
  Click();
  isTabCook = cook;
  ShowTabButton(*tabCook, "Ui_upgrade_icon_cook", cook);
  ShowTabButton(*tabCarrot, "Ui_upgrade_carrot", !cook);
  // Before the recommendation is worked out: the tiles load their values anew as their page is
  // enabled.
  upgRes->GroupCook->SetActive(cook);
  upgRes->GroupCarrot->SetActive(!cook);
  Run(CheckRecomendNew());
}

void PopupUpgrade::CheckRecomend() {
  const auto& views = isTabCook ? upgRes->LstItemTabCook : upgRes->LstItemTabCarrot;
  index = 0, min = nothingRecommended;
  for (int place = 0; const auto& view : views)
    Consider(place++, view->isUpFull ? 0 : view->indexRecomed, view->levelUnlock);
  // The place is counted up for each tile, so at most one carries the mark, and the others lose
  // theirs.
  for (int place = 0; const auto& view : views)
    view->ObjRecomemend->SetActive(place++ == index && !view->isUpFull);
}

Sequence PopupUpgrade::CheckRecomendNew() {
  CheckRecomend();
  co_await Seconds(0.3);
  // The exchange stands last so that taught_ is set only when the other conditions hold; changing
  // tabs afterwards does not start the lesson again.
  if (!GameSetting::HasTutorial("TUTORIAL_UPGRADE") && GameData::OnGetLevel() != levelOfLesson &&
      TutorialManage::Instance && !std::exchange(taught_, true))
    co_await WaitOpenDone();
}

Sequence PopupUpgrade::WaitOpenDone() {
  // Remembered in blocks_, so that Hide can lift the block if the popup closes during the wait
  // below.
  TutorialManage::Instance->SetBlockInput(blocks_ = true);
  co_await Seconds(0.5);
  blocks_ = false;
  MoreTutorialBase::Start(TypeMoreTutorial::TutorialUpgrade);
}

Sequence PopupUpgrade::PlayRecommend(int IDItem) {
  co_await NextFrame();
  // Renews the tile's fields, which CheckRecomend reads below. This runs on the popup because the
  // panel is hidden right after the purchase.
  if (ItemUpgradeBase* view = upgRes->Find(IDItem)) view->OnUpgradeSuccess();
  co_await Seconds(0.5);
  CheckRecomend();
}

// ---- Closing ----

void PopupUpgrade::OnClickCloseInfo() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  Info->SetActive(false);
}

void PopupUpgrade::OnClickCloseButton() {
  AudioManage::Play(&AudioManage::PlayButtonClose);
  // A second tap is heard but does not close again. The flag also keeps OnStarted from hiding the
  // map's bars and showing the pages if the popup closes that early.
  if (std::exchange(isClosePopup, true)) return;
  EventDispatcher::instance.Dispatch(EventName::TriggerUpgrade, true);
  if (LevelScreen::instance) LevelScreen::instance->ShowContent();
  HidePopup(false);
}

void PopupUpgrade::HidePopup(bool isShowTopbar) {
  MiniTopbar::Close(!LevelScreen::instance);
  if (UIMapHandle::Instance) {
    if (ObjectMap::Instance) ObjectMap::Instance->CheckUpgrade();
    // Over a level the bars stay away, as the level screen is what returns.
    if (!isShowTopbar && !LevelScreen::instance) MapBars::Show();
  }
  GoBack();
  Hide();
}

void PopupUpgrade::Hide() {
  // Must come before Shrink is started below, or it would be stopped as well. It also ends a
  // waiting lesson or recommendation.
  StopSequences();
  if (std::exchange(blocks_, false) && TutorialManage::Instance)
    TutorialManage::Instance->SetBlockInput(false);
  // What returns beneath it takes over the dark.
  for (Object* part : {&upgRes->object(), &btnClose->object(), Info.Get(), object().Find("Dark")})
    part->SetActive(false);
  Run(Shrink());
}

Sequence PopupUpgrade::Shrink() {
  MainPopup->Need<GroupAlpha>().takesTaps = false;
  co_await ShrinkAway(MainPopup, 1.04f, Ease::Linear);
  object().SetActive(false);  // nothing of it is left to fade
  DestroyPopup();
}

void PopupUpgrade::OnDisabled() {
  // From here InitPopupUpgrade may open the popup again, and the map's sounds, paused in
  // OnEnabled, go on.
  Instance = nullptr;
  ObjectMap::PauseSounds(false);
}
