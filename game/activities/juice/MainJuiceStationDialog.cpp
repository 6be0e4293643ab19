#include "game/activities/juice/MainJuiceStationDialog.h"

#include "game/activities/juice/VJuiceActiveDialogHelper.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(MainJuiceStationDialog, MainJuiceStationDialog::TEMPLATE);

using Helper = VJuiceActiveHelper;

std::string MainJuiceStationDialog::ActivityTag() const { return Helper::ActivityTag; }

void MainJuiceStationDialog::Start() {
    CreatorPanel->Init(this);
    orderPanel->Init([this](const JuiceOrder& order) { OnSelectChange(order); });
    Countdown->Init(&Helper::GetEndCountdown);
    ClickBlocker->SetActive(false);
}

void MainJuiceStationDialog::OnSelectChange(const JuiceOrder& order) {
    CreatorPanel->OnSelectChange(order);
    ClickBlocker->SetActive(false);
}

void MainJuiceStationDialog::OnClickHelp() { VJuiceActiveDialogHelper::OpenHelpDialog(); }

void MainJuiceStationDialog::OnBackKey() {
    if (!ClickBlocker->Active()) OnClickClose();
}

// Who is here at the end can still make what he has fruits for. The next period has other orders.
void MainJuiceStationDialog::ShowNewPeriod() {
    if (Helper::JuiceActiveData().state() == VJuiceState::Open) VEventDialog::ShowNewPeriod();
}

// After the end nothing leads back here, so who has orders left is asked.
void MainJuiceStationDialog::OnClickClose() {
    if (Helper::IsJuiceOpen() || Helper::IsJuiceActivityFinished()) return OnClose();
    auto question = VCommonMessageDialog::Show(true, own([this](int button) {
        if (button == 0 && !gone()) OnClose();
    }));
    VLocalizeLabel::SetText(question->buttonLeftLabel, "TID_UI_QUIT");
    VLocalizeLabel::SetText(question->buttonRightLabel, "TID_UI_BACK");
    VLocalizeLabel::SetText(question->titleLabel, "TID_CODE_JUICE_STATION_QUIT_TITLE");
    VLocalizeLabel::SetText(question->messageLabel, "TID_CODE_JUICE_STATION_QUIT_DESC");
}

void MainJuiceStationDialog::Removed() {
    if (VUIManager::Instance())
        RoutineExtensions::DoDelay(loose([] { Send<GameEvents::CloseJuiceStationDialog>(); }), 0.5);
}
