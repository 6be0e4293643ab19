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
    return !save.GetUserId().empty() && save.GetUserId() != VGameNetwork::uid();
}

static bool holdsNothing(const VUserData& save) {
    return save.GetFinishedLevel() == 0 && save.ConsumedTransactions().empty();
}

bool VAccountManager::IsDataUnstable() const {
    return VGameNetwork::login.IsChoosing() || VUIManager::FindDialogByName(VMainDataConfirmDialog::TemplateName);
}

bool VAccountManager::ParseServerFile(const Json& file) {
    VUserData::OnlyLook look;
    try {
        _userDataServer = Own<VUserData>::Make();
        _userDataServer->ownedHouses->addFirstHouse();
        const Json& data = ChildOf(file, "data");
        if (VUserData::IsCompleteJson(data)) {
            _userDataServer->FromJson(data);
            const Json& versions = ChildOf(file, "ver_map");
            if (!versions.empty()) _userDataServer->versionMap->FromJson(versions);  // else the save's own count
        }
        return true;
    } catch (const std::exception& error) {
        Log::Error("LoginProcedure >> Load remote data got error! will use local data: {0}", error.what());
        return false;
    }
}

// ---- which save counts ----

// The save counts that holds play which the other lacks; when both do, the player is asked. The first row of `cases`
// that fits tells how to know. The versions alone would drop progress unasked in three cases: a record that was begun
// without a login has counted from 0 again; a choice on another device raises this device's version on the server,
// perhaps beyond what it has played; and a choice here does so for the other one, which may play on before it hears of
// that.
namespace {
using Question = bool (*)(const VUserData& here, const VUserData& cloud);

bool yes(const VUserData&, const VUserData&) { return true; }
bool no(const VUserData&, const VUserData&) { return false; }
bool cloudIsEmpty(const VUserData&, const VUserData& cloud) {
    return cloud.versionMap->IsEmpty() && holdsNothing(cloud);
}
bool isAnothers(const VUserData& here, const VUserData&) { return isOfAnotherAccount(here); }
bool isNobodysYet(const VUserData& here, const VUserData&) { return here.GetUserId().empty(); }
bool wasPlayedHere(const VUserData& here, const VUserData&) { return !holdsNothing(here); }
bool wasPlayedThere(const VUserData&, const VUserData& cloud) { return !holdsNothing(cloud); }
bool isNoOlder(const VUserData& here, const VUserData& cloud) {
    return here.versionMap->GetMergeResult(*cloud.versionMap) == UseLocal;
}
bool hasUnsent(const VUserData&, const VUserData&) { return VUserDataLogic::HasUnsentChanges(); }
bool cloudHasNews(const VUserData&, const VUserData&) { return VUserDataLogic::HasServerNews(); }
bool isNotContinuedHere(const VUserData&, const VUserData&) { return !VUserDataLogic::HasPlayedOnFromServer(); }

// clang-format off
constexpr struct {
    Question fits, hasNewsHere, hasNewsThere;
} cases[] = {
    // the case         news here        news in the cloud
    {cloudIsEmpty,      yes,             no},
    {isAnothers,        no,              yes},  // it stays on this device for his return
    {isNobodysYet,      wasPlayedHere,   wasPlayedThere},
    {isNoOlder,         yes,             cloudHasNews},
    {yes,               hasUnsent,       isNotContinuedHere},  // the cloud's is newer
};
// clang-format on
}  // namespace

VRecordMergeResult VAccountManager::Compare() const {
    const VUserData& here = *VUserData::Current();
    const VUserData& cloud = *_userDataServer;
    auto fitting = std::ranges::find_if(cases, [&](auto& one) { return one.fits(here, cloud); });
    if (!fitting->hasNewsHere(here, cloud)) return UseServer;
    return fitting->hasNewsThere(here, cloud) ? Conflict : UseLocal;
}

void VAccountManager::DiffLocalRemoteData() {
    auto local = VUserData::Current();
    const VUserData& server = *_userDataServer;
    VRecordMergeResult result = Compare();
    _lastTimeMergeResult = result;
    if (result == UseServer && isOfAnotherAccount(*local)) {  // his own may have stayed here
        VUserDataLogic::KeepForReturn(VSocialLogic::OwnerOfRecord());
        _userDataServer->SetUserId(VGameNetwork::uid());
        VUserDataLogic::TakeUpRecord(VGameNetwork::uid(), server);
        result = Compare();  // not noted: the screens have to follow another record, whatever it says
    }
    if (result == UseLocal) local->versionMap->Outrank(*server.versionMap);
    Send(GameEvents::DebugSetValue::Create(
        "user", Format("useRemote: {0} l:{1}/{2} r:{3}/{4}", result, local->processId(), local->syncId(),
                       server.processId(), server.syncId())));
    // The server's save has the id already. In a conflict this one gets it with the choice, or a restart would not ask.
    if (result == UseLocal) local->SetUserId(VGameNetwork::uid());
    if (local->GetUserName().empty()) local->SetUserName(GameUtils::Localization("TID_UI_PLAYER_NAME"));
    DealMergeCheckResult(result);
}

void VAccountManager::DealMergeCheckResult(VRecordMergeResult result) {
    auto local = VUserData::Current();
    if (result == Conflict) {
        VGameNetwork::login.Note(LoginChange::Conflict);
        Send(GameEvents::UserProfilesMergeConflict::Create(local, _userDataServer.get()));
        return;
    }
    Log::Info("LoginProcedure >> User Record: {0}", result);
    std::string device = VUserData::GetClientId();
    if (local->versionMap->GetVersion(device) > _userDataServer->versionMap->GetVersion(device))
        local->NotifyDataChange();  // what an earlier run played offline goes up now
    Send(GameEvents::UserLoadRemote::Create(result, false));
    Send<GameEvents::UserProfileChosen>();
}

void VAccountManager::ProcessUserChoice(VRecordMergeResult choice) {
    Log::Info("LoginProcedure >> ProcessUserChoice, userChoice: {0}", choice);
    Send(GameEvents::UserLoadRemote::Create(choice, true));
    Send<GameEvents::UserProfileChosen>();
}
