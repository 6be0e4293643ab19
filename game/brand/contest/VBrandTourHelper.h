// What everybody asks about the clubs' contest. It has two kinds: all clubs in one ranking, or one against one other.
#pragma once
#include "game/brand/BrandMessages.h"
#include "game/brand/contest/VBrandTourData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBrandTournament.h"
#include "game/tables/defs/VTableCumulativeReward.h"

class VBrandTourHelper {
public:
    static constexpr const char* ActivityTag = "brand_tournament";
    static constexpr const char* RewardType = "brand_pk";    // of the chests on the way
    static constexpr const char* LevelTargetName = "level";  // a point for each level won
    static constexpr const char* PkHelpDialogPopKey = "Brand_Pk_Help_Popup";
    static constexpr const char* TournamentHelpDialogPopKey = "Brand_Tournament_Help_Popup";
    static Ptr<VBrandTourData> EventData();

    // ---- its rows; none before the first period ----
    static Row<VTableEvent::Entry> EventEntry();
    static Row<VTableBrandTournament::Entry> TournamentEntry();
    static std::optional<BrandTournamentType> PresentType();
    static bool IsBrandPk() { return PresentType() == BrandTournamentType::brand_pk; }
    static std::string GetTargetName();                                                          // what scores
    static std::string GetTournamentTargetSprite(const Row<VTableBrandTournament::Entry>& row);  // its picture
    static std::string GetBiSlotName();

    // ---- in lists made for testers the player's own points are those that he has ----
    static int64_t GetBrandTournamentScore(const VJson::VBrandRankData& brand);
    static int64_t GetMemberTournamentScore(const VJson::VBrandUserRankItemData& member);

    // ---- its state ----
    static bool IsEventOpen();
    static bool IsEventPlayable();  // he is in a club
    static bool IsEventSettling();  // its reward is due
    static bool IsEventCompleted();
    static bool IsEventExpired();  // the server no longer knows it, or has never named its list
    static int GetEndCountdown();
    static bool HasPointsToLose();  // by leaving his club now
    static std::string GetBundleName();
    static bool IsResourceReady(const std::string& bundleName);
    static bool IsNetworkConnected();
    static inline PerPlayer<bool> IsBrandInTournament = false;  // the server has a place for his club

    // ---- chests on the way ----
    using Chests = List<Row<VTableCumulativeReward::Entry>>;
    static Chests GetProcRewardList();
    static bool IsChestClaimable(const Row<VTableCumulativeReward::Entry>& row);
    static bool HasClaimableChest();
    static int GetNextProcReward();  // a row that the points for his present club alone have reached; -1: none

    // ---- its end ----
    static List<VChestRewardItem> RewardOfPlace(int place);  // from 1; for each member: the first item of its chest

    // ---- points of the last level, until the home screen has shown them ----
    static int LastScore() { return _lastScore; }
    static void SetLastScore(int score) { _lastScore = score; }
    static int GetAndClearLastScore() { return std::exchange(_lastScore, 0); }

private:
    static inline PerPlayer<int> _lastScore = 0;
};
