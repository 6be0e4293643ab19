#pragma once

NAMED_ENUM(VScrollEnd, TOP, BOTTOM)
template <> const engine::Codec& engine::codec<VScrollEnd>();

// The scroll view beside it begins at one of its ends. No screen has one yet.
class VScrollViewDefault : public Component {
public:
    using Pos = VScrollEnd;
    PROP(Pos, defaultPos) = Pos::TOP;

private:
    void Wake() override;
    void Start() override;
    Routine HoldDefaultPos();
};
