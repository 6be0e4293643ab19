// Chooses between the save of this device and the server's, or lets the player choose.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/runtime/Singleton.h"

class VUserData;

class VAccountManager : public Singleton<VAccountManager> {
public:
    bool ParseServerFile(const Json& file);  // false when it cannot be read; null is a new player
    VRecordMergeResult Compare() const;      // what DiffLocalRemoteData will decide
    void DiffLocalRemoteData();
    void DealMergeCheckResult(VRecordMergeResult result);
    void ProcessUserChoice(VRecordMergeResult choice);

    Own<VUserData> userDataServer;
    VRecordMergeResult lastTimeMergeResult = VRecordMergeResult::None;

    // Stories and tutorials wait while the record may still be replaced.
    bool IsDataUnstable() const;

    // What the login's reply said, until the login is finished.
    int LastTimeLoginABTestGroupId = -1;
    bool LastTimeLoginABTestOverride = false;
};
