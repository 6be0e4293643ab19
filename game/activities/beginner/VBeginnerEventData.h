// The events of a player's first days: the one that runs, and those that he has behind him. Its clock is the stable
// one, and while the server tells the time, the server's: a phone that was once started with a date ahead ends nothing.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VBeginnerEventData : public SaveRecord<VBeginnerEventData, OfPlayer> {
public:
    explicit VBeginnerEventData(Ref<VUserData> userData = nullptr);
    MEMBER_ENUM(PlayerTypeEnum, INVALID, BEGINNER, VETERAN)

    // Refused, with an error, while another one runs, and for one that he has behind him.
    bool OpenBeginnerEvent(int eventId);
    bool CloseBeginnerEvent();
    void SkipBeginnerEvent(int eventId);  // also the one that runs
    void PassAll();                       // takes their chest as well: for who needs none of them
    const List<int>& PassedEvents() const { return _passedEvents; }
    int CurrentEventId() const { return _currentEventId; }  // -1: none runs
    bool HasRunningEvent() const { return _currentEventId > 0; }
    StableTime CurrentEventStartTime() const { return _currentEventStartTime; }
    void SetCurrentEventStartTime(StableTime time);
    int SecondsLeft() const;   // INT32_MAX: it has no end
    void NoteStartOnServer();  // as soon as the server tells the time

    // Before the login only the phone's date ends it. Where the server knows better, it goes on.
    void KeepForLogin();
    bool TakeBackEarlyEnd();

    void ClaimReward(int rewardId);
    int GotRewardId() const { return _gotRewardId; }  // the chest at their end; below 1: still to come

    void SetAllFinishTime(StableTime time);
    StableTime AllFinishTime() const { return _allFinishTime; }
    const Dict<std::string, StableTime>& EndTimeMap() const { return _endTimeMap; }  // of the last one of each tag

    PlayerTypeEnum PlayerType() const;
    void SetPlayerType(PlayerTypeEnum type);

    void ResetStatus();  // for testers

private:
    SAVED(List<int>, _passedEvents);
    SAVED(int, _currentEventId) = -1;
    SAVED(StableTime, _currentEventStartTime) { -1 };
    SAVED(PhoneTime, _localStartTime);  // kept for the save's form: nobody reads it
    SAVED(int, _gotRewardId) = 0;
    SAVED(StableTime, _allFinishTime) { -1 };
    SAVED(Dict<std::string, StableTime>, _endTimeMap);
    SAVED(std::string, _playerType) = "INVALID";
    SAVED(ServerTime, _startOnServer);    // of the one that runs; 0: the server has not told the time since
    SAVED(std::string, _beforeEarlyEnd);  // this record, until the login; empty: no end is in doubt
};
