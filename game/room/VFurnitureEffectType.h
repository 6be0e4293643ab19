// On the root of a furniture's art: how it enters, and how it breathes while it is selected.
#pragma once

NAMED_ENUM(VFurEffectType, None, Shining, Bounce, Floor, Wall, Rug, DecoWall, BigFurniture, Window, CustomAnimation,
           FirstTime)
template <> const engine::Codec& engine::codec<VFurEffectType>();

class VFurnitureEffectType : public Component {
public:
    using VFurEffectType = ::VFurEffectType;
    static constexpr float UsualBegin = 0.42f, UsualEnd = 0.58f;  // 0.5 leaves the colours as they are

    static bool IsOnFloor(VFurEffectType type) { return type == VFurEffectType::Floor || type == VFurEffectType::Rug; }
    static bool IsOnWall(VFurEffectType type) {
        return type == VFurEffectType::Wall || type == VFurEffectType::DecoWall;
    }
    static bool IsFlat(VFurEffectType type) { return IsOnFloor(type) || IsOnWall(type); }  // it is unrolled
    bool IsFlat() const { return IsFlat(effectType); }

    PROP(VFurEffectType, effectType) = VFurEffectType::Shining;
    PROP(float, highlightBeginFactor) = UsualBegin;
    PROP(float, highlightEndFactor) = UsualEnd;
    PROP(float, highlightFactorForUnfold) = 1.15f;  // how strong the burst of a new look is
    PROP(Color, colorForUnfold);                    // the colour of that burst
};
