// A player at home: the demo's tables, the logics of the player and of the home, and the real home screen.
//
//   struct MyFeature : AtHome {
//       MyFeature() { AddLogic<VMyLogic>(); Enter(); }
//   };
#pragma once
#include "game/home/logic/VGameHomeLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/LivePlayer.h"

struct AtHome : LivePlayer {
    AtHome();                                      // he is at level 5, and has not entered yet
    void ReachLevel(int level);                    // below 2 he is a new player, with the light home screen
    static void Enter();                           // as after a load; then the dialogs have appeared
    static void GoHome();                          // as from a level, until the room stands
    void Restart();                                // the app is killed, and starts again from its file
    void HearTips();                               // Heard() then has their texts
    template <class Logic> Ref<Logic> AddLogic();  // where GetLogic finds it; Restart makes it anew

    VOwnedHousesData& Houses() const { return *user->ownedHouses; }
    Ref<VRoomData> Room() const { return Houses().currentRoom(); }
    Ref<VFurnitureGroupData> Group(int id) const { return Houses().GetFurGroupDataById(id); }
    Ref<VFurnitureGroupView> ViewOf(int groupId) const { return home->GetFurnitureGroupViewForId(groupId); }
    int ShownRoomId() const;  // 0: none
    static std::string Top();

    Ref<VGameHomeLogic> home;

private:
    struct Registry : VGameRuntimeBase<VGameRuntime> {
        using VGameRuntimeBase::_logics;
    };
    List<Function<void()>> _logicMakers;
};

template <class Logic> Ref<Logic> AtHome::AddLogic() {
    _logicMakers.push_back([this] { Registry::_logics[&engine::typeOf<Logic>()] = Add<Logic>(); });
    _logicMakers.back()();
    return VGameRuntime::GetLogic<Logic>();
}
