/*
 * Plays rig files in two ways: Skeleton draws the parts as sprites, and Animator moves objects
 * that are already there. Both load through Ready, which compares data with readyData_, so a
 * changed file name is noticed by the next OnFrame. OnFrame steps the player; Skeleton turns the
 * poses into pictures in OnDraw, while Animator writes them onto its limbs within OnFrame.
 */
#include "engine/controls/Skeleton.h"

#include "engine/base/Text.h"
#include "engine/time/Clock.h"

COMPONENT(Skeleton, Graphic);
COMPONENT(Animator, Component);

void Skeleton::Initialize() {
  // Set before Play, which calls Ready: a difference left here would lead back into Initialize
  // without end.
  readyData_ = data;
  player_ = {};
  player_.rig = Rig::Load(data);
  shown_.clear();
  if (!animation.empty()) Play(animation, loop);
}

void Skeleton::Ready() {
  if (readyData_ != data) Initialize();
}

void Skeleton::Play(std::string_view name, bool looped, float speed) {
  Ready();
  player_.Play(name, looped, speed);
}

bool Skeleton::Has(std::string_view name) {
  Ready();
  return player_.rig && player_.rig->Find(name);
}

float Skeleton::Length(std::string_view name) { return Has(name) ? player_.rig->Find(name)->length : 0; }

void Skeleton::OnCreated() {
  Ready();
  if (!player_.rig || object().Size() != Vec2()) return;
  if (player_.rig->size != Vec2()) object().SetSize(player_.rig->size);
  else if (Sprite first = player_.rig->parts.empty() ? nullptr : Find(0, &player_.rig->parts[0].sprite))
    object().SetSize({first->sizeX, first->sizeY});
}

void Skeleton::OnFrame() {
  Ready();
  float seconds = (realTime ? Clock::RealDelta() : Clock::Delta()) * timeScale;
  for (const std::string& event : player_.Step(seconds))
    if (onEvent) onEvent(event);
}

// A skin that lacks a picture shows that of the file's own one.
Sprite Skeleton::Find(size_t part, const std::string* name) {
  if (shownSkin_ != skin || shownAnimation_ != player_.name) {
    shown_.clear();
    shownSkin_ = skin;
    shownAnimation_ = player_.name;
  }
  if (shown_.size() <= part) shown_.resize(part + 1);
  // Compares the pointer, not the letters, so a part that keeps its picture name needs no filling
  // in and no search. A picture that wasn't found is remembered too.
  if (shown_[part].name == name) return shown_[part].sprite;
  const Rig& rig = *player_.rig;
  auto filled = [&](std::string_view withSkin) {
    std::string text = *name;
    ReplaceAll(text, "{skin}", withSkin);
    ReplaceAll(text, "{name}", rig.name);
    ReplaceAll(text, "{*}", player_.star);
    return text;
  };
  std::string wanted = filled(skin.empty() ? rig.skin : skin);
  if (!skin.empty() && !Sprites::Has(wanted)) wanted = filled(rig.skin);
  Sprite sprite = wanted.empty() || wanted == "-" ? nullptr : Sprites::Find(wanted);
  shown_[part] = {name, sprite};
  return sprite;
}

void Skeleton::OnDraw(Painter& painter) {
  if (!player_.rig) return;
  const Rig& rig = *player_.rig;
  player_.GetPoses(poses_);
  Rect bounds = object().Bounds();
  // A rig of 200 by 100 in bounds of 100 by 100 gets min(0.5, 1) = 0.5, so it fits whole and keeps
  // its shape; a rig without a size stays at 1.
  float zoom = 1;
  if (rig.size.x > 0 && rig.size.y > 0 && bounds.Size() != Vec2())
    zoom = std::min(bounds.Size().x / rig.size.x, bounds.Size().y / rig.size.y);
  Affine whole{zoom, 0, 0, zoom, bounds.Center().x, bounds.Center().y};

  std::vector<Affine> places(rig.parts.size());
  for (size_t i = 0; i < rig.parts.size(); ++i) {
    const float* v = poses_[i].values;
    float angle = v[Rig::Turn] * 0.0174532925f, sine = std::sin(angle), cosine = std::cos(angle);
    Affine own{cosine * v[Rig::ScaleX],
               sine * v[Rig::ScaleX],
               -sine * v[Rig::ScaleY],
               cosine * v[Rig::ScaleY],
               v[Rig::X],
               v[Rig::Y]};
    int parent = rig.parts[i].parent;
    // Reads the parent's finished place, so a parent has to stand before its children in
    // rig.parts. Alpha goes down the same way: 0.5 under 0.5 shows as 0.25.
    places[i] = (parent < 0 ? whole : places[size_t(parent)]) * own;
    if (parent >= 0) poses_[i].values[Rig::Alpha] *= poses_[size_t(parent)].values[Rig::Alpha];
  }
  for (int index : rig.order) {
    size_t i = size_t(index);
    Sprite sprite = Find(i, poses_[i].sprite);
    float alpha = poses_[i].values[Rig::Alpha];
    if (!sprite || alpha <= 0) continue;
    // Puts the pivot at the part's origin, about which it turns: pivot (0.5, 0.5) of a 40 by 20
    // picture gives the corner (-20, -10).
    Vec2 size{sprite->sizeX, sprite->sizeY}, corner = -(rig.parts[i].pivot * size);
    painter.Turn(places[i]);
    painter.Draw(sprite, {corner, corner + size}, color.WithAlpha(color.a * alpha));
  }
  painter.Turn();
}

static bool Fades(const Rig& rig, size_t part) {
  for (const Rig::Animation& animation : rig.animations)
    for (const Rig::Track& track : animation.tracks)
      if (size_t(track.part) == part && track.channel == Rig::Alpha) return true;
  return false;
}

void Animator::Ready() {
  if (readyData_ == data) return;
  // Noted before loading, so a file that fails isn't tried again in the next frame.
  readyData_ = data;
  player_ = {};
  limbs_.clear();
  player_.rig = Rig::Load(data);
  if (!player_.rig) return;
  for (const Rig::Part& part : player_.rig->parts) {
    // A limb is made even when its object isn't found, because OnFrame uses one index for limbs,
    // parts and poses.
    Limb& limb = limbs_.emplace_back();
    limb.object = part.name == "self" ? &object() : object().FindDeep(part.name);
    if (limb.object) limb.rest = *limb.object;
    limb.fades = Fades(*player_.rig, limbs_.size() - 1);
  }
  player_.Play(animation, true, 1);
}

void Animator::Trigger(std::string_view name) {
  Ready();
  player_.Play(name, false, 1);
}

void Animator::OnFrame() {
  Ready();
  if (!player_.IsPlaying()) return;
  player_.Step(realTime ? Clock::RealDelta() : Clock::Delta());
  player_.GetPoses(poses_);
  for (size_t i = 0; i < limbs_.size(); ++i) {
    const auto& [object, rest, fades] = limbs_[i];
    if (!object) continue;
    const float* v = poses_[i].values;
    // Position and turn are added as differences from the file's rest: an object at x 100, with 10
    // at rest and 15 now, goes to 105. Scale multiplies the object's own, and alpha replaces it.
    const float* still = player_.rig->parts[i].rest;
    object->pos = rest.pos + Vec2{v[Rig::X] - still[Rig::X], v[Rig::Y] - still[Rig::Y]};
    object->scale = rest.scale * Vec2{v[Rig::ScaleX], v[Rig::ScaleY]};
    object->turn.z = rest.turn.z + v[Rig::Turn] - still[Rig::Turn];
    if (Graphic* graphic = fades ? object->Get<Graphic>() : nullptr) graphic->color.a = v[Rig::Alpha];
  }
}
