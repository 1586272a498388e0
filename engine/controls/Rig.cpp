/*
 * Reads skeleton files into rigs and plays their animations. Rig::Load finds the file, lets Reader
 * fill a rig, sorts the drawing order and keeps the result by name. A RigPlayer then picks an
 * animation with Play, moves its time with Step and gets the values of each part from GetPoses.
 * The folders and the loaded rigs are shared by the whole program; a change of folders empties the
 * store, but rigs that someone still holds live on.
 */
#include "engine/controls/Rig.h"

#include <map>
#include <numeric>
#include <pugixml.hpp>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/UnknownAnimation.h"
#include "engine/storage/Files.h"

namespace {

std::vector<std::string> folders;
// Holds null for names that failed as well, so they are not read again until the folders change.
// The transparent comparison finds a string_view without making a string of it.
std::map<std::string, std::shared_ptr<const Rig>, std::less<>> known;

std::string FileOf(std::string_view name) {
  // From the back, so a folder added later hides files of the same name in earlier ones and in the
  // assets.
  for (size_t i = folders.size(); i-- > 0;)
    if (std::string file = Cat(folders[i], "/", name, ".xml"); Files::Exists(file)) return file;
  return Files::Asset(Cat("skeletons/", name, ".xml"));
}

// Reads one file into a rig, on top of what the rig has already.
class Reader {
 public:
  Reader(Rig& rig, std::string path) : rig_(rig), path_(std::move(path)) {}

  // False when this file cannot be parsed, which includes a missing one, since it is read as empty
  // text. A failure in the file named by `like` is logged but does not fail this one.
  bool Read(int depth) {
    std::string text = Files::Read(path_).value_or("");
    // The buffer is copied by pugixml, so the text can move on to text_, where LineAt counts its
    // lines.
    pugi::xml_parse_result result = document_.load_buffer(text.data(), text.size());
    text_ = std::move(text);
    if (!result) {
      LogError(Cat(path_, ":", LineAt(result.offset), ": ", result.description()));
      return false;
    }
    pugi::xml_node root = document_.document_element();
    if (std::string like = root.attribute("like").value(); !like.empty()) {
      std::string file = FileOf(like);
      // The depth ends a circle of files that name each other.
      if (file.empty() || depth > 8) Complain(root, Cat("no skeleton '", like, "'"));
      else Reader(rig_, file).Read(depth + 1);
    }
    // From here on this file's own settings go over those of `like`; an attribute that is not
    // given leaves the earlier one in place.
    if (auto skin = root.attribute("skin")) rig_.skin = skin.value();
    if (auto size = root.attribute("size")) Value(root, size, rig_.size);
    // Parts come before animations, because animation tags are looked up among the part names.
    for (pugi::xml_node node : root.children("Part")) ReadPart(node, -1);
    for (pugi::xml_node node : root.children("Animation")) ReadAnimation(node);
    return true;
  }

 private:
  Rig& rig_;
  std::string path_, text_;
  pugi::xml_document document_;

  ptrdiff_t LineAt(ptrdiff_t offset) const {
    return 1 + std::count(text_.begin(),
                          text_.begin() + std::clamp<ptrdiff_t>(offset, 0, ptrdiff_t(text_.size())), '\n');
  }
  void Complain(pugi::xml_node node, std::string_view what) const {
    LogError(Cat(path_, ":", LineAt(node.offset_debug()), ": ", what));
  }
  template <class T>
  void Value(pugi::xml_node node, pugi::xml_attribute from, T& to) const {
    if (from && !TypeOf<T>().Read(&to, from.value(), nullptr))
      Complain(node, Cat(from.name(), " cannot be '", from.value(), "'"));
  }

  int PartNamed(std::string_view name) const {
    for (size_t i = 0; i < rig_.parts.size(); ++i)
      if (rig_.parts[i].name == name) return int(i);
    return -1;
  }

  void ReadPart(pugi::xml_node node, int parent) {
    std::string name = node.attribute("name").value();
    // A name that exists already, say from `like`, is changed in place and keeps its index and
    // parent. A new one is appended after its parent, which keeps parents before their children.
    int index = PartNamed(name);
    if (index < 0) {
      index = int(rig_.parts.size());
      rig_.parts.emplace_back().name = name;
      rig_.parts.back().parent = parent;
    }
    // Valid until the inner parts are read: they may enlarge the vector and move its elements, so
    // nothing uses it after that loop.
    Rig::Part& part = rig_.parts[size_t(index)];
    if (auto sprite = node.attribute("sprite")) part.sprite = sprite.value();
    // Starts from the present values, so a missing `pos` or `scale` keeps what the part had.
    Vec2 pos{part.rest[Rig::X], part.rest[Rig::Y]}, scale{part.rest[Rig::ScaleX], part.rest[Rig::ScaleY]};
    Value(node, node.attribute("pos"), pos);
    Value(node, node.attribute("scale"), scale);
    Value(node, node.attribute("turn"), part.rest[Rig::Turn]);
    Value(node, node.attribute("alpha"), part.rest[Rig::Alpha]);
    Value(node, node.attribute("pivot"), part.pivot);
    Value(node, node.attribute("order"), part.order);
    part.rest[Rig::X] = pos.x, part.rest[Rig::Y] = pos.y;
    part.rest[Rig::ScaleX] = scale.x, part.rest[Rig::ScaleY] = scale.y;
    for (pugi::xml_node inner : node.children("Part")) ReadPart(inner, index);
  }

  void ReadAnimation(pugi::xml_node node) {
    Rig::Animation animation;
    // Find lowers the wanted name too, which makes the comparison ignore case.
    animation.names = Split(Lower(node.attribute("name").value()), '|');
    animation.then = node.attribute("then").value();
    Value(node, node.attribute("length"), animation.length);
    // Times are taken modulo the length, so it must not be zero.
    animation.length = std::max(animation.length, 0.01f);
    for (pugi::xml_node inner : node.children()) {
      if (inner.type() != pugi::node_element) continue;
      if (inner.name() == std::string_view("Event")) {
        Rig::Moment& moment = animation.moments.emplace_back();
        moment.name = inner.attribute("name").value();
        Value(inner, inner.attribute("at"), moment.time);
      } else if (int part = PartNamed(inner.name()); part >= 0) {
        ReadTracks(inner, part, animation);
      } else {
        Complain(inner, Cat("no part '", inner.name(), "'"));
      }
    }
    // Appended even if the name exists; Find searches from the back and meets this one first.
    rig_.animations.push_back(std::move(animation));
  }

  void ReadTracks(pugi::xml_node node, int part, Rig::Animation& animation) {
    // `scale` becomes two equal tracks. The channel of `sprite` is just a filler, as GetPoses
    // handles pictures before it looks at channels.
    static const std::map<std::string_view, std::vector<Rig::Channel>> channels = {
        {"x", {Rig::X}},
        {"y", {Rig::Y}},
        {"turn", {Rig::Turn}},
        {"alpha", {Rig::Alpha}},
        {"scaleX", {Rig::ScaleX}},
        {"scaleY", {Rig::ScaleY}},
        {"scale", {Rig::ScaleX, Rig::ScaleY}},
        {"sprite", {Rig::X}}};
    Rig::Track track;
    track.part = part;
    std::vector<float> at;
    Value(node, node.attribute("ease"), track.ease);
    // Read ahead of the loop, so it does not matter where in the tag `at` and `ease` stand.
    Value(node, node.attribute("at"), at);
    for (pugi::xml_attribute attribute : node.attributes()) {
      std::string_view name = attribute.name();
      if (name == "at" || name == "ease") continue;
      auto channel = channels.find(name);
      if (channel == channels.end()) {
        Complain(node, Cat("a part has no '", name, "'"));
        continue;
      }
      // One track serves all attributes of the tag; without this a picture list would stick to the
      // next channel.
      track.values.clear();
      track.sprites.clear();
      if (name == "sprite") track.sprites = Split(attribute.value(), ' ');
      else Value(node, attribute, track.values);
      size_t count = std::max(track.values.size(), track.sprites.size());
      if (count == 0 || (!at.empty() && at.size() != count)) {
        Complain(node, Cat(name, " needs one value for each time"));
        continue;
      }
      track.times = at;
      // A picture stays until the next one comes, so the last one needs its share of the time.
      float gaps = float(track.sprites.empty() ? std::max<size_t>(count - 1, 1) : count);
      // In a length of 2, three values fall on 0, 1 and 2, but three pictures on 0, 0.67 and 1.33.
      // A single value stands at 0.
      for (size_t i = 0; track.times.size() < count; ++i)
        track.times.push_back(animation.length * float(i) / gaps);
      for (Rig::Channel each : channel->second) {
        track.channel = each;
        animation.tracks.push_back(track);
      }
    }
  }
};

// Whether a name fits a pattern with at most one star.
bool Fits(std::string_view name, std::string_view pattern, std::string* star) {
  size_t at = pattern.find('*');
  if (at == pattern.npos) return name == pattern;
  std::string_view head = pattern.substr(0, at), tail = pattern.substr(at + 1);
  // The length test keeps head and tail from sharing letters: "aba" does not fit "ab*ba".
  // "lv12_open" fits "lv*_open" with "12" for the star.
  if (name.size() < head.size() + tail.size() || !name.starts_with(head) || !name.ends_with(tail))
    return false;
  if (star) *star = name.substr(at, name.size() - head.size() - tail.size());
  return true;
}

}  // namespace

const Rig::Animation* Rig::Find(std::string_view animation, std::string* star) const {
  std::string name = Lower(animation);
  // Fits leaves it alone for a pattern without a star, so an old value would remain.
  if (star) star->clear();
  for (size_t i = animations.size(); i-- > 0;)  // later ones take the place of those of "like"
    for (const std::string& pattern : animations[i].names)
      if (Fits(name, pattern, star)) return &animations[i];
  return nullptr;
}

std::shared_ptr<const Rig> Rig::Load(std::string_view name) {
  if (name.empty()) return nullptr;
  if (auto found = known.find(name); found != known.end()) return found->second;
  auto rig = std::make_shared<Rig>();
  rig->name = name;
  std::string file = FileOf(name);
  // The rig keeps the name that was asked for. Default steps in for a file that is not found, not
  // for one that cannot be parsed.
  if (file.empty()) file = FileOf("Default");
  if (file.empty() || !Reader(*rig, file).Read(0)) rig = nullptr;
  else {
    rig->order.resize(rig->parts.size());
    std::iota(rig->order.begin(), rig->order.end(), 0);
    std::sort(rig->order.begin(), rig->order.end(), [&](int a, int b) {
      // The index breaks ties, so parts of equal order are drawn as they were read; std::sort
      // alone does not promise that.
      return std::pair(rig->parts[size_t(a)].order, a) < std::pair(rig->parts[size_t(b)].order, b);
    });
  }
  return known[std::string(name)] = rig;
}

void Rig::AddFolder(const std::string& folder) {
  folders.push_back(folder);
  known.clear();
}
void Rig::RemoveFolder(const std::string& folder) {
  std::erase(folders, folder);
  known.clear();
}

// When nothing is found, the animation that is running goes on untouched.
bool RigPlayer::Play(std::string_view animation, bool loop, float speed) {
  std::string found;
  const Rig::Animation* next = rig ? rig->Find(animation, &found) : nullptr;
  if (!next && rig && !animation.empty() && onUnknownAnimation) onUnknownAnimation(rig->name, animation);
  if (!next) return false;
  animation_ = next;
  name = animation;
  star = found;
  time_ = 0;
  speed_ = speed;
  loop_ = loop;
  return true;
}

void RigPlayer::Stop() {
  // Without an animation GetPoses gives the parts at rest.
  animation_ = nullptr;
  name.clear();
}

std::vector<std::string> RigPlayer::Step(float seconds) {
  std::vector<std::string> passed;
  if (!animation_) return passed;
  // The start counts and the end does not, so a moment on the border of two steps is reported
  // once, and one at 0 in the first step.
  auto collect = [&](float from, float to) {
    for (const Rig::Moment& moment : animation_->moments)
      if (moment.time >= from && moment.time < to) passed.push_back(moment.name);
  };
  float length = animation_->length, from = time_;
  // An animation that has ended reports nothing more.
  if (!loop_ && from >= length) return passed;
  time_ += seconds * speed_;
  if (time_ < length) {
    collect(from, time_);
  } else if (loop_) {
    // Up to infinity, so moments at or behind the length are reported too. At 1.9 of 2 a step of
    // 0.3 collects from 1.9 on, then from 0 to 0.2.
    collect(from, INFINITY);
    time_ = std::fmod(time_, length);
    collect(0, time_);
  } else {
    collect(from, INFINITY);
    // Play sets the time to 0, so the surplus is saved and the next animation starts that far in.
    // If there is none, the time stays at the length and the last pose holds.
    float rest = time_ - length;
    time_ = length;
    if (!animation_->then.empty() && Play(std::string(animation_->then), true, 1))
      time_ = std::fmod(rest, Length());
  }
  return passed;
}

// Needs a rig. The sprite pointers lead into it, so they are valid only as long as it lives.
void RigPlayer::GetPoses(std::vector<Pose>& poses) const {
  poses.resize(rig->parts.size());
  for (size_t i = 0; i < poses.size(); ++i) {
    std::copy_n(rig->parts[i].rest, size_t(Rig::Channels), poses[i].values);
    poses[i].sprite = &rig->parts[i].sprite;
  }
  if (!animation_) return;
  for (const Rig::Track& track : animation_->tracks) {
    Pose& pose = poses[size_t(track.part)];
    // The first time after now; this search needs times in rising order.
    size_t next =
        size_t(std::upper_bound(track.times.begin(), track.times.end(), time_) - track.times.begin());
    // Before the first time the first value holds, and after the last time the last one.
    size_t last = next ? next - 1 : 0;
    if (!track.sprites.empty()) {
      pose.sprite = &track.sprites[last];
      // Such a track has no values, so it must not reach the lines below.
      continue;
    }
    float value = track.values[last];
    if (next > last && next < track.values.size()) {
      // Times 0, 1, 2 with values 0, 4, 0 give at 0.5 a part of 0.5, which InOutSine leaves at
      // 0.5, so the value is 2.
      float part = (time_ - track.times[last]) / (track.times[next] - track.times[last]);
      value = Mix(value, track.values[next], Eased(track.ease, part));
    }
    // Relies on the order of the enum: X, Y and Turn stand before the channels that multiply.
    if (track.channel <= Rig::Turn) pose.values[track.channel] += value;
    else pose.values[track.channel] *= value;
  }
}
