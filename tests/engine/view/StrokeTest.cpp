// From the pen to the pixels.
#include <random>

#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"
#include "engine/view/Pixel.h"
#include "engine/view/Strokes.h"
#include "tests/engine/view/Drawing.h"

struct Pixels : Drawing {
    static constexpr int w = 300, h = 170;  // neither is a whole number of tiles, which are 64 x 32
    static Pen PenFor(Strokes& strokes) { return Pen(strokes, {0, 0, w, h}, {w, h}); }
    template <class F> static Texture::Pixels Fresh(F draw) {
        Texture target(w, h);
        Strokes strokes;
        Pen pen = PenFor(strokes);
        draw(pen);
        strokes.Paint(target);
        return target.Read();
    }

    std::mt19937 random{7};
    float Between(float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); }
    Shared<Texture> Noise(int width, int height, bool opaque = false) {
        Texture::Pixels pixels(static_cast<size_t>(width * height));
        for (uint32_t& p : pixels) p = static_cast<uint32_t>(random()) | (opaque ? 0xFF000000 : 0);
        return Shared<Texture>::Make(width, height, std::move(pixels));
    }
};

TEST_F(Pixels, BlendingIsExactToTheNearestLevel) {
    for (uint32_t alpha = 0; alpha < 256; ++alpha)
        for (uint32_t level = 0; level < 256; ++level) {
            uint32_t grey = level * 0x01010101, faded = (level * alpha + 127) / 255 * 0x01010101;
            ASSERT_EQ(pixel::Faded(grey, alpha), faded);
            ASSERT_LE(Apart(pixel::Tinted(grey, alpha * 0x01010101), faded), alpha % 255 == 0 ? 0 : 1);
            ASSERT_EQ(pixel::Between(grey, grey, alpha), grey);
            ASSERT_EQ(pixel::Over(alpha * 0x01010101, pixel::White), pixel::White) << "a channel overflows";
            ASSERT_EQ(pixel::Alpha(pixel::Over(alpha << 24, grey | 0xFF000000)), 255u);
        }
}

// Every way through the fast code, against the sums written down plainly.
TEST_F(Pixels, AreWhatThePlainSumsGive) {
    struct Case {
        const char* name;
        float turn;
        Vector2 scale;
        Color tint = {};
        bool grey = false, opaque = false;
    } cases[] = {
        {"as it is", 0, {1, 1}},
        {"opaque", 0, {1, 1}, {}, false, true},
        {"opaque, faded", 0, {1, 1}, {1, 1, 1, 0.4f}, false, true},
        {"mirrored", 0, {-1, 1}},
        {"upside down", 0, {1, -1}},
        {"larger", 0, {2.3f, 1.7f}},
        {"smaller, mirrored", 0, {-0.6f, 0.8f}},
        {"much smaller", 0, {0.4f, 0.4f}},
        {"larger, faded", 0, {1.1f, 1.1f}, {1, 1, 1, 0.7f}},
        {"turned", 30, {1.5f, 1.5f}},
        {"on its side", 90, {1, 1}},
        {"turned, mirrored, opaque", -115, {-1.2f, 1.9f}, {}, false, true},
        {"tinted", 0, {1.4f, 1.4f}, {1, 0.5f, 0.2f, 0.8f}},
        {"grey", 10, {1, 1}, {0.3f, 1, 1, 1}, true},
    };
    constexpr Color back{0.2f, 0.4f, 0.8f, 1};
    for (const Case& c : cases) {
        Shared<Texture> t = Noise(40, 30, c.opaque);
        Matrix place = Matrix::Of({150, 85}, {0, 0, c.turn}, {c.scale.x, c.scale.y, 1}), inverse = place.Inverse();
        Texture::Pixels got = Fresh([&](Pen& pen) {
            pen.Fill({0, 0, w, h}, back);
            pen.at = place;
            pen.tint = c.tint;
            pen.grey = c.grey;
            pen.Draw(*t, {-20, -15, 40, 30});
        });
        auto sample = [&](Vector2 p, int shift) {
            float sum = 0;
            for (int y : {int(std::floor(p.y)), int(std::floor(p.y)) + 1})
                for (int x : {int(std::floor(p.x)), int(std::floor(p.x)) + 1}) {
                    uint32_t texel = t->Read()[size_t(std::clamp(y, 0, 29) * 40 + std::clamp(x, 0, 39))];
                    sum +=
                        float(texel >> shift & 255) * (1 - std::fabs(p.x - float(x))) * (1 - std::fabs(p.y - float(y)));
                }
            return sum * c.tint.a;
        };
        int worst = 0;
        for (int i = 0; i < w * h; ++i) {
            Vector2 p = inverse * Vector3(float(i % w) + 0.5f, h - float(i / w) - 0.5f);
            float outside = std::max(std::fabs(p.x) - 20, std::fabs(p.y) - 15);
            if (std::fabs(outside) < 0.02f) continue;  // either is right
            Color front{0, 0, 0, 0};
            if (Vector2 in{p.x + 19.5f, 14.5f - p.y}; outside < 0)
                front = {sample(in, 16) * c.tint.r, sample(in, 8) * c.tint.g, sample(in, 0) * c.tint.b, sample(in, 24)};
            if (c.grey) front.r = front.g = front.b = 0.3f * front.r + 0.586f * front.g + 0.114f * front.b;
            auto over = [&](float f, float b) { return uint32_t(std::lround(f + b * (255 - front.a))); };
            uint32_t wanted =
                255u << 24 | over(front.r, back.r) << 16 | over(front.g, back.g) << 8 | over(front.b, back.b);
            worst = std::max(worst, Apart(got[size_t(i)], wanted));
        }
        EXPECT_LE(worst, 3) << c.name;
    }
}

TEST_F(Pixels, TrianglesThatMeetLeaveNoSeamAndDoNotOverlap) {
    constexpr Color half{1, 1, 1, 0.5f};
    for (Vector2 middle : {Vector2{150.5f, 85.5f}, {100, 60}, {33.3f, 141.7f}}) {
        Texture::Pixels got = Fresh([&](Pen& pen) {
            List<Vertex> fan{{middle, {}, half},      {{0, 0}, {}, half}, {{w, 0}, {}, half},    {{w, h}, {}, half},
                             {{150.5f, h}, {}, half}, {{0, h}, {}, half}, {{0, 85.5f}, {}, half}};
            pen.Mesh(nullptr, fan, {0, 1, 2, 0, 3, 2, 0, 3, 4, 0, 5, 4, 0, 5, 6, 0, 6, 1, 1, 1, 2});  // both ways round
        });
        EXPECT_EQ(std::count(got.begin(), got.end(), 0x80808080), w * h);
    }
}

TEST_F(Pixels, AFramePaintedInPartsIsTheFreshOne) {
    struct Thing {
        int kind;
        Shared<Texture> texture;
        Matrix at{};
        Color tint{};
        Box clip{0, 0, w, h};
        bool grey = false;
    };
    Shared<Texture> textures[] = {Noise(50, 40), Noise(50, 40), Noise(140, 80, true), Noise(1, 8)};
    List<Thing> things;
    auto any = [&] { return random() % things.size(); };
    auto somewhere = [&] { return Vector3(Between(-20, w + 20), Between(-20, h + 20)); };
    std::function<void()> changes[] = {
        [&] {
            things.insert(things.begin() + long(any()),
                          {int(random() % 3), textures[random() % 4], {.origin = somewhere()}});
        },
        [&] {
            if (things.size() > 6) things.RemoveAt(any());
        },
        [&] { std::swap(things[any()], things[any()]); },
        [&] { things[any()].at.origin += {Between(-1, 1), Between(-1, 1)}; },
        [&] { things[any()].at = Matrix::Of(somewhere(), {0, 0, Between(0, 360)}, {Between(-2, 2), 1, 1}); },
        [&] { things[any()].at = Matrix::Of(somewhere(), {}, {Between(-2, 2), Between(-2, 2), 1}); },
        [&] { things[any()].tint = random() % 2 ? Color() : Color{Between(0, 1), 1, 1, Between(0, 1)}; },
        [&] { things[any()].clip = {Between(0, 80), Between(0, 50), Between(100, w), Between(60, h)}; },
        [&] { things[any()].texture = textures[random() % 4]; },
        [&] { things[any()].grey ^= true; },
    };
    auto draw = [&](Pen& pen) {
        for (const Thing& t : things) {
            pen.at = t.at;
            pen.tint = t.tint;
            pen.clip = t.clip;
            pen.grey = t.grey;
            Box area = Box::Between(t.texture->Size() * -0.5f, t.texture->Size() * 0.5f);
            if (t.kind == 0) pen.Draw(*t.texture, area);
            if (t.kind == 1) pen.Fill(area, {0.9f, 0.5f, 0.1f, 1});
            if (t.kind == 2)
                pen.Mesh(t.texture.get(),
                         {{{0, 0}, {0, 0}, {1, 0, 0, 1}}, {{90, 9}, {1, 0}, {}}, {{9, 60}, {0, 1}, {}}}, {0, 1, 2});
        }
    };
    for (int i = 0; i < 12; ++i) things.push_back({i % 3, textures[i % 4], {.origin = somewhere()}});

    Texture kept(w, h);
    Strokes strokes;
    constexpr int frames = 500;
    int painted = 0;
    for (int frame = 0; frame < frames; ++frame) {
        changes[random() % std::size(changes)]();
        Pen pen = PenFor(strokes);
        draw(pen);
        for (const PixelBox& b : strokes.Paint(kept)) painted += b.Width() * b.Height();
        ASSERT_TRUE(kept.Read() == Fresh(draw)) << "frame " << frame;
    }
    EXPECT_LT(painted, frames * w * h / 3) << "they were no parts";
}

TEST_F(Pixels, OnlyWhatIsSeenToChangeIsPaintedAgain) {
    Texture target(w, h), other(w, h);
    Strokes strokes;
    auto frame = [&](Texture& onto, float hidden, float seen) {
        Pen pen = PenFor(strokes);
        pen.Fill({hidden, 10, 5, 5}, {1, 0, 0, 1});
        pen.Fill({0, 0, w, h}, {});
        pen.Fill({seen, h - 15, 5, 5}, {0, 0, 1, 1});
        return strokes.Paint(onto);
    };
    frame(target, 10, 10);
    int64_t id = target.Id();
    EXPECT_TRUE(frame(target, 20, 10).empty());
    EXPECT_EQ(target.Id(), id);
    EXPECT_EQ(frame(target, 20, 11), (std::vector<PixelBox>{{0, 0, 64, 32}}));
    EXPECT_NE(target.Id(), id);
    auto withEnd = [&](float end) {
        PenFor(strokes).Fill({0, 0, end, h}, {1, 1, 1, 0.5f});
        return strokes.Paint(target);
    };
    withEnd(150);
    const std::vector<PixelBox> changed = withEnd(140);
    EXPECT_TRUE(std::ranges::all_of(changed, [](const PixelBox& box) { return box.left == 128; }));
    frame(target, 20, 11);
    frame(other, 20, 11);
    EXPECT_TRUE(other.Read() == target.Read());
}

TEST_F(Pixels, LeavingOutWhatASkinHidesChangesNothing) {
    for (const char* skin : {"@panel", "@card", "@button.buy", "@ribbon"}) {
        Painted hiding = Pictures::Get(skin, {420, 200}), plain = hiding;
        EXPECT_GT(hiding.solid.w * hiding.solid.h, 0.15f) << skin;
        plain.solid = {};
        for (int i = 0; i < 60; ++i) {
            float scale = i % 2 ? 1 : Between(-3, 3);
            Matrix place = Matrix::Of({Between(-100, w + 100), Between(-50, h + 50)}, {}, {scale, scale, 1});
            auto with = [&](const Painted& p) {
                return Fresh([&](Pen& pen) {
                    pen.Fill({0, 0, w, h}, {0, 1, 0, 0.5f});
                    pen.at = place;
                    p.Draw(pen, {-210, -100, 420, 200});
                });
            };
            ASSERT_TRUE(with(hiding) == with(plain)) << skin << " " << i;
        }
    }
}

TEST_F(Pixels, AbsurdPlacesDoNoHarm) {  // the sanitizers are the judges
    Shared<Texture> t = Noise(9, 7);
    const float values[] = {0, 1e-20f, 1e-4f, 1, -700, 1e7f, -1e30f, INFINITY, NAN};
    for (float x : values)
        for (float y : values)
            for (float turn : {0.f, 33.f}) {
                Texture::Pixels got = Fresh([&](Pen& pen) {
                    pen.clip = {0, 0, 100, 60};
                    pen.at = Matrix::Of({50.5f, 30.5f}, {0, 0, turn}, {x, y, 1});
                    pen.Draw(*t, {-5, -5, 10, 10});
                    pen.Draw(*t, {x, y, 10, 10}, {y, x, 1, 1});
                    pen.at = {};
                    pen.Mesh(t.get(), {{{x, y}, {y, x}, {x, y, 1, y}}, {{80, 0}, {1, 0}, {}}, {{0, 50}, {x, 1}, {}}},
                             {0, 1, 2});
                });
                EXPECT_EQ(std::count(got.begin(), got.begin() + w * (h - 60), 0u), w * (h - 60)) << x << ", " << y;
            }
}

TEST_F(Pixels, FadeFromWhereAllIsClearToTheEdgeOfTheClip) {
    Texture::Pixels p = Fresh([](Pen& pen) {
        pen.clip = {50, 0, 200, h};
        pen.clear = {50, 0, 100, h};  // the left side ends at once, the right one over 100 pixels
        pen.Fill({0, 0, w, h}, {});
    });
    auto alphaAt = [&](int x) { return pixel::Alpha(p[static_cast<size_t>(20 * w + x)]); };
    EXPECT_EQ(alphaAt(49), 0u);
    EXPECT_EQ(alphaAt(50), 255u);
    EXPECT_EQ(alphaAt(149), 255u);
    EXPECT_NEAR(alphaAt(200), 127, 2);
    EXPECT_LT(alphaAt(249), 4u);
    EXPECT_EQ(alphaAt(250), 0u);
}
