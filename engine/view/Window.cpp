#include "engine/view/Window.h"

#include <SDL.h>

#include "engine/io/Files.h"
#include "engine/view/Screen.h"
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

static SDL_Window* open(const std::string& title) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
    // SDL falls back on drivers that show nothing.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if ((driver == "offscreen" || driver == "dummy") && !SDL_getenv("SDL_VIDEODRIVER"))
        throw Error("no window: there is no display");
    chooseRenderer(driver);
    const int width = static_cast<int>(Screen::width), height = static_cast<int>(Screen::height);
    SDL_Rect space{0, 0, width, height};
    SDL_GetDisplayUsableBounds(0, &space);
    int w = std::min(width, std::min(space.w, space.h * width / height) * 9 / 10);
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, w, w * height / width,
                            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

// A phone gives the whole of its screen, whatever was asked for.
static SDL_Texture* canvasFor(SDL_Renderer* renderer) {
    SDL_Point size{};
    if (SDL_GetRendererOutputSize(renderer, &size.x, &size.y) == 0 && size.x > 0 && size.y > 0)
        Screen::TakeShapeOf({static_cast<float>(size.x), static_cast<float>(size.y)});
    const int width = static_cast<int>(Screen::width), height = static_cast<int>(Screen::height);
    SDL_RenderSetLogicalSize(renderer, width, height);
    return SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, width, height);
}

Window::Window(const std::string& title)
    : window_(made(open(title)), SDL_DestroyWindow),
      renderer_(made(SDL_CreateRenderer(window_.get(), -1, SDL_RENDERER_PRESENTVSYNC)), SDL_DestroyRenderer),
      copy_(made(canvasFor(renderer_.get())), SDL_DestroyTexture) {
    SDL_SetTextureScaleMode(copy_.get(), SDL_ScaleModeLinear);
}

Box Window::PlaceOf(const Box& onCanvas) const {
    auto inWindow = [this](Vector2 point) {
        int x = 0, y = 0;
        SDL_RenderLogicalToWindow(renderer_.get(), point.x, point.y, &x, &y);
        return Vector2{static_cast<float>(x), static_cast<float>(y)};
    };
    return Box::Between(inWindow(onCanvas.Min()), inWindow(onCanvas.Max()));
}

void Window::Update(const Texture& canvas, const std::vector<PixelBox>& changed) {
    if (!changed.empty()) isOutdated_ = true;
    for (const PixelBox& b : changed) {
        SDL_Rect area{b.left, b.top, b.Width(), b.Height()};
        const uint32_t* first = canvas.Read().data() + b.top * canvas.width + b.left;
        SDL_UpdateTexture(copy_.get(), &area, first, canvas.width * 4);
    }
}

void Window::Show() {
    if (!std::exchange(isOutdated_, false)) return;
    SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
    SDL_RenderClear(renderer_.get());
    SDL_RenderCopy(renderer_.get(), copy_.get(), nullptr, nullptr);
    SDL_RenderPresent(renderer_.get());
}
