/*
 * Shows the pieces of the tutorials' overlay: highlights, the dark around them, and the bubble
 * with the cook. OnTutorial makes a piece visible and stores its action, and OnClear hides it and
 * drops the action. A highlight looks up its target again at each late frame, while the cover
 * takes its holes from the highlights' insides. Those insides hold copies of the action, so they
 * must be cleared along with it.
 */
#include "game/tutorial/TutorialItems.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "game/core/GameSupportUI.h"

COMPONENT(ItemTutorialBase, Component);
COMPONENT(PositionTarget, ItemTutorialBase);
COMPONENT(FocusHole, Component);
COMPONENT(TargetTutorial, ItemTutorialBase);
COMPONENT(ConversationTutorial, ItemTutorialBase);
COMPONENT(HandInView, Component);
COMPONENT(AnimationTut, Component);
COMPONENT(AnimationTutEvent, Component);

namespace {
constexpr float kDark = 0.75f;
constexpr float kRim = 18;      // by which a rim lies outside of its panel
constexpr float kRoom = 1.1f;   // a station with its clock, in sizes of the station
constexpr float kMark = 26;     // of the bubble's height, for "tap to continue"
constexpr float kAside = 210;   // from the middle: where a bubble goes that is in the way
constexpr Vec2 kHand{85, 100};  // how far it reaches from the tip of its finger

// At the right end of a button, where there is room, so that the hand hides neither its name nor its price.
Vec2 FingerOn(const TutorialTargets::Spot& spot) {
  // For a button 200 wide and 80 high at (500, 300) the finger goes to (584, 284). Things in the
  // scene, and buttons with no room for the hand on their right, are pointed at in the middle.
  const float half = spot.size.x / 2;
  if (spot.isThing || spot.point.x + half + kHand.x * Camera::PixelsPerUnit() > Screen::Size().x)
    return spot.point;
  return spot.point + spot.size * Vec2{0.42f, -0.2f};
}
}  // namespace

void ItemTutorialBase::OnTutorial(Action action) {
  panel->SetActive(true);
  callback = std::move(action);
}

void ItemTutorialBase::OnClick() {
  if (const Action action = callback) action();  // a copy: it may clear itself
}

void ItemTutorialBase::OnClear() {
  panel->SetLocalPos({});
  panel->SetActive(false);
  callback = {};
}

// ---- Highlights ----

void PositionTarget::OnTutorial(Vec2 scale, PosTarget data) {
  if (const auto spot = TutorialTargets::Find(data); spot && spot->isThing) {  // and nothing beside it
    // Only ever makes the ring smaller. A station of 200 pixels at 2 pixels per unit leaves room
    // for 110 units, so a panel of 100 gets at most 1.1, even if the table says 1.5.
    const Vec2 room = spot->size * (kRoom / Camera::PixelsPerUnit()), own = panel->Size();
    scale = {std::min(scale.x, room.x / own.x), std::min(scale.y, room.y / own.y)};
  }
  object().scale = scale;
  if (rim && scale.x > 0 && scale.y > 0) {
    // Undoes the object's scale, so that the rim keeps its thickness, and puts the scale into its
    // size instead. At scale 2 a panel of 100 gets a rim of 236, which is 18 more on each side. A
    // scale of 0 would divide by zero.
    rim->object().scale = {1 / scale.x, 1 / scale.y};
    rim->object().SetSize(panel->Size() * scale + Vec2{kRim, kRim} * 2);
  }
  SetPositionTarget(data);
}

void PositionTarget::SetPositionTarget(PosTarget posTarget) {
  target = posTarget;
  if (const auto spot = TutorialTargets::Find(target)) {
    // The piece without a rim is the hand, which points with its finger; rings and frames go round
    // the middle.
    const Vec2 point = rim ? spot->point : FingerOn(*spot);
    GroupFocus->SetLocalPos(Canvas::PointIn(object(), point) + spot->shift);
  }
}

void HandInView::OnLayout() {
  const Vec2 tip = Screen::Bounds(object()).Center(), reach = kHand * Camera::PixelsPerUnit();
  Vec2& scale = object().scale;
  // Only the sign changes, so a size set elsewhere stays. On a screen 1000 wide, with a reach of
  // 85 and the tip at 950, the result is -35 and the hand is mirrored.
  scale = {std::copysign(scale.x, Screen::Size().x - reach.x - tip.x),
           std::copysign(scale.y, tip.y - reach.y)};
}

// ---- The dark ----

void FocusHole::OnClicked(const Tap&) {
  // Called through a copy, since the step may clear this action while it runs.
  if (const auto step = action) step();
}

void TargetTutorial::OnTutorial(UIFocusTypeCT kind, Action action) {
  ItemTutorialBase::OnTutorial(std::move(action));
  // Takes the stored callback, because `action` has been moved from by now.
  for (const Ref<FocusHole>& hole : imgFocus) hole->action = callback;
  AddOneFocus(kind);
}

void TargetTutorial::AddOneFocus(UIFocusTypeCT type) {
  using enum UIFocusTypeCT;
  // Must come first: the fade starts from the alpha that this sets to 0, and old holes would stay
  // open.
  ResetView();
  if (type == None) return;
  Cover& cover = *_coverImage;
  cover.round = type == Circle || type == TwoCircle;
  // Circles use the first hole, Button the third, and timeWait and Bubble share the fourth.
  // TwoCircle adds the second.
  cover.around = {imgFocus[cover.round ? 0 : type == Button ? 2 : 3]->object()};
  if (type == TwoCircle) cover.around.push_back(imgFocus[1]->object());
  Tween::Value(cover, cover.color.a, kDark, GameSupportUI::timeChangeAlphaBlack).RealTime();
}

void TargetTutorial::ResetView() {
  // Stopped before the alpha is reset, or a running fade would darken the screen again.
  Tween::Kill(*_coverImage);
  _coverImage->SetAlpha(0);
  _coverImage->around.clear();
  _coverImage->holes.clear();
}

void TargetTutorial::OnClear() {
  ItemTutorialBase::OnClear();
  for (const Ref<FocusHole>& hole : imgFocus) hole->action = {};
  ResetView();
}

// ---- The words ----

void ConversationTutorial::OnTutorial(Vec2 position, Action action) {
  ItemTutorialBase::OnTutorial(std::move(action));
  object().SetLocalPos(position);
}

void ConversationTutorial::OnConversation(const std::string& keyTut, float dir, bool show) {
  // With -1 the panel is mirrored, and its words with it; the same -1 on GroupText turns them
  // back.
  panel->scale = GroupText->scale = {dir, 1};
  txtTutorial->SetText(keyTut);
  tapToContinue->SetActive(show);
  // Shrinks the text by 26 and lifts it by 13, so its upper edge stays and the room for the mark
  // opens below.
  txtTutorial->object().pos.y = show ? kMark / 2 : 0;
  txtTutorial->object().size.y = show ? -kMark : 0;
}

void ConversationTutorial::KeepClearOf(const Object& other) {
  const Rect own = Screen::Bounds(*panel), its = Screen::Bounds(other);
  // Edges that merely touch do not count. If the other lies in the upper half, the bubble goes to
  // -210, else to 210; it never moves sideways.
  if (own.min.x < its.max.x && its.min.x < own.max.x && own.min.y < its.max.y && its.min.y < own.max.y)
    object().pos.y = its.Center().y > Screen::Size().y / 2 ? -kAside : kAside;
}

Sequence AnimationTut::Greet() {
  animMC->Initialize();
  animMC->Play("tuttorial-spawn");
  co_await Seconds(3);
  animMC->Play("tuttorial-idle", true);
}

void AnimationTutEvent::OnEnabled() {
  // Stops what is left of an earlier swing and goes back to the place noted at creation. Otherwise
  // a second showing would start from the end values and not move.
  Tween::Kill(object());
  object().turn = start_.turn;
  object().scale = start_.scale;
  Tween::Turn(object(), Angles{}, 0.4f).SetEase(Ease::Linear).RealTime();
  Tween::Scale(object(), 1, 0.5f).SetEase(Ease::OutBack).RealTime();
}
