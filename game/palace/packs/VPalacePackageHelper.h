// The pack of a chapter: a few chests for gems, for a limited time. A newcomer who has passed some levels has one until
// his first days are over. Once these and a pause are over, each chapter has one for some hours after its start.
#pragma once
#include "game/ui/VGameDialogBase.h"

namespace Palace {
struct ChestSaleInfo {
    int PalaceChapterId = 0, Gem = 0;
    int Index = 0;  // in the pack, from 1
    Row<VTableChest::Entry> CfgChest;
};

class VPalacePackageHelper {
public:
    static bool PackageDialogIsAvailable();
    static List<ChestSaleInfo> GetSaleInfo(int palaceChapterId, bool ignoreSoldOut);
    static std::optional<int> GetActivatedPackage();  // the chapter whose pack is on offer; begins one that is due
    static int SecondsLeft();
    static Ref<VGameDialogBase> ShowPackageDialog(int chapterId);  // none without such a chapter

private:
    static bool TryGetOrActivatePalaceChapterPackage();
    static bool TryActivateNewPlayer();
    static bool TryActivateNormal();
    static bool AnyPassed();  // levels enough, in one chapter
};
}  // namespace Palace
