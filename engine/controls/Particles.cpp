/*
 * Emits particles, moves them and draws them. Play starts a run and sends out the burst; OnFrame
 * then moves what is in flight, drops what has outlived its life and lets Emit add the new ones;
 * OnDraw turns age into size and colour. With `trail` particles live in world space and drawing
 * takes them back through the inverse, otherwise they stay in the object's space.
 */
#include "engine/controls/Particles.h"

#include "engine/time/Clock.h"

COMPONENT(Particles, Component);

void Particles::Play() {
  for (Particles* each : object().AllBelow<Particles>(false)) {
    if (each->playing_) continue;
    each->playing_ = true;
    each->time_ = each->owed_ = 0;
    // OnFrame does not update this while idle; a stale place would count as distance moved.
    each->last_ = each->object().WorldPos();
    for (int i = 0; i < each->burst; ++i) each->Emit(each->last_);
  }
}

void Particles::Stop() {
  for (Particles* each : object().AllBelow<Particles>()) each->playing_ = false;
}

void Particles::Clear() {
  for (Particles* each : object().AllBelow<Particles>()) each->flying_.clear();
}

void Particles::OnEnabled() {
  if (playAtOnce) Play();
}

void Particles::OnDisabled() {
  playing_ = false;
  flying_.clear();
}

void Particles::Emit(Vec2 from) {
  // What comes beyond this is dropped, not sent later.
  constexpr size_t most = 500;
  if (sprites.empty() || flying_.size() >= most) return;
  auto one = [](Vec2 range) { return Random::Range(range.x, range.y); };
  Particle& particle = flying_.emplace_back();
  // Half to each side: direction 90 with spread 60 gives 60 to 120 degrees.
  float angle = (direction + Random::Range(-spread, spread) / 2) * 0.0174532925f;
  particle.pos = {area.x * (Random::Part() - 0.5f), area.y * (Random::Part() - 0.5f)};
  particle.speed = Vec2{std::cos(angle), std::sin(angle)} * one(speed);
  particle.age = 0;
  particle.life = std::max(0.01f, one(lifetime));
  particle.size = one(startSize);
  particle.turn = one(turn);
  particle.spin = one(spin);
  particle.sprite = Sprites::Find(sprites[size_t(Random::Range(0, int(sprites.size())))]);
  if (!trail) return;
  Affine world = object().ToWorld();
  Vec2 origin = world * Vec2();
  // Without the origin's share a speed would also take on the object's position.
  particle.speed = world * particle.speed - origin;
  particle.pos = from + (world * particle.pos - origin);
}

void Particles::OnFrame() {
  if (!playing_ && flying_.empty()) return;
  float seconds = realTime ? Clock::RealDelta() : Clock::Delta();
  if (seconds <= 0) return;
  Affine world = object().ToWorld();
  Vec2 pull = trail ? world * gravity - world * Vec2() : gravity;
  // Strong drag stops a particle at most; a negative factor would throw it back.
  float kept = std::max(0.f, 1 - drag * seconds);
  for (Particle& particle : flying_) {
    particle.age += seconds;
    particle.speed = (particle.speed + pull * seconds) * kept;
    particle.pos += particle.speed * seconds;
    particle.turn += particle.spin * seconds;
  }
  std::erase_if(flying_, [](const Particle& particle) { return particle.age >= particle.life; });

  Vec2 now = object().WorldPos(), before = std::exchange(last_, now);
  if (!playing_) return;
  time_ += seconds;
  if (!loop && time_ >= duration) playing_ = false;
  float unit = (world * Vec2{1, 0} - world * Vec2()).Length();
  owed_ += rate * seconds;
  // World distance in the object's own units: at scale 2, 100 moved count as 50.
  if (distanceRate > 0 && unit > 0) owed_ += distanceRate * Distance(now, before) / unit / 100;
  // The fraction waits for later frames, so low rates work at high frame rates.
  int count = int(owed_);
  owed_ -= float(count);
  for (int i = 0; i < count; ++i) Emit(Mix(before, now, float(i + 1) / float(count)));
}

void Particles::OnDraw(Painter& painter) {
  Affine toOwn = trail ? object().ToWorld().Inverse() : Affine();
  for (const Particle& particle : flying_) {
    float part = particle.age / particle.life;
    Vec2 pos = toOwn * particle.pos;
    const Picture& picture = *particle.sprite;
    // The longer side gets the size: 100 by 50 at size 30 becomes 30 by 15.
    float scale = particle.size * Mix(1, endSize, part) / std::max({1.f, picture.sizeX, picture.sizeY});
    Vec2 half = Vec2{picture.sizeX, picture.sizeY} * (scale / 2);
    float angle = particle.turn * 0.0174532925f, sine = std::sin(angle), cosine = std::cos(angle);
    painter.Turn({cosine, sine, -sine, cosine, pos.x, pos.y});
    painter.Draw(&picture, {-half, half}, color * Mix(Color(), endColor, part));
  }
  painter.Turn();
}
