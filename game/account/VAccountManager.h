// Chooses between the save of this device and the server's, or lets the player choose.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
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

    const Own<VUserData>& userDataServer() const { return _userDataServer; }
    VRecordMergeResult lastTimeMergeResult() const { return _lastTimeMergeResult; }  // None: another record came since

    // Stories and tutorials wait while the record may still be replaced.
    bool IsDataUnstable() const;

    // What the login's reply said, until the login is finished.
    int LastTimeLoginABTestGroupId() const { return _loginABTestGroupId; }
    bool LastTimeLoginABTestOverride() const { return _loginABTestOverride; }
    void NoteLoginABTest(int groupId, bool isOverride) {
        _loginABTestGroupId = groupId;
        _loginABTestOverride = isOverride;
    }

private:
    Own<VUserData> _userDataServer;
    PerPlayer<VRecordMergeResult> _lastTimeMergeResult = VRecordMergeResult::None;
    int _loginABTestGroupId = -1;
    bool _loginABTestOverride = false;
};
