// For tests of drawing itself, the only ones that look at pixels.
#pragma once
#include "engine/host/Host.h"
#include "engine/view/Device.h"
#include "engine/view/Screen.h"

struct Drawing : Game {
    Drawing() { Host::OpenMemory(); }
    ~Drawing() override { Host::Close(); }

    static Shared<Texture> Drawn() {
        Device::DrawWorld();
        return Device::Read();
    }
    static uint32_t At(const Shared<Texture>& canvas, Vector2 world) {  // 0xRRGGBB
        Vector2 p = Screen::FromWorld(world);
        // Screen points count y upwards from the bottom edge while texture rows count down from
        // the top, so p.y = 0 reads the last row, height - 1.
        int row = canvas->height - 1 - static_cast<int>(p.y);
        return canvas->Read().at(static_cast<size_t>(row * canvas->width + static_cast<int>(p.x))) & 0xFFFFFF;
    }
    static int Apart(uint32_t a, uint32_t b) {  // in the channel that differs most
        int most = 0;
        for (int shift : {0, 8, 16, 24}) most = std::max(most, std::abs(int(a >> shift & 255) - int(b >> shift & 255)));
        return most;
    }
    struct Spot {
        Vector2 world;
        // Written without alpha: At clears the top byte and Apart compares that byte too, so
        // 0xFFFF0000 would count as 255 apart from a perfect red.
        uint32_t color;
    };
    static void ExpectColors(const std::vector<Spot>& spots, const std::string& what = "", int tolerance = 2) {
        Shared<Texture> canvas = Drawn();
        for (auto [world, color] : spots)
            EXPECT_LE(Apart(At(canvas, world), color), tolerance)
                << what << " at " << world.x << ", " << world.y << ": " << std::hex << At(canvas, world);
    }

    // Red and green above, blue and white below.
    static Shared<Texture> Quarters(int side = 100) {
        Texture::Pixels pixels;
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x) {
                bool left = x < side / 2;
                // Pixels are 0xAARRGGBB, row after row from the top. With an odd side the left and
                // upper parts get the smaller half: 5 splits into 2 and 3.
                pixels.push_back(y < side / 2 ? (left ? 0xFFFF0000 : 0xFF00FF00) : (left ? 0xFF0000FF : 0xFFFFFFFF));
            }
        return Shared<Texture>::Make(side, side, std::move(pixels));
    }
};
