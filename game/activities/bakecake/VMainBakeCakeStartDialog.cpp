// Tells that the bakery opens. The event's first story leads to it.
#include "game/activities/VEventNoticeDialog.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/level/modes/LevelStart.h"
#include "game/shell/maindialog/VGameStartButton.h"

class VMainBakeCakeStartDialog : public VEventNoticeDialog {
public:
    void InitForFTE(const std::string& storyId) override;
    CLICK(OnOpen);

private:
    std::string ActivityTag() const override { return VBakeCakeHelper::ActivityTag; }
};

TYPE_NAME(VMainBakeCakeStartDialog, "Main_Bake_Cake_Start_Dialog");

void VMainBakeCakeStartDialog::InitForFTE(const std::string&) {
    VBakeCakeHelper::EventData()->IsShowStartDialog = true;
    Send(EventBase::RefreshEventState::Create(ActivityTag()));
}

void VMainBakeCakeStartDialog::OnOpen() {
    if (VMatch3::LevelStart::HasEnergy()) return VGameStartButton::CloseAndPrepareNextLevel(this);
    CloseAndPreserveMask([] { Send(GameEvents::ShowEnergyDialog::Create({})); });
}
