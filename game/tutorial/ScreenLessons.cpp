// The tutorials that lead through a screen: shop, upgrades, tasks, season pass, and the decorated place.
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/decoration/MissionController.h"
#include "game/decoration/SelectOptionController.h"
#include "game/events/seasonpass/SeasonPassControl.h"
#include "game/levelflow/LevelScreen.h"
#include "game/map/hub/ButtonMap.h"
#include "game/map/hub/TopBarMap.h"
#include "game/map/hub/UIMapHandle.h"
#include "game/map/path/ObjectMap.h"
#include "game/rewards/DailyTaskController.h"
#include "game/shop/ItemShopBoost.h"
#include "game/tutorial/MoreTutorialBase.h"
#include "game/tutorial/TutorialManage.h"
#include "game/ui/popups/Notices.h"
#include "game/ui/popups/UIController.h"
#include "game/upgrades/InfoUpgrade.h"
#include "game/upgrades/PopupUpgrade.h"

namespace {
using Focus = UIFocusTypeCT;
constexpr int kUpgradeLevel = 3;  // at which the way to the upgrades is shown, too

// Needs the map's UIMapHandle. LetPick compares two of these counts to see whether a popup has
// come on top.
size_t CountPopups() { return UIMapHandle::Instance->canvas->AllBelow<PopupBase>(false).size(); }
}  // namespace

Sequence MoreTutorialBase::TutorialLevel11() {
  co_await RealSeconds(0.5);
  co_await Press(0, Focus::Button, PosTarget::ButtonPlay);
  // Set before the click, so that nothing the click sets off can leave the tutorial unmarked.
  Store();
  LevelScreen::instance->ClickButton();
}

// ---- The shop ----

Sequence MoreTutorialBase::TutorialShop() {
  co_await RealSeconds(0.7);
  // With the shop open already, step 0 is left out; the later steps keep their numbers in the
  // table.
  if (!ShopController::Instance) {
    co_await Press(0, Focus::Circle, PosTarget::ButtonShop);
    TopBarMap::Instance->BuyGems();
  }
  co_await RealSeconds(1);
  co_await Press(1, Focus::Button, PosTarget::ButtonBoot, 1.2f);
  ShopController::Instance->OnShowShop(TAB_IAP::BOOST);
  co_await RealSeconds(1);
  co_await Press(2, Focus::Button, PosTarget::ButtonBuyBoot);
  // The entry is fixed. With fewer than ten items `at` throws, and Teach gives the tutorial up.
  ShopController::Instance->itemShopBoost.at(9)->OnclickBuyBoost();
  co_await RealSeconds(0.3);
  co_await Press(3, Focus::Button, PosTarget::ButtonTapGem, 1.2f);
  ShopController::Instance->OnShowShop(TAB_IAP::BUNDLES);
  // Only now, so a tutorial broken off at any earlier step can be taught again from the start.
  Store();
}

Sequence MoreTutorialBase::TutorialDailyWeeklyGift() {
  TutorialManage& overlay = Overlay();
  co_await RealSeconds(1);
  // Only the weekly gift is waited for; the second circle is set without a wait of its own.
  co_await Await(PosTarget::weeklyGift);
  Load(0);
  Say(true);
  overlay.SetCircle2(scaleCircel, PosTarget::dailyGift).SetBlockInput(true, Read());
  overlay.SetFocus(Focus::TwoCircle, scaleCircel * 1.3f, PosTarget::weeklyGift);
  // Makes the rim invisible but leaves the hole in the dark, so the gift stays bright without a
  // ring.
  overlay.positionTargets[TutorialManage::Circle1]->ShowRim(false);
  co_await Tapped();

  co_await Await(PosTarget::btnDaily);
  Load(1);
  Say(true);
  overlay.SetFocus(Focus::Button, scaleCircel, PosTarget::btnDaily).SetHand(PosTarget::btnDaily);
  overlay.SetBlockInput(true, Read()).positionTargets[TutorialManage::ButtonFrame]->ShowRim(false);
  co_await Tapped();
  Store();
}

// ---- Upgrades ----

Sequence MoreTutorialBase::TutorialUpgrade() {
  // At another level the popup has to be open already. If it is not, the first Press in BuyUpgrade
  // waits its four seconds for the item and gives up.
  if (GameData::OnGetLevel(1) == kUpgradeLevel && !PopupUpgrade::Instance) {
    co_await RealSeconds(0.5);
    co_await Press(0, Focus::Button, PosTarget::ButtonUpgradeLS);
    if (LevelScreen::instance) LevelScreen::instance->ClickUpgrade();
  }
  // Takes steps 1 and 2, and the later call 3 and 4, which is why the tab follows with 5.
  co_await BuyUpgrade(1, 2.5f);
  // The first purchase is enough to count as taught. If one of the following steps fails, the
  // tutorial won't begin again.
  Store();
  co_await BuyUpgrade(3, 1.2f);
  co_await RealSeconds(1.2);
  co_await Press(5, Focus::Circle, PosTarget::tabCarrot);
  PopupUpgrade::Instance->ClickTabCarrot();

  co_await RealSeconds(3);
  co_await Await(PosTarget::ButtonCloseUpgrade);
  Load(6);
  Say(true);
  Overlay().SetBlockInput(true, Read()).SetHand(PosTarget::ButtonCloseUpgrade);
  // A tap on the button goes on and closes the popup, while one elsewhere goes on through Read and
  // leaves it open. `done` comes first, so that Tapped finds a tap even if closing should clear
  // the overlay.
  Overlay().SetFocus(Focus::Circle, scaleCircel, PosTarget::ButtonCloseUpgrade, [done = Tap()] {
    done();
    if (PopupUpgrade::Instance) PopupUpgrade::Instance->OnClickCloseButton();
  });
  co_await Tapped();
}

// Two steps: the recommended item, and its price.
Sequence MoreTutorialBase::BuyUpgrade(int number, float wait) {
  co_await RealSeconds(wait);
  co_await Press(number, Focus::Bubble, PosTarget::ItemUpgrade);
  // Fetched only after Press, which has waited for the item to show. The popup's index counts
  // within the tab that is open, so the list must be chosen by the same tab.
  const PopupUpgrade& popup = *PopupUpgrade::Instance;
  const ManageItemUpgrade& pages = *ManageItemUpgrade::Instance;
  (popup.isTabCook ? pages.LstItemTabCook : pages.LstItemTabCarrot)
      .at(size_t(popup.index))
      ->OnClickUpgradeButton();
  co_await RealSeconds(0.5);
  co_await Press(number + 1, Focus::Button, PosTarget::ClickUpgrade);
  InfoUpgrade::Instance->OnClickUpgradeButton();
  // The panel stays when the coins were not enough, and an offer lies over it.
  if (!InfoUpgrade::Instance) co_return;
  // Marked as seen although nothing was bought, so that it does not start again. Leave then ends
  // the whole of TutorialUpgrade, not just this helper.
  Store();
  Leave("the upgrade is too dear");
}

// ---- Tasks and the season pass ----

Sequence MoreTutorialBase::TutorialDailyTask() {
  co_await RealSeconds(0.5);
  // Before the tap, unlike in most of the others here: even if the gift never comes into view and
  // Press gives up, the tutorial counts as seen.
  Store();
  co_await Press(0, Focus::Circle, PosTarget::GiftDaily1);
  DailyTaskController::intance->ClaimGift(0);
}

Sequence MoreTutorialBase::TutorialSSP() {
  co_await NextFrame();
  co_await Explain(0);
  // The two rows take steps 1 and 2 and are only looked at, so any tap goes on. Step 3 is the
  // question mark.
  for (int number = 1; PosTarget row : {PosTarget::freeSSP, PosTarget::lockSSP}) {
    Load(number++);
    Say(true);
    Overlay().SetCircle2(scaleCircel, row).SetBlockInput(true, Read());
    co_await Tapped();
  }
  // The explanations count as the lesson; the last tap may be missed.
  Store();
  co_await Press(3, Focus::Circle, PosTarget::QuestionSSP);
  if (SeasonPassControl::Instance) SeasonPassControl::Instance->Clickbtn1();
}

// ---- Decoration: it begins on the map, and the place's scene goes on with it ----

Sequence MoreTutorialBase::TutorialDecorate() {
  co_await Press(0, Focus::Circle, PosTarget::ButtonDecorate);
  // A flag of its own for the part on the map. KeyTut must stay unset here, or Begin would end the
  // part in the place at once.
  GameSetting::SetTutorial("TUTORIAL_DECORATE_MAP", 1);
  ButtonMap::Instance->ClickBtnResort();
}

// Goes on with step 1 where the map stopped at 0. The order matters: LetPick behaves differently
// with and without a chooser, so each call needs the right one of the two on the screen.
Sequence MoreTutorialBase::DecoratePlace() {
  const auto chooserShows = [] { return bool(SelectOptionController::Instance); };
  co_await RealSeconds(0.5);
  co_await Explain(1);
  co_await Explain(2);
  co_await Press(3, Focus::Circle, PosTarget::btnMissionDecorate);
  ButtonMap::Instance->ClickbtnMission();
  co_await RealSeconds(0.3);
  co_await Press(4, Focus::Button, PosTarget::btnDoItMission);
  MissionController::Instance->lstItemmissionClone.at(0)->ClickDoit();
  // LetPick takes a missing chooser for the sign to point at the built item, so the chooser must
  // be there first.
  co_await Expect(chooserShows, "the looks of the first mission");
  co_await LetPick(5);
  co_await RealSeconds(0.3);
  co_await Press(6, Focus::Circle, PosTarget::btnChoose);
  {
    // Keeps the choice and both flags in one save. Its block ends before the next wait, so that it
    // is not held open over several frames.
    SaveTransaction together;
    SelectOptionController::Instance->ChooseOption();
    GameSetting::SetTutorial("TUTORIAL_DECORATE_BUILD", 1);
    Store();
  }

  co_await RealSeconds(0.3);
  co_await Explain(7);
  // LetPick does not wait for its target, so this is done here.
  co_await Await(PosTarget::FirstMission);
  co_await LetPick(8);
  co_await Expect(chooserShows, "the looks of the item");
  co_await LetPick(9);
  // Another tap on the item counts, too. It brings a new chooser, which hides this button.
  if (chooserShows()) SelectOptionController::Instance->btnChoose->object().SetActive(true);
  co_await RealSeconds(0.3);
  co_await Press(10, Focus::Circle, PosTarget::btnChoose);
  SelectOptionController::Instance->ChooseOption();
  co_await RealSeconds(0.3);
  co_await AskName();
  co_await Press(11, Focus::Circle, PosTarget::btnBackMapDecorate);
  ButtonMap::Instance->BackMap();
}

// The place has an owner now, so it wants to know whose it is.
Sequence MoreTutorialBase::AskName() {
  // Nothing to ask when a name is stored here or came with the login.
  if (Preferences::Has("NamePlayer") || !DataLoginUtils::SyncFullName.empty()) co_return;
  // Clears the overlay for the popup. The wait for its closing has no time limit, as typing may
  // take long; Block then covers the screen again until the next step shows.
  Overlay().OnClear();
  UIController::Instance->InitNamePopup();
  co_await Until([] { return !UIController::IsOpen<NamePopup>(); });
  Block();
}

// The player taps the real thing: a look in the chooser while that shows, else the item that was built. All
// else can be tapped, too, so the step makes way for a popup.
Sequence MoreTutorialBase::LetPick(int number) {
  // Only taps after this point count: with picks_ at 2 on entry, the step is done at 3.
  const auto picked = [this, before = picks_] { return picks_ > before; };
  co_await RealSeconds(0.3);
  // Counted after the short wait, so that popups which are open by then count as usual. With one
  // open, a second makes the step give way.
  const auto covered = [usual = CountPopups()] { return CountPopups() > usual; };
  // Each round shows the step, clears it when a popup comes, and shows it anew once that has gone.
  // A pick ends the loop from either wait.
  while (!picked()) {
    Load(number);
    // Input is not blocked and the highlight gets no action, so the taps reach the real thing.
    Overlay().SetBlockInput(false, {});
    if (!SelectOptionController::Instance)
      Overlay()
          .SetFocus(Focus::Circle, scaleCircel, PosTarget::FirstMission)
          .SetHand(PosTarget::FirstMission);
    co_await Until([&] { return picked() || covered(); });
    Overlay().OnClear();
    co_await Until([&] { return picked() || !covered(); });
  }
  // The loop leaves the overlay cleared, so taps are shut out again until the next step.
  Block();
}
