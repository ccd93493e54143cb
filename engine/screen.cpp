#include "engine/screen.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <string_view>

#include "engine/clock.h"
#include "engine/controls.h"
#include "engine/draw.h"
#include "engine/input.h"
#include "engine/lastpicture.h"
#include "engine/life.h"
#include "engine/sound.h"

namespace eng {

static SDL_Window* window;
static bool hiddenWindow, redrawAll = true;
static View view;
static float density = 1;  // pixels for one of the window's own units
static DrawList shownList, newList;
static const Color paper("#FFFDF8");

// ---- the window ----

static void measure() {
  const SDL_Point pixels = Painter::windowSize();
  const int w = std::max(pixels.x, 1), h = std::max(pixels.y, 1);
  int windowW = w;
  SDL_GetWindowSize(window, &windowW, nullptr);
  density = float(w) / float(std::max(windowW, 1));
  view = {w, h, std::min(float(w) / 1280, float(h) / 720)};
  Painter::resize(w, h);
  redrawAll = true;
}
static bool openWindow(const char* title, int w, int h, uint32_t flags) {
  window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, w, h, flags);
  if (window && Painter::open(window, hiddenWindow)) {
    measure();
    return true;
  }
  SDL_Log("No window of %d x %d: %s", w, h, SDL_GetError());
  Screen::close();
  return false;
}

// Two thirds of a large display; on a small one all that leaves the title bar, and with it the way to close, in reach.
static SDL_Point suitableSize() {
  constexpr int titleBar = 40;
  SDL_Rect room{0, 0, 1280, 720 + titleBar};
  SDL_GetDisplayUsableBounds(0, &room);
  const int most = std::min(room.w / 16, (room.h - titleBar) / 9);
  const int unit = std::min(most, std::max(1280 / 16, room.h * 2 / 3 / 9));
  return {16 * unit, 9 * unit};
}

Vec Screen::display() {
  SDL_DisplayMode largest;
  return SDL_GetDisplayMode(0, 0, &largest) == 0 ? Vec{float(largest.w), float(largest.h)} : size();
}

bool Screen::open(const std::string& title, int w, int h, bool fullScreen) {
  close();
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is told of once
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");  // without the system's own list nobody can choose a Chinese character
  SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER) != 0) {
    SDL_Log("No display: %s", SDL_GetError());
    return false;
  }
  // Where there is no display, SDL draws to memory. Only who asks for that wants it.
  if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
  }
  hiddenWindow = false;
  if (w == 0) {
    const SDL_Point size = suitableSize();
    w = size.x;
    h = size.y;
  }
  const uint32_t shape = fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : SDL_WINDOW_RESIZABLE;
  if (!openWindow(title.c_str(), w, h, shape | SDL_WINDOW_ALLOW_HIGHDPI)) return false;
  SDL_SetWindowMinimumSize(window, 640, 360);
  SDL_StopTextInput();
  Sound::openDevice();
  return true;
}
void Screen::openHidden(int w, int h) {
  close();
  hiddenWindow = true;
  for (const char* driver : {"offscreen", "dummy"}) {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, driver, SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && openWindow("hidden", w, h, SDL_WINDOW_HIDDEN)) return;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
}
void Screen::close() {
  Painter::close();
  if (!window) return;
  if (!hiddenWindow) Sound::closeDevice();
  SDL_DestroyWindow(window);
  window = nullptr;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  SDL_ResetHint(SDL_HINT_VIDEODRIVER);
  view = {};
}
const View& currentView() { return view; }
Vec Screen::size() { return {float(view.w) / view.unit, float(view.h) / view.unit}; }
void Screen::redraw() { redrawAll = true; }
void Screen::grey(bool on) { Painter::grey(on); }

// ---- what the window brings ----

static Vec toCanvas(float x, float y) {  // from pixels
  return {(x - float(view.w) / 2) / view.unit, (float(view.h) / 2 - y) / view.unit};
}
static Vec toCanvas(int x, int y) { return toCanvas(float(x) * density, float(y) * density); }

static int numberOf(SDL_FingerID id, bool down) {  // the mouse is finger 0
  static SDL_FingerID known[9];
  static bool used[9];
  for (int i = 0; i < 9; ++i)
    if (used[i] && known[i] == id) {
      used[i] = down;
      return i + 1;
    }
  for (int i = 0; i < 9; ++i)
    if (!used[i]) {
      used[i] = down;
      known[i] = id;
      return i + 1;
    }
  return 9;
}

template <class From> struct KeyName {
  From from;
  Key key;
};
template <class From, size_t N> static void pass(const KeyName<From> (&names)[N], int from, bool down) {
  for (const auto& name : names)
    if (name.from == from) return Input::key(name.key, down);
}
static constexpr KeyName<int> keyboard[] = {
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_SELECT, Key::Enter},
    {SDL_Keycode(10), Key::Enter},
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_AC_BACK, Key::Escape},
    {SDLK_SPACE, Key::Space},
    {SDLK_HOME, Key::Home},
    {SDLK_AC_HOME, Key::Home},
    {SDLK_DELETE, Key::Delete},
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_a, Key::A},
    {SDLK_p, Key::P},
    {SDLK_t, Key::T},
};
static constexpr KeyName<int> controller[] = {
    {SDL_CONTROLLER_BUTTON_DPAD_UP, Key::Up},     {SDL_CONTROLLER_BUTTON_DPAD_DOWN, Key::Down},
    {SDL_CONTROLLER_BUTTON_DPAD_LEFT, Key::Left}, {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, Key::Right},
    {SDL_CONTROLLER_BUTTON_A, Key::Enter},        {SDL_CONTROLLER_BUTTON_B, Key::Escape},
    {SDL_CONTROLLER_BUTTON_BACK, Key::Escape},    {SDL_CONTROLLER_BUTTON_START, Key::Home},
    {SDL_CONTROLLER_BUTTON_X, Key::Space},
};
static void stick(bool vertical, int value) {  // works as arrows do
  static bool held[4];
  const bool now[] = {vertical && value < -16000, vertical && value > 16000, !vertical && value < -16000,
                      !vertical && value > 16000};
  for (int i = 0; i < 4; ++i)
    if ((i < 2) == vertical && held[i] != now[i]) Input::key(Key(int(Key::Up) + i), held[i] = now[i]);
}

static void copy() {
  const Ref<TextInput> field = Input::focus ? Input::focus->has<TextInput>() : Ref<TextInput>();
  if (field && field->kind != TextInput::Password) SDL_SetClipboardText(field->text.c_str());
}
static void paste() {
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  if (text) Input::typed(text.get());
}

// Another window may come to the front in the middle of a drag, and the button is let go there. So a drag lasts from a
// press to its end, whatever a later motion says of the button.
static bool isMouseDown;
static void mouseButton(bool down, Vec place) {
  if (!down && !isMouseDown) return;
  isMouseDown = down;
  Input::finger(0, down, place);
}
static void dropOutside() { mouseButton(false, Screen::size()); }  // beyond the corner nothing takes what was held

static bool handle(const SDL_Event& event) {  // false: the window was closed
  switch (event.type) {
    case SDL_QUIT: return false;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT)
        mouseButton(event.type == SDL_MOUSEBUTTONDOWN, toCanvas(event.button.x, event.button.y));
      break;
    case SDL_MOUSEMOTION: {
      const Vec place = toCanvas(event.motion.x, event.motion.y);
      if (isMouseDown) Input::finger(0, true, place);
      else Input::hover(place);
      break;
    }
    case SDL_MOUSEWHEEL:
      Input::wheel(toCanvas(event.wheel.mouseX, event.wheel.mouseY), {event.wheel.preciseX, event.wheel.preciseY});
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
      const bool down = event.type != SDL_FINGERUP;
      const Vec place = toCanvas(event.tfinger.x * float(view.w), event.tfinger.y * float(view.h));
      Input::finger(numberOf(event.tfinger.fingerId, down), down, place);
      break;
    }
    case SDL_KEYDOWN:
    case SDL_KEYUP: {
      const int key = event.key.keysym.sym;
      const bool commands = event.type == SDL_KEYDOWN && event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI);
      if (commands && key == SDLK_c) copy();
      if (commands && key == SDLK_v) paste();
      if (commands && key == SDLK_a) Input::typed("\x01");
      const bool repeats = key != SDLK_RETURN && key != SDLK_SPACE && key != SDLK_ESCAPE && key != SDLK_AC_BACK;
      if (!event.key.repeat || repeats) pass(keyboard, key, event.type == SDL_KEYDOWN);
      break;
    }
    case SDL_TEXTINPUT: Input::typed(event.text.text); break;
    case SDL_CONTROLLERDEVICEADDED: SDL_GameControllerOpen(event.cdevice.which); break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP: pass(controller, event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN); break;
    case SDL_CONTROLLERAXISMOTION:
      if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTX || event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTY)
        stick(event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTY, event.caxis.value);
      break;
    case SDL_AUDIODEVICEREMOVED: Sound::deviceLost(event.adevice.which); break;
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET:
      StoredPicture::forgetTextures();
      TextPictures::forgetTextures();
      measure();
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) measure();
      if (event.window.event == SDL_WINDOWEVENT_EXPOSED) redrawAll = true;
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Screen::focused();
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        dropOutside();
        Screen::left();
      }
      break;
    default: break;
  }
  return true;
}

static void followTextInput() {  // the system's input method is up while somebody writes
  const Ref<TextInput> input = Input::focus ? Input::focus->has<TextInput>() : Ref<TextInput>();
  const bool writes = input && input->writing();
  if (hiddenWindow || writes == bool(SDL_IsTextInputActive())) return;
  if (!writes) return SDL_StopTextInput();
  const float scale = World::unit * view.unit / density;
  const Vec middle = input->node().worldPosition() * scale, size = input->node().size * (view.unit / density);
  const SDL_Rect place{int(float(view.w) / density / 2 + middle.x - size.x / 2),
                       int(float(view.h) / density / 2 - middle.y - size.y / 2), int(size.x), int(size.y)};
  SDL_SetTextInputRect(&place);
  SDL_StartTextInput();
}

// ---- frames ----

static double seconds() { return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); }

static double lastLively;  // by the app's clock
void Screen::keepLively() { lastLively = Time::realNow; }

static double lastDrawn;

static double frameLength() {
  constexpr double calmAfter = 5, restsAfter = 12, stillAfter = 2;  // seconds
  const double calm = Time::realNow - lastLively;
  if (calm >= calmAfter && Time::realNow - lastDrawn >= stillAfter) return 0.1;
  return calm < calmAfter ? 0.016 : calm < restsAfter ? 1. / 30 : 1. / 12;  // a display sets the exact pace
}

bool Screen::frame(World& world) {
  static double last = seconds();
  if (!window) openHidden();
  for (SDL_Event event; SDL_PollEvent(&event); keepLively())
    if (!handle(event)) return false;
  if (!hiddenWindow) Sound::keepDevice();
  const double now = seconds();
  world.canvas().size = size();
  world.pass(now - last);
  last = now;
  followTextInput();
  const bool drawn = draw(world);
  if (drawn) lastDrawn = Time::realNow;
  const double length = frameLength(), left = length - (seconds() - now);
  const bool isAtFullPace = drawn && length < 1. / 60;  // otherwise the next touch ends the wait
  if (left < 0.001) return true;
  if (isAtFullPace || hiddenWindow) SDL_Delay(uint32_t(left * 1000));
  else SDL_WaitEventTimeout(nullptr, int(left * 1000));
  return true;
}

static void buildList(World& world) {
  if (!window) Screen::openHidden();
  world.canvas().size = Screen::size();
  Life::fitShown(world.canvas());  // it may have changed since the frame
  drawTree(world.canvas(), view, newList);
  TextPictures::frameDone();
  StoredPicture::frameDone();
}
bool Screen::draw(World& world) {
  if (LastPicture::isKept()) return false;
  buildList(world);
  if (!window) return false;
  const std::vector<Box> parts = redrawAll ? std::vector<Box>{{0, 0, view.w, view.h}} : newList.changes(shownList);
  if (parts.empty()) return false;
  redrawAll = false;
  Painter::renew(newList, paper, parts);
  std::swap(newList, shownList);
  return true;
}
static bool savePng(Pixels pixels, const std::string& pngFile) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.rgba.data(), pixels.w, pixels.h, 32, pixels.w * 4,
                                                            SDL_PIXELFORMAT_RGBA32);
  SDL_Surface* opaque = surface ? SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGB24, 0) : nullptr;
  const bool saved = opaque && IMG_SavePNG(opaque, pngFile.c_str()) == 0;
  if (!saved) SDL_Log("The picture was not saved as %s: %s", pngFile.c_str(), SDL_GetError());
  SDL_FreeSurface(opaque);
  SDL_FreeSurface(surface);
  return saved;
}
bool Screen::save(World& world, const std::string& pngFile) {
  buildList(world);
  if (!window) return false;
  Painter::run(newList, paper);
  Pixels pixels = Painter::read({0, 0, view.w, view.h});
  redrawAll = true;
  return savePng(std::move(pixels), pngFile);
}
static Pixels drawApart(Node& node, const View& alone) {
  node.fit();
  DrawList list;
  drawAlone(node, alone, list);
  redrawAll = true;
  return Painter::runApart(list, alone.w, alone.h);
}
bool Screen::save(Node& node, int w, int h, const std::string& pngFile) {
  if (!window) openHidden();
  if (!window || std::min(w, h) < 1 || std::min(node.size.x, node.size.y) <= 0) return false;
  const float covering = std::max(float(w) / node.size.x, float(h) / node.size.y);
  return savePng(drawApart(node, {w, h, covering}), pngFile);
}
PictureHold Screen::capture(Node& node, std::string id) {
  if (!window) openHidden();
  const float scale = std::min(view.unit, 4096 / std::max({node.size.x, node.size.y, 1.f}));
  const View alone{std::max(1, int(std::ceil(node.size.x * scale))), std::max(1, int(std::ceil(node.size.y * scale))),
                   scale};
  Pixels pixels = drawApart(node, alone);
  pixels.divideByAlpha();
  return Pictures::fromPixels(std::move(id), pixels.w, pixels.h, std::string(pixels.rgba.begin(), pixels.rgba.end()),
                              {node.size.x, node.size.y});
}

}  // namespace eng

#ifndef __has_feature  // by which clang tells it
#define __has_feature(name) false
#endif
#if defined __SANITIZE_ADDRESS__ || __has_feature(address_sanitizer)
// The graphics driver stays loaded: once it is gone, what it still holds would look like a leak of ours.
extern "C" int dlclose(void*) { return 0; }
#endif
