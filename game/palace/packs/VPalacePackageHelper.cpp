#include "game/palace/packs/VPalacePackageHelper.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/packs/MainPalacePckDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

using Packs = Palace::VPalacePackageHelper;
using Palaces = VPalaceHelper;

// ---- what is sold ----
bool Packs::PackageDialogIsAvailable() {
    return Palaces::IsPalaceRunning() && Palaces::IsCurPalaceResourceDownloadedOrReady(true);
}

List<Palace::ChestSaleInfo> Packs::GetSaleInfo(int palaceChapterId, bool ignoreSoldOut) {
    List<ChestSaleInfo> chests;
    auto chapter = VTableManager::GetPalaceChapterByID(palaceChapterId);
    for (int i = 0; chapter && i < VTablePalaceChapter::Entry::PalacePackChestCount; ++i) {
        auto chest = VTableManager::GetChestByID(chapter->GetPalacePackChestByIndex(i));
        if (!chest || (ignoreSoldOut && Palaces::PalaceData().PackageData.IsSoldOut(chest->Id))) continue;
        chests.push_back({palaceChapterId, chapter->GetPalacePackGemByIndex(i), i + 1, chest});
    }
    return chests;
}

Ref<VGameDialogBase> Packs::ShowPackageDialog(int chapterId) {
    if (!VTableManager::GetPalaceChapterByID(chapterId)) return nullptr;
    const std::string name = Format("Main_Palace_Pck_{0}_Dialog", chapterId);
    auto dialog = VPalaceDialogHelper::PushPalaceDialog<MainPalacePckDialog>(name);
    dialog->Init(chapterId);
    return dialog;
}

// ---- what is on offer ----
int Packs::SecondsLeft() {
    int seconds = 0;
    return Palaces::PalaceData().PackageData.GetChapterPackageActiveCountDown(seconds) ? seconds : 0;
}

std::optional<int> Packs::GetActivatedPackage() {
    auto offered = [] {
        const int chapterId = Palaces::PalaceData().PackageData.IapPackagePalaceChapterId();
        return SecondsLeft() > 0 && !GetSaleInfo(chapterId, true).empty() ? std::optional(chapterId) : std::nullopt;
    };
    if (auto chapterId = offered()) return chapterId;
    return TryGetOrActivatePalaceChapterPackage() ? offered() : std::nullopt;
}

bool Packs::TryGetOrActivatePalaceChapterPackage() {
    return Palaces::PalaceData().NewPlayerData.CheckInitNewPlayer() && (TryActivateNewPlayer() || TryActivateNormal());
}

// Once all chests of a pack are bought, each check comes here again, and must not change the save.
static bool activate(int chapterId, GameDate end) {
    VPalaceData& palace = Palaces::PalaceData();
    if (palace.PackageData.IapPackagePalaceChapterId() == chapterId && Packs::SecondsLeft() > 0) return true;
    if (!VGameRuntime::HasLoggedIn()) return false;
    const int remain = static_cast<int>(end.Unix() - GameDate::Now().Unix());
    palace.PackageData.ActivateNewChapterPackage(chapterId, end.Stamp(), remain);
    Log::Info("palace package: chapter {0} has its pack until {1}", chapterId, end.Text());
    return true;
}

bool Packs::TryActivateNewPlayer() {
    VPalaceData& palace = Palaces::PalaceData();
    const int wanted = VGameRuntime::GameConfig()->PalacePackNewplayerMinTime * VTimeUtils::One_Hour_Second;
    const auto running = palace.GetRunningPalaceChapters();
    if (palace.NewPlayerData.GetNewPlayerEndCountDown() <= wanted || running.empty() || !AnyPassed()) return false;
    return activate(running.back()->PalaceChapterId(), GameDate::FromStamp(palace.NewPlayerData.NewPlayerEndTime()));
}

bool Packs::TryActivateNormal() {
    VPalaceData& palace = Palaces::PalaceData();
    if (palace.NewPlayerData.GetNewPlayerEndCountDown() > 0 ||
        palace.NewPlayerData.GetNewPlayerEndCoolingCountDown() > 0)
        return false;
    const GameDate now = GameDate::Now();
    for (auto& chapter : palace.GetRunningPalaceChapters()) {
        auto row = VTableManager::GetPalaceChapterByID(chapter->PalaceChapterId());
        const GameDate start = Palaces::GetPalaceChapterStartTime(row->Id);
        const GameDate end = start.AddSeconds(row->PalacePackTime * VTimeUtils::One_Hour_Second);
        if (start <= now && now < end) return activate(row->Id, end);
    }
    return false;
}

bool Packs::AnyPassed() {
    const int wanted = VGameRuntime::GameConfig()->PalacePackNewplayerLevel;
    return std::ranges::any_of(Palaces::RunningChapterIds(), [wanted](int chapterId) {
        return Palaces::CalcPassedLevelCount(chapterId, {}, false) >= wanted;
    });
}
