/*
 * Sets up the debug panel, opens and closes it, and keeps its information fresh. Wake adds lines,
 * commands and the controls of the features before it builds the groups and tabs. The panel starts
 * closed, and its lines are read again in each frame while it is open.
 */
#include "game/debug/VCommonDebugDialog.h"

#include "engine/core/Caught.h"
#include "game/debug/DebugCommands.h"
#include "game/debug/VDebugLogger.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VCommonDebugDialog, "Common_Debug_Dialog");

// It hangs beside the dialogs, so that nothing that closes them closes it.
Ref<VCommonDebugDialog> VCommonDebugDialog::Load() {
    return Instantiate<VCommonDebugDialog>("Dialogs/Common_Debug_Dialog", VUIManager::Instance()->object);
}

void VCommonDebugDialog::Wake() {
    _current = this;
    panel->SetActive(false);
    logButton->text = "日志";
    AddLines();
    // Added before the features bring theirs, so that ChooseCommand(0) has a command to choose
    // even if they bring none.
    AddCommand({"搜索debug控件", "key,key,....", [this](const List<std::string>& terms) { return Search(terms); }});
    DebugCommands::AddAllTo(*this);
    ChooseCommand(0);
    engine::onCaught = own([this](const std::string& message, const std::string& call) {
        if (!gone()) HandleException(message, call);
    });
    iptTemplate->object->SetActive(false);
    buttonTemplate->object->SetActive(false);
    cmdTemplate->object->SetActive(false);
    InitGroupAndTabs();
    SetGroup(CurrentGroup());
}

// The handler set in Wake refers to this dialog, so it must not outlive it.
void VCommonDebugDialog::Removed() { engine::onCaught = nullptr; }

void VCommonDebugDialog::OnShow() {
    panel->SetActive(!panel->ActiveItself());
    // The toggle has already happened: a panel that was just closed needs no update.
    if (!IsOpen()) return;
    UpdateUIInfoDebug();
    UpdateGroupUi();
    RefreshLines();
}

void VCommonDebugDialog::OnSwitchLog() {
    const bool isLog = VDebugLogger::Instance()->Switch(systemLogLabel);
    scrollLog->SetActive(isLog);
    uiInfoPanel->SetActive(!isLog);
}

void VCommonDebugDialog::Frame() {
    if (IsOpen()) RefreshLines();
}
