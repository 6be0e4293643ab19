#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

class VMainSnackBarHelpDialog : public VGameDialogBase {
    void Start() override {
        VLocalizeLabel::SetText(TxtDesc1, "TID_CODE_SNACK_BAR_PROGRESS_1", VSnackBarHelper::SnackBarCfg()->ShowStep);
    }

    NODE(Text, TxtDesc1);
};

TYPE_NAME(VMainSnackBarHelpDialog, "Main_Snack_Bar_Help_Dialog");
