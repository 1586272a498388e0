#pragma once
// Movements written by hand: parts that hang on each other, and named animations of them. Described in
// assets/skeletons/NAME.xml:
//
//   <Skeleton size="200 260" skin="1">
//     <Part name="body" sprite="cook{skin}_body" pivot="0.5 0" pos="0 -130">
//       <Part name="head" sprite="cook{skin}_head" pos="0 150" order="1"/>
//     </Part>
//     <Animation name="idle|wait" length="2">
//       <body scaleY="1 1.03 1"/>
//       <head turn="0 4 0 -4 0"/>
//     </Animation>
//     <Animation name="lv*_open" length="0.5" then="idle">
//       <head y="0 40 0" at="0 0.1 0.5" ease="OutBounce" sprite="lid{*}"/>
//       <Event name="opened" at="0.4"/>
//     </Animation>
//   </Skeleton>
//
// Values are spread evenly over the animation's length unless `at` gives their seconds. They add to how the
// part stands at rest; scale and alpha multiply. In sprites {skin}, {name} (of the file) and {*} (what stood
// for the star) are filled in. like="Other" begins with all that another file has. A name without a file is
// shown by Default.xml.
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/time/Tween.h"

struct Rig {
  enum Channel { X, Y, Turn, ScaleX, ScaleY, Alpha, Channels };
  struct Part {
    std::string name, sprite;
    int parent = -1, order = 0;
    Vec2 pivot{0.5f, 0.5f};
    float rest[Channels] = {0, 0, 0, 1, 1, 1};
  };
  struct Track {
    int part = 0;
    Channel channel = X;
    Ease ease = Ease::InOutSine;
    std::vector<float> times, values;
    std::vector<std::string> sprites;  // in place of values: shown one after the other
  };
  struct Moment {
    std::string name;
    float time = 0;
  };
  struct Animation {
    std::vector<std::string> names;  // in small letters
    float length = 1;
    std::string then;  // what follows when it was played once
    std::vector<Track> tracks;
    std::vector<Moment> moments;
  };
  std::string name, skin;
  Vec2 size;
  std::vector<Part> parts;  // parents before their children
  std::vector<int> order;   // in which the parts are drawn
  std::vector<Animation> animations;

  // Without regard to case; null when there is none. `star` becomes what stood for the star.
  const Animation* Find(std::string_view animation, std::string* star = nullptr) const;

  static std::shared_ptr<const Rig> Load(std::string_view name);  // read once; null when there is nothing
  // More folders with such files, those of a bundle. The one added last is searched first.
  static void AddFolder(const std::string& folder);
  static void RemoveFolder(const std::string& folder);
};

// One animation on its way.
class RigPlayer {
 public:
  struct Pose {
    float values[Rig::Channels];
    const std::string* sprite;
  };
  std::shared_ptr<const Rig> rig;
  std::string name, star;  // of the animation, and what stood for the star in it

  bool Play(std::string_view animation, bool loop, float speed);  // false when there is none of this name
  void Stop();                                                    // back to rest
  // Returns the names of the moments that have passed.
  std::vector<std::string> Step(float seconds);
  void GetPoses(std::vector<Pose>& poses) const;
  bool IsPlaying() const { return animation_ && (loop_ || time_ < animation_->length); }
  float Length() const { return animation_ ? animation_->length : 0; }
  float Time() const { return time_; }

 private:
  const Rig::Animation* animation_ = nullptr;
  float time_ = 0, speed_ = 1;
  bool loop_ = false;
};
