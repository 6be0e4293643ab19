#include "game/account/VAccountManager.h"

#include "engine/data/Json.h"
#include "game/account/choice/VMainDataConfirmDialog.h"
#include "game/account/social/VSocialLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"

using enum VRecordMergeResult;

static bool isOfAnotherAccount(const VUserData& save) {
    return !save.GetUserId().empty() && save.GetUserId() != VGameNetwork::uid;
}

static bool holdsNothing(const VUserData& save) {
    return save.GetFinishedLevel() == 0 && save.ConsumedTransactions.empty();
}

bool VAccountManager::IsDataUnstable() const {
    return VGameNetwork::login.IsChoosing() || VUIManager::FindDialogByName(VMainDataConfirmDialog::TemplateName);
}

bool VAccountManager::ParseServerFile(const Json& file) {
    VUserData::OnlyLook look;
    try {
        userDataServer = Own<VUserData>::Make();
        userDataServer->ownedHouses->addFirstHouse();
        const Json& data = ChildOf(file, "data");
        if (VUserData::IsCompleteJson(data)) {
            userDataServer->FromJson(data);
            userDataServer->versionMap->FromJson(ChildOf(file, "ver_map"));
        }
        return true;
    } catch (const std::exception& error) {
        Log::Error("LoginProcedure >> Load remote data got error! will use local data: {0}", error.what());
        return false;
    }
}

// The versions alone would drop progress unasked in three cases. A record that was begun without a login has counted
// from 0 again. A choice on another device raises this device's version on the server, perhaps beyond what it has
// played. And a choice here does so for the other one, which may play on before it hears of that.
VRecordMergeResult VAccountManager::Compare() const {
    const VUserData& local = *VUserData::Current();
    const VUserData& server = *userDataServer;
    if (!server.versionMap->IsEmpty()) {
        if (isOfAnotherAccount(local)) return UseServer;
        if (local.GetUserId().empty()) {
            if (holdsNothing(local)) return UseServer;
            return holdsNothing(server) ? UseLocal : Conflict;
        }
    }
    if (local.versionMap->GetMergeResult(*server.versionMap) == UseLocal)
        return !server.versionMap->IsEmpty() && VUserDataLogic::HasServerNews() ? Conflict : UseLocal;
    if (!VUserDataLogic::HasUnsentChanges()) return UseServer;
    return VUserDataLogic::HasPlayedOnFromServer() ? UseLocal : Conflict;  // the other was only looked into
}

void VAccountManager::DiffLocalRemoteData() {
    auto local = VUserData::Current();
    const VUserData& server = *userDataServer;
    const VRecordMergeResult result = Compare();
    if (result == UseServer && isOfAnotherAccount(*local)) VUserDataLogic::KeepForReturn(VSocialLogic::OwnerOfRecord());
    if (result == UseLocal) local->versionMap->Outrank(*server.versionMap);
    lastTimeMergeResult = result;
    Send(
        GameEvents::DebugSetValue::Create("user", Format("useRemote: {0} l:{1}/{2} r:{3}/{4}", result, local->processId,
                                                         local->syncId, server.processId, server.syncId)));
    if (result == UseLocal) local->SetUserId(VGameNetwork::uid);  // the server's has it, and a choice is asked again
    if (local->GetUserName().empty()) local->SetUserName(GameUtils::Localization("TID_UI_PLAYER_NAME"));
    DealMergeCheckResult(result);
}

void VAccountManager::DealMergeCheckResult(VRecordMergeResult result) {
    auto local = VUserData::Current();
    if (result == Conflict) {
        VGameNetwork::login.Note(LoginChange::Conflict);
        Send(GameEvents::UserProfilesMergeConflict::Create(local, userDataServer.get()));
        return;
    }
    Log::Info("LoginProcedure >> User Record: {0}", result);
    std::string device = VUserData::GetClientId();
    if (local->versionMap->GetVersion(device) > userDataServer->versionMap->GetVersion(device))
        local->NotifyDataChange();  // what an earlier run played offline goes up now
    Send(GameEvents::UserLoadRemote::Create(result, false));
    Send<GameEvents::UserProfileChosen>();
}

void VAccountManager::ProcessUserChoice(VRecordMergeResult choice) {
    Log::Info("LoginProcedure >> ProcessUserChoice, userChoice: {0}", choice);
    Send(GameEvents::UserLoadRemote::Create(choice, true));
    Send<GameEvents::UserProfileChosen>();
}
