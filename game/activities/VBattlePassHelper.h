// What others ask about the battle pass. NOT THERE YET: it is closed.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/playerdata/FeatureRecords.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableBattlePass.h"

NAMED_ENUM(VBattlePassType, kecheng = 1)  // the standard one; all others have a theme

class VBattlePassHelper {
public:
    static bool VerifyRuntimeData(const VMatch3::VEraseRuntimeData&) { return false; }  // the play earns credits
    static bool CheckIsLevelUp(int /*score*/, int /*newScore*/) { return false; }
    static int GetScoreOnThisLevel(int /*level*/) { return 0; }
    static int CalcAddScore(int /*levelId*/, VMatch3::VGameMode, bool /*ofNextPlay*/) { return 0; }
    static Row<VTableBattlePassLevel::Entry> GetBattlePassLevelEntry(int /*passId*/, int level) {
        return VTableManager::GetBattlePassLevelByID(level);
    }
    static bool IsActivityOpen() { return false; }
    static inline Row<VTableBattlePass::Entry> entry;                           // for tests
    static Row<VTableBattlePass::Entry> GetBattlePassEntry() { return entry; }  // of the current period
    static Row<VTableEvent::Entry> GetBattlePassEvtEntry() { return nullptr; }
    static int GetLevelByScore(int /*score*/) { return 0; }
    static Row<VTableIapStore::Entry> GetBattlePassIapEntry() {
        return entry ? VTableManager::GetIapStoreByID(entry->IapId) : nullptr;
    }
    static int ActivityCountDown() { return 0; }
    static VBattlePassType GetBattlePassType(int /*passId*/) { return VBattlePassType::kecheng; }
    static std::string GetAvatarIcon() { return {}; }
    static std::string GetAvatarFrameIcon() { return {}; }
    static std::optional<VChestRewardItem> GetExtraChestRewardItem(int /*passId*/) { return {}; }
    static std::string GetCurBattlePassBundleName() { return {}; }
    static Ptr<VBattlePassData> EventData() { return VUserData::Current()->battlePassData.get(); }
    static bool IsReachedMaxLevel() { return false; }
    static bool IsHaveExtraEnergyPlane(Row<VTableBattlePass::Entry>) { return false; }
    static int GetCurrentLevelCount(int /*levelId*/, VMatch3::VGameMode) { return 0; }  // the credits that it pays
    static bool GoldenNameOpen() { return false; }
    static int GetBattlePassEnergyAddSum() { return 0; }
};
