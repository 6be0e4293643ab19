#include "engine/view/Device.h"

#include <SDL.h>
#include <SDL_image.h>

#include "engine/core/Log.h"
#include "engine/view/Arrivals.h"
#include "engine/view/CalmFrame.h"
#include "engine/view/Camera.h"
#include "engine/view/Painters.h"
#include "engine/view/Pen.h"
#include "engine/view/PicturesKept.h"
#include "engine/view/Screen.h"
#include "engine/view/SeenBelow.h"
#include "engine/view/Strokes.h"
#include "engine/view/Window.h"

static Own<Texture> canvas;
static Own<Window>& window = *new Own<Window>;  // when the display is lost the program exits, and closing it would hang
static Strokes screen;

void Device::OpenMemory() {
    canvas = Own<Texture>::Make(static_cast<int>(Screen::width), static_cast<int>(Screen::height));
}

void Device::OpenWindow(const std::string& title) {
    window = Own<Window>::Make(title);
    OpenMemory();
    Painters::Start();
}

void Device::Close() {
    Painters::Stop();
    window = nullptr;
    canvas = nullptr;
}

bool Device::IsOpen() { return bool(canvas); }

static void applyMaterial(Pen& pen, const Material& m) {
    pen.grey = std::max(pen.grey, m.Get<float>("_grayScale"));
    Color tint = m.Get<Color>("_TintColor", {});
    if (m.shader == Material::Glowing) {
        pen.glow = 2 * std::max({tint.r, tint.g, tint.b}) - 1;
        tint = {Clamp01(2 * tint.r), Clamp01(2 * tint.g), Clamp01(2 * tint.b), Clamp01(2 * tint.a)};
    }
    pen.tint *= tint;
    if (!m.values.Has("_MaskArea")) return;
    auto [left, bottom, right, top] = m.Get<Color>("_MaskArea");
    pen.clip = pen.clip.Common(pen.at.Around(Box::Between({left, bottom}, {right, top})));
}

static engine::Arrivals draw(Strokes& strokes, const Pen& blank, const Color& background,
                             const List<engine::Seen>& all) {
    Pen(blank).Fill(blank.clip, background);
    engine::Arrivals arrivals;
    for (const engine::Seen& s : all) {
        Renderer& r = *s.renderer;
        Pen pen = blank;
        pen.at = s.in.world;
        pen.grey = s.in.grey;
        pen.clip = pen.clip.Common(s.in.clip);
        pen.clear = s.in.clear;
        pen.tint = r.color.WithAlpha(r.color.a * s.in.alpha);
        pen.isNew = s.arrival != nullptr;
        const size_t first = strokes.Count();
        auto drawIt = [&] {
            if (const auto& material = r.DrawnMaterial()) applyMaterial(pen, *material);
            r.Draw(pen);
        };
        engine::guard("Draw", drawIt, &r.Type().name);
        arrivals.Drew(s, first, strokes.Count(), pen.isWhole);
    }
    return arrivals;
}

void Device::DrawWorld() {
    if (!canvas) return;
    const bool isStill = engine::isPictureStill();
    engine::notePicture(!isStill);
    if (isStill) return engine::Arrivals::Postpone();
    engine::Arrivals::BeginFrame();
    Painters::Hurry hurry;
    List<engine::Seen> all = engine::everythingSeen();
    for (const Ref<Camera>& camera : Camera::all_) {
        if (!camera->target) continue;
        Strokes& strokes = camera->strokes_;
        draw(strokes, Pen(strokes, camera->View(), camera->target->Size()), camera->background, all).HoldBack(strokes);
        strokes.Paint(*camera->target);
    }
    const engine::Arrivals arrivals = draw(screen, Pen(screen, Screen::world, canvas->Size()), {0, 0, 0, 1}, all);
    // A new screen that takes the place of another: that one is seen until it comes.
    if (arrivals.HoldBack(screen) && !screen.HaveScenery(*canvas)) return screen.Forget();
    arrivals.NoteSeen();
    std::vector<PixelBox> changed = screen.Paint(*canvas);
    if (window) window->Update(*canvas, changed);
    engine::makeRoomForPictures();
}

void Device::Show() {
    if (window) window->Show();
}

void Device::ShowAnyway() {
    if (window) window->ShowAnyway();
}

Box Device::PlaceInWindow(const Box& world) {
    const Vector2 upperLeft{world.x - Screen::world.x, Screen::world.Max().y - world.Max().y};
    return window->PlaceOf({upperLeft.x, upperLeft.y, world.w, world.h});
}

const Texture& Device::Canvas() { return *canvas; }

Shared<Texture> Device::Read() {
    return Shared<Texture>::Make(canvas->width, canvas->height, canvas->Read(), Texture::Multiplied);
}

Shared<Texture> Device::Photo(const SceneObject& object, const Box& view, Vector2 pixels) {
    auto photo = Shared<Texture>::Make(RoundToInt(pixels.x), RoundToInt(pixels.y));
    Photo(object, view, *photo);
    return photo;
}

void Device::Photo(const SceneObject& object, const Box& view, Texture& onto) {
    Strokes strokes;
    draw(strokes, Pen(strokes, view, onto.Size()), {0, 0, 0, 1}, engine::seenBelow(object));
    strokes.Paint(onto);
}

bool Device::Save(const std::string& pngFile) {
    auto* pixels = const_cast<uint32_t*>(canvas->Read().data());
    SDL_Surface* s = SDL_CreateRGBSurfaceWithFormatFrom(pixels, canvas->width, canvas->height, 32, canvas->width * 4,
                                                        SDL_PIXELFORMAT_ARGB8888);
    bool good = s && IMG_SavePNG(s, pngFile.c_str()) == 0;
    SDL_FreeSurface(s);
    if (!good) Log::Error("cannot write {0}: {1}", pngFile, SDL_GetError());
    return good;
}
