// Marks an effect of the board. There are many names and few looks: content/Match3/Effects/names.json gives most names
// a template of the folder FX, and what to put into it. The others are templates themselves.
//
//   "fx_sand1": {"look": "Shatter", "sprite": "fx_chip", "color": "sand", "size": 1.2}
//
// The sprite goes to the nodes whose names begin with "subject", the colour of the theme to those that end in "Tinted".
#pragma once
#include "engine/motion/Tween.h"

namespace VMatch3 {
class VEraseEffect : public Component {
public:
    static Ref<SceneObject> Make(const std::string& name, const Ref<SceneObject>& parent);  // none for an unknown name
    static List<std::string> Names();                                                       // those in names.json

    void Tint(const std::string& themeColor);
    void TintAsPiece(int color);  // 1 to 6; any other is golden

private:
    void Dress(const Json& entry);
};

// The light on a cell that was hit, or that a hint means.
class VEraseCellFlash : public Component {
public:
    PROP(float, flashTime) = 0.5f;
    PROP(float, alphaStart) = 1;

    void Flash();
    void Hint(float duration);

private:
    void Wake() override;
    void Disabled() override { _tween.Kill(); }
    void Darken();

    Ref<Renderer> _light;
    Tween _tween;
};
}  // namespace VMatch3
