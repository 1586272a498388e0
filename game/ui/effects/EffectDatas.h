/*
 * Holds the lists from which a scene's effects are made, and the strings by which they are asked
 * for afterwards. EffectDatas keeps two of them: bursts, grouped by kind, and single objects that
 * are carried about. Callers do not use these prefabs directly: they pass an EffectName string to
 * EffectController, which works on the copies in its pool.
 */
#pragma once
// The catalogue of effects: the objects of the template "Effects". Each scene gets copies of them, which are
// asked for by name.
#include <string>
#include <vector>

#include "game/ui/popups/PopupBase.h"

ENUM(Effects, Complete, ComboBonus1, ComboBonus2, PerfectCombo, Heart, BonusPoint, CollectGold, CollectGem)

struct EffectInfo {
  ::Effects EffectName = ::Effects::Complete;
  bool Loops = false;
  // This member hides the enum of the same name, so inside the struct the enum has to be written
  // ::Effects.
  std::vector<Ref<Object>> Effects;  // bursts
  FIELDS(EffectInfo, EffectName, Loops, Effects)
};

// One thing that can fly. Unlike EffectInfo it has no kind: only the name of its copy tells it
// from the others.
struct ObjectFly {
  Ref<Object> prefab;  // carried from one place to another
  FIELDS(ObjectFly, prefab)
};

class EffectDatas : public Component {
 public:
  std::vector<EffectInfo> Datas;
  // The leading :: means the struct, which the member's own name would otherwise hide.
  std::vector<::ObjectFly> ObjectFly;
  FIELDS(EffectDatas, Datas, ObjectFly)
};

// Where a scene shows its effects.
class ParentEffect : public PopupBase {
 public:
  NamePopups GetNamePopup() const override { return NamePopups::ParentEffect; }
};

// What effects are asked for by: the names of a scene's copies.
struct EffectName {
  // The string counts, not the constant's spelling: EffectDolar asks for "EffectDollar(Clone)".
  // EffectPoint and EffectPointV2 hold the same string and so ask for the same effect. A renamed
  // prefab needs its string changed here, with "(Clone)" kept at the end.
  static constexpr auto EffectDefaul = "EffectComplete(Clone)", EffectStar = "EffectStar(Clone)",
                        EffectPoint = "EffectPoint(Clone)", EffectHeart = "EffectHeart(Clone)",
                        EffectCollectCoin = "EffectCoin(Clone)", EffectPoinLight = "EffectPointLight(Clone)",
                        EffectKey = "EffectKey(Clone)", EffectSmoke = "EffectSmoke(Clone)",
                        EffectLightYellow = "EffectLightYellow(Clone)",
                        EffectBufterFly = "EffectButterflies(Clone)", EffectDiamon = "EffectDiamonds(Clone)",
                        EffectDolar = "EffectDollar(Clone)", EffectPointLightV2 = "EFPointLightV2(Clone)",
                        EffectCoinSingle = "EffectCoinSingle(Clone)", EffectPointV2 = "EffectPoint(Clone)",
                        EffectPointV3 = "EffectPointV3(Clone)", CoinFly = "CoinFly(Clone)",
                        GemFly = "GemFly(Clone)", KeyFly = "KeyFly(Clone)", CardFly = "CardFly(Clone)",
                        EffectPointDishDW = "EffectPointDishDW(Clone)", CupcakeFly = "CupcakeFly(Clone)",
                        EffectLineLight = "EffectLineCoin(Clone)",
                        EffectFollowLine = "EffectfollowLine(Clone)",
                        EffectFollowLineV2 = "EffectFollowLineV2(Clone)",
                        EffectLineBoost = "EffectLineBoost(Clone)",
                        EffectLiveMusic1 = "EffectLiveMusic1(Clone)",
                        EffectLiveMusic2 = "EffectLiveMusic2(Clone)", intHeartFly = "intHeartFly(Clone)",
                        NomalHeartFly = "nomaltHeartFly(Clone)",
                        EffectLineKeyCard = "EffectLineKeyCard(Clone)",
                        EffectKeyOutline = "keyoutline(Clone)", EffectCardOutline = "Cardoutline(Clone)";
};
