#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainPalacePuzzleDialog, VMainPalacePuzzleDialog::Template);

using Helper = VJigsawHelper;

std::string VMainPalacePuzzleDialog::ActivityTag() const { return Helper::activityTag; }

namespace {
constexpr const char* SLOT = "palace_puzzle";
constexpr double REWARDS_FLY = 1.8;  // seconds after the dialog
}  // namespace

Ref<VMainPalacePuzzleDialog> VMainPalacePuzzleDialog::Show() {
    return VUIManager::PushDialogIfNotExist<VMainPalacePuzzleDialog>(Template);
}

void VMainPalacePuzzleDialog::Start() {
    InitPuzzleUI();
    ShowPreview();
    questList->Init();
    txtTime->Init([] { return VActivityHelper::GetActivityEndCountdown(Helper::activityTag); });
}

// ---- the picture ----
void VMainPalacePuzzleDialog::InitPuzzleUI() {
    auto row = Helper::JigsawCfg();
    const int picture = Helper::JigsawData().CurPuzzleIndex();
    puzzleDebrisAnim->SetActive(row && picture >= 0);
    if (!row || picture < 0) return;
    imgPic->sprite = row->GetPuzzlePicByIndex(picture);
    for (int i = 0; i < DebrisItems.Count(); ++i) {
        const bool covers = row->GetPuzzleDebrisByIndex(i) > 0 && !Helper::JigsawData().IsPuzzleDebrisClaimed(i);
        DebrisItems[i]->object->SetActive(covers);
        DebrisItems[i]->Init(i);
        if (covers) PlayObjectAnimation(DebrisItems[i]->object, "Main_Palace_Puzzledi_cellnormal");
    }
}

void VMainPalacePuzzleDialog::ShowPreview() {
    auto row = Helper::JigsawCfg();
    const auto items = VChestUtils::AllThatMayCome(row ? VTableManager::GetChestByID(row->PuzzleChestId) : nullptr);
    for (int i = 0; i < rewards.Count(); ++i) {
        rewards[i]->object->SetActive(items.Has(i));
        if (items.Has(i)) rewards[i]->Init(items[i].ItemEntry->Id, items[i].Count);
    }
}

// ---- a piece is laid ----
static void reportPiece(int cost, int picture, int debrisIndex) {
    std::string slot = "palace_debris";
    if (Helper::JigsawData().IsPuzzleClaimed(picture)) slot += ",palace_puzzle";
    if (Helper::IsJigsawFinish()) slot += ",palace_all_puzzle";
    Send(BiEvents::VGB_PalacePuzzleDebrisCost::Create(
        std::to_string(Helper::JigsawData().EventId()), std::to_string(Helper::JigsawData().JigsawId()), cost,
        SavedPalace::PalaceData().PalaceDebrisCount(), std::to_string(picture + 1), std::to_string(debrisIndex + 1),
        slot, Helper::JigsawData().CurrentPuzzleIdFinishDebris(picture)));
}

// Paid, laid and rewarded at once: all that follows only shows it.
void VMainPalacePuzzleDialog::OnClickPuzzleDebris(int debrisIndex) {
    auto row = Helper::JigsawCfg();
    const int picture = Helper::JigsawData().CurPuzzleIndex();
    const int cost = row ? row->GetPuzzleDebrisByIndex(debrisIndex) : 0;
    if (_isPlayingAnim || picture < 0 || cost < 1 || Helper::JigsawData().IsPuzzleDebrisClaimed(debrisIndex)) return;
    VPalaceData& palace = SavedPalace::PalaceData();
    if (palace.PalaceDebrisCount() < cost) return GameUtils::Prompt("TID_CODE_PALACE_PUZZLE_NO_ENOUGH");
    palace.SetPalaceDebrisCount(palace.PalaceDebrisCount() - cost);
    Helper::JigsawData().AddPuzzleDebris(debrisIndex);
    const bool isPictureDone = Helper::JigsawData().IsPuzzleClaimed(picture);
    List<int> chests{row->PuzzleChestId};
    if (isPictureDone) chests.insert(chests.begin(), row->GetPuzzleCollectionByIndex(picture));
    const ChestRewards::Items won = ChestRewards::Draw(chests);
    ChestRewards::GrantAndFlyAfter(this, won, SLOT);
    if (Helper::JigsawData().CurPuzzleIndex() < 0) FinishOnClose();
    reportPiece(cost, picture, debrisIndex);
    ChestRewards::Report(SLOT, chests.front(), won);

    _isPlayingAnim = true;
    auto piece = DebrisItems[debrisIndex]->object;
    PlayObjectAnimation(piece, "Main_Palace_Puzzledi_celldisappear", [=, this] {
        _isPlayingAnim = false;
        piece->SetActive(false);
        ShowChestReward(won, isPictureDone);
    });
    Send<JigsawEvents::RefreshPuzzleDebrisItem>();
    PlaySound("palace_jigsaw_light_puzzle");
}

void VMainPalacePuzzleDialog::ShowChestReward(const ChestRewards::Items& items, bool isPictureDone) {
    auto chest = VMainPalaceChestRewardDialog::ShowPalaceChestDialog({.slot = SLOT, .drawn = items, .isGranted = true});
    if (isPictureDone) {
        chest->SetTitle("TID_UI_PALACE_PUZZLE_DONE");
        chest->ClosedEvent += own([this] {
            if (!gone()) ShowNextPicture();
        });
    }
    Send<JigsawEvents::CheckJigsawButtonRedMark>();
}

void VMainPalacePuzzleDialog::ShowNextPicture() {
    if (Helper::JigsawData().CurPuzzleIndex() < 0) return CloseDialog();
    PlayObjectAnimation(puzzleDebrisAnim, "Main_Palace_Puzzledi_disappear", [this] {
        InitPuzzleUI();
        PlayObjectAnimation(puzzleDebrisAnim, "Main_Palace_Puzzledi_appear");
    });
}

void VMainPalacePuzzleDialog::FinishOnClose() {
    ClosedEvent += loose([] {
        Send<JigsawEvents::PuzzleEventFinish>();
        RoutineExtensions::DoDelay(loose([] { Helper::ShowPalacePuzzleEndDialog(); }), REWARDS_FLY);
    });
}
