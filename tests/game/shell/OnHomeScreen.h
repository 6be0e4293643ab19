// A player on the home screen, with the back key, the queue of dialogs, tips and the buttons of features.
#pragma once
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/home/AtHome.h"

struct OnHomeScreen : AtHome {
    OnHomeScreen();
    void Enter(int level = 12);  // level 1 has the plain home screen
    static void EnterRoom();     // comes anew into the room where he is

    // ---- parts of the top dialog ----
    static Ref<SceneObject> Node(const std::string& name);
    static Ref<SceneObject> ButtonOf(const std::string& handler);  // raises an error when none is in view
    static Ref<SceneObject> CloseButton();                         // the cross
    static bool IsInView(const Ref<SceneObject>& node);            // active, and within the screen

    // Tap and Back use a finger and the key, and then give all that follows its time.
    static void Tap(const Ref<SceneObject>& node);
    static void Tap(const std::string& handler) { Tap(ButtonOf(handler)); }
    static void Back();
    static void Settle() { World::Run(1); }
    static void LookAt(const std::string& shotName);  // takes a picture of the top dialog, which must be usable
    template <class Dialog = VGameDialogBase> static Ref<Dialog> Open(const std::string& name) {
        return VUIManager::PushDialog<Dialog>(name);
    }
    void HearLevels();
};
