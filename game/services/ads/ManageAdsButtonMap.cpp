/*
 * Keeps floating video buttons over the map, finds each a free place and replaces those that are
 * used. Enabling the manager waits for the level path and then releases two bubbles. A tap stores
 * the bubble's kind and asks for a video; when that video has been counted and more are left,
 * ClickAdsButton makes the tapped bubble destroy itself and raise InitButtonAds, to which the
 * manager answers with a new one. Places are drawn at random and checked against the levels, the
 * objects to keep clear and the other bubbles.
 */
#include "game/services/ads/ManageAdsButtonMap.h"

#include <algorithm>
#include <cmath>

#include "game/app/GameController.h"
#include "game/core/GameData.h"
#include "game/core/GameSetting.h"
#include "game/data/ConnectDB.h"
#include "game/map/path/ManageLevel.h"
#include "game/services/ads/MapVideos.h"
#include "game/ui/UIUtils.h"
#include "game/ui/motion/LoopAnimations.h"

COMPONENT(AdsButton, Component);
COMPONENT(ManageAdsButtonMap, Component);

namespace {
// Bounds the search, so a crowded map can't keep it running forever.
constexpr int mostDraws = 200;
constexpr float radius = 55, levelRadius = 46;
constexpr float leash = 60,
                reach = leash + radius;       // sideways: of a drifting bubble's middle, and of its edge
constexpr float skyLow = 228, skyHigh = 250;  // between the highest levels and the top bar

Vec2 PlaceOf(const Object& object) { return object.Convert({}, *ManageLevel::Instance->objLvBg); }
// Levels count from 1 and are clamped to the path: with 40 nodes, level 0 gives the first and
// level 45 the last. The path must have at least one node.
Vec2 PlaceOfLevel(int level) {
  const auto& nodes = ManageLevel::Instance->Drag_Level;
  return PlaceOf(nodes[size_t(std::clamp(level, 1, int(nodes.size())) - 1)]->object());
}

// Above its middle, with the cook or a gift on it.
float HeightOfLevel(int level) {
  const Object& node = ManageLevel::Instance->Node(level - 1)->object();
  return level == GameSetting::LevelFindKey || node.Find(Cat("Marker", level)) ? 140 : levelRadius;
}

// Less than `aside` to the left or right of `at`, and between `low` and `high` above it.
bool IsNear(Vec2 place, Vec2 at, float aside, float low, float high) {
  return std::abs(place.x - at.x) < aside && place.y > at.y + low && place.y < at.y + high;
}

bool IsWorld2() { return GameSetting::IDWorldMap == 2; }
bool HasBubbles() {
  return GameSetting::IDWorldMap != 0 &&
         GameData::OnGetLevel() >= (IsWorld2() ? 1 : GameSetting::LEVEL_UNLOCK_WATCH_ADS);
}
bool DrawGems() { return Random::Range(0, 100) <= GameSetting::PercentGemAds; }
}  // namespace

// ---- One bubble ----

void AdsButton::OnEnabled() {
  UIUtils::OnInitButton(*eventTrigger, [this] { ClickBtnWatch(); });
  SetReward();
}

void AdsButton::SetReward() {
  // Any other kind leaves the bubble looking as it does in its prefab.
  if (typeReward != 0 && typeReward != 1) return;
  txtCoin->SetActive(typeReward == 0);
  txtGem->SetActive(typeReward == 1);
  imgReward->SetSprite(typeReward == 1 ? "ic-ads-gems" : "ic-ads-coin");
}

void AdsButton::ClickBtnWatch() {
  GameSetting::typeRewardAds = typeReward;
  const Handler leave{this, &AdsButton::DetroyAdsButton};
  // Removing before adding keeps a single listener on a bubble that is tapped several times before
  // a video pays.
  EventDispatcher::instance.RemoveListener(EventName::ClickAdsButton, leave);
  EventDispatcher::instance.AddListener(EventName::ClickAdsButton, leave);
  EventDispatcher::instance.Dispatch(EventName::ClickBtnVideo);
}

void AdsButton::DetroyAdsButton() {
  EventDispatcher::instance.Dispatch(EventName::InitButtonAds);
  object().Destroy();
}

// ---- Coming and going ----

void ManageAdsButtonMap::OnCreated() {
  EventDispatcher::instance.AddListener(EventName::InitButtonAds,
                                        {this, &ManageAdsButtonMap::ReplaceAdsButton});
}

void ManageAdsButtonMap::OnEnabled() {
  if (!Instance) Instance = this;
  Refill();
}

Sequence ManageAdsButtonMap::WaitForPath() {
  if (!ConnectDB::UnlockButton.Open_Button_AdsBalloon) co_return;
  co_await NextFrame();
  co_await Until([] { return bool(ManageLevel::Instance); });
  // Asked only after the waiting, so that of two refills under way at once the second finds the
  // bubbles of the first and adds none. References to destroyed bubbles count as empty.
  if (std::ranges::none_of(lstClonebtnAds, [](const Ref<Object>& bubble) { return bool(bubble); }))
    InitAdsButton();
}

void ManageAdsButtonMap::InitAdsButton() {
  if (MapVideos::Left() < 1 || !HasBubbles()) return;
  const Vec2 first = SetPositionAdsButton();
  cloneAdsButton1 = Release(true, first);
  cloneAdsButton2 =
      Release(DrawGems(),
              SetPositionAdsButton([first](Vec2 place) { return std::abs(place.x - first.x) >= 2 * reach; }));
}

// The last video of the day has its bubble already.
void ManageAdsButtonMap::ReplaceAdsButton() {
  if (MapVideos::Left() < 2 || !HasBubbles()) return;
  Release(DrawGems(), SetPositionAdsButton([this](Vec2 place) {
            return std::ranges::none_of(lstClonebtnAds, [place](const Ref<Object>& other) {
              // Measured from where the other bubble is now, which may be up to 60 from the place
              // it was given.
              return other && std::abs(place.x - other->pos.x) < 350;
            });
          }));
}

Object& ManageAdsButtonMap::Release(bool gems, Vec2 place) {
  Object& bubble = GameController::Instance->prefabAdsButton->Copy(ManageLevel::Instance->objLvBg.Get());
  // Has to be set before the copy is turned on, because AdsButton::OnEnabled picks the picture and
  // text by it.
  bubble.Need<AdsButton>().typeReward = gems;
  bubble.SetLocalPos(place);
  bubble.SetActive(true);
  AnimFly& drift = bubble.Need<AnimFly>();
  drift.SetPosRanDom();
  // The drawn points are pulled in before the drift starts. A bubble placed at x 400 stays between
  // 340 and 460, and its height within the strip of sky.
  for (Vec2& point : drift.posrandom)
    point = {std::clamp(point.x, place.x - leash, place.x + leash), std::clamp(point.y, skyLow, skyHigh)};
  drift.Anim();
  lstClonebtnAds.push_back(bubble);
  return bubble;
}

void ManageAdsButtonMap::ClearlstCloneAdsBtn() {
  for (const Ref<Object>& bubble : std::exchange(lstClonebtnAds, {}))
    if (bubble) bubble->Destroy();
}

// Takes just the two from InitAdsButton; bubbles that came as replacements are left to
// ClearlstCloneAdsBtn.
void ManageAdsButtonMap::DestroyAllAdsButton() {
  for (const Ref<Object>& bubble : {cloneAdsButton1, cloneAdsButton2})
    if (bubble) bubble->Destroy();
}

// ---- Where ----

Vec2 ManageAdsButtonMap::SetPositionAdsButton(const std::function<bool(Vec2)>& fits) const {
  const float middle = PlaceOfLevel(GameData::OnGetLevel()).x;
  // Used as it is when no draw passes the check. If some pass but none satisfies `fits`, the last
  // of them is taken, so the caller gets a place in any case.
  Vec2 best{middle, skyHigh};
  for (int draws = 0; draws < mostDraws; ++draws) {
    const Vec2 place{middle + float(Random::Range(-1500, 1500)), Random::Range(skyLow, skyHigh)};
    if (!CheckPositionAdsButton(place.x, place.y)) continue;
    best = place;
    if (!fits || fits(place)) break;
  }
  return best;
}

bool ManageAdsButtonMap::CheckPositionAdsButton(float posX, float posY) const {
  const Vec2 place{posX, posY};
  const int levels = int(ManageLevel::Instance->Drag_Level.size());
  if (posX < PlaceOfLevel(1).x || posX > PlaceOfLevel(levels).x) return false;
  for (const Ref<Object>& object : keepClear)
    if (object && std::abs(posX - PlaceOf(*object).x) < object->Size().x / 2 + reach) return false;

  for (int level = 1; level <= levels; ++level) {
    const Vec2 at = PlaceOfLevel(level);
    // A level blocks its column only if it rises into the strip, less one radius: 228 - 55 = 173.
    // A plain level at height 130 reaches 176 and blocks, one at 120 reaches 166 and doesn't; with
    // a marker 140 is added instead of 46.
    if (std::abs(posX - at.x) < reach + levelRadius && at.y + HeightOfLevel(level) > skyLow - radius)
      return false;
  }

  // Above the last two levels keys and cards are picked up.
  const int newest = GameData::OnGetLevel();
  // At level 12 these are levels 11 and 10. Up to level 2 they are fixed to 1 and 2, as there are
  // no two levels behind the newest.
  const Vec2 a = PlaceOfLevel(newest <= 2 ? 1 : newest - 1), b = PlaceOfLevel(newest <= 2 ? 2 : newest - 2);
  const float low = IsWorld2() ? -50 : 50;
  return !IsNear(place, a, 100, low, 250) && !IsNear(place, b, 100, low, IsWorld2() ? 150 : 200);
}
