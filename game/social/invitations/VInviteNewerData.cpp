#include "game/social/invitations/VInviteNewerData.h"

#include "engine/data/Codec.h"
#include "game/social/invitations/VInviteNewerHelper.h"

VInviteNewerData::VInviteNewerData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VInviteNewerData::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    if (_biFriNumScore > 0 && BiInviteNewerScore < 1) BiInviteNewerScore = _biFriNumScore;
}

void VInviteNewerData::Open(int eventId, const std::string& inviteId, int uniqueId, bool isNew) {
    _state = NameOf(State::OPEN);
    _eventId = eventId;
    _inviteId = inviteId;
    NotifyDataChange();
    if (!isNew) return;
    _uniqueId = uniqueId;
    _canReturnPlayer = false;
    _lastClaimedReward = _biFriNumScore = 0;
    _procRewards.clear();
    _useFailCodes.clear();
    _askedChests.clear();
    // FinishRoom and ReturnPlayerLogin stay: what he has done once counts in each later period too.
    for (auto flag : {&Poped, &InviteCodeInput, &ReturnPlayer}) *flag = false;
    for (auto score :
         {&InvitedScores, &BiFriDecorationScore, &BiFriLoginScore, &BiInviteNewerScore, &BiInviteReturnScore})
        *score = 0;
    InvitedUserIds = List<std::string>();
    if (VInviteNewerHelper::IsTaskMode()) QuestData.Init();
}

void VInviteNewerData::Close() {
    _state = NameOf(State::END);
    NotifyDataChange();
}

void VInviteNewerData::SetPlayerType(PlayerTypeEnum type) {
    _playerType = NameOf(type);
    NotifyDataChange();
}

void VInviteNewerData::ReturnToTheGame() {
    if (std::exchange(_canReturnPlayer, true)) return;
    NotifyDataChange();
    if (!IsBeginner()) QuestData.BeginWindow();
}

void VInviteNewerData::AddUseFailCode(const std::string& code) {
    if (_useFailCodes.Contains(code)) return;
    _useFailCodes.push_back(code);
    NotifyDataChange();
}

void VInviteNewerData::RemoveUseFailCode(const std::string& code) {
    if (_useFailCodes.Remove(code)) NotifyDataChange();
}

bool VInviteNewerData::HasAskedFor(const List<int>& chests) const {
    return std::ranges::any_of(chests, [this](int chest) { return _askedChests.Contains(chest); });
}

void VInviteNewerData::NoteAsked(const List<int>& chests) {
    for (int chest : chests)
        if (!_askedChests.Contains(chest)) _askedChests.push_back(chest);
    NotifyDataChange();
}

void VInviteNewerData::ForgetAsked(const List<int>& chests) {
    for (int chest : chests) _askedChests.Remove(chest);
    NotifyDataChange();
}

void VInviteNewerData::ReceiveProcReward(int index) {
    if (IsProcRewardClaimd(index)) return;
    _procRewards.push_back(index);
    _lastClaimedReward = index;
    NotifyDataChange();
}
