// Marks a circle or a ring around an object, in the object's own x-z plane, for who places things in a template.
#pragma once
#include "game/runtime/VBehaviourBase.h"

class MarkerCircle : public VelSDK::VBehaviourBase {
public:
    PROP(int, type) = 0;  // 0: a circle; any other: a ring of two
    PROP(float, m_Radius) = 1;
    PROP(float, m_Theta) = 0.1f;  // between two points, in radians
    PROP(Color, m_Color) = Color { 0, 1, 0, 1 };
    PROP(float, m_inR) = 0;
    PROP(float, m_outR) = 0;

private:
    void Frame() override;
    void DrawCicle(float radius) const;
};
