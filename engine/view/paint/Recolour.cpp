#include "engine/view/paint/Recolour.h"

#include "engine/data/Json.h"
#include "engine/view/paint/Shapes.h"

namespace paint {
namespace {
struct Tone {  // lightness, and colour as a direction and strength
    float y, i, q;
    explicit Tone(const Color& c)
        : y(0.299f * c.r + 0.587f * c.g + 0.114f * c.b),
          i(0.596f * c.r - 0.274f * c.g - 0.322f * c.b),
          q(0.211f * c.r - 0.523f * c.g + 0.312f * c.b) {}
    Color Rgb() const {
        return {y + 0.956f * i + 0.621f * q, y - 0.272f * i - 0.647f * q, y - 1.106f * i + 1.703f * q, 1};
    }
    float Hue() const { return std::atan2(q, i); }
};

struct Change {
    float hue, saturation, light, gamma, alpha, amount;
    Color tint;
    float tintLight, onlyHue;
    bool isForOneHue, changesNothing;

    explicit Change(const Json& j)
        : hue(NumberIn(j, "hue", 0) * 3.14159265f / 180),
          saturation(NumberIn(j, "sat", 1)),
          light(NumberIn(j, "light", 1)),
          gamma(NumberIn(j, "gamma", 1)),
          alpha(NumberIn(j, "alpha", 1)),
          amount(j.contains("tint") ? NumberIn(j, "amount", 0.75f) : 0),
          tint(ColorIn(j, "tint")),
          tintLight(Tone(tint).y),
          onlyHue(Tone(ColorIn(j, "only")).Hue()),
          isForOneHue(j.contains("only")),
          changesNothing(hue == 0 && saturation == 1 && light == 1 && gamma == 1 && alpha == 1 && amount == 0) {}

    float tinted(float channel, float y) const {  // light and shade stay: dark is deep in the tint, light is white
        return y < tintLight ? channel * y / tintLight
                             : channel + (1 - channel) * (y - tintLight) / (1.001f - tintLight);
    }
    Color operator()(const Color& old) const {
        Tone was(old), t = was;
        float c = std::cos(hue) * saturation, s = std::sin(hue) * saturation;
        t.i = was.i * c - was.q * s;
        t.q = was.i * s + was.q * c;
        t.y *= light;
        if (gamma != 1) t.y = std::pow(Clamp01(t.y), gamma);
        Color fresh = t.Rgb();
        float y = Clamp01(t.y);
        fresh = Mix(fresh, {tinted(tint.r, y), tinted(tint.g, y), tinted(tint.b, y), 1}, amount);
        if (!isForOneHue) return fresh;
        float away = std::fabs(std::remainder(was.Hue() - onlyHue, 6.2831853f));
        return Mix(old, fresh, (1 - Ease(0.55f, 0.95f, away)) * Ease(0.03f, 0.09f, std::hypot(was.i, was.q)));
    }
    void Apply(Sheet& sheet) const {
        if (changesNothing) return;
        for (Color& p : sheet.pixels) {
            if (p.a <= 0) continue;
            Color c = (*this)({p.r / p.a, p.g / p.a, p.b / p.a, 1});
            float a = p.a * alpha;
            p = {Clamp01(c.r) * a, Clamp01(c.g) * a, Clamp01(c.b) * a, a};
        }
    }
};
}  // namespace

void Recolour(Sheet& sheet, const Json& picture) { Change(picture).Apply(sheet); }
}  // namespace paint
