/*
 * Walks the objects that are shown and reports what a player would find wrong or could tap. Both
 * walks named EachShown leave out hidden branches, and the public checks gather their findings
 * from them. Controls lists what wants presses, TakesTap tells whether a tap would arrive, and
 * Fingerprint joins the two into one number for comparing moments of the same run.
 */
#include "engine/app/Inspection.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollView.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/draw/WritingData.h"
#include "engine/objects/Stage.h"

namespace {
using Visit = std::function<void(Component&)>;

// A group with no alpha left hides all that is below it, so the walk stops there as it does at a
// hidden object. An object's components come one after another, before those of its children;
// Controls relies on that.
void EachShown(const Object& object, const Visit& visit) {
  const auto* group = object.Get<GroupAlpha>();
  if (!object.IsShown() || (group && group->alpha <= 0)) return;
  object.EachComponent([&](Component& component) {
    if (component.IsOn()) visit(component);
  });
  for (const Object* child : object.Children()) EachShown(*child, visit);
}

// The two roots themselves are not visited. With T as Component there is no question of type: each
// component that is on is passed.
template <class T>
void EachShown(const std::function<void(T&)>& visit) {
  for (const Object* root : {&Stage::Root(), &Stage::Survivors()})
    for (const Object* object : root->Children())
      EachShown(*object, [&](Component& component) {
        if (std::is_same_v<T, Component> || component.Info().Is(typeInfo<T>))
          visit(static_cast<T&>(component));
      });
}

bool IsOnScreen(Vec2 point) { return Rect{{-1, -1}, Screen::Size() + Vec2{1, 1}}.Has(point); }

// What scrolls, slides, or lies in the world, passes the screen's edge by right.
bool CrossesEdge(const Text& label) {
  const Writing& words = label.Written();
  const Object& object = label.object();
  if (object.GetAbove<ScrollView>() || object.GetAbove<Mask>() || !object.GetAbove<Canvas>()) return false;
  for (const Object* part = &object; part; part = part->Parent())
    if (Tween::IsOn(*part)) return false;
  const Affine place = Screen::ToScreen(label.object());
  const Vec2 middle = label.object().Bounds().Center();
  int inside = 0, outside = 0;
  // Judged by the middles of letters: 7 inside and 3 outside is a cut label, while 10 outside is
  // one that waits off the screen and is no flaw. A label without letters is never cut.
  for (size_t i = 0; i < words.LetterCount(); ++i)
    ++(IsOnScreen(place * (middle + words.LetterBox(i).Center())) ? inside : outside);
  return inside && outside;
}
}  // namespace

std::string Inspection::MissingPictures() {
  std::string found;
  EachShown<Image>([&](Image& image) {
    if (Sprite picture = image.GetSprite(); picture && picture->IsMissing() && image.color.a > 0)
      found += Cat("\n  ", image.object().Path(), " shows \"", image.sprite, "\", which nobody has drawn");
  });
  return found;
}

std::string Inspection::CutLabels() {
  std::string found;
  EachShown<Text>([&](Text& label) {
    if (label.Shown().empty() || label.color.a <= 0) return;
    constexpr float readable = 15;  // units
    const Writing::Data& data = *label.Written().GetData();
    // The first flaw that fits is the one told. Only shrunk text can be too small: size 24 shrunk
    // by 0.5 gives 12, below 15, but a style of size 12 that was not shrunk passes.
    const char* flaw = data.overflows ? "does not fit its box"
                       : data.shrink < 1 && data.shrink * label.Style().size < readable
                           ? "is too small to read"
                       : CrossesEdge(label) ? "is cut off by the screen's edge"
                                            : nullptr;
    if (flaw) found += Cat("\n  ", label.object().Path(), ": \"", label.Shown(), "\" ", flaw);
  });
  return found;
}

std::vector<Ref<Object>> Inspection::Controls() {
  std::vector<Ref<Object>> found;
  EachShown<Component>([&](Component& component) {
    Object& object = component.object();
    // One object may have several components that want presses. They come in a row, so comparing
    // with the last entry is enough to list it once.
    if (component.Info().moments & PressMoment && (found.empty() || found.back() != &object) &&
        IsOnScreen(Screen::Bounds(object).Center()))
      found.push_back(object);
  });
  return found;
}

bool Inspection::TakesTap(const Object& object, std::string* why) {
  const Vec2 point = Screen::Bounds(object).Center();
  const auto hits = Screen::At(point);
  const Object* top = hits.empty() ? nullptr : &hits[0]->object();
  // The topmost hit may be a part of the object, such as the label on a button, or something above
  // it in the tree that takes taps for its parts. Both count as reaching it.
  if (IsOnScreen(point) && top && (top->IsBelow(object) || object.IsBelow(*top))) return true;
  if (why)
    *why = !IsOnScreen(point) ? "is off the screen" : top ? "is covered by " + top->Path() : "takes no taps";
  return false;
}

size_t Inspection::Fingerprint() {
  std::string all;
  for (const Ref<Object>& control : Controls()) {
    if (!TakesTap(*control)) continue;
    const Vec2 place = Screen::Bounds(*control).Center();
    // Places are rounded to cells of 40 units, so slight movement changes nothing: 85 and 119 both
    // give 2, while 120 gives 3.
    all += Cat(control->Path(), int(place.x / 40), ",", int(place.y / 40));
    EachShown(*control, [&](Component& part) {
      // The pictures of a control and its parts count too, so a button that changes its sprite in
      // place changes the number.
      if (part.Info().Is(typeInfo<Image>)) all += static_cast<Image&>(part).sprite;
    });
  }
  return std::hash<std::string>()(all);
}
