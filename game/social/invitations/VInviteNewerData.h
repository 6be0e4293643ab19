// The player's part in the invitations of a period. Who has invited him reads some of it from his save: those names are
// shared between players.
#pragma once
#include "game/social/SocialTypes.h"
#include "game/social/invitations/VInviteNewerQuestData.h"

class VInviteNewerData : public SaveRecord<VInviteNewerData, OfPlayer> {
public:
    using State = VInviteNewerState;
    MEMBER_ENUM(PlayerTypeEnum, INVALID, BEGINNER, VETERAN)
    explicit VInviteNewerData(Ref<VUserData> userData = nullptr);
    void FromJson(const Json& from);

    // ---- the period ----
    State state() const { return ParseEnum<State>(_state).value_or(State::INVALID); }
    bool IsOpen() const { return state() == State::OPEN; }
    void Open(int eventId, const std::string& inviteId, int uniqueId, bool isNew);
    void Close();
    int EventId() const { return _eventId; }
    int UniqueId() const { return _uniqueId; }                 // the start of the period
    const std::string& InviteId() const { return _inviteId; }  // a row of invite_reward, and the server's name for it

    // ---- who he is ----
    PlayerTypeEnum PlayerType() const {
        return ParseEnum<PlayerTypeEnum>(_playerType).value_or(PlayerTypeEnum::INVALID);
    }
    void SetPlayerType(PlayerTypeEnum type);
    bool IsVeteran() const { return PlayerType() == PlayerTypeEnum::VETERAN; }
    bool IsBeginner() const { return PlayerType() == PlayerTypeEnum::BEGINNER; }
    void ReturnToTheGame();  // he counts as a returning player from now on
    bool CanReturnPlayer() const { return _canReturnPlayer; }

    // ---- codes that failed: an answer may have been lost ----
    const List<std::string>& GetUseFailCodes() const { return _useFailCodes; }
    void AddUseFailCode(const std::string& code);
    void RemoveUseFailCode(const std::string& code);

    // ---- chests for the score ----
    bool IsProcRewardClaimd(int index) const { return _procRewards.Contains(index); }
    void ReceiveProcReward(int index);
    int LastClaimedRewardIndex() const { return _lastClaimedReward; }

    // ---- chests that the server was asked for without an answer: it may have noted them as paid ----
    bool HasAskedFor(const List<int>& chests) const;  // for one of them
    void NoteAsked(const List<int>& chests);
    void ForgetAsked(const List<int>& chests);

    SAVED_AS("_poped", Tracked<bool>, Poped) { _userData };                      // its dialog was shown
    SAVED_AS("_inviteCodeInput", Tracked<bool>, InviteCodeInput) { _userData };  // he has entered somebody's code
    SAVED_AS("_finishRoom", Tracked<bool>, FinishRoom) { _userData };
    SAVED_AS("_oldPlayer", Tracked<bool>, OldPlayer) { _userData };  // the server lets him return; nobody reads it
    SAVED_AS("_returnPlayer", Tracked<bool>, ReturnPlayer) { _userData };      // he has come back with a code
    SAVED_AS("_returnLogin", Tracked<bool>, ReturnPlayerLogin) { _userData };  // he has come again since then
    SAVED_AS("_invitedScores", Tracked<int>, InvitedScores) { _userData };
    // The parts of the score that analytics have heard of.
    SAVED_AS("_biFriDecorationScore", Tracked<int>, BiFriDecorationScore) { _userData };
    SAVED_AS("_biFriLoginScore", Tracked<int>, BiFriLoginScore) { _userData };
    SAVED_AS("_biInviteNewerScore", Tracked<int>, BiInviteNewerScore) { _userData };
    SAVED_AS("_biInviteReturnScore", Tracked<int>, BiInviteReturnScore) { _userData };
    SAVED_AS("_inviteNewerCode", Tracked<std::string>, InviteNewerCode) { _userData };  // his own
    SAVED_AS("_invitedUserIds", Tracked<List<std::string>>, InvitedUserIds) { _userData };
    SAVED_AS("_questData", VInviteNewerQuestData, QuestData) { _userData };

private:
    SAVED(bool, _canReturnPlayer) = false;
    SAVED(int, _biFriNumScore) = 0;  // what older saves call _biInviteNewerScore
    SAVED(int, _lastClaimedReward) = 0;
    SAVED(int, _eventId) = 0;
    SAVED(int, _uniqueId) = 0;
    SAVED(std::string, _inviteId);
    SAVED(List<int>, _procRewards);
    SAVED(List<int>, _askedChests);
    SAVED(List<std::string>, _useFailCodes);
    SAVED(std::string, _state) = "INVALID";
    SAVED(std::string, _playerType) = "INVALID";
};
