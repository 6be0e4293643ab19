// Objects of large templates, made before somebody needs them: the frame that does has only to wake one.
//
//   Spares::Keep("Dialogs/Main_Dialog");          from now on one stands ready, and another one soon after it was taken
//
// Nobody meets a spare: it is outside the world and has not woken. Whoever instantiates that template gets it.
#pragma once
#include "engine/scene/SceneObject.h"

class Spares {
public:
    static void Keep(const std::string& templateName);  // one whose class it names, or that is registered for its name
    static void KeepNoLonger(const std::string& templateName);

    static Ref<SceneObject> Take(const std::string& templateName, const engine::TemplateNode& compiled);  // or none

private:
    struct All;
};
