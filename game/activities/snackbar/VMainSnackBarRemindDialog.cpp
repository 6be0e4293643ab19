// Tells that what the player has suffices for the rest of the day's dishes.
#include "game/activities/VEventNoticeDialog.h"
#include "game/activities/snackbar/VSnackBarHelper.h"

class VMainSnackBarRemindDialog : public VEventNoticeDialog {
public:
    CLICK(OnPlay) {
        OnClose();
        Send<SnackBarEvents::OpenDialog>();
    }

private:
    std::string ActivityTag() const override { return VSnackBarHelper::ActivityTag; }
};

TYPE_NAME(VMainSnackBarRemindDialog, "Main_Snack_Bar_Remind_Dialog");
