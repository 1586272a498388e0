#pragma once
// Shows what was bought: the rewards pop in under fireworks, and a tap sends each to its counter. Then it
// closes the offer that sold them. It gives nothing itself.
#include <string>
#include <vector>

#include "engine/controls/Button.h"
#include "game/ui/popups/PopupBase.h"
#include "game/ui/rewards/ItemRewardPopup.h"

class RewardIAP2020 : public PopupBase {
 public:
  static inline Ref<RewardIAP2020> Instance;  // nothing can be bought meanwhile

  Ref<ItemRewardIAP2020> Prefab;           // one reward,
  Ref<Object> Parent;                      // and the grid where they stand
  Ref<Button> btnTaptocontinue;            // with a GroupAlpha
  Ref<Object> txtPur, imgBlack;            // go when the rewards fly
  std::vector<Ref<Particles>> lstPhaohoa;  // fireworks
  Ref<Object> btnBackpackfake;             // where boosters fly when the map's menu is not there
  bool oneByOne = false;                   // the rewards come after each other, from the middle
  FIELDS(RewardIAP2020, oneByOne, Prefab, Parent, btnTaptocontinue, txtPur, imgBlack, lstPhaohoa,
         btnBackpackfake, Clones, CreateOneItems)

  NamePopups GetNamePopup() const override { return NamePopups::RewardIAP2020; }
  void Hide() override;  // sends the rewards off; it closes when they have arrived
  virtual void CreateOneItems(REWARD_TYPE type, int value);

  // A popup of another kind has its own three.
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 protected:
  std::vector<Ref<ItemRewardIAP2020>> Clones;
  std::vector<Vec2> LstPosGripItems;
  bool compShowitem = false;  // all cells are on their way in

  void BindContinue();  // and keeps it away until IEDelayShowBtn ends
  void ShowContinue();
  virtual Sequence IEDelayShowBtn();
  virtual void DeleteItemsReward();
  virtual Sequence IEHide(float time);
  Sequence GetPosItemGrip();  // waits for the cells and brings them in; closes when none comes
  Sequence FlyItemReward();

 private:
  bool playSoundClickGem = false, playSoundRunGem = false;  // all but coins share one sound
  bool flying_ = false, closing_ = false;

  void PhaoHoa();
  void OffPhaoHoa();
  Sequence PlayFireworkSound();
  Sequence ReSetRatePhaohoa();
  void IEkichban3();
  Sequence IEkickban2();
  Sequence IEShowItem(float delay, Ref<ItemRewardIAP2020> cell);
  void Fly(ItemRewardIAP2020& cell);
  Sequence IEHideFake(float time, Ref<ItemRewardIAP2020> cell);
  Object* GetPosEnd(REWARD_TYPE type) const;  // null when its counter is not on the screen
  void PlaySoundClick(REWARD_TYPE type);
  void PlaySoundRun(REWARD_TYPE type);
  void Land(REWARD_TYPE type);
  void StartClosing();
  void CheckBackMap();
  void CheckBuySSP();  // defined by the season pass
};
