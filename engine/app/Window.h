#pragma once
// The window: shows the finished picture, reports fingers, mouse and keys.
#include <string>

class Window {
 public:
  // With `grows` it is larger on a desktop that has more lines than most.
  static bool Open(const std::string& title, int width, int height, bool fullScreen, bool grows = false);
  static void Close();
  static bool IsOpen();
  static bool IsHidden();  // minimised: the app is in the background, where nothing goes on
  static bool Listen();    // false once it was closed, or the program was asked to end
  static bool WasClosed();
  static void Show();  // the stage's last picture, as far as it has changed
  static void SetIcon(const std::string& sprite);
  static void SetFullScreen(bool full);
  static bool IsFullScreen();
};
