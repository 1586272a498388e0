#pragma once
// Scenes by name and build number. The next one is built in the background and appears when it is told to.
//
//   Scenes::Loading next = Scenes::Load("Gameplay");
//   co_await Until([next] { return next.Progress() >= 0.9f; });
//   next.Show();
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Scenes {
 public:
  class Loading {
   public:
    float Progress() const;  // up to 0.9 while it is built, 1 once it is shown
    bool IsReady() const { return Progress() >= 0.9f; }
    bool HasFailed() const;  // there is no such scene or its file is broken, which was logged
    void Show() const;       // as soon as it is ready, after the frame
    bool IsShown() const { return Progress() >= 1; }

    struct Data;

   private:
    friend class Scenes;
    std::shared_ptr<Data> data_;
  };

  // Numbers are places in this list; an empty name is a number without a scene.
  static void SetNames(std::vector<std::string> names);
  static const std::string& Name(int number);
  static int Number(std::string_view name);  // -1 when there is none

  static bool Has(int number) { return !Find(Name(number)).empty(); }

  static Loading Load(std::string_view name,
                      bool show = false);  // takes the place of one that is not shown yet
  static Loading Load(int number, bool show = false) { return Load(Name(number), show); }
  static void ShowNow(std::string_view name);  // for the start and for tests; never inside a frame

  static const std::string& Current();
  static int CurrentNumber() { return Number(Current()); }
  static void Step();  // builds for a few milliseconds; once a frame

 private:
  static std::string Find(std::string_view name);  // its file, empty when there is none
};
