#pragma once
// Moving pictures: machines, food, customers. Their files are described in Rig.h.
#include "engine/controls/Rig.h"
#include "engine/draw/Image.h"
#include "engine/objects/Event.h"

class Skeleton : public Graphic {
 public:
  std::string data;       // the file's name
  std::string skin;       // empty: the file's own
  std::string animation;  // the one it starts with
  bool loop = true;       // the starting one; others say so when they are played
  float timeScale = 1;    // 0 stops it
  bool realTime = false;
  std::function<void(std::string_view event)> onEvent;
  FIELDS(Skeleton, data, skin, animation, loop, timeScale, realTime, Play, Initialize, Clear, Current,
         IsPlaying)

  // An unknown name changes nothing.
  void Play(std::string_view name, bool looped = false, float speed = 1);
  void Initialize();                // takes data, skin and starting animation anew
  void Clear() { player_.Stop(); }  // stands still as it is at rest
  bool Has(std::string_view name);
  float Length(std::string_view name);               // seconds at speed 1; 0 when there is none
  float Length() const { return player_.Length(); }  // of the current one
  bool IsPlaying() const { return player_.IsPlaying(); }
  const std::string& Current() const { return player_.name; }

  void OnCreated() override;
  void OnFrame() override;
  void OnDraw(Painter& painter) override;

 private:
  RigPlayer player_;
  std::string readyData_;
  std::vector<RigPlayer::Pose> poses_;
  struct Shown {
    const std::string* name = nullptr;
    Sprite sprite = nullptr;
  };
  std::vector<Shown> shown_;                // by part
  std::string shownSkin_, shownAnimation_;  // to which these belong

  void Ready();
  Sprite Find(size_t part, const std::string* name);
};

// Moves the objects below its own as a skeleton moves its parts. A part is the first object of its name;
// "self" is the animator's own. Triggers are animations.
class Animator : public Component {
 public:
  std::string data;
  std::string animation;  // looped from the start
  bool realTime = false;
  FIELDS(Animator, data, animation, realTime, Trigger)

  void Trigger(std::string_view name);
  float Length() const { return player_.Length(); }  // seconds of the current animation
  void OnCreated() override { Ready(); }
  void OnFrame() override;

 private:
  struct Limb {
    Ref<Object> object;
    Place rest;
    bool fades = false;  // in some animation; else its object keeps the alpha that it was given
  };
  RigPlayer player_;
  std::string readyData_;
  std::vector<Limb> limbs_;
  std::vector<RigPlayer::Pose> poses_;

  void Ready();
};
