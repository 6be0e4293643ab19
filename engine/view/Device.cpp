#include "engine/view/Device.h"

#include <SDL.h>
#include <SDL_image.h>

#include "engine/core/Log.h"
#include "engine/view/Camera.h"
#include "engine/view/Pen.h"
#include "engine/view/Screen.h"
#include "engine/view/Strokes.h"
#include "engine/view/Surroundings.h"

static constexpr int width = static_cast<int>(Screen::width), height = static_cast<int>(Screen::height);
static SDL_Surface* memory = nullptr;
static SDL_Window* window = nullptr;
static Strokes screen;
static bool keeps = false;  // what was drawn is still there in the next frame

void Device::opened(SDL_Renderer* r) {
    if (!r) throw Error(std::string("nothing to draw on: ") + SDL_GetError());
    renderer_ = r;
    ++number_;
    screen = {};
    keeps = memory;
}

void Device::OpenWindow(const std::string& title) {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_Rect space{0, 0, width, height};
    SDL_GetDisplayUsableBounds(0, &space);
    int w = std::min(width, std::min(space.w, space.h * width / height) * 9 / 10);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, w, w * height / width,
                              SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    opened(window ? SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC) : nullptr);
    SDL_RenderSetLogicalSize(renderer_, width, height);
}

void Device::OpenMemory() {
    memory = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGB888);
    opened(memory ? SDL_CreateSoftwareRenderer(memory) : nullptr);
}

void Device::Close() {
    if (renderer_) SDL_DestroyRenderer(std::exchange(renderer_, nullptr));
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
    if (memory) SDL_FreeSurface(std::exchange(memory, nullptr));
    ++number_;
}

static SDL_Color colorOf(const Color& c) {
    auto part = [](float v) { return static_cast<Uint8>(v * 255); };
    return {part(c.r), part(c.g), part(c.b), part(c.a)};
}

static void draw(Strokes& onto, const List<engine::Seen>& all, const Box& view, Vector2 pixels) {
    for (const engine::Seen& s : all) {
        Renderer& r = *s.renderer;
        Pen pen(onto, view, pixels);
        pen.at = s.in.world;
        pen.clip = s.in.clip.Common(view);
        pen.tint = r.color;
        pen.tint.a *= s.in.alpha;
        if (const auto& m = r.DrawnMaterial()) {
            pen.grey = m->Get<float>("_grayScale") > 0.5f;
            pen.tint *= m->Get<Color>("_TintColor", {});
            if (m->values.Has("_MaskArea")) {
                Color area = m->Get<Color>("_MaskArea");
                pen.clip = pen.clip.Common(pen.at.Around(Box::Between({area.r, area.b}, {area.g, area.a})));
            }
        }
        engine::guard(
            "Draw", [&] { r.Draw(pen); }, &r.Type().name);
    }
}

void Device::DrawWorld() {
    List<engine::Seen> all = engine::everythingSeen();
    for (const Ref<Camera>& camera : World::FindAll<Camera>()) {
        if (!camera->target) continue;
        const Texture& target = *camera->target;
        Strokes seen;
        draw(seen, all, camera->View(), target.Size());
        SDL_SetRenderTarget(renderer_, target.onDevice());
        seen.Paint(renderer_, colorOf(camera->background), {target.width, target.height}, false);
        SDL_SetRenderTarget(renderer_, nullptr);
        target.changed();
    }
    draw(screen, all, Screen::world, Screen::world.Size());
    screen.Paint(renderer_, {0, 0, 0, 255}, {width, height}, keeps);
    SDL_RenderFlush(renderer_);
}

void Device::Show() { SDL_RenderPresent(renderer_); }

Shared<Texture> Device::Read() {
    Texture::Pixels pixels(static_cast<size_t>(width * height));
    SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_ARGB8888, pixels.data(), width * 4);
    for (uint32_t& p : pixels) p |= 0xFF000000;
    return Shared<Texture>::Make(width, height, std::move(pixels));
}

bool Device::Save(const std::string& pngFile) {
    auto picture = Read();
    auto* pixels = const_cast<uint32_t*>(picture->Read().data());
    SDL_Surface* s = SDL_CreateRGBSurfaceWithFormatFrom(pixels, width, height, 32, width * 4, SDL_PIXELFORMAT_ARGB8888);
    bool good = s && IMG_SavePNG(s, pngFile.c_str()) == 0;
    SDL_FreeSurface(s);
    if (!good) Log::Error("cannot write {0}: {1}", pngFile, SDL_GetError());
    return good;
}
