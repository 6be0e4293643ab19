#include <cstring>
#include <limits>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/playerdata/VXOREncryption.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

using Scrambler = VXOREncryption::EncryptorDecryptor;

static const std::string byteOrderMark = "\xEF\xBB\xBF";

std::string VUserDataLogic::localFilePath() { return Files::DataFolder() + "/userData"; }
static std::string debugFilePath() { return Files::DataFolder() + "/debugUserData"; }

static bool write(const std::string& path, const VUserData& user) {
    static std::string text, file;  // keep their memory: fresh megabytes cost as much as filling them
    JsonWriter to(std::move(text));
    to.Open('{');
    user.ToJson(to);
    to.Close('}');
    text = to.Finish();
    file = byteOrderMark;
    Scrambler::Append(file, text);
    bool written = Files::WriteBehind(path, file);
    if (written) Log::Info("save user data!");
    return written;
}

static std::string read(const std::string& path) {
    if (auto text = Files::Read(path)) return *text;
    throw Error("cannot read " + path);
}
static std::string_view withoutMark(std::string_view text) {
    return text.starts_with(byteOrderMark) ? text.substr(byteOrderMark.size()) : text;
}
static std::string unscrambled(std::string_view text) { return Scrambler::EncryptDecrypt(withoutMark(text)); }

// ---- the save ----

bool VUserDataLogic::SaveToLocal() {
    auto user = VUserData::Current();
    std::string id = VUserData::GetClientId();
    if (user->MinSupportVersion > VGameConfig::MinSupportVersion || id.empty()) return false;
    user->SetRencentLocalStableTime(StableTime::Now());
    return write(localFilePath() + id, *user);
}

bool VUserDataLogic::SaveForGood() {
    auto user = VUserData::Current();
    if (user->ShouldNotifyDataChange()) user->DoNotifyDataChange();  // with a new version, or the cloud's copy may win
    return SaveToLocal() && Files::Flush();
}

Json VUserDataLogic::ParseSave(std::string_view fileText) {
    Json save;
    if (TryParseJson(unscrambled(fileText), save) && VUserData::IsCompleteJson(save)) return save;
    Log::Error("Maybe got an older data?");  // those were not scrambled
    if (!TryParseJson(withoutMark(fileText), save)) throw Error("the save is no JSON");
    Log::Error("Older data decrypted.");
    if (!VUserData::IsCompleteJson(save)) throw Error("the save was cut off");
    return save;
}

static int versionIn(const Json& save, const char* key) {
    int version = 0;
    auto value = save.find(key);
    if (value != save.end()) TryParse(value->is_string() ? value->get<std::string>() : value->dump(), version);
    return version;
}

void VUserDataLogic::KeepFromDisk(VUserData& user) { user.MinSupportVersion = std::numeric_limits<int>::max(); }

// The file stays as it is, and no later save is written over it.
static LocalSaveState leaveAlone(VUserData& user, LocalSaveState why) {
    VUserDataLogic::KeepFromDisk(user);
    return why;
}

static LocalSaveState giveUp(VUserData& user, const std::string& path, const Json& save) {
    bool isNewer = save.is_object() && (versionIn(save, "_minSupportVersion") > VGameConfig::MinSupportVersion ||
                                        versionIn(save, "_maxPlayerLoginVersion") > VGameConfig::NativeVersion);
    if (isNewer) return leaveAlone(user, LocalSaveState::TooNew);
    if (!Files::KeepAside(path)) return leaveAlone(user, LocalSaveState::Unreadable);
    return LocalSaveState::Usable;
}

static void afterLoading(VUserData& user, const Json& save) {
    if (user.GetLevel() >= 2 && user.ownedHouses->FurnitureOwnedCount() == 0) {
        VGameRuntime::NoteUserDataException();
        Send(GameEvents::UserProfileExceptionGot::Create(true, PrintJson(save)));
    }
    CompareWithCloudNotes(user);
    VUserDataLogic::PostUserDataLoaded(user);
}

LocalSaveState VUserDataLogic::LoadFromLocal(VUserData& user) {
    Log::Info("DelayDiff: LoadFromLocal, {0}", Clock::realTime - VGameRuntime::appStartTime());
    std::string path = localFilePath() + VUserData::GetClientId();
    if (Files::IsMissing(path)) {
        Log::Info("a new player: there is no save");
        return LocalSaveState::Usable;
    }
    std::optional<std::string> text = Files::Read(path);
    if (!text) {
        Log::Error("Load local userdata error: cannot read it: {0}", std::string(std::strerror(errno)));
        return leaveAlone(user, LocalSaveState::Unreadable);
    }
    Json save;
    bool isLoaded = false;
    try {
        if (!withoutMark(*text).empty()) {
            save = ParseSave(*text);
            user.Load(save);
            isLoaded = true;
            afterLoading(user, save);
        }
        Log::Info("Load local userdata success");
    } catch (const std::exception& e) {
        Log::Error("Load local userdata error: {0}", e.what());
        if (!isLoaded) return giveUp(user, path, save);
    }
    return LocalSaveState::Usable;
}

// The start has read it, and each change since was saved: what is left is that the logics, which have woken meanwhile,
// hear of it. The home is entered on that, so a new player is loaded too.
void VUserDataLogic::On(GameEvents::LoadLocalUserData&) {
    if (Files::Size(localFilePath() + VUserData::GetClientId()) <= std::ssize(byteOrderMark)) SaveToLocal();
    if (VGameRuntime::UserDataExceptionGot())
        Send(GameEvents::UserProfileExceptionGot::Create(true, userData()->ToJsonString()));
    userData()->LoadedEvent();
}

// ---- a second one, for testers ----

bool VUserDataLogic::SaveForDebug() {
    std::string id = VUserData::GetClientId();
    if (id.empty()) return false;
    auto user = VUserData::Current();
    user->NotifyDataChange();
    return write(debugFilePath() + id, *user);
}

void VUserDataLogic::LoadForDebug() {
    try {
        std::string text = unscrambled(read(debugFilePath() + VUserData::GetClientId()));
        Json save;
        if (!text.empty() && (!TryParseJson(text, save) || !VUserData::IsCompleteJson(save)))
            Log::Error("user data json in uncompleted");
        else if (!text.empty()) {
            auto user = VUserData::Current();
            VUserVersionMap versions = *user->versionMap;  // the snapshot says nothing about the server's copy
            user->Load(save);
            *user->versionMap = versions;
            PostUserDataLoaded(*user);
        }
        Log::Info("Load debug userdata success");
    } catch (const std::exception& e) {
        Log::Error("Load debug userdata error: {0}", e.what());
    }
}
