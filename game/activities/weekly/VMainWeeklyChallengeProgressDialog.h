// At the end of a week's map, or of its moves: how far the player has come, as a picture that can be shared.
#pragma once
#include "game/level/dialogs/DialogParts.h"

class VMainWeeklyChallengeProgressDialog : public VGameDialogBase {
public:
    static void Show(bool isCelebrated);  // over the map, which is in the picture
    static int Beaten(int passedLevels);  // an estimate, in percent of the players
    void Init(const Shared<Texture>& texture, bool isCelebrated);
    CLICK(OnShare);

private:
    static constexpr double shareDelay = 1, clickCd = 2;
    void Start() override;
    Shared<Texture> Capture() const;

    NODE(SceneObject, title1);  // when levels are left
    NODE(SceneObject, title2);  // when all levels are won
    NODE(SceneObject, box, fx);
    NODE(Text, passed, moveUsed, playerAgainst, totalReward, desc);
    NODE(Rect, shareRoot);
    NODE(Image, img);
    std::string uploadName, shareMessage, shareTitle;
    int shareParam = 0;
    bool showFx = false, _canShare = false;
    LevelDialogs::ClickGuard _clicks{clickCd};
};
