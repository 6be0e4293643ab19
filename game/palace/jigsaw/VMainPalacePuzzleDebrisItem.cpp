#include "game/palace/jigsaw/VMainPalacePuzzleDebrisItem.h"

#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"

TYPE_NAME(VMainPalacePuzzleDebrisItem, "VMainPalacePuzzleDebrisItem");

static int costOf(int debrisIndex) {
    auto row = VJigsawHelper::JigsawCfg();
    return row ? row->GetPuzzleDebrisByIndex(debrisIndex) : 0;
}

static int debris() { return SavedPalace::PalaceData().PalaceDebrisCount(); }

void VMainPalacePuzzleDebrisItem::Init(int debrisIndex) {
    _debrisIndex = debrisIndex;
    if (VJigsawHelper::JigsawData().IsPuzzleDebrisClaimed(debrisIndex)) return;
    const int cost = costOf(debrisIndex);
    goLock->SetActive(debris() < cost);
    goUnlock->SetActive(debris() >= cost);
    txtProgress->text = Format("{0}/{1}", debris(), cost);
}

void VMainPalacePuzzleDebrisItem::OnClick() {
    object->GetAbove<VMainPalacePuzzleDialog>()->OnClickPuzzleDebris(_debrisIndex);
}

bool VMainPalacePuzzleDebrisItem::CheckNeedPlayAddAnim(int count) const {
    const int cost = costOf(_debrisIndex);
    return debris() >= cost && debris() - count < cost;
}

void VMainPalacePuzzleDebrisItem::On(JigsawEvents::AddPuzzleDebrisItem& e) {
    if (VJigsawHelper::JigsawData().IsPuzzleDebrisClaimed(_debrisIndex)) return;
    PlayAnimation(CheckNeedPlayAddAnim(e.count) ? "Main_Palace_Puzzledi_celladd" : "Main_Palace_Puzzledi_shake",
                  [this] { Init(_debrisIndex); });
}
