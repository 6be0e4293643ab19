// The button that leads to the next level. Its face tells how hard that is.
#pragma once
#include "game/activities/streak/VEraseBtnConstantWin.h"
#include "game/shell/maindialog/VMatch3Button.h"
#include "game/tournament/EliteStartButtonBase.h"

class VGameStartButton : public VComponentBase {
public:
    CLICK(OnMatch3);
    void UpdateMatch3BtnImg();

    static void ShowFaceOfNextLevel(const List<Ref<SceneObject>>& faces);  // normal, hard, super-hard
    static void PrepareNextLevel();
    // The dark mask stays for the level's dialog, unless the elite tournament opens a screen of its own.
    static void CloseAndPrepareNextLevel(const Ref<VGameDialogBase>& dialog);

private:
    void Start() override;

    NODES(SceneObject, match3BtnImgs);
    OPTIONAL_NODE(EliteStartButtonBase, eliteTourButton);
    OPTIONAL_NODE(VMatch3Button, match3Button);
    OPTIONAL_NODE(VEraseBtnConstantWin, constantWinButton);
};
