#include "game/account/login/VServerCommandLogic.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/room/VRoomView.h"
#include "game/runtime/VGameRuntime.h"

LOGIC(VServerCommandLogic, 40);

static bool isDone(const std::string& id) { return VGameRuntime::UserData()->IsPassCommandId(id); }

void VServerCommandLogic::On(GameEvents::ServerDebugCommand& e) {  // "id,command,..."
    _delayCommands.clear();
    _commandedAccount = VGameNetwork::uid();
    for (auto& text : e.commands) {
        auto parts = Split(text, ',');
        if (parts.size() >= 2 && !parts[0].empty() && !parts[1].empty()) _delayCommands.push_back({parts[0], parts[1]});
    }
}

void VServerCommandLogic::HandleCommands() {
    if (std::exchange(_recordMergeResult, VRecordMergeResult::None) == VRecordMergeResult::None) return;
    const auto commands = std::exchange(_delayCommands, {});
    if (VGameRuntime::UserData()->GetUserId() != _commandedAccount) return;  // he has left before it was settled
    constexpr double betweenCommands = 1.5;
    double seconds = 0;
    for (auto& command : commands) {
        if (isDone(command.Id)) continue;
        seconds += betweenCommands;
        Repeat(seconds, [command, same = SamePlayer()] {
            if (same) HandleCommandData(command);
            return true;  // once is enough
        });
    }
}

// Opens every room, and gives the coins to furnish them.
static void unlockRooms() {
    const Hold furnishing = VRoomView::FurnishingForTesters();
    for (auto room : VTableManager::GetRoom().entries)
        VGameRuntime::UserData()->ownedHouses->forceUnlockRoom(room->Id, false, false);
    furnishing.End();
    Send<GameEvents::OperationRoomInDebug>();
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::COIN, 300000, "tool"));
}

// Starts the player's game anew.
static void clearUserData() {
    auto user = VGameRuntime::UserData();
    auto fresh = user->CloneNewPlayerData();
    for (const std::string& id : user->PassCommandIds()) fresh->SetPassCommandId(id);
    Send<GameEvents::UserDataLoadForceEnterHome>();
    Send(GameEvents::StoryForceFinishAll::Create(true));
    Send<GameEvents::FteForceFinishAll>();
    const Json anew = ToJson(*fresh);
    VUserDataLogic::ReadOver(anew);
    user->Load(anew);
}

void VServerCommandLogic::HandleCommandData(const CommandData& command) {
    if (isDone(command.Id)) return;
    Log::Info("HandleCommandData id:{0} cmd:{1}", command.Id, command.Cmd);
    if (command.Cmd == "test" || command.Cmd == "54447160_qk_ffwcwd")  // the server has two names for it
        unlockRooms();
    else if (command.Cmd == "clearUserData")
        clearUserData();
    else
        return;  // a newer version may know it
    VGameRuntime::UserData()->SetPassCommandId(command.Id);
}
