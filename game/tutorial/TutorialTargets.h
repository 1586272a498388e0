#pragma once
// All that a tutorial can point at.
#include <optional>

#include "engine/base/Fields.h"
#include "engine/base/Math.h"

// The table "Tutorials" names them by their numbers.
ENUM(PosTarget, NONE, STORAGE1, STORAGE2, STORAGE3, STORAGE4, STORAGE5, STORAGE6, BAR1, BAR2, BAR3, BAR4,
     PAN1, PAN2, PAN3, PAN4, PAN5, PAN6, POINT1, POINT2, POINT3, POINT4, POINT5, POINT6, POINT7, POINT8,
     POINT9, POINT10, POINT11, POINT12, POINT13, POINT14, POINT15, POINT16, POINT17, POINT18, POINT19,
     POINT20, RECYCLE, SNACK, BANHKEM1, SOUP, TRAYSOUP, COFFEE1, COFFEE2, COFFEE3, CONCHAS, MACHINECONCHAS,
     SAUSAGE, PAYMENT, COCNUOC, modeTopBar, typeTopBar, coditionTopbar, ComboTopbar, coinTips, timeWait,
     cupCakeGamePlay, comboMax, ButtonNeedMore, TxtCoinTopBar, Level2, Level4, ButtonPlay, TextHeart,
     TextTimeHeart, ButtonShop, ButtonBoot, ButtonBuyBoot, ButtonTapGem, ButtonUpgradeLS, ItemUpgrade,
     ClickUpgrade, LevelCupcake, LevelX2, LevelPatience, ButtonDecorate, BoostX2, cusPatience, btnPatience,
     LevelReplay, LevelFastCooking, LevelNofire, BoostNofire, BoostFastCooking, LevelBootDouble, BoostDouble,
     ButtonNSC, tabCarrot, ButtonCloseUpgrade, ButtonSocial, BtnJoinTeam, BtnRankSocial, btnTopPlayers,
     btnAskHeartSocial, btnMissionDecorate, btnDoItMission, btnChoose, btnBackMapDecorate, FirstMission,
     GiftDaily1, imgCoinTopbar, btnExchangeCoin, LevelBoost4, LevelBoost11, LevelBoost12, Boost11, Boost12,
     Boost4, weeklyGift, dailyGift, btnDaily, freeSSP, lockSSP, QuestionSSP, PanRes1, LevelBoost26, Boost26,
     combogameWin)
static_assert(int(PosTarget::COCNUOC) == 49 && int(PosTarget::combogameWin) == 117);

class ItemClickBase;
class StorageBase;

struct TutorialTargets {
  struct Spot {
    Vec2 point;            // of the screen
    Vec2 shift{};          // from there, in the units of what is put on it
    Vec2 size{};           // on the screen
    bool isThing = false;  // of the kitchen or the place: no button with a name
  };
  static std::optional<Spot> Find(PosTarget target);  // nothing while it does not show
  static bool IsInView(PosTarget target);

  // Those of the same name; null when the kitchen has none.
  static ItemClickBase* Station(PosTarget target);
  static StorageBase* Plate(PosTarget target);
  static PosTarget Of(const ItemClickBase& station);
};
