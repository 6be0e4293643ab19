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

// Empty when that name cannot be one of a file.
static std::string pathOfLeft(const std::string& owner) {
    const bool isName = !owner.empty() && owner.find('/') == owner.npos && Files::StaysInside(owner);
    return isName ? pathOfOwn() + ".left-" + owner : "";
}

void VUserDataLogic::GiveUpRecord(const std::string& owner) {
    SaveChanges();      // what this frame has changed belongs to it
    _isSaving = false;  // there is no later time for it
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
    const bool isSaved = ReplaceRecord(hasStayed ? *stayed : ifNoneStayed);
    if (!hasStayed && !ifNoneStayed.GetUserId().empty()) NoteAsSeenInCloud(*userData());  // it is no news at the login
    if (hasStayed && isSaved && Files::Flush()) Files::Delete(left);
}

// Between the one record and the other there is no save, only those that stay for their owners.
void VUserDataLogic::EndBrokenChange(bool isSignedIn) {
    const std::string left = pathOfLeft(isSignedIn ? Preferences.GetString(KEY_LAST_PLAYER) : Guest);
    if (Files::IsMissing(pathOfOwn()) && Files::Exists(left)) Files::Rename(left, pathOfOwn());
}

void VUserDataLogic::ReadOver(const Json& save) {
    const ReplacingRecords replacing;
    userData()->FromJson(save);
}

bool VUserDataLogic::ReplaceRecord(const VUserData& by) {
    const Json save = ToJson(by);
    ++SamePlayer::_records;
    OwnPreferences::GiveTo(by.GetUserId());
    ReadOver(save);
    EndsWithPlayer::BeginAnew();
    Send<GameEvents::AnotherPlayer>();
    userData()->Load(save);
    return SaveToLocal();
}
