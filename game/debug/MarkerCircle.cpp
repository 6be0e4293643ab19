#include "game/debug/MarkerCircle.h"

#include "game/debug/VDebugDraw.h"

TYPE_NAME(MarkerCircle, "MarkerCircle");

void MarkerCircle::Frame() {
    m_Theta = std::max(m_Theta, 0.0001f);
    if (type == 0) return DrawCicle(m_Radius);
    DrawCicle(m_inR);
    DrawCicle(m_outR);
}

void MarkerCircle::DrawCicle(float radius) const {
    const Matrix world = object->World();
    const Vector3 first = world * Vector3{radius, 0, 0};
    Vector3 last = first;
    for (float angle = m_Theta; angle < 2 * std::numbers::pi_v<float>; angle += m_Theta) {
        const Vector3 next = world * Vector3{std::cos(angle) * radius, 0, std::sin(angle) * radius};
        VDebugDraw::DrawLine(last, next, m_Color);
        last = next;
    }
    VDebugDraw::DrawLine(last, first, m_Color);
}
