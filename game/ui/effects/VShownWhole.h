// Keeps its object unseen until the pictures on it are painted: otherwise a dialog that opens for the first time would
// show its words before what they are written on.
#pragma once
#include "engine/view/Surroundings.h"

class VShownWhole : public Surrounding {
public:
    // For so many seconds at most. Nothing happens when all is there, as it mostly is.
    static void Begin(const Ref<SceneObject>& dialog, double patience);
    void WhenShown(Action action);  // at once, when it is
    static bool IsPainted(const Ref<SceneObject>& object);

    static constexpr float unseen = 0.001f;  // it is still drawn, which orders its pictures

private:
    void Change(Surroundings& s) const override { s.alpha *= _alpha; }
    void LateFrame() override;
    bool missesNothing();

    float _alpha = unseen;
    double _latest = 0;
    int64_t _begun = 0;
    bool _hasStarted = false;
    Action _whenShown;
};
