#include "game/activities/juice/VJuiceActiveDialogHelper.h"

#include "game/activities/juice/MainJuiceStationDialog.h"
#include "game/activities/juice/MainJuiceStationPointTipDialog.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/ui/VUIManager.h"

using Openers = VJuiceActiveDialogHelper;

template <class Dialog = VGameDialogBase> static Ref<Dialog> open(const char* name, const char* opener) {
    auto dialog =
        VUIManager::PushDialogIfNotExist<Dialog>(name, {.bundleName = VJuiceActiveHelper::GetJuiceBundleName()});
    if (!dialog) Log::Info("<JuiceActivity> VJuiceActiveDialogHelper.{0}: Failed!", opener);
    return dialog;
}

// Without an order there is nothing to see.
Ref<VGameDialogBase> Openers::OpenMainDialog() {
    if (VJuiceActiveHelper::IsJuiceActivityFinished()) return nullptr;
    auto dialog = open<MainJuiceStationDialog>(MainJuiceStationDialog::TEMPLATE, "OpenMainDialog");
    if (dialog) VJuiceActiveHelper::JuiceActiveData().Poped = true;
    return dialog;
}

Ref<VGameDialogBase> Openers::OpenOpenDialog() { return open("Main_Juice_Station_Open_Dialog", "OpenOpenDialog"); }
Ref<VGameDialogBase> Openers::OpenHelpDialog() {
    Preferences.SetInt("IsJuiceHelpeDialogShow", 1);  // nobody reads it yet
    return open("Main_Juice_Station_Help_Dialog", "OpenHelpDialog");
}

Ref<VGameDialogBase> Openers::OpenPointTipDialog() {
    auto dialog = open<MainJuiceStationPointTipDialog>("Main_Juice_Station_Point_Tip_Dialog", "OpenPointTipDialog");
    if (dialog) dialog->Init(VJuiceActiveHelper::NeedCollectElements().empty());
    return dialog;
}

Ref<VGameDialogBase> Openers::OpenFinishDialog() {
    return open("Main_Juice_Station_Finish_Dialog", "OpenFinishDialog");
}
