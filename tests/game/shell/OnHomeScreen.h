// A player on the home screen, with the back key, the queue of dialogs, tips and the buttons of features.
#pragma once
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/home/AtHome.h"

struct OnHomeScreen : AtHome {
    OnHomeScreen();
    void Enter(int level = 12);  // at level 1 it is the light one
    static void EnterRoom();     // the present one, anew

    static Ref<SceneObject> Node(const std::string& name);         // of the top dialog
    static Ref<SceneObject> ButtonOf(const std::string& handler);  // that is shown there
    static Ref<SceneObject> CloseButton();                         // the cross
    static bool IsInView(const Ref<SceneObject>& node);            // on, and on the screen

    // With a finger or the key; then all that it sets off has its time.
    static void Tap(const Ref<SceneObject>& node);
    static void Tap(const std::string& handler) { Tap(ButtonOf(handler)); }
    static void Back();
    static void Settle() { World::Run(1); }
    static void LookAt(const std::string& shotName);  // at the top dialog
    template <class Dialog = VGameDialogBase> static Ref<Dialog> Open(const std::string& name) {
        return VUIManager::PushDialog<Dialog>(name);
    }
    void HearLevels();
};
