// Invites to an edition of the extra levels, at the end of the story that opens it.
#include "game/activities/VEventNoticeDialog.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"

class VMainExtraLevelStartDialog : public VEventNoticeDialog {
public:
    CLICK(OnClick);

private:
    std::string ActivityTag() const override { return VExtraLevelHelper::ActivityTag; }
};

TYPE_NAME(VMainExtraLevelStartDialog, "Main_Extra_Level_Start_Dialog");

void VMainExtraLevelStartDialog::OnClick() {
    CloseAndPreserveMask([] { Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {})); });
}
