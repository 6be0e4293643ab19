#include "game/palace/dialogs/VMainPalaceStarDialogs.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainPalaceStarHelpDialog, VMainPalaceStarHelpDialog::TemplateName);
TYPE_NAME(VMainPalaceGetStarDialog, VMainPalaceGetStarDialog::TemplateName);

using Palaces = VPalaceHelper;

void VMainPalaceStarHelpDialog::Init() {
    auto chapter = VTableManager::GetPalaceChapterByID(Palaces::GetCurPalaceChapterIdByDialog());
    const std::string picture = chapter ? VResourceManagerEx::LoadImageOrRaw(chapter->ChapterExplainPic) : "";
    if (!picture.empty()) chapterHelpImg->overrideSprite = picture;
}

void VMainPalaceGetStarDialog::OnBtnPlay() {
    const int roomId = VUserData::Current()->ownedHouses->currentRoom()->id();
    const int chapterId = Palaces::GetPalaceChapterIdByRoomId(roomId);
    auto isReady = [chapterId] { return Palaces::IsCurEnterResourceDownloadedOrReady(chapterId, false, false); };
    GoWhenDownloaded(isReady, loose([dialog = Ref<VGameDialogBase>(this), chapterId] {
        using namespace PalaceEvents;
        VUIManager::PopDialog(
            dialog, loose([chapterId] { Send(EnterPalaceMain::Create(PalaceEnterReason::HOME, chapterId)); }));
    }));
}
