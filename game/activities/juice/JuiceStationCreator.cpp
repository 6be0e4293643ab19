#include "game/activities/juice/JuiceStationCreator.h"

#include "game/activities/juice/MainJuiceStationDialog.h"
#include "game/activities/juice/VJuiceActiveDialogHelper.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(JuiceStationCreator, "JuiceStationCreator");

using Helper = VJuiceActiveHelper;

void JuiceStationCreator::Init(const Ref<MainJuiceStationDialog>& dialog) {
    _dialog = dialog;
    ProgressBar->Init();
    const auto& juices = Helper::Menu().juices;
    for (int i = 0; i < JuicerArray.Count(); ++i) {
        JuicerArray[i]->object->SetActive(i < juices.Count());
        if (i < juices.Count()) JuicerArray[i]->Init(juices[i].type);
    }
}

void JuiceStationCreator::OnSelectChange(const JuiceOrder& order) {
    const bool canBeMade = Helper::CheckCanCollect(order);
    if (_couldBeMade != canBeMade) PlayObjectAnimation(MessageBubble, "tips_qipao_close");
    _couldBeMade = canBeMade;
    _order = order;
    VLocalizeLabel::SetText(SpeechMessage, canBeMade ? "TID_CODE_JUICE_STATION_TIP_1" : "TID_CODE_JUICE_STATION_TIP_2");
    for (auto& juicer : JuicerArray)
        if (juicer->object->ActiveItself()) juicer->OnSelectChange(order);
}

void JuiceStationCreator::OnClickMakeOrder() {
    if (!Helper::CheckCanCollect(_order)) {
        VJuiceActiveDialogHelper::OpenPointTipDialog();
        return;
    }
    Send(JuiceActiveEvent::CollectOrder::Create(_order.id, own([this](bool isMade) {
        if (gone()) return;
        if (isMade) return TriggerCollectOrder();
        Log::Info("<JuiceActivity> Collect Order Failed!");
    })));
}

void JuiceStationCreator::TriggerCollectOrder() {
    constexpr double untilItIsMade = 3.5;
    _dialog->OnOrderCollected();
    for (auto& juicer : JuicerArray)
        if (juicer->object->ActiveItself()) juicer->OnCollectOrder(_order, ProgressBar->Head());
    PlayObjectAnimation(StoryRole, "juice_role_makes");
    Send(GameEvents::PlaySound::Create("juice_station_make_juice_1"));
    Delay(untilItIsMade, [this] { ProgressBar->OnMakeJuiceFinish([this] { TriggerProgressUpdated(); }); });
}

void JuiceStationCreator::TriggerProgressUpdated() {
    if (Helper::IsJuiceActivityFinished()) return _dialog->OnClose();
    _couldBeMade.reset();
    _dialog->OnProgressUpdated(_order);
}
