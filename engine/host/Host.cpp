#include "engine/host/Host.h"

#include <SDL.h>

#include <memory>
#include <thread>

#include "engine/host/Input.h"
#include "engine/scene/Application.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Selection.h"
#include "engine/view/Device.h"
#include "engine/view/Painters.h"
#include "engine/view/Screen.h"

// A game that loads takes more frames than a screen has: waiting for it each time would take several seconds.
static bool isScreenReady() {
    using namespace std::chrono;
    constexpr int usualRate = 60;
    static auto next = steady_clock::now();
    if (Application::targetFrameRate > usualRate && steady_clock::now() < next) return false;
    next = steady_clock::now() + microseconds(900000 / usualRate);
    return true;
}

void Host::OpenWindow() {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    Device::OpenWindow("Nookly");
    Application::openUrl = [](const std::string& url) { SDL_OpenURL(url.c_str()); };
    World::Every(World::Render, [] {
        if (!isScreenReady()) return;
        Device::DrawWorld();
        Device::Show();
    });
}

void Host::OpenMemory() { Device::OpenMemory(); }

void Host::Close() {
    Device::Close();
    SDL_Quit();
}

bool Host::Shot(const std::string& pngFile) {
    bool watched = Painters::AreStarted();
    Painters::Stop();                                 // nothing is left for a later frame
    for (int i = 0; i < 5; ++i) Device::DrawWorld();  // until everything is painted at its final size
    if (watched) Painters::Start();
    return Device::Save(pngFile);
}

static std::optional<SDL_Rect> placeOfField() {
    const Ref<SceneObject> field = Selection::Current();
    const Ref<Rect> area = field ? field->Get<Rect>() : nullptr;
    if (!area) return std::nullopt;
    const Box place = Device::PlaceInWindow(area->WorldArea());
    return SDL_Rect{ToInt(place.x), ToInt(place.y), ToInt(place.w), ToInt(place.h)};
}

static SDL_Rect toldPlace{};  // where the system believes that he types

// The input method offers its words at the field, and a phone moves the game up until its keyboard leaves that in view.
// He may go on to the next field, or turn the phone, while it is open.
static void followKeyboard() {
    const bool isOpen = SDL_IsTextInputActive();
    const SDL_Rect place = Input::keyboard ? placeOfField().value_or(toldPlace) : toldPlace;
    if (Input::keyboard == isOpen && SDL_RectEquals(&place, &toldPlace)) return;
    Input::composing.clear();
    if (!Input::keyboard) return SDL_StopTextInput();
    toldPlace = place;
    SDL_SetTextInputRect(&toldPlace);
    SDL_StartTextInput();
}

// What others have copied, as a gift code. A line end or another control character is no part of it.
static void paste() {
    const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), SDL_free);
    std::string text = copied ? copied.get() : "";
    std::erase_if(text, [](unsigned char letter) { return letter < ' '; });
    Input::Type(text);
}

// One that is held down comes again and again: it takes letters away, but leaves one dialog only.
static void key(const SDL_KeyboardEvent& event) {
    if (!Input::composing.empty()) return;  // the input method's own
    const SDL_Keycode k = event.keysym.sym;
    if ((k == SDLK_ESCAPE || k == SDLK_AC_BACK) && event.repeat == 0) Input::PressBack();
    if (k == SDLK_BACKSPACE) Input::Type("\b");
    if (k == SDLK_RETURN || k == SDLK_KP_ENTER) Input::Type("\n");
    if (k == SDLK_v && (event.keysym.mod & KMOD_CTRL) != 0) paste();
}

static void waitForTurn() {  // screens without a rhythm of their own would take all there is
    using namespace std::chrono;
    static auto next = steady_clock::now();
    std::this_thread::sleep_until(next);
    const int rate = Application::targetFrameRate < 1 ? 60 : Application::targetFrameRate;
    next = std::max(next, steady_clock::now() - milliseconds(20)) + microseconds(990000 / rate);
}

static bool isAway = false;

// Phones tell it twice, as the app's and as the window's.
static void setAway(bool now) {
    if (std::exchange(isAway, now) != now) Application::paused(now);
}

static void windowEvent(Uint8 event) {
    // A desktop's background; a window that only lost the focus is still seen.
    if (event == SDL_WINDOWEVENT_MINIMIZED) setAway(true);
    if (event == SDL_WINDOWEVENT_RESTORED || event == SDL_WINDOWEVENT_MAXIMIZED) setAway(false);
    Device::ShowAnyway();
}

void Host::KeepScreenOn() { SDL_DisableScreenSaver(); }

void Host::Copy(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

void Host::AwaitFrame() {
    if (isAway) SDL_WaitEvent(nullptr);  // a game that nobody sees stands still, as on a phone
    waitForTurn();
    followKeyboard();
    auto touch = [](int id, TouchPhase phase, float x, float y) { Input::Feed(id, phase, {x, Screen::height - y}); };
    auto finger = [&](const SDL_TouchFingerEvent& f, TouchPhase phase) {
        // One that rests on a bar is told to be at the edge of the canvas. It would keep all others from touching it.
        const bool isInside = f.x > 0 && f.x < 1 && f.y > 0 && f.y < 1;
        if (phase == TouchPhase::Began && !isInside) return;
        touch(static_cast<int>(f.fingerId % 1000) + 1, phase, f.x * Screen::width, f.y * Screen::height);
    };
    auto mouse = [&](int x, int y, TouchPhase phase) { touch(0, phase, static_cast<float>(x), static_cast<float>(y)); };
    SDL_Event e;
    while (SDL_PollEvent(&e)) switch (e.type) {
            case SDL_QUIT:
                if (!mayClose || mayClose()) Application::Quit();
                break;
            case SDL_APP_WILLENTERBACKGROUND: setAway(true); break;
            case SDL_APP_DIDENTERFOREGROUND: setAway(false); break;
            case SDL_WINDOWEVENT: windowEvent(e.window.event); break;
            case SDL_APP_LOWMEMORY: Application::lowMemory(); break;
            case SDL_FINGERDOWN: finger(e.tfinger, TouchPhase::Began); break;
            case SDL_FINGERMOTION: finger(e.tfinger, TouchPhase::Moved); break;
            case SDL_FINGERUP: finger(e.tfinger, TouchPhase::Ended); break;
            case SDL_MOUSEBUTTONDOWN:
                if (e.button.button == SDL_BUTTON_LEFT) mouse(e.button.x, e.button.y, TouchPhase::Began);
                break;
            case SDL_MOUSEMOTION: mouse(e.motion.x, e.motion.y, TouchPhase::Moved); break;
            case SDL_MOUSEBUTTONUP:
                if (e.button.button == SDL_BUTTON_LEFT) mouse(e.button.x, e.button.y, TouchPhase::Ended);
                break;
            case SDL_MOUSEWHEEL: Input::Turn(e.wheel.preciseY); break;
            case SDL_KEYDOWN: key(e.key); break;
            case SDL_TEXTEDITING: Input::composing = e.edit.text; break;
            case SDL_TEXTINPUT:
                Input::composing.clear();
                Input::Type(e.text.text);
                break;
        }
}
