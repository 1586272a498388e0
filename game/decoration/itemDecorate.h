#pragma once
// One thing in a decorated place. It shows the looks that the chooser tries, and takes the payment for the
// one that is confirmed. Once it is built, a tap opens the chooser; on an empty plot, the missions.
#include "engine/controls/Particles.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/core/EventDispatcher.h"
#include "game/decoration/DecorateRecords.h"

ENUM(TypeAnimDeco, UpToDownScaleY, None)

class itemDecorate : public Component {
 public:
  static constexpr float PRESS_TIME = 0.2f;  // seconds; what is held longer is no tap

  int ID = 0;
  int option = 0;  // the look that shows
  int bundlepack = 1;
  std::string NameSprite;
  float pressTime = 0;
  bool isEffectColor = false, EffectScale = false;  // how it pulses while it is `Selecting`
  bool Selecting = false;
  TypeAnimDeco typeAnimDeco = TypeAnimDeco::UpToDownScaleY;
  bool animbuild = false, EffectBuild = true, EffectSpecial = false;
  std::vector<Ref<Particles>> lstEffectbuild;
  std::vector<Ref<Particles>> lstEffectSpecial;  // for as long as it stands
  FIELDS(itemDecorate, ID, option, bundlepack, NameSprite, pressTime, isEffectColor, EffectScale, Selecting,
         typeAnimDeco, animbuild, EffectBuild, EffectSpecial, lstEffectbuild, lstEffectSpecial, UpdateUI,
         ReApplycolider)

  void UpdateUI();
  void Select(int pack);  // the camera comes, and the chooser opens
  void SetactiveCollider();
  void ReApplycolider() { SetactiveCollider(); }  // the area follows the picture by itself

  void OnCreated() override;
  void OnEnabled() override { UpdateUI(); }
  void OnClicked(const Tap& tap) override;

 private:
  Vec2 rest_;  // in the world
  std::vector<Tween> tweens_;

  ProcessMission& Progress() const;
  const MisionData& Mission() const;
  Image& Shown() const { return object().Need<Image>(); }
  void Backmap() { object().SetActive(false); }
  void SetSprite();

  void SetOption(const Payload& payload);
  void Preview();
  void ShowPrice(bool mayWatch);
  void Build();
  void Change();
  void PayGems();
  void Keep();
  void ActionSetoption();

  bool IsChosen();
  void Settle();
  void Play(Tween tween) { tweens_.push_back(tween); }
  void EffectColor();
  void EffectAnimScale();
  void AnimBuild();
  void OnEffectBuild();
  void OnEffectSpecial();
};
