#pragma once
// The program around the stage: options, window, loop. Without a window it plays scenarios.
#include <functional>
#include <string>
#include <vector>

struct Program {
  std::string name;               // of the window
  std::function<void()> start;    // shows the first scene
  std::function<void()> prepare;  // before anything is shown, once settings and folders are known
};

class App {
 public:
  static int Run(int count, char** arguments, const Program& program);

  // One frame of everything. With a window it also listens to it and shows the picture.
  static void Frame(double seconds);
  static void OnFrame(std::function<void()> step);  // for services that work beside the stage
  // Ends this process and starts the program anew with these options besides its own: nothing but what is
  // saved stays.
  [[noreturn]] static void StartAgain(std::vector<std::string> options);

  static void SetFrameRate(int perSecond);  // at most; the display may be slower
};
