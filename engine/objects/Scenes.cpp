/*
 * Builds a scene out of sight under the shelf, a slice per Step, and puts it on the stage once it
 * is both built and asked for. At most one scene is pending in loading. The handles share its
 * Data, so they still tell the outcome after loading has let go of it.
 */
#include "engine/objects/Scenes.h"

#include <chrono>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/objects/Stage.h"
#include "engine/objects/Templates.h"
#include "engine/storage/Files.h"
#include "engine/time/Uptime.h"

struct Scenes::Loading::Data {
  std::string name;
  std::unique_ptr<ObjectFile> file;
  Ref<Object> objects;  // on the shelf
  bool built = false, show = false, shown = false, failed = false;

  // The first call opens the file and makes the parent object. The time is checked after each
  // BuildNext, so even a tiny budget makes some progress, and one long piece can exceed it.
  void BuildFor(double seconds) {
    if (!file) {
      std::string path = Scenes::Find(name);
      if (path.empty()) LogError(Cat("there is no scene '", name, "'"));
      else file = std::make_unique<ObjectFile>(path);
      failed = !file || !file->IsRead();
      if (failed) return;
      objects = Object::Create(name, &Stage::Shelf());
    }
    auto start = std::chrono::steady_clock::now();
    while (!failed && !built) {
      built = !file->BuildNext(*objects);
      if (std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() > seconds) return;
    }
  }
};

namespace {
constexpr double stepSeconds = 0.005, allAtOnce = 1e9;

std::vector<std::string> names;
std::string current;
std::shared_ptr<Scenes::Loading::Data> loading;

void Appear(const std::shared_ptr<Scenes::Loading::Data>& scene) {
  // The objects can be gone by the time this step runs.
  if (scene->shown || scene->failed || !scene->objects) return;
  current = scene->name;
  scene->shown = true;
  scene->file.reset();
  Stage::ChangeScene(*scene->objects);
}
}  // namespace

// A file progress of 0.5 gives 0.45. Without a file the scene is either not begun, which gives 0,
// or shown, which gives 1.
float Scenes::Loading::Progress() const {
  if (!data_ || !data_->file || data_->failed) return data_ && data_->shown ? 1 : 0;
  return data_->built ? 0.9f : 0.9f * data_->file->Progress();
}
bool Scenes::Loading::HasFailed() const { return data_ && data_->failed; }
void Scenes::Loading::Show() const {
  if (data_) data_->show = true;
}

std::string Scenes::Find(std::string_view name) { return Files::Asset(Cat("scenes/", name, ".xml")); }

void Scenes::SetNames(std::vector<std::string> list) { names = std::move(list); }
const std::string& Scenes::Name(int number) {
  static const std::string none;
  return number >= 0 && number < int(names.size()) ? names[size_t(number)] : none;
}
int Scenes::Number(std::string_view name) {
  auto found = std::find(names.begin(), names.end(), name);
  // The list may hold empty names, so an empty name is refused even if it is found.
  return found == names.end() || name.empty() ? -1 : int(found - names.begin());
}

Scenes::Loading Scenes::Load(std::string_view name, bool show) {
  // A half-built scene would otherwise stay on the shelf with nothing left to finish it.
  if (loading && loading->objects && !loading->shown) loading->objects->Destroy();
  Loading next;
  next.data_ = loading = std::make_shared<Loading::Data>();
  loading->name = name;
  loading->show = show;
  return next;
}

void Scenes::ShowNow(std::string_view name) {
  Load(name, true);
  loading->BuildFor(allAtOnce);
  // Emptied before Appear runs, so a Load made by the appearing scene is kept.
  Appear(std::exchange(loading, nullptr));
}

const std::string& Scenes::Current() { return current; }

void Scenes::Step() {
  if (!loading) return;
  // A scenario must not depend on how fast the machine is.
  loading->BuildFor(Uptime::IsPlayed() ? allAtOnce : stepSeconds);
  // Letting go stops the next Step from trying again; the handles still report the failure.
  if (loading->failed) loading = nullptr;
  else if (loading->built && loading->show)
    Stage::AfterFrame([scene = std::exchange(loading, nullptr)] { Appear(scene); });
}
