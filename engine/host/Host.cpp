#include "engine/host/Host.h"

#include <SDL.h>

#include "engine/host/WindowLoop.h"
#include "engine/scene/Application.h"
#include "engine/scene/World.h"
#include "engine/view/Device.h"
#include "engine/view/Painters.h"

void Host::OpenWindow() {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    Device::OpenWindow("Nookly");
    Application::openUrl = [](const std::string& url) { SDL_OpenURL(url.c_str()); };
    window = Shared<WindowLoop>::Make();
    World::Every(World::Render, [loop = window] {
        if (!loop->TakeDrawingTurn()) return;
        Device::DrawWorld();
        Device::Show();
    });
}

void Host::OpenMemory() { Device::OpenMemory(); }

void Host::Close() {
    window = nullptr;
    Device::Close();
    SDL_Quit();
}

void Host::AwaitFrame() { window->AwaitFrame(); }

bool Host::Shot(const std::string& pngFile) {
    const bool hadPainters = Painters::AreStarted();
    Painters::Stop();                                 // nothing is left for a later frame
    for (int i = 0; i < 5; ++i) Device::DrawWorld();  // until everything is painted at its final size
    if (hadPainters) Painters::Start();
    return Device::Save(pngFile);
}

void Host::KeepScreenOn() { SDL_DisableScreenSaver(); }

void Host::Copy(const std::string& text) { SDL_SetClipboardText(text.c_str()); }
