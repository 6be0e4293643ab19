// A player in the demo's living room, with coins for all of it, who does everything with a finger.
#pragma once
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "tests/Looks.h"
#include "tests/game/home/AtHome.h"

struct InARoom : AtHome {
    static constexpr int Sofa = 101, Plant = 102, Wall = 109, Floor = 110, Rug = 112, Cat = 108;

    InARoom();
    void EnterWith(int furnishedGroups);

    static Ref<VRoomView> View() { return World::Find<VRoomView>(); }
    static Ref<VDecorationSelectPanel> Looks() { return World::Find<VDecorationSelectPanel>(); }
    static Ref<SceneObject> IconOf(int groupId);
    static void Touch(const Ref<SceneObject>& node, double thenWait = 0.5);
    static void TouchButton(const std::string& handler, double thenWait = 0.5);  // the front one that is shown
    static bool WaitFor(const std::string& dialogName, double seconds = 15);     // until it is on top
    static void LookAtTop(const std::string& shotName);

    static void Buy(int groupId);  // then its first look is on trial
    static void TryLook(int look) { Touch(Looks()->NodeOf(look)->object); }
};
