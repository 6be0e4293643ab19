// The jigsaw of the palace: a picture whose pieces he pays for with debris, each for a chest, and the quests that bring
// debris. What he wins is his at once, and flies to his things when the dialog closes.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDebrisItem.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialogList.h"
#include "game/ui/rewards/VSimpleRewardItem.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainPalacePuzzleDialog : public VEventDialog {
public:
    static constexpr const char* Template = "Main_Palace_Puzzle_Dialog";
    static Ref<VMainPalacePuzzleDialog> Show();

    void OnClickPuzzleDebris(int debrisIndex);
    Ref<SceneObject> DebrisTarget() const { return imgPic->object; }

private:
    std::string ActivityTag() const override;
    void Start() override;
    void InitPuzzleUI();
    void ShowPreview();
    void ShowChestReward(const ChestRewards::Items& items, bool isPictureDone);
    void ShowNextPicture();
    void FinishOnClose();

    NODE(SceneObject, puzzleDebrisAnim);
    NODE(Image, imgPic);
    NODES(VMainPalacePuzzleDebrisItem, DebrisItems);
    NODES(VSimpleRewardItem, rewards);  // of each piece
    NODE(VMainPalacePuzzleDialogList, questList);
    NODE(VCountdownLabel, txtTime);
    bool _isPlayingAnim = false;  // a piece is being laid
};
