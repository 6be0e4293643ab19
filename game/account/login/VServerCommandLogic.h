// What the people behind the server do to single players: they come with the login, and wait until it is settled which
// save counts. Each is done once.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/runtime/VLogicBase.h"

class VServerCommandLogic : public VLogicBase {
    ON(GameEvents::ServerDebugCommand, e);
    ON(GameEvents::UserLoadRemote, e) { _recordMergeResult = e.userChoice; }
    ON(GameEvents::ClearRoomCache) { HandleCommands(); }
    // When the server's save counts, its home is entered only after this, and clears the rooms.
    ON(GameEvents::LoginFinished) {
        if (_recordMergeResult == VRecordMergeResult::UseLocal) HandleCommands();
    }

    struct CommandData {
        std::string Id, Cmd;
    };
    void HandleCommands();
    static void HandleCommandData(const CommandData& command);
    List<CommandData> _delayCommands;  // they wait until it is settled which save counts
    std::string _commandedAccount;     // the player for whom the commands have come
    VRecordMergeResult _recordMergeResult = VRecordMergeResult::None;
};
