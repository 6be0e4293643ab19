/*
 * Paints a layer, chosen by its name, onto a sheet that the caller provides. DrawLayer hands the
 * sheet to one helper or, for an unknown name, logs an error and leaves it as it was. The shapes
 * are laid out around the point 128, 128, so they expect a sheet of 256 by 256.
 */
#include "engine/view/paint/Layers.h"

#include "engine/core/Log.h"

namespace paint {
namespace {
void stripes(Sheet& s, bool upright) {
    for (int i = -1; i <= 1; ++i) {
        // Middles at 80, 142 and 204. The outer stripes bend opposite ways, by 6.4 pixels at the
        // sheet's edge, and the middle one stays straight.
        float middle = 128 + 14 + static_cast<float>(i) * 62, bend = static_cast<float>(i) * 0.05f / 128;
        s.Shape(
            s.Area(),
            [=](float x, float y) {
                float across = upright ? x : y, along = (upright ? y : x) - 128;
                return std::fabs(across - (upright ? 1 : -1) * bend * along * along - middle) - 13;
            },
            [](float, float, float) { return Hex(0xFFFFFF, 0.8f); });
    }
}
void rainbow(Sheet& s) {
    s.Each(s.Area(), [&](int x, int y, float px, float py) {
        float turn = std::atan2(py - 128, px - 128);
        // Shifts of about a third of a turn, 2.1, let red, green and blue peak in turn around the
        // centre.
        auto wave = [&](float shift) { return 0.5f + 0.5f * std::cos(turn - shift); };
        s.Put(x, y, {wave(0), wave(2.1f), wave(-2.1f), 0.55f});
    });
}
void ice(Sheet& s) {  // clear in the middle: what is frozen must be recognised
    s.RoundBox({6, 6, 244, 244}, 46, [](float x, float y, float d) {
        float t = (x + y) / 512;
        Color c = Mix(Mix(Hex(0xC9F1FF, 0.4f), Hex(0x58B4F2, 0.4f), t), Hex(0x3FA2EA, 0.85f), 0.8f * Ease(-34, -12, d));
        c = Mix(c, Hex(0xFFFFFF, 0.98f), Ease(-17, -9, d) * (1 - 0.45f * t));
        float beam = std::fabs(std::fmod(x + y * 0.55f + 900, 256) - 74);
        // One broad beam, with a thin one 30 pixels to either side of its middle.
        return Mix(c, Hex(0xFFFFFF, 0.8f),
                   0.5f * (1 - Ease(14, 17, beam)) + 0.35f * (1 - Ease(4, 6, std::fabs(beam - 30))));
    });
    static const std::vector<Vector2> cracks[] = {{{196, 20}, {172, 62}, {190, 92}, {160, 128}},
                                                  {{172, 62}, {140, 74}},
                                                  {{30, 190}, {70, 178}, {92, 204}, {130, 196}},
                                                  {{92, 204}, {84, 236}}};
    for (auto& crack : cracks)
        for (size_t i = 1; i < crack.size(); ++i) {
            // The blue line, 3 pixels lower, goes first so that the white one on top looks cut
            // into the ice.
            s.Line(crack[i - 1] + Vector2{0, 3}, crack[i] + Vector2{0, 3}, 4.4f, Hex(0x3C93CF, 0.45f));
            s.Line(crack[i - 1], crack[i], 4.4f, Hex(0xFFFFFF, 0.95f));
        }
}
void ring(Sheet& s) {  // around a portrait; grey, to be tinted
    constexpr float middle = 114, half = 13;
    auto across = [](float x, float y) { return std::hypot(x - 128, y - 128) - middle; };
    s.Shape(
        s.Area(), [=](float x, float y) { return std::fabs(across(x, y)) - half; },
        [=](float x, float y, float d) {
            // Positive on the outer half of the band above the centre and on the inner half below
            // it, so light from above makes the ring look round.
            float facesUp = across(x, y) / half * (128 - y) / middle;
            Color round = Mix(Hex(0x8C8C8C), Hex(0xF2F2F2), Ease(-1, 0.9f, facesUp));
            return Mix(round, Hex(0x606060), 0.8f * Ease(-3.5f, -1, d));
        });
}
}  // namespace

void DrawLayer(Sheet& s, const std::string& what) {
    if (what == "stripesH" || what == "stripesV") return stripes(s, what.back() == 'V');
    if (what == "rainbow") return rainbow(s);
    if (what == "ice") return ice(s);
    if (what == "ring") return ring(s);
    if (what == "disc") return s.Ellipse({12, 12, 232, 232}, Hex(0xF0F0F0), Hex(0xBEBEBE));
    Log::Error("pictures.json: nobody can draw {0}", what);
}
}  // namespace paint
