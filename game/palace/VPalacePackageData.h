// The pack that a chapter of the palace offers for a while, and what the player has bought of the packs.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VPalacePackageData : public SaveRecord<VPalacePackageData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;

    int IapPackagePalaceChapterId() const { return _iapPackagePalaceChapterId; }
    void ActivateNewChapterPackage(int chapterId, int endTime, int remain);
    bool GetChapterPackageActiveCountDown(int& cd) const;
    bool TryPopChapterIapPackageDialog();  // once a day
    void OnNewOpen();                      // a season opens
    bool IsSoldOut(int chestId) const { return _soldOutChestId.Contains(chestId); }
    bool SoldOutChest(int chestId);

    // ---- for testers ----
    std::string LogPackage() const;
    void ActivateNewChapterPackageDebug(int chapterId);
    void ResetChapterIapPackage();
    void ClearSoldOutChestId();

private:
    void EndOffer(int noChapter);

    SAVED(int, _iapPackageEndTime) = 0;           // the end on the game's clock
    SAVED(StableTime, _iapPackageEndStableTime);  // the end on the stable clock
    SAVED(int, _iapPackagePalaceChapterId) = 0;
    SAVED(PhoneTime, _iapPackagePopStamp);
    SAVED(List<int>, _soldOutChestId);
};
