// What each renderer shows.
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"
#include "engine/view/Camera.h"
#include "engine/view/LineRenderer.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/Pictures.h"
#include "engine/view/SpriteRenderer.h"
#include "engine/view/Writing.h"
#include "tests/Looks.h"
#include "tests/engine/view/Drawing.h"

struct Renderers : Drawing {
    static constexpr Vector2 far{-10000, -10000};  // only a camera sees it
    static constexpr uint32_t red = 0xFF0000, green = 0x00FF00, blue = 0x0000FF, white = 0xFFFFFF, black = 0;
    Renderers() { Pictures::Add("quarters", Quarters()); }

    template <class T> static Ref<T> Put(Vector2 at = {}) {
        auto o = SceneObject::Make("thing");
        o->position = at;
        return o->Add<T>();
    }
    static Ref<SpriteRenderer> Sprite(const char* name = "quarters", Vector2 at = {}, float size = 0) {
        auto s = Put<SpriteRenderer>(at);
        s->sprite = name;
        s->size = {size, size};
        return s;
    }
    static Ref<Camera> Film(Vector2 at, float size, int pixels) {
        auto camera = Put<Camera>(at);
        camera->size = size;
        camera->target = Shared<Texture>::Make(pixels, pixels);
        return camera;
    }
    static Ref<MeshRenderer> Triangle(Vector2 at) {  // right-angled, with the quarters on it
        auto mesh = Put<MeshRenderer>(at);
        mesh->corners = {{{0, 0}, {0, 0}, {}}, {{200, 0}, {1, 0}, {}}, {{0, 200}, {0, 1}, {}}};
        mesh->triangles = {0, 1, 2};
        mesh->texture = Quarters();
        return mesh;
    }
    static Ref<Image> Showing(const Shared<Texture>& t, Vector2 at = {}) {
        auto image = Put<Image>(at);
        image->texture = t;
        image->SetNativeSize();
        return image;
    }
};

TEST_F(Renderers, APhotoWithBordersIsStretchedBetweenThem) {
    Pictures::Add("bordered", Quarters(), {.left = 10, .right = 80});
    auto image = Put<Image>();
    image->sprite = "bordered";
    image->Rectangle().SetSize({400, 100});
    ExpectColors({{{-195, 25}, red}, {{140, 25}, red}, {{160, 25}, green}, {{195, -25}, white}});
    image->Rectangle().SetSize({45, 100});
    ExpectColors({{{-10, 25}, red}, {{10, 25}, green}}, "too narrow for them");
    image->Rectangle().SetSize({400, 100});
    image->fill = 0.5f;
    ExpectColors({{{-10, 25}, red}, {{10, 25}, black}}, "half of it");
}

struct PaintedAs : Renderer {
    float sharpness = 0;
    void Draw(Pen& pen) override { sharpness = Sharpness(pen); }
};
TEST_F(Renderers, APictureHasAsManyPixelsAsItCovers) {
    const std::pair<Vector3, float> cases[] = {
        {{1, 1, 1}, 1}, {{0.5f, 0.5f, 1}, 0.5f}, {{9, 1, 1}, 3}, {{-4, 4, 1}, 4}};
    for (auto& [scale, sharpness] : cases) {
        auto painted = Put<PaintedAs>();
        painted->object->scale = scale;
        painted->object->rotation.z = 30;
        for (int frame = 0; frame < 5; ++frame) Drawn();
        EXPECT_NEAR(painted->sharpness, sharpness, 0.001);
    }
}

TEST_F(Renderers, ASpriteHasItsPlaceAndItsLook) {
    struct Case {
        const char* name;
        std::function<void(SpriteRenderer&)> set;
        std::vector<Spot> spots;
    } cases[] = {
        {"a unit is a pixel",
         [](SpriteRenderer&) {},
         {{{-50, 49}, red}, {{49, 49}, green}, {{-50, -50}, blue}, {{50, 0}, black}, {{-51, 0}, black}}},
        {"pixels per unit", [](SpriteRenderer& s) { s.pixelsPerUnit = 0.5f; }, {{{-98, 98}, red}, {{-102, 98}, black}}},
        {"pivot", [](SpriteRenderer& s) { s.pivot = {0, 0}; }, {{{5, 5}, blue}, {{95, 95}, green}, {{-5, 5}, black}}},
        {"flipped", [](SpriteRenderer& s) { s.flipX = true; }, {{{25, 25}, red}, {{25, -25}, blue}}},
        {"turned", [](SpriteRenderer& s) { s.object->rotation.z = 90; }, {{{-25, -25}, red}, {{-25, 25}, green}}},
        {"tint and alpha", [](SpriteRenderer& s) { s.color = {1, 0.5f, 0, 0.5f}; }, {{{25, -25}, 0x804000}}},
        {"its group's alpha",
         [](SpriteRenderer& s) { s.object->Add<CanvasGroup>()->alpha = 0.25f; },
         {{{-25, 25}, 0x400000}}},
        {"grey",
         [](SpriteRenderer& s) { s.OwnMaterial().Set("_grayScale", 1.f); },
         {{{-25, 25}, 0x4C4C4C}, {{25, -25}, white}}},
        {"its material's tint",
         [](SpriteRenderer& s) { s.OwnMaterial().Set("_TintColor", Color{0, 1, 1, 1}); },
         {{{25, -25}, 0x00FFFF}}},
        {"its material's area",
         [](SpriteRenderer& s) {
             s.object->position.x = 300;
             s.OwnMaterial().Set("_MaskArea", Color{-10, -20, 30, 40});
         },
         {{{290, -20}, blue},
          {{329, 39}, green},
          {{289, 0}, black},
          {{300, -21}, black},
          {{330, 0}, black},
          {{300, 40}, black}}},
        {"mask",
         [](SpriteRenderer& s) {
             s.object->Add<Rect>()->size = {40, 20};
             s.object->Add<Mask>();
         },
         {{{-20, 9}, red}, {{-21, 9}, black}, {{-20, 10}, black}}},
    };
    for (auto& c : cases) {
        auto s = Sprite();
        c.set(*s);
        ExpectColors(c.spots, c.name);
        Destroy(s->object);
    }
}

TEST_F(Renderers, ARadialFillIsASectorWithSmoothEdges) {
    auto image = Showing(Quarters());
    image->radial = true;
    image->fill = 0.4f;
    ExpectColors({{{25, 25}, green}, {{45, 45}, green}, {{40, -20}, 0xFFFFFF}, {{10, -40}, black}, {{-25, 25}, black}});
    Shared<Texture> canvas = Drawn();
    int between = 0;
    for (float y = -10; y > -40; --y)
        for (float x = 3; x < 45; ++x) {
            uint32_t level = At(canvas, {x, y}) & 0xFF;
            between += level > 30 && level < 225;
        }
    EXPECT_GT(between, 15) << "along the slanting edge";
}

TEST_F(Renderers, ADrawingKeepsItsShapeInAWideRoom) {
    auto image = Put<Image>();
    image->sprite = "Rooms/event/wheel_pin";  // 120 x 150
    image->Rectangle().SetSize({450, 150});
    const Shared<Texture> canvas = Drawn();
    EXPECT_EQ(At(canvas, {-70, 0}), black);
    EXPECT_NE(At(canvas, {0, 0}), black);
}

TEST_F(Renderers, TwoLinesEndWhereAPhraseDoes) {
    auto widthOf = [](const char* text, float room) { return Writing(text, Theme::Text("small"), room).size.x; };
    const float phrase = widthOf("拥有花园通行证", 0);
    for (float room : {phrase + 40, phrase + 1}) EXPECT_EQ(widthOf("拥有花园通行证即可领取", room), phrase) << room;
    EXPECT_EQ(widthOf("这一年，我们一起装饰了家", phrase + 40), widthOf("我们一起装饰了家", 0));
}

TEST_F(Renderers, OnlyTheLongWordsOfNamesAreDivided) {
    const auto writing = [](const char* text, float room) { return Writing(text, Theme::Text("small"), room).size; };
    for (const auto& [name, lines] : {std::pair("WonderMoonWitch", 2), {"9876543210", 1}}) {
        const Vector2 oneLine = writing(name, 0), inLittleRoom = writing(name, oneLine.x * 0.6f);
        EXPECT_EQ(std::lround(inLittleRoom.y / oneLine.y), lines) << name;
    }
}

// A changed client may send such a text to everybody.
TEST_F(Renderers, ATextOfAnyLengthIsBrokenIntoLinesAtOnce) {
    constexpr int letters = 100'000;
    const std::string words[]{std::string(letters, 'a'), std::string(letters, '\t'), std::string(letters, '<')};
    for (const std::string& text : words) {
        const std::clock_t before = std::clock();
        Writing(text, Theme::Text("small"), 300);
        EXPECT_LT(std::clock() - before, CLOCKS_PER_SEC) << text[0];
    }
}

TEST_F(Renderers, AButtonThatGreysIsGreyWhileItCannotBePressed) {
    auto button = Showing(Quarters())->object->Add<Button>();
    button->greys = true;
    ExpectColors({{{-25, 25}, red}});
    button->interactable = false;
    ExpectColors({{{-25, 25}, 0x4C4C4C}});
}

TEST_F(Renderers, TheLayerDecidesBetweenBoardAndInterface) {
    auto image = Showing(Quarters());
    auto canvas = image->object->Add<Canvas>();
    auto sprite = Sprite();
    sprite->color = {0, 0, 0, 1};
    sprite->sortingLayer = SortingLayer::UponGameUI;
    ExpectColors({{{-25, 25}, red}});
    canvas->sortingLayer = SortingLayer::GameUI;
    canvas->order = 99;
    ExpectColors({{{-25, 25}, black}});
}

TEST_F(Renderers, AMaterialIsSharedUntilOneWantsItsOwn) {
    auto a = Sprite(), b = Sprite("quarters", {200, 0});
    a->material = Material::Named("pieces");
    b->material = Material::Named("pieces");
    a->material->Set("_TintColor", Color{1, 0, 0, 1});
    ExpectColors({{{25, -25}, red}, {{225, -25}, red}});
    b->OwnMaterial().Set("_grayScale", 1.f);
    ExpectColors({{{25, -25}, red}, {{225, -25}, 0x4C4C4C}});
}

TEST_F(Renderers, AMeshHasTextureAndColoursByItsCorners) {
    auto mesh = Triangle({100, 0});
    ExpectColors({{{120, 20}, blue}, {{250, 20}, white}, {{120, 150}, red}, {{250, 150}, black}});
    mesh->texture = nullptr;
    mesh->corners[1].color = {1, 0, 0, 1};
    ExpectColors({{{100, 100}, white}, {{200, 20}, 0xFF8080}});
    mesh->triangles[2] = 3;
    ExpectColors({{{120, 20}, black}});
    EXPECT_TRUE(Logged("Draw"));
}

TEST_F(Renderers, AKeptMeshMovesAlongAndChangesOnlyWhenKeptAgain) {
    auto mesh = Triangle({100, 0});
    mesh->Keep();
    ExpectColors({{{120, 20}, blue}, {{250, 20}, white}, {{120, 150}, red}, {{250, 150}, black}});
    mesh->texture = nullptr;
    mesh->object->position.x = -100;
    ExpectColors({{{-80, 20}, blue}, {{120, 20}, black}});
    mesh->Keep();
    ExpectColors({{{-80, 20}, white}});
}

TEST_F(Renderers, ALineKeepsItsWidthAndRepeatsItsTexture) {
    auto line = Put<LineRenderer>({0, 100});
    line->points = {{0, 0}, {400, 0}, {400, 0}, {400, -400}};  // a point that comes twice does no harm
    line->width = 40;
    line->startColor = {1, 0, 0, 1};
    line->endColor = {0, 0, 1, 1};
    ExpectColors({{{0, 100}, red}, {{200, 104}, 0xBF0040}, {{400, -299}, blue}, {{200, 121}, black}});
    line->points.RemoveAt(1);
    line->startColor = line->endColor = {};
    line->texture = Quarters();
    ExpectColors({{{10, 118}, red}, {{30, 118}, green}, {{50, 110}, red}, {{50, 90}, blue}});
    EXPECT_NE(At(Drawn(), {418, 117}), black) << "the corner";
    line->worldSpace = line->loop = true;
    line->texture = nullptr;
    ExpectColors({{{200, 100}, black}, {{200, 0}, white}, {{200, -200}, white}});
}

TEST_F(Renderers, ACameraShowsWhatIsFarAwayInAnImage) {
    auto toy = Sprite("quarters", far, 2);
    toy->color.a = 0.5f;
    auto camera = Film(far, 2, 200);
    Sprite("quarters", {}, 800)->color = {0, 0, 1, 1};  // blue below, black above
    Showing(camera->target);
    ExpectColors({{{-25, 25}, 0x800000}, {{25, -25}, 0x8080FF}, {{75, -75}, blue}}, "half, and clear around it");
    toy->object->position.x += 1;
    ExpectColors({{{-25, 25}, black}, {{25, 25}, 0x800000}}, "moved");
    camera->background = {0, 1, 0, 1};
    ExpectColors({{{-25, 25}, green}}, "background");
    camera->object->position = {};
    camera->size = 100;
    ExpectColors({{{-75, 75}, black}, {{75, -75}, blue}}, "all but its own picture");
}

TEST_F(Renderers, PicturesArePaintedForTheSizeInWhichTheyStand) {
    auto camera = Film(far, 2, 200);
    Sprite("apple", far, 2);
    Showing(camera->target, {-300, 0});
    auto apple = Sprite("apple", {300, 0}, 50);
    auto likeOneOf100 = [&](float x) {
        auto plain = Sprite("apple", {}, 100);
        Shared<Texture> canvas = Drawn();
        Destroy(plain->object);
        for (float i = -50; i < 50; ++i)
            if (At(canvas, {x + i, i}) != At(canvas, {i, i})) return false;
        return true;
    };
    EXPECT_TRUE(likeOneOf100(-300)) << "in a camera";
    for (int i = 9; i >= 0; --i) {
        apple->object->scale = Vector3(1, 1, 1) * (2 - 0.0005f * static_cast<float>(i));
        EXPECT_FALSE(likeOneOf100(300)) << "while it grows, however slowly, it is only stretched";
    }
    for (int i = 0; i < 3; ++i) Drawn();
    EXPECT_TRUE(likeOneOf100(300));
}

TEST_F(Renderers, EachIsSeenBesideTheOthers) {
    auto back = Sprite("@fill.well", {}, 1920);
    back->order = -1;
    Sprite("apple", {-800, 380}, 200);
    Sprite("apple", {-560, 380}, 200)->color = {0.4f, 0.6f, 1, 1};
    Sprite("apple", {-320, 380}, 200)->color.a = 0.4f;
    Sprite("apple", {-80, 380}, 200)->OwnMaterial().Set("_grayScale", 1.f);
    Sprite("apple", {160, 380}, 200)->OwnMaterial().Set("_MaskArea", Color{-100, -40, 40, 100});
    Sprite("apple", {400, 380})->pixelsPerUnit = 2;
    Sprite("@button.buy", {700, 380}, 200)->object->rotation.z = 25;

    auto mesh = Put<MeshRenderer>({-860, -100});
    mesh->texture = Pictures::Get("gift", {256, 256}).texture;
    mesh->corners = {
        {{0, 0}, {0, 0}, {}}, {{300, 0}, {1, 0}, {}}, {{380, 280}, {1, 1}, {0, 1, 1, 1}}, {{80, 280}, {0, 1}, {}}};
    mesh->triangles = {0, 1, 2, 0, 2, 3};
    for (bool textured : {false, true}) {
        auto line = Put<LineRenderer>({-400, textured ? -400.f : -80});
        line->points = {{0, 0}, {160, 200}, {320, 20}, {560, 120}};
        line->width = textured ? 56 : 20;
        if (textured)
            line->texture = Pictures::Get("star", {48, 48}).texture;
        else {
            line->startColor = {1, 0.2f, 0.4f, 1};
            line->endColor = {0.2f, 0.4f, 1, 1};
        }
    }
    auto burst = Put<ParticleSystem>({450, 20});
    burst->sprite = "heart";
    burst->burst = 30;
    burst->size = 70;
    burst->speed = 500;

    auto camera = Film(far, 3.2f, 360);
    camera->background = {0, 0.5f, 1, 0.3f};
    Sprite("teddy", far, 5);
    Showing(camera->target, {720, -320});
    World::Run(0.35);
    Shared<Texture> canvas = Drawn();
    for (Vector2 at : {Vector2{-800, 380}, {-670, 40}, {-320, 20}, {720, -320}})
        EXPECT_GT(Apart(At(canvas, at), At(canvas, {950, at.y})), 30) << at.x << ", " << at.y;
    Shot("renderers");
}
