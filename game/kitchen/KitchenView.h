#pragma once
// The running level's kitchen as a chef sees it. All that it knows comes from the kitchen's table.
#include "game/kitchen/Chef.h"
#include "game/kitchen/Kitchen.h"

class KitchenView {
 public:
  KitchenView();

  const Worktop& Look();                        // always the same one, brought up to date
  Component& TargetOf(const Move& move) const;  // the station or the plate to tap

  static Object& AreaOf(const Component& target);  // where that takes its taps
  static std::vector<int> Wanted();                // by those who are seated, the least patient first

 private:
  struct Cooker {
    Ref<ItemClickBase> starter;
    std::vector<Ref<ItemClickBase>> stations;  // by place: where its food is taken
    std::vector<Ref<ClockBase>> clocks;        // by place, or
    Ref<ClockBase> machine;                    // the one that has the cups
  };
  void Add(ItemClickBase& station, const StationRule& rule);
  int AddPans(Worktop::Kind kind, ItemClickBase* source, const Units& pans);
  int MachineOf(const ItemClickBase& station, const StationRule& rule);
  int RowOf(const Units& plates);
  void AddStep(const StationRule& rule, ItemClickBase* bowl, int cooker);
  int AddCooker(Worktop::Kind kind, Cooker cooker);

  Worktop top_;
  std::vector<Cooker> cookers_;
  std::vector<int> firstPlates_;           // by row
  std::vector<Ref<ItemClickBase>> bowls_;  // by step; empty when it takes from a cooker
};
