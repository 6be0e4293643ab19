// A counter or button at the edge of the screen, which slides out towards its side and back in.
#pragma once
#include "game/runtime/VComponentBase.h"

NAMED_ENUM(VScreenSide, top, bottom, left, right)
template <> const engine::Codec& engine::codec<VScreenSide>();

class VMainDialogUiElement : public VComponentBase {
public:
    using Position = VScreenSide;
    static constexpr float DURATION = 0.405f, POSITION_DELTA = 500;
    // After a popup the counters that it showed itself come back in place, just as the others have slid in.
    static constexpr double RETURN_TIME = 0.403;

    PROP(Position, uiPosition) = Position::top;
    PROP(std::string, visibleAnimationName);  // clips that take the place of the slides
    PROP(std::string, invisibleAnimationName);

    void actImmediately(bool visible);
    void actVisually(bool visible);
    bool moved() const { return m_moved; }  // out, or on its way there

    void AssignHelper() { updateOriginLocalPosition(object->position); }  // where it stands now is its place
    void updateOriginLocalPosition(Vector3 position) { m_originalLocalPosition = position; }

    using VComponentBase::PlayAnimation;
    void SwitchOn();  // and stays on, although SwitchOffAfterSlide was asked before
    void SwitchOffAfterSlide();

    float duration() const { return DURATION; }  // nobody asks for it yet

private:
    void Wake() override { originalLocalPosition(); }
    void Removed() override;
    Vector3 originalLocalPosition();
    Vector3 targetLocalPosition();  // out of sight

    std::optional<Vector3> m_originalLocalPosition;
    bool m_moved = false;
    RoutineHandle _switchOff;
};
