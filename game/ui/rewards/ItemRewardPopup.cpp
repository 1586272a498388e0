/*
 * Fills a reward cell from a kind and an amount, and runs the effects around it. SetReward sets
 * the kind first, since the amount's wording and the glow depend on it, then the picture, from
 * which the coin glow is taken. Frames and avatars are shown by skeletons in place of the still
 * icon, and Picture tells which of them is active. The effect methods skip empty references, so a
 * cell may lack some of its effects.
 */
#include "game/ui/rewards/ItemRewardPopup.h"

#include "engine/base/Text.h"
#include "game/core/GameSetting.h"
#include "game/ui/labels/Countdown.h"

COMPONENT(ItemRewardPopup, Component);
COMPONENT(ItemRewardIAP2020, ItemRewardPopup);

std::vector<std::string> ItemRewardPopup::Icons() {
  std::vector<std::string> icons;
  // The list is indexed by the number of the kind, so each kind up to NoAds needs an entry, in
  // order.
  for (int kind = 0; kind <= int(REWARD_TYPE::NoAds); ++kind) {
    // Gives 1 to 3 for the three puppy emojis, which have names of their own; a number outside
    // that range means a plain reward picture.
    const int emoji = kind - int(REWARD_TYPE::Emoji_puppy_1) + 1;
    icons.push_back(emoji >= 1 && emoji <= 3 ? Cat("emoji_puppy_", emoji) : Cat("reward_", kind));
  }
  return icons;
}

std::string ItemRewardPopup::SetIcon(REWARD_TYPE type) {
  if (type == REWARD_TYPE::Frame_puppy ||
      (type >= REWARD_TYPE::Avar_puppy_1 && type <= REWARD_TYPE::Avar_puppy_3)) {
    const bool frame = type == REWARD_TYPE::Frame_puppy;
    Skeleton& shown = frame ? *Frame_Avar : *Avar_Anim;
    // Hiding the icon and showing the skeleton is also what makes Picture return the skeleton.
    Icon->object().SetActive(false);
    shown.object().SetActive(true);
    shown.object().scale = {0.7f, 0.7f};
    shown.Initialize();
    if (!frame) shown.Play(Cat("avt", int(type) - int(REWARD_TYPE::Avar_puppy_1) + 1), true);
    return Icon->sprite;
  }
  // A kind beyond the end of the list leaves the sprite as it was.
  if (size_t(type) < cacheImgIcon.size()) Icon->SetSprite(cacheImgIcon[size_t(type)]);
  if (type == REWARD_TYPE::Coins) GameSetting::ChangeUICoin(*Icon);
  Icon->SetNativeSize();
  if (type >= REWARD_TYPE::Emoji_puppy_1 && type <= REWARD_TYPE::Emoji_puppy_3) {
    // Each emoji has its own height: the first stands at 14, the second at 0 and the third at 22.
    static constexpr float heights[] = {14, 0, 22};
    Icon->object().SetLocalPos({0, heights[int(type) - int(REWARD_TYPE::Emoji_puppy_1)]});
    Icon->object().scale = {0.3f, 0.3f};
  }
  return Icon->sprite;
}

Graphic& ItemRewardPopup::Picture() const {
  if (Frame_Avar && Frame_Avar->object().IsActive()) return *Frame_Avar;
  if (Avar_Anim && Avar_Anim->object().IsActive()) return *Avar_Anim;
  return *Icon;
}

std::string ItemRewardPopup::ShowAmount(int amount) {
  const bool plain = Type == REWARD_TYPE::Coins || Type == REWARD_TYPE::Gems;
  // An amount of 50 reads "50" for coins and gems and "x50" for other kinds. For unlimited lives
  // it is minutes, so 90 goes to Countdown::Length as 5400 seconds.
  txtNumber->SetText(plain                              ? Cat(amount)
                     : Type == REWARD_TYPE::HeartIntiny ? Countdown::Length(amount * 60)
                                                        : Cat("x", amount));
  return txtNumber->text;
}

std::string ItemRewardPopup::SetValueReward(int amount) {
  // Seconds become whole minutes here and ShowAmount turns them back, so 3600 passes as 60, and
  // 119 loses its odd seconds and passes as 1.
  return ShowAmount(Type == REWARD_TYPE::HeartIntiny ? amount / 60 : amount);
}

void ItemRewardIAP2020::SetReward(REWARD_TYPE type, int amount) {
  Type = type;
  SetIcon(type);
  // This calls the override of this class, so for unlimited lives the amount is in minutes, not in
  // seconds as in the base class.
  SetValueReward(amount);
  SetRangeLight();
}

void ItemRewardIAP2020::SetColorLine() {
  for (const Ref<Particles>& line : effectline) ColorLine(Type, *line);
}

void ItemRewardIAP2020::ColorLine(REWARD_TYPE type, Particles& particle) {
  // Kinds without a case of their own keep this colour.
  Color color{0, 0.466f, 1};
  switch (type) {
    case REWARD_TYPE::Heart:
    case REWARD_TYPE::HeartIntiny:
      color = {0.9686f, 0.3882f, 0.3176f};
      break;
    case REWARD_TYPE::Coins:
      GameSetting::ChangeUICoin(*Icon);
      [[fallthrough]];
    case REWARD_TYPE::Card:
      color = {1, 0.9864f, 0};
      break;
    case REWARD_TYPE::Gems:
      color = {1, 0.2216f, 0.9308f};
      break;
    default:
      break;
  }
  // The particle's own alpha stays; only its colour changes.
  particle.color = color.WithAlpha(particle.color.a);
}

void ItemRewardIAP2020::SetRangeLight() {
  if (!RangeLight || size_t(Type) >= cacheImgIcon.size()) return;
  // Coins take the sprite from Icon, which ChangeUICoin has been given to alter, so SetIcon must
  // run before this.
  RangeLight->SetSprite(Type == REWARD_TYPE::Coins ? Icon->sprite : cacheImgIcon[size_t(Type)]);
}

void ItemRewardIAP2020::RunLightIcon(float timeRun) {
  PosLightDefaul = LightIcon->pos;
  Tween::MoveY(*LightIcon, PosLightDefaul.y + 200, timeRun);
}

namespace {
void Play(const Ref<Particles>& effect) {
  if (effect) effect->Play();
}
void ShowAndPlay(const Ref<Particles>& effect) {
  if (!effect) return;
  effect->object().SetActive(true);
  effect->Play();
}
}  // namespace

void ItemRewardIAP2020::RunEffect() {
  for (const Ref<Particles>& effect : effects) Play(effect);
}
void ItemRewardIAP2020::RunEffectBG(bool isIAP) {
  // For an IAP the last three are left out: of five effects, 0 and 1 play. Adding 3 to the index,
  // not taking it from the unsigned size, keeps a list shorter than three from wrapping round.
  for (size_t i = 0; i + (isIAP ? 3 : 0) < effectBG.size(); ++i) Play(effectBG[i]);
}
void ItemRewardIAP2020::OffEffectBG() {
  for (const Ref<Particles>& effect : effectBG)
    if (effect) effect->object().SetActive(false);
}

void ItemRewardIAP2020::OnActiveEffectLine() {
  if (GameSetting::STATUSGAME == STATUSGAME::SceneDecorate) {
    // The distance rates are set before the trail starts, and each only if the list is long
    // enough.
    if (effectline.size() > 0) effectline[0]->distanceRate = 5;
    if (effectline.size() > 1) effectline[1]->distanceRate = 0.5f;
  }
  for (const Ref<Particles>& line : effectline) ShowAndPlay(line);
}

void ItemRewardIAP2020::OnActiveEffectAvar() { ShowAndPlay(EffectAvar); }
void ItemRewardIAP2020::OnActiveEffectFrame() { ShowAndPlay(EffectFrame); }
void ItemRewardIAP2020::RunEffectStar() { Play(effecrStar); }
void ItemRewardIAP2020::OffEffectStar() {
  if (effecrStar) effecrStar->object().SetActive(false);
}
void ItemRewardIAP2020::OffEffectSkeleton() {
  for (const Ref<Object>& effect : lstEffectSkeleton)
    if (effect) effect->SetActive(false);
}
