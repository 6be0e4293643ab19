// Objects of large templates, made before somebody needs them: the frame that does has only to wake one.
//
//   Spares::Keep("home", {"Dialogs/Main_Dialog", ...});      in place of what was kept for the home before
//
// From then on one of each stands ready, and another one soon after it was taken. Nobody meets a spare: it is outside
// the world and has not woken. Whoever instantiates that template gets it.
#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
Ref<SceneObject> makeSpare(const std::string& templateName);  // Template.cpp: like any new object, but it sleeps
}

class Spares {
public:
    // Of templates whose class they name themselves, or that is registered for their name. Missing ones are left out.
    static void Keep(const std::string& purpose, const List<std::string>& templateNames);

    // All templates below these folders of the content are compiled when no spare is missing.
    static void CompileAhead(const List<std::string>& folders);

    static Function<bool()> isCalm;  // whether this frame has time: asked before each piece

    // The one that stands ready, if it was made from this template as it is now.
    static Ref<SceneObject> Take(const std::string& templateName, const engine::TemplateNode& compiled);

private:
    struct All;
};
