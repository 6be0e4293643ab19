// The record of one account makes room for that of another.
#include "engine/data/Json.h"
#include "engine/data/ReplacingRecords.h"
#include "engine/io/Files.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserDataLogic.h"

static std::string pathOfOwn() { return VUserDataLogic::localFilePath() + VUserData::GetClientId(); }

// Empty when the owner's id cannot be part of a file's name.
static std::string pathOfLeft(const std::string& owner) {
    const bool isName = !owner.empty() && owner.find('/') == owner.npos && Files::StaysInside(owner);
    return isName ? pathOfOwn() + ".left-" + owner : "";
}

void VUserDataLogic::GiveUpRecord(const std::string& owner) {
    SaveChanges();      // what this frame has changed belongs to the record that goes
    _isSaving = false;  // its last copy waits for no answer to an earlier one
    if (isCloudSaveDue()) saveToServer();
    VGameNetwork::login.Note(LoginChange::Leave);
    KeepForReturn(owner);
}

void VUserDataLogic::KeepForReturn(const std::string& owner) {
    SaveChanges();
    const std::string left = pathOfLeft(owner);
    if (left.empty() || !Files::Rename(pathOfOwn(), left)) Files::KeepAside(pathOfOwn(), "left");
}

void VUserDataLogic::TakeUpRecord(const std::string& owner, const VUserData& ifNoneStayed) {
    const std::string left = pathOfLeft(owner);
    const std::optional<std::string> text = left.empty() ? std::nullopt : Files::Read(left);
    auto stayed = Own<VUserData>::Make();
    const bool hasStayed = text && engine::guard("the record that was left", [&] {
        VUserData::OnlyLook look;
        stayed->FromJson(ParseSave(*text));
        CompareWithCloudNotes(*stayed);
    });
    // Moved at once: a copy that a kill left behind would come back to the next guest.
    if (hasStayed) Files::Rename(left, pathOfOwn());
    ReplaceRecord(hasStayed ? *stayed : ifNoneStayed);
    if (!hasStayed && !ifNoneStayed.GetUserId().empty()) NoteAsSeenInCloud(*userData());  // it is no news at the login
}

static bool isOnlyBegun(const std::string& path) {
    Json save;
    engine::guard("the save of a broken change", [&] { save = VUserDataLogic::ParseSave(Files::Read(path).value()); });
    return save.is_object() && TextOf(save, "_userId").empty() && IntOf(save, "_finishedLevel") == 0;
}

// A run that ended in the middle of a change leaves no save, only those that stay for their owners; or a new one that
// was only begun, for an account whose login never came through.
void VUserDataLogic::EndBrokenChange(bool isSignedIn) {
    const std::string left = pathOfLeft(isSignedIn ? Preferences.GetString(KEY_LAST_PLAYER) : Guest);
    if (!Files::Exists(left)) return;
    if (Files::IsMissing(pathOfOwn()) || isOnlyBegun(pathOfOwn())) Files::Rename(left, pathOfOwn());
}

void VUserDataLogic::ReadOver(const Json& save) {
    const ReplacingRecords replacing;
    userData()->FromJson(save);
}

void VUserDataLogic::ReplaceRecord(const VUserData& by) {
    const Json save = ToJson(by);
    ++SamePlayer::_records;
    OwnPreferences::GiveTo(by.GetUserId());
    ReadOver(save);  // whoever hears of another player finds his record; Load then tells of it
    EndsWithPlayer::BeginAnew();
    Send<GameEvents::AnotherPlayer>();
    userData()->Load(save);
    SaveToLocal();
}
