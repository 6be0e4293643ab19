#include "engine/view/Window.h"

#include <SDL.h>

#include "engine/io/Files.h"
#include "engine/view/Texture.h"

template <class T> static T* made(T* thing) {
    if (!thing) throw Error(std::string("no window: ") + SDL_GetError());
    return thing;
}

// Without a graphics card the system acts as one: that takes 90 MB and four times the computing of SDL's own way, and
// all that we ask of it is to stretch one picture. Who sets SDL_RENDER_DRIVER decides himself.
static void chooseRenderer(std::string_view driver) {
    if (driver != "x11" || Files::Exists("/dev/dri/renderD128")) return;
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
}

static SDL_Window* open(const std::string& title, int width, int height) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
    // SDL falls back on drivers that show nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if ((driver == "offscreen" || driver == "dummy") && !SDL_getenv("SDL_VIDEODRIVER"))
        throw Error("no window: there is no display");
    chooseRenderer(driver);
    SDL_Rect space{0, 0, width, height};
    SDL_GetDisplayUsableBounds(0, &space);
    int w = std::min(width, std::min(space.w, space.h * width / height) * 9 / 10);
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, w, w * height / width,
                            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

Window::Window(const std::string& title, const Texture& canvas)
    : canvas_(canvas),
      window_(made(open(title, canvas.width, canvas.height)), SDL_DestroyWindow),
      renderer_(made(SDL_CreateRenderer(window_.get(), -1, SDL_RENDERER_PRESENTVSYNC)), SDL_DestroyRenderer),
      copy_(made(SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, canvas.width,
                                   canvas.height)),
            SDL_DestroyTexture) {
    SDL_SetTextureScaleMode(copy_.get(), SDL_ScaleModeLinear);
    SDL_RenderSetLogicalSize(renderer_.get(), canvas.width, canvas.height);
}

void Window::Update(const std::vector<PixelBox>& changed) {
    if (!changed.empty()) isOutdated_ = true;
    for (const PixelBox& b : changed) {
        SDL_Rect area{b.left, b.top, b.Width(), b.Height()};
        const uint32_t* first = canvas_.Read().data() + b.top * canvas_.width + b.left;
        SDL_UpdateTexture(copy_.get(), &area, first, canvas_.width * 4);
    }
}

void Window::Show() {
    if (!std::exchange(isOutdated_, false)) return;
    SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
    SDL_RenderClear(renderer_.get());
    SDL_RenderCopy(renderer_.get(), copy_.get(), nullptr, nullptr);
    SDL_RenderPresent(renderer_.get());
}
