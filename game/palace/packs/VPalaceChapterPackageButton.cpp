#include "game/palace/packs/VPalaceChapterPackageButton.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/packs/VPalacePackageHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(Palace::VPalaceChapterPackageButton, "VPalaceChapterPackageButton");
static const HomeButton palaceChapterPackageButton("Button-palace-chapter-package", HomeColumn::Left, 160,
                                                   HomeButton::Always);

using PackButton = Palace::VPalaceChapterPackageButton;
using Packs = Palace::VPalacePackageHelper;

void PackButton::Start() {
    initOn<PalaceEvents::PalacePreloadBundleLoaded, PalaceEvents::PalaceStateUpdated, EventUpdateChapterPackageButton,
           GameEvents::IAP_PurchaseSuccessFinal>();
    VTimedPackButton::Start();
}

bool PackButton::isOffered() const { return VPalaceHelper::IsPalaceRunning() && Packs::GetActivatedPackage(); }
bool PackButton::isLoaded() const { return Packs::PackageDialogIsAvailable(); }
std::string PackButton::icon() const {
    auto chapter =
        VTableManager::GetPalaceChapterByID(VPalaceHelper::PalaceData().PackageData.IapPackagePalaceChapterId());
    return chapter ? chapter->PalacePackIcon : "";
}

int PackButton::secondsLeft() const { return Packs::SecondsLeft(); }
int PackButton::reminderFrom() const { return VGameRuntime::GameConfig()->PackageNoticeTime; }
void PackButton::showPack() const {
    Packs::ShowPackageDialog(VPalaceHelper::PalaceData().PackageData.IapPackagePalaceChapterId());
}
