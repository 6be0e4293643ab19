// Tells that the juice station opens. The event's first story leads to it.
#include "game/activities/VEventNoticeDialog.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/shell/maindialog/VGameStartButton.h"

class MainJuiceStationOpenDialog : public VEventNoticeDialog {
public:
    CLICK(OnClickStartGame);

private:
    std::string ActivityTag() const override { return VJuiceActiveHelper::ActivityTag; }
    void Start() override;

    bool _hasClick = false;
};

TYPE_NAME(MainJuiceStationOpenDialog, "Main_Juice_Station_Open_Dialog");

void MainJuiceStationOpenDialog::Start() {
    VEventNoticeDialog::Start();
    NotifyProperty<JuiceProp::State>();  // it is open now that its story was told
    if (VJuiceActiveHelper::JuiceActiveData().state() == VJuiceState::Close) ShowNewPeriod();  // or over by now
}

void MainJuiceStationOpenDialog::OnClickStartGame() {
    if (!std::exchange(_hasClick, true)) VGameStartButton::CloseAndPrepareNextLevel(this);
}
