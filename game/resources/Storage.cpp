// Downloads begin only while the device has room for them.
#include "game/events/Ask.h"
#include "game/level/VEraseManager.h"
#include "game/platform/VPlatformUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

// The updater puts the bundle that comes next into the argument; DumpSizeInfo reads its name from
// there.
static int64_t nextSize(Shared<VUpdateInfo>& next) {
    const auto updater = VResourceManagerEx::ResourceUpdater();
    return updater ? updater->GetPrepareUpdateAssetSize(next) : 0;
}
static int64_t downloadingSize() {
    const auto updater = VResourceManagerEx::ResourceUpdater();
    return updater ? updater->GetDownloadingAssetSize() : 0;
}

int64_t VResourceManagerEx::GetTotalUpdateSize() {
    // 100 million bytes still to fetch are told as 300 MB in the dialog below.
    constexpr int64_t roomToUnpack = 3;  // on purpose less than SizeScaleFactor, which leaves some to spare
    const auto updater = ResourceUpdater();
    return updater ? updater->GetTotalUpdateSize() * roomToUnpack : 0;
}

int64_t VResourceManagerEx::GetUpdateNeedSpaceSize() {
    Shared<VUpdateInfo> next;
    // Counts what is being fetched and the one bundle that comes next, not the whole update. The
    // factor applies to both sizes, while PreserveSpace is added once.
    return ResourceUpdater() ? (downloadingSize() + nextSize(next)) * SizeScaleFactor + PreserveSpace : 0;
}

// The answer is the one that CheckStorageEnoughSilently last left in the updater. Without an
// updater nothing is fetched, so there is room enough.
bool VResourceManagerEx::IsMemoryEnough() { return !ResourceUpdater() || ResourceUpdater()->IsMemoryEnough; }

bool VResourceManagerEx::CheckStorageEnoughSilently() {
    // The free size is in kibibytes, and dividing by 1000 instead of 1024 asks for slightly more:
    // 1024000 bytes are 1000 kibibytes but count as 1024.
    if (auto updater = ResourceUpdater())
        updater->IsMemoryEnough = VPlatformUtils::Instance().GetFileSystemFreeSize() >=
                                  GetUpdateNeedSpaceSize() / 1000;  // kibibytes, and a few more
    return IsMemoryEnough();
}

// ---- hints ----
static bool isPlayerBusy() {
    // One of these is enough to hold back the weak hint; the strong one does not ask.
    return VUIManager::HasLoginUI() || VGameRuntime::IsIntroRunning() || Ask<GameEvents::HasStoryRunning>() ||
           Ask<GameEvents::IsPlayingAllFinishAnim>() || VUIManager::FindDialogByName("Main_Monthly_Login_Dialog") ||
           VUIManager::FindDialogByName("Main_Room_Photo_Dialog") || VMatch3::VEraseManager::IsInM3();
}

bool VResourceManagerEx::TakeTurnToHint(double secondsBetween) {
    // Both hints share this time. After a dialog at second 100, a weak hint is refused at 115 and
    // allowed at 121.
    const bool isDue = !_lastTimeHintMemoryLack || Clock::realTime - *_lastTimeHintMemoryLack > secondsBetween;
    // A yes uses up the turn, so ask this only when the hint will follow.
    if (isDue) _lastTimeHintMemoryLack = Clock::realTime;
    return isDue;
}

void VResourceManagerEx::CheckStorageEnoughWeakly() {
    // The first test also renews the updater's flag, so it has to run each time. TakeTurnToHint
    // stands last, because a turn taken while the player is busy would be lost.
    if (CheckStorageEnoughSilently() || isPlayerBusy() || _isShowingMemoryLack || !TakeTurnToHint(20)) return;
    GameUtils::Prompt("TID_CODE_NOT_ENOUGH_SPACE_TIPS_DESC");
}

void VResourceManagerEx::CheckStorageEnoughStrongly() {
    if (CheckStorageEnoughSilently() || !TakeTurnToHint(2)) return;
    // Keeps the weak hint quiet while the dialog is open; the player's answer ends the Hold, which
    // takes the flag back.
    _isShowingMemoryLack = true;
    const Hold shown([] { _isShowingMemoryLack = false; });
    auto dialog = VCommonMessageDialog::Show(false, true, loose([shown](int) { shown.End(); }), true);
    VLocalizeLabel::SetText(dialog->titleLabel, "TID_UI_NOT_ENOUGH_SPACE_TITLE");
    // Names the room for the whole update in units of a million bytes, which can be more than the
    // check above asked for.
    VLocalizeLabel::SetText(dialog->messageLabel, "TID_CODE_NOT_ENOUGH_SPACE_DESC", GetTotalUpdateSize() / 1000000);
    VLocalizeLabel::SetText(dialog->buttonOneLabel, "TID_UI_RATING_B_BUTTON_2");
}

// ---- for developers ----
// Its words name 3 and 1 Gb, but what counts are SizeScaleFactor and PreserveSpace.
std::string VResourceManagerEx::DumpSizeInfo() {
    Shared<VUpdateInfo> next;
    // nextSize has to run before the texts are put together, as it fills next, whose name is
    // printed.
    const auto coming = static_cast<float>(downloadingSize()), prepared = static_cast<float>(nextSize(next));
    constexpr float mebibyte = 1 << 20, megabyte = 1e6f;
    // The sizes are printed before any factor; the *3 is mere text. The free size comes in
    // kibibytes, so one division by 1024 makes it mebibytes.
    return Format("\nDownloading Left Size: {0}*3 MB.-- {1}*3 MB.with/1000\n", coming / mebibyte, coming / megabyte) +
           Format("PrepareUpdate Name:{0}, Asset Size: {1}*3 MB.-- {2}*3 MB.with/1000\n",
                  next ? next->AssetBundleName.FullName() : "null", prepared / mebibyte, prepared / megabyte) +
           Format("GetUpdateNeedSpaceSize with preserveSpace-1Gb: {0} MB.\n",
                  static_cast<float>(GetUpdateNeedSpaceSize()) / mebibyte) +
           Format("FileSystemFreeSize: {0} MB.", VPlatformUtils::Instance().GetFileSystemFreeSize() / 1024);
}
