// The juice station: the next orders on the left, the juicers on the right, and below them what the points bring.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/juice/JuiceStationCreator.h"
#include "game/activities/juice/JuiceStationOrderList.h"
#include "game/ui/widgets/VCountdownLabel.h"

class MainJuiceStationDialog : public VEventDialog {
public:
    static constexpr const char* TEMPLATE = "Main_Juice_Station_Dialog";

    void OnSelectChange(const JuiceOrder& order);
    void OnOrderCollected() { ClickBlocker->SetActive(true); }
    void OnProgressUpdated(const JuiceOrder& order) { orderPanel->AfterCollectOrder(order); }
    CLICK(OnClickHelp);
    CLICK(OnClickClose);
    void OnBackKey() override;

private:
    std::string ActivityTag() const override;
    void ShowNewPeriod() override;
    void Start() override;
    void Removed() override;

    NODE(VCountdownLabel, Countdown);
    NODE(JuiceStationOrderList, orderPanel);
    NODE(JuiceStationCreator, CreatorPanel);
    NODE(SceneObject, ClickBlocker);
};
