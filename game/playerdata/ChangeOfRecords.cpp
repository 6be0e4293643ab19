// The record of one account makes room for that of another.
#include "engine/data/Json.h"
#include "engine/data/Replacing.h"
#include "engine/io/Files.h"
#include "game/playerdata/VUserDataLogic.h"

void VUserDataLogic::GiveUpRecord() {
    LateFrame();  // what this frame has changed belongs to it
    bool isInTheCloud = _isLoginFinished && !_isProcessingConflict && !_isUserDataDirty && !_isSaving;
    _isSaving = false;  // there is no later time for the next one
    if (isCloudSaveDue()) saveToServer();
    ResetLoginFinishState();
    std::string path = localFilePath() + VUserData::GetClientId();
    if (isInTheCloud)
        Files::Delete(path);
    else
        Files::KeepAside(path, "left");
}

void VUserDataLogic::ReplaceRecord(const VUserData& by) {
    Json save = ToJson(by);
    {
        ReplacingRecords replacing;
        userData()->FromJson(save);
    }
    userData()->Load(save);  // outside that scope: its listeners read records of their own
    SaveToLocal();
}
