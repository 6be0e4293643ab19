// The base of the game's components.
#pragma once
#include "engine/motion/Animation.h"
#include "game/runtime/VBehaviourBase.h"

class VComponentBase : public VelSDK::VBehaviourBase {
public:
    static inline float timeScale = 1;  // how fast the board's clock runs

protected:
    // Plays a clip of this object and calls back when it is over; at once when there is no such clip. Answers how
    // many seconds it takes. With a custom time scale it looks as fast as ever, however fast the board's clock runs.
    float PlayAnimation(const std::string& name, Action callback = {}, bool customTimescale = false);
    void StopAllAnimation() { StopObjectAnimation(object); }
    // Plays a clip of another object and calls back when it is over; at once, and answers false, when there is no such
    // clip. Without the object nothing happens.
    bool PlayObjectAnimation(const Ref<SceneObject>& other, const std::string& name, Action callback = {});
    bool StopObjectAnimation(const Ref<SceneObject>& other);

    void SafeDelay(double seconds, Action f);  // Delay, in place of the SafeDelay that still waits
    void DelaySetChildVisibleByName(double seconds, Ref<SceneObject> parent, std::string childName, bool visible);
    // Each button that bears the name of one of our CLICK methods calls it. Not below inactive objects.
    void BindBtns(const Ref<SceneObject>& root);

    static void VLog(const std::string& message);
    static void VError(const std::string& message);
    static void DEBUG_INFO(std::string key, std::string value);  // a line of the debug dialog

private:
    float play(const Ref<SceneObject>& o, const std::string& name, float factor, Action callback);
    RoutineHandle _safeDelay;
};
