// How the player gets on with the current main level, day by day: what the help that the game gives depends on.
#pragma once
#include "game/match3/game/PlayTypes.h"
#include "game/palace/NodeKey.h"
#include "game/playerdata/PlayerRecord.h"

namespace VMatch3 {
class VEraseRuntimeData;

class VM3LevelPlayInfo : public SaveRecord<VM3LevelPlayInfo, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static int GetTimeId();  // the day; it begins at 4 in the morning

    void PlayLevel(int mDay);  // the statistics hold so many days
    void LevelFailed() { countToday(lastFewDayFailedCount); }
    void EnergyRunOut() { countToday(lastFewDayEnergyRunOut); }
    void AddConsumeScore(int score) {
        consumeScore += score;
        NotifyDataChange();
    }
    void LevelSuccess();
    bool IsThisDay() const { return _launchGameTimeId == _lastPlayTimeId; }
    int GetFailedCount() const;

    SAVED(int, _lastPlayTimeId) = 0;
    // A number for each of the last days, the oldest first.
    SAVED_AS("_lastFewDayFailedCount", List<int>, lastFewDayFailedCount);
    SAVED_AS("_lastFewDayEnergyRunOut", List<int>, lastFewDayEnergyRunOut);
    SAVED_AS("_consumeScore", int, consumeScore) = 0;  // gems and the price of boosters, since the last win

private:
    void countToday(List<int>& days);
    NOT_SAVED(int, _launchGameTimeId) = GetTimeId();  // the day of the start counts as long as the game runs
};

class VM3LevelStatisticsData : public SaveRecord<VM3LevelStatisticsData, OfPlayer> {
public:
    explicit VM3LevelStatisticsData(Ref<VUserData> userData = nullptr);
    static Ptr<VM3LevelStatisticsData> Current();  // of the one who plays; none for bots

    // Only levels of the normal mode count.
    void PlayLevel(VGameMode gameMode, int levelId);
    void LevelFailed(VGameMode gameMode);
    void LevelSuccess(VGameMode gameMode);
    void UserBooster(VGameMode gameMode, const std::string& boosterId, int count);
    void LevelContinue(VGameMode gameMode, int gemCost);
    void EnergyRunOut() { _mainLevelInfo.EnergyRunOut(); }
    Ptr<VM3LevelPlayInfo> GetLevelPlayInfo(VGameMode gameMode);

    // How often the player has tried the level of this play, in any mode.
    static int GetPlayCountByRuntime(const VEraseRuntimeData& runtime);
    static int GetPalacePlayCount(const Palace::NodeKey& node);  // 0 for one that the palace does not know

private:
    SAVED(VM3LevelPlayInfo, _mainLevelInfo) { _userData };
};
}  // namespace VMatch3
