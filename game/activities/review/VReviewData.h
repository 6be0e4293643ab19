// What the year in review tells the player of himself. It is collected once in each period of the event.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/tables/defs/VTableKeyword.h"

struct UserAchievement;

class VReviewData : public SaveRecord<VReviewData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;

    void InitRemoteData(const UserAchievement& counted);
    void InitLocalData();
    std::optional<std::string> GetKeyWord() const;  // a text id; chosen anew it is the same, unless he has got further
    bool IsMatchKeyword(const std::string& type, const std::string& param) const;
    std::string DumpKeywords() const;  // how it was chosen
    bool Close() override;
    void ClearData();

    bool RemoteDataReady() const { return _remoteDataReady; }
    bool LocalDataReady() const { return _localDataReady; }
    int TotalCoin() const { return _totalCoin; }
    int TotalCombineBooster() const { return _totalCombineBooster; }
    DateTime FirstDate() const;  // today, when none is known
    int DecoratedRoomCount() const { return _decoratedRoomCount; }
    int UnlockMainRoomCount() const { return _unlockMainRoomCount; }
    int FestivalReserveCount() const { return _festivalReserveCount; }
    int FinishedLevel() const { return _finishedLevel; }
    bool IsHouse2Unlock() const { return _isHouse2Unlock; }
    bool IsInBrand() const { return _isInBrand; }
    int LogoId() const { return _logoId; }
    int FurnitureCount() const { return _furnitureCount; }
    bool IsPetRoomUnlock() const { return _isPetRoomUnlock; }
    std::string Keyword() const { return _keyword.value_or(""); }
    std::string CachePetName() const;   // as it is now: nothing is cached
    std::string CacheUserName() const;  // as it is now: nothing is cached
    bool Shared() const { return _shared; }
    void SetShared(bool shared);

private:
    List<Row<VTableKeyword::Entry>> MatchingKeywords() const;  // of the lowest order that holds

    SAVED(bool, _remoteDataReady) = false;
    SAVED(bool, _localDataReady) = false;
    SAVED(int, _totalCoin) = 0;
    SAVED(int, _totalCombineBooster) = 0;
    SAVED(std::optional<std::string>, _firstDate);
    SAVED(int, _decoratedRoomCount) = 0;
    SAVED(int, _unlockMainRoomCount) = 0;
    SAVED(int, _festivalReserveCount) = 0;
    SAVED(int, _finishedLevel) = 0;
    SAVED(bool, _isHouse2Unlock) = false;
    SAVED(bool, _isInBrand) = false;
    SAVED(int, _logoId) = -1;
    SAVED(int, _furnitureCount) = 0;
    SAVED(bool, _isPetRoomUnlock) = false;
    SAVED(std::optional<std::string>, _keyword);
    SAVED(bool, _shared) = false;
};
