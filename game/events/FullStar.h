#pragma once
// Celebrates a restaurant whose levels have all their stars, and pays its reward: once, tapped or not.

#include "engine/controls/Particles.h"
#include "game/core/EventDispatcher.h"
#include "game/data/Rewards.h"
#include "game/ui/popups/PopupBase.h"

class FullStar : public PopupBase {
 public:
  static inline Ref<FullStar> Instance;

  Ref<Object> imgBlack;
  Ref<Image> IconRes;
  std::vector<std::string> LstIconRes;     // by restaurant, from 1
  std::vector<Ref<Particles>> lstPhaohoa;  // fireworks
  int IDRes = 0;
  bool isRewared = false;
  FIELDS(FullStar, imgBlack, IconRes, LstIconRes, lstPhaohoa, IDRes, isRewared, AddReward)

  static int Owed();  // the restaurant of this world whose reward was not taken yet, or 0
  static bool IsOwed() { return Owed() != 0; }
  static void Open();
  void AddReward();

  NamePopups GetNamePopup() const override { return NamePopups::FullStar; }
  int GetPriority() const override { return 9; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  void UpdateUI(const Payload& restaurant);
  void PhaoHoa();
  void OffPhaoHoa();
  void Pay();
  void RewardBackup();
  Sequence FillBox();
};
