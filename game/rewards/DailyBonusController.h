#pragma once
// The bonus of the first visit of a day: seven days in a row, each with its reward, the last in a gift box.
// Who misses a day begins again.
#include <vector>

#include "engine/controls/Button.h"
#include "engine/time/Tween.h"
#include "game/data/Rewards.h"
#include "game/ui/popups/PopupBase.h"

class ItemDailyBonus : public Component {
 public:
  int id = 1;  // its day
  Ref<Image> imgBg, imgReward;
  Ref<Object> imgCheck, imgLight;  // the light turns behind today's reward
  Ref<Text> txtDay, txtReward;
  Ref<Object> content, objToday, objNomalDay, objLight;
  std::string sprBgNormal, sprBgToday;
  FIELDS(ItemDailyBonus, id, imgBg, imgReward, imgCheck, imgLight, txtDay, txtReward, content, objToday,
         objNomalDay, objLight, sprBgNormal, sprBgToday)

  void SetUINormal();
  void SetUIToday();
  void Tick();  // it is claimed
  void SetUIClaimed();

  void OnCreated() override;

 private:
  enum class Day { Coming, Today, Claimed };
  Tween tween;  // today's pulse

  void Show(Day day);
  void SetTypeReward(bool runAnim);
  Sequence AnimIcon(Ref<Object> image);
  Sequence AnimTextReward(Reward reward);
  void RotionLight();
};

class DailyBonusController : public PopupBase {
 public:
  static inline Ref<DailyBonusController> Instance;
  static constexpr int days = 7;

  std::vector<Ref<ItemDailyBonus>> itemDailyBonus;
  Ref<Object> imgBlack, btnClaim;
  Ref<Button> btnClose;
  int idToday = 1;
  int priority = 2;
  FIELDS(DailyBonusController, itemDailyBonus, imgBlack, btnClaim, btnClose, idToday, priority,
         OnclickBtnClaim, OnclickBtnClose)

  static int CheckTimeLogin();  // local dates since the last claim; 0 when there was none
  static bool IsDue();
  static std::vector<Reward> RewardsOf(int day);  // coins, gems and minutes, also those of 0

  void OnclickBtnClaim();
  void OnclickBtnClose();
  void Close();
  void Show() override;

  NamePopups GetNamePopup() const override { return NamePopups::DailyBonus; }
  int GetPriority() const override { return priority; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void ShowMinitopbar(int day);
  void CreateDataBoxReward(const std::vector<Reward>& rewards);
  Sequence IEHIDE(float seconds);
};
