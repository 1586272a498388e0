/*
 * Owns the SDL window and links it to the game: input goes in, pictures come out. Open creates the
 * window and its Display, and Fit decides which part of it the picture fills and how many pixels
 * the game draws. Listen then turns SDL's events into calls to Taps and Stage, and Show hands
 * changed pixels to the Display. `isBlank` ties the two together: events set it, Listen fits the
 * picture again, and the next Show sends the whole of it. SDL gives mouse places in points, while
 * the layout counts pixels, hence the conversions.
 */
#include "engine/app/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/controls/Taps.h"
#include "engine/controls/TextInput.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Stage.h"

namespace {
constexpr int tallestPicture = 1440;  // pixels; a graphics card enlarges it for larger windows
// Width to height, for which screens and their backgrounds are made; other windows get bars.
constexpr float narrowest = 5.f / 4, widest = 21.f / 9;

SDL_Window* window = nullptr;
std::unique_ptr<Display> display;
SDL_Rect view;  // where the picture lies in the window's pixels
// In pixels that the game draws; `view` may be larger when the display enlarges.
int pictureWidth = 0, pictureHeight = 0;
bool hidden = false, closed = false;
bool isBlank = true;  // the window does not show the last picture

// Leaves room for the desktop's panels and for the title bar, whose height is known only once there is one.
void FitOntoDesktop(int& width, int& height, bool grows) {
  constexpr int titleBar = 40;
  constexpr float usualPart = 0.7f;  // of the desktop's height
  SDL_Rect room;
  // Without knowledge of the desktop the wanted size stays as it is.
  if (SDL_GetDisplayUsableBounds(0, &room) != 0) return;
  // Grows but never shrinks here: a height of 540 on 1080 usable pixels is scaled by about 756 /
  // 540 = 1.4. The limits below treat width and height apart, so they can change the shape.
  if (const float larger = usualPart * float(room.h) / float(height); grows && larger > 1) {
    width = int(float(width) * larger);
    height = int(float(height) * larger);
  }
  width = std::min(width, room.w);
  height = std::min(height, room.h - titleBar);
}

void Fit() {
  int width, height;
  SDL_GetWindowSizeInPixels(window, &width, &height);
  // A window of 1000 x 1000 has shape 1, which is raised to 1.25: the view becomes 1000 x 800 with
  // bars of 100 above and below. One that is too wide gets bars at its sides. A height of 0 is
  // counted as 1 to avoid a division by zero.
  float shape = std::clamp(float(width) / float(std::max(height, 1)), narrowest, widest);
  view.w = std::min(width, int(float(height) * shape));
  view.h = std::min(height, int(float(width) / shape));
  view.x = (width - view.w) / 2;
  view.y = (height - view.h) / 2;
  // If the display enlarges, a view 2160 high is drawn with 1440 rows, and the width shrinks in
  // proportion, rounded. Both stay at least 1.
  pictureHeight = std::max(display->Enlarges() ? std::min(view.h, tallestPicture) : view.h, 1);
  pictureWidth = std::max(1, int(float(pictureHeight) * float(view.w) / float(std::max(view.h, 1)) + 0.5f));
  Screen::SetSize(pictureWidth, pictureHeight);
  display->Reset(view, pictureWidth, pictureHeight);
  // A new size makes what was shown useless, so the next Show must send everything.
  isBlank = true;
}

// Pixels to one of the window's points.
float Density() {
  int points, pixels;
  SDL_GetWindowSize(window, &points, nullptr);
  SDL_GetWindowSizeInPixels(window, &pixels, nullptr);
  return float(pixels) / float(std::max(points, 1));
}

// From the window's points to the picture's pixels, counted from its lower left corner.
Vec2 Point(float x, float y) {
  // Points become window pixels, lose the bar, are scaled to the picture and then flipped, as SDL
  // counts y downwards. With density 2, a bar of 100, and view and picture both 800 high, y = 100
  // is pixel 200, 100 below the view's top, and so 700 from the bottom. A place on a bar falls
  // outside the picture.
  float dense = Density();
  float scale = float(pictureHeight) / float(std::max(view.h, 1));
  return {(x * dense - float(view.x)) * scale, float(pictureHeight) - (y * dense - float(view.y)) * scale};
}

// An input method shows what is being composed, and its choices, under this place.
void PlaceInputMethod() {
  // What SDL was told last, so that it hears of a place only when it changes.
  static SDL_Rect told;
  const TextInput* field = TextInput::Focused();
  if (!field) return;
  // Undoes what Point does: `box.max.y` is the upper edge, which becomes the top of SDL's
  // rectangle.
  const Rect box = Screen::Bounds(field->object());
  const float dense = Density(), scale = float(view.h) / float(pictureHeight);
  const SDL_Rect place{int((float(view.x) + box.min.x * scale) / dense),
                       int((float(view.y) + (float(pictureHeight) - box.max.y) * scale) / dense),
                       int((box.max.x - box.min.x) * scale / dense),
                       int((box.max.y - box.min.y) * scale / dense)};
  if (SDL_RectEquals(&told, &place)) return;
  told = place;
  SDL_SetTextInputRect(&told);
}

void Key(const SDL_KeyboardEvent& key) {
  bool control = key.keysym.mod & KMOD_CTRL;
  if (key.keysym.sym == SDLK_F11 || (key.keysym.sym == SDLK_RETURN && key.keysym.mod & KMOD_ALT)) {
    // A key held down repeats, which would switch back and forth.
    if (!key.repeat) Window::SetFullScreen(!Window::IsFullScreen());
  } else if (control && key.keysym.sym == SDLK_v) {
    // SDL hands over a copy of the text that has to be given back with SDL_free.
    char* words = SDL_GetClipboardText();
    Taps::Type(words);
    SDL_free(words);
  } else {
    // Sends the key's name, such as `Return`. Characters arrive apart from this, as SDL_TEXTINPUT.
    Taps::PressKey(SDL_GetKeyName(key.keysym.sym));
  }
}
}  // namespace

bool Window::Open(const std::string& title, int width, int height, bool fullScreen, bool grows) {
  // Hints have to be set before SDL starts its video part. Without this one a finger would also
  // arrive as a mouse and press twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  // Without a display SDL draws where nobody looks, which only those want who ask for it.
  if (!std::getenv("SDL_VIDEODRIVER") && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
    return false;
  Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  if (fullScreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
  FitOntoDesktop(width, height, grows);
  window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
  if (!window) return false;
  // A window opened after an earlier one was closed must not report that end again.
  closed = false;
  SDL_SetWindowMinimumSize(window, 640, 360);
  display = Display::For(window);
  if (!display) {
    LogError(Cat("the window can't be drawn: ", SDL_GetError()));
    // The window already exists here, so it has to be taken down before giving up.
    Close();
    return false;
  }
  // Gives Screen its size before the caller draws for the first time.
  Fit();
  return true;
}

void Window::SetIcon(const std::string& sprite) {
  if (!window || !Sprites::Has(sprite)) return;
  const PixelView icon = Pictures::Near(Sprites::Find(sprite), 1);
  // The surface borrows the icon's pixels instead of copying them, so it must not outlive them;
  // SDL keeps its own copy for the window. SDL wants the row length in bytes: `stride` pixels of 4
  // bytes.
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(icon.pixels), icon.width, icon.height, 32,
                                         icon.stride * 4, SDL_PIXELFORMAT_ARGB8888);
  if (surface) SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

void Window::Close() {
  // The display was made for this window and has to go first. Closing again does nothing.
  display = nullptr;
  if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
}

bool Window::IsOpen() { return window; }
bool Window::IsHidden() { return hidden; }
bool Window::IsFullScreen() { return window && SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP; }
void Window::SetFullScreen(bool full) {
  if (window) SDL_SetWindowFullscreen(window, full ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

// Handles every waiting event before it returns; false means that somebody asked to close the
// window.
bool Window::Listen() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    // Number 0 belongs to the mouse, so fingers start at 1: the ids 0 and 2500 become 1 and 501.
    auto finger = [&] { return int(event.tfinger.fingerId % 1000) + 1; };
    // SDL gives fingers as parts of the window from 0 to 1; the window's size makes points of
    // them.
    auto touch = [&] { return Point(event.tfinger.x * float(width), event.tfinger.y * float(height)); };
    switch (event.type) {
      case SDL_QUIT:
        closed = true;
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
          Taps::Press(0, Point(float(event.button.x), float(event.button.y)));
        if (event.button.button == SDL_BUTTON_MIDDLE) Taps::HoldMiddle(true);
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Taps::Release(0);
        if (event.button.button == SDL_BUTTON_MIDDLE) Taps::HoldMiddle(false);
        break;
      case SDL_MOUSEMOTION:
        Taps::Move(0, Point(float(event.motion.x), float(event.motion.y)));
        break;
      case SDL_MOUSEWHEEL:
        Taps::Wheel(Point(float(event.wheel.mouseX), float(event.wheel.mouseY)), event.wheel.preciseY);
        break;
      case SDL_FINGERDOWN:
        Taps::Press(finger(), touch());
        break;
      case SDL_FINGERMOTION:
        Taps::Move(finger(), touch());
        break;
      case SDL_FINGERUP:
        Taps::Release(finger());
        break;
      case SDL_TEXTINPUT:
        Taps::Type(event.text.text);
        break;
      case SDL_KEYDOWN:
        Key(event.key);
        break;
      // The graphics card has lost what it held, so the whole picture must be sent again.
      case SDL_RENDER_DEVICE_RESET:
        isBlank = true;
        break;
      case SDL_WINDOWEVENT:
        isBlank |= event.window.event == SDL_WINDOWEVENT_EXPOSED ||
                   event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED ||
                   event.window.event == SDL_WINDOWEVENT_RESTORED;
        // The exchange makes sure that pausing happens once per time hidden. Touches are cancelled
        // because their release may never arrive here.
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED && !std::exchange(hidden, true)) {
          Taps::Cancel();
          Stage::Pause();
        } else if (event.window.event == SDL_WINDOWEVENT_RESTORED && std::exchange(hidden, false)) {
          Stage::Resume();
        }
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Stage::hasFocus = false;
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Stage::hasFocus = true;
        break;
    }
  }
  // Fits once after the whole queue, however many size events a dragged edge has sent.
  if (isBlank) Fit();
  // Comes after Fit, whose `view` it uses.
  PlaceInputMethod();
  return !closed;
}
bool Window::WasClosed() { return closed; }

void Window::Show() {
  const auto& pixels = Screen::Pixels();
  // After a change of size the pixels are still the old ones until the game draws again. Returning
  // here leaves `isBlank` set, so the full picture follows later.
  if (pixels.size() != size_t(pictureWidth) * size_t(pictureHeight)) return;
  // The changes are taken even if the whole picture is sent instead, so they don't come up again
  // next time.
  std::vector<PixelRect> changed = Screen::TakeChanges();
  if (std::exchange(isBlank, false)) changed = {{0, 0, pictureWidth, pictureHeight}};
  if (!changed.empty()) display->Show({pixels.data(), pictureWidth, pictureWidth, pictureHeight}, changed);
}
