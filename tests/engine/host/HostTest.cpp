// The window, on SDL's screen that nobody sees.
#include "engine/host/Host.h"

#include <SDL2/SDL.h>

#include <thread>

#include "engine/host/Input.h"
#include "engine/scene/Application.h"
#include "engine/ui/InputField.h"
#include "engine/view/Device.h"
#include "engine/view/Screen.h"

// In place of the system's own: nobody can ask it what it was told.
static Box toldPlace;
void SDL_SetTextInputRect(const SDL_Rect* rect) {
    toldPlace = {static_cast<float>(rect->x), static_cast<float>(rect->y), static_cast<float>(rect->w),
                 static_cast<float>(rect->h)};
}

struct HostWindow : Game {
    SDL_Window* window = nullptr;

    HostWindow() {
        Screen::TakeShapeOf({1920, 1080});
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
        Host::OpenWindow();
        window = SDL_GetWindowFromID(1);
    }
    ~HostWindow() override { Host::Close(); }

    static void Frame() {
        Host::AwaitFrame();
        World::Frame();
    }
    void Resize(int w, int h) const {
        SDL_SetWindowSize(window, w, h);
        Frame();
    }
    static void Send(SDL_Event e) {
        SDL_PushEvent(&e);
        Frame();
    }
    static void Button(Uint32 type, Uint8 button, int x, int y) {
        Send({.button = {type, 0, 1, 0, button, 0, 1, 0, x, y}});
    }
    static void Move(int x, int y) { Send({.motion = {SDL_MOUSEMOTION, 0, 1, 0, 0, x, y, 0, 0}}); }
    uint32_t At(int x, int y) const {
        SDL_Surface* s = SDL_GetWindowSurface(window);
        return static_cast<uint32_t*>(s->pixels)[y * s->pitch / 4 + x] & 0xFFFFFF;
    }
};

TEST_F(HostWindow, ShowsTheCanvasBetweenBars) {
    auto image = Add<Image>();
    image->texture = Shared<Texture>::Make(1, 1, Texture::Pixels{0xFFFF0000});
    image->Rectangle().size = Screen::world.Size();
    Resize(480, 470);
    EXPECT_EQ((List<uint32_t>{At(0, 99), At(0, 100), At(479, 369), At(479, 370)}),
              (List<uint32_t>{0, 0xFF0000, 0xFF0000, 0}));
    Resize(680, 270);  // nothing has changed on the canvas
    EXPECT_EQ((List<uint32_t>{At(99, 0), At(100, 0), At(579, 269), At(580, 269)}),
              (List<uint32_t>{0, 0xFF0000, 0xFF0000, 0}));
    image->Rectangle().size = {960, 1080};
    Frame();
    EXPECT_EQ((List<uint32_t>{At(215, 130), At(225, 130)}), (List<uint32_t>{0, 0xFF0000}));
}

TEST_F(HostWindow, ShowsTheCanvasOnlyWhenItHasChanged) {
    auto image = Add<Image>();
    image->texture = Shared<Texture>::Make(1, 1, Texture::Pixels{0xFFFF0000});
    image->Rectangle().size = Screen::world.Size();
    Resize(480, 270);
    Frame();
    auto scratch = [&] { static_cast<uint32_t*>(SDL_GetWindowSurface(window)->pixels)[0] = 0x123456; };

    scratch();
    Frame();
    EXPECT_EQ(At(0, 0), 0x123456u) << "what is there already was shown again";
    Send({.window = {SDL_WINDOWEVENT, 0, 1, SDL_WINDOWEVENT_EXPOSED, 0, 0, 0, 0, 0}});
    EXPECT_EQ(At(0, 0), 0xFF0000u) << "the system had lost it";
    scratch();
    image->color = {0, 0, 0, 1};
    Frame();
    EXPECT_EQ(At(0, 0), 0u);
}

TEST_F(HostWindow, AMinimisedGameStandsStillUntilItIsBack) {
    auto tell = [](Uint8 event) { return SDL_Event{.window = {SDL_WINDOWEVENT, 0, 1, event, 0, 0, 0, 0, 0}}; };
    Send(tell(SDL_WINDOWEVENT_MINIMIZED));
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    std::atomic<bool> isBack = false;
    std::jthread player([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        isBack = true;
        SDL_Event e = tell(SDL_WINDOWEVENT_RESTORED);
        SDL_PushEvent(&e);
    });
    Frame();
    EXPECT_TRUE(isBack);
    Frame();  // waits for nobody
}

TEST_F(HostWindow, TheMouseIsTouchZeroOnTheCanvas) {
    Resize(480, 470);
    Move(240, 235);
    Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 240, 235);
    EXPECT_TRUE(Input::touches.empty());
    EXPECT_EQ(Input::pointer, (Vector2{960, 540})) << "where its wheel works";

    Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 100, 360);
    ASSERT_EQ(Input::touches.size(), 1u);
    EXPECT_EQ(Input::touches[0].id, 0);
    EXPECT_EQ(Input::touches[0].position, (Vector2{400, 40}));
    Move(110, 350);
    EXPECT_EQ(Input::touches[0].delta, (Vector2{40, 40}));
    Button(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 110, 350);
    EXPECT_EQ(Input::touches[0].phase, TouchPhase::Ended);
}

TEST_F(HostWindow, AFingerIsAnotherTouchThanTheMouse) {
    Resize(480, 470);
    Send({.tfinger = {SDL_FINGERDOWN, 0, 1, 0, 0.25f, 0.5f, 0, 0, 1, 1}});
    ASSERT_EQ(Input::touches.size(), 1u);
    EXPECT_NE(Input::touches[0].id, 0);
    EXPECT_LT((Input::touches[0].position - Vector2{480, 540}).Length(), 1);
}

TEST_F(HostWindow, ClosingTheWindowEndsTheGame) {
    Send({.type = SDL_QUIT});
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(HostWindow, AFingerOnABarKeepsNoOtherFromPlaying) {
    Input::multiTouch = false;  // as the game sets it
    Resize(680, 270);
    auto touch = [](SDL_FingerID finger, float x) {
        Send({.tfinger = {SDL_FINGERDOWN, 0, 1, finger, x, 0.5f, 0, 0, 1, 1}});
    };
    touch(7, 0.05f);
    EXPECT_TRUE(Input::touches.empty());
    touch(8, 0.5f);
    ASSERT_EQ(Input::touches.size(), 1u);
    EXPECT_LT((Input::touches[0].position - Vector2{960, 540}).Length(), 5);
}

// Else a phone's keyboard covers what he types.
TEST_F(HostWindow, TheSystemIsToldWhereTheFieldIsThatHeTypesInto) {
    Resize(680, 270);  // a quarter of the canvas, between bars of 100
    auto fieldAt = [&](Vector2 place) {
        const Ref<InputField> field = Add<InputField>();
        field->object->GetOrAdd<Rect>()->size = {400, 80};
        field->object->position = place;
        return field;
    };
    const Ref<InputField> name = fieldAt({0, 200}), number = fieldAt({0, -400});
    name->Focus();
    Frame();
    EXPECT_EQ(toldPlace, (Box{290, 75, 100, 20}));
    number->Focus();  // while the keyboard is open
    Frame();
    EXPECT_EQ(toldPlace, (Box{290, 225, 100, 20}));
    Resize(480, 470);  // now they are above and below
    Frame();
    EXPECT_EQ(toldPlace, (Box{190, 325, 100, 20}));
}

TEST_F(HostWindow, AnInputMethodKeepsItsKeysUntilItHasMadeLetters) {
    auto field = Add<InputField>();
    field->Set("小");
    field->Focus();
    Frame();
    EXPECT_TRUE(SDL_IsTextInputActive());
    auto press = [](SDL_Keycode key) { Send({.key = {SDL_KEYDOWN, 0, 1, SDL_PRESSED, 0, 0, 0, {{}, key, 0, 0}}}); };

    Send({.edit = {SDL_TEXTEDITING, 0, 1, "man", 0, 0}});
    EXPECT_EQ(Input::composing, "man");
    press(SDLK_BACKSPACE);
    press(SDLK_ESCAPE);
    EXPECT_FALSE(Input::back);
    Send({.text = {SDL_TEXTINPUT, 0, 1, "满"}});
    EXPECT_EQ(field->text, "小满");

    press(SDLK_RETURN);
    Frame();
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(HostWindow, AKeyThatIsHeldDownLeavesOneDialogAndManyLetters) {
    auto field = Add<InputField>();
    field->Set("水果屋");
    field->Focus();
    Frame();
    auto press = [](SDL_Keycode key, Uint8 repeat) {
        Send({.key = {SDL_KEYDOWN, 0, 1, SDL_PRESSED, repeat, 0, 0, {{}, key, 0, 0}}});
    };
    press(SDLK_ESCAPE, 0);
    EXPECT_TRUE(Input::back);
    press(SDLK_ESCAPE, 1);
    EXPECT_FALSE(Input::back);
    press(SDLK_BACKSPACE, 0);
    press(SDLK_BACKSPACE, 1);
    EXPECT_EQ(field->text, "水");
}

TEST_F(HostWindow, WhatWasCopiedElsewhereIsPastedIntoAField) {
    auto field = Add<InputField>();
    field->Focus();
    Host::Copy("NOOKLY\n2026\b");
    Send({.key = {SDL_KEYDOWN, 0, 1, SDL_PRESSED, 0, 0, 0, {{}, SDLK_v, KMOD_LCTRL, 0}}});
    EXPECT_EQ(field->text, "NOOKLY2026");
    EXPECT_TRUE(field->IsFocused());
}
