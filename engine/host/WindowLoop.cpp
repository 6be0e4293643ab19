#include "engine/host/WindowLoop.h"

#include <SDL.h>

#include <memory>
#include <thread>

#include "engine/host/Host.h"
#include "engine/host/Input.h"
#include "engine/scene/Application.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Selection.h"
#include "engine/view/Device.h"
#include "engine/view/Screen.h"

using namespace std::chrono;

static constexpr int usualRate = 60;

void WindowLoop::AwaitFrame() {
    if (isAway_) SDL_WaitEvent(nullptr);  // a game that nobody sees stands still, as on a phone
    waitForTurn();
    followKeyboard();
    for (SDL_Event event; SDL_PollEvent(&event);) hearSystem(event);
}

// ---- the pace ----

// A screen without a rhythm of its own would take all there is. Any other sets the pace itself, as the wait is a
// hundredth shorter than its turn.
void WindowLoop::waitForTurn() {
    constexpr milliseconds mostCaughtUp(20);
    std::this_thread::sleep_until(nextFrame_);
    const int rate = Application::targetFrameRate < 1 ? usualRate : Application::targetFrameRate;
    nextFrame_ = std::max(nextFrame_, steady_clock::now() - mostCaughtUp) + microseconds(990000 / rate);
}

// A game that loads takes more frames than a screen has: waiting for the screen each time would take several seconds.
bool WindowLoop::TakeDrawingTurn() {
    if (Application::targetFrameRate > usualRate && steady_clock::now() < nextDrawing_) return false;
    nextDrawing_ = steady_clock::now() + microseconds(900000 / usualRate);  // a tenth early, or it would miss turns
    return true;
}

// Phones tell twice that the game has gone or is back: once of the app, once of its window.
void WindowLoop::setAway(bool isAway) {
    if (std::exchange(isAway_, isAway) != isAway) Application::paused(isAway);
}

// ---- the keyboard ----

static Box inWholePixels(const Box& box) {
    return {std::trunc(box.x), std::trunc(box.y), std::trunc(box.w), std::trunc(box.h)};
}

static std::optional<Box> placeOfField() {
    const Ref<SceneObject> field = Selection::Current();
    const Ref<Rect> area = field ? field->Get<Rect>() : nullptr;
    if (!area) return std::nullopt;
    return inWholePixels(Device::PlaceInWindow(area->WorldArea()));
}

// The input method offers its words at the field, and a phone moves the game up until its keyboard leaves that in view.
// He may go on to the next field, or turn the phone, while it is open.
void WindowLoop::followKeyboard() {
    const bool isOpen = SDL_IsTextInputActive();
    const Box place = Input::keyboard ? placeOfField().value_or(toldPlace_) : toldPlace_;
    if (Input::keyboard == isOpen && place == toldPlace_) return;
    Input::composing.clear();
    if (!Input::keyboard) return SDL_StopTextInput();
    toldPlace_ = place;
    const SDL_Rect pixels{ToInt(place.x), ToInt(place.y), ToInt(place.w), ToInt(place.h)};
    SDL_SetTextInputRect(&pixels);
    SDL_StartTextInput();
}

// What others have copied, as a gift code. A line end or another control character is no part of it.
static void paste() {
    const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), SDL_free);
    std::string text = copied ? copied.get() : "";
    std::erase_if(text, [](unsigned char letter) { return letter < ' '; });
    Input::Type(text);
}

// A key that is held down comes again and again: it takes letters away, but leaves one dialog only.
static void hearKey(const SDL_KeyboardEvent& event) {
    if (!Input::composing.empty()) return;  // the key is the input method's
    const SDL_Keycode key = event.keysym.sym;
    if ((key == SDLK_ESCAPE || key == SDLK_AC_BACK) && event.repeat == 0) Input::PressBack();
    if (key == SDLK_BACKSPACE) Input::Type("\b");
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) Input::Type("\n");
    if (key == SDLK_v && (event.keysym.mod & KMOD_CTRL) != 0) paste();
}

static void hearText(const std::string& text) {
    Input::composing.clear();
    Input::Type(text);
}

// ---- touches ----

static void touch(int id, TouchPhase phase, float x, float y) { Input::Feed(id, phase, {x, Screen::height - y}); }

static void hearFinger(const SDL_TouchFingerEvent& finger, TouchPhase phase) {
    // A finger on a bar beside the canvas is told to be at the canvas's edge, and would keep all others from playing.
    const bool isInside = finger.x > 0 && finger.x < 1 && finger.y > 0 && finger.y < 1;
    if (phase == TouchPhase::Began && !isInside) return;
    const int id = static_cast<int>(finger.fingerId % 1000) + 1;  // 0 is the mouse
    touch(id, phase, finger.x * Screen::width, finger.y * Screen::height);
}

static void hearMouse(int x, int y, TouchPhase phase) { touch(0, phase, static_cast<float>(x), static_cast<float>(y)); }

static void hearButton(const SDL_MouseButtonEvent& button, TouchPhase phase) {
    if (button.button == SDL_BUTTON_LEFT) hearMouse(button.x, button.y, phase);
}

// ---- the system ----

void WindowLoop::hearWindow(uint8_t event) {
    // On a desktop only a minimised game is away: a window that has lost the focus is still seen.
    if (event == SDL_WINDOWEVENT_MINIMIZED) setAway(true);
    if (event == SDL_WINDOWEVENT_RESTORED || event == SDL_WINDOWEVENT_MAXIMIZED) setAway(false);
    Device::ShowAnyway();
}

static void askToQuit() {
    if (!Host::mayClose || Host::mayClose()) Application::Quit();
}

void WindowLoop::hearSystem(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: return askToQuit();
        case SDL_APP_WILLENTERBACKGROUND: return setAway(true);
        case SDL_APP_DIDENTERFOREGROUND: return setAway(false);
        case SDL_APP_LOWMEMORY: return Application::lowMemory();
        case SDL_WINDOWEVENT: return hearWindow(event.window.event);
        case SDL_FINGERDOWN: return hearFinger(event.tfinger, TouchPhase::Began);
        case SDL_FINGERMOTION: return hearFinger(event.tfinger, TouchPhase::Moved);
        case SDL_FINGERUP: return hearFinger(event.tfinger, TouchPhase::Ended);
        case SDL_MOUSEBUTTONDOWN: return hearButton(event.button, TouchPhase::Began);
        case SDL_MOUSEMOTION: return hearMouse(event.motion.x, event.motion.y, TouchPhase::Moved);
        case SDL_MOUSEBUTTONUP: return hearButton(event.button, TouchPhase::Ended);
        case SDL_MOUSEWHEEL: return Input::Turn(event.wheel.preciseY);
        case SDL_KEYDOWN: return hearKey(event.key);
        case SDL_TEXTEDITING: Input::composing = event.edit.text; return;
        case SDL_TEXTINPUT: return hearText(event.text.text);
    }
}
