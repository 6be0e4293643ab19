#include "game/ui/VDialogConflictLogic.h"

#include "engine/core/Text.h"
#include "engine/ui/CanvasGroup.h"
#include "game/tables/defs/VTableConflictDialogs.h"
#include "game/ui/VUIManager.h"

LOGIC(VDialogConflictLogic, 800);

static void takeTouches(const Ref<VGameDialogBase>& dialog, bool on) {
    dialog->object->GetOrAdd<CanvasGroup>()->blocksRaycasts = on;
}

void VDialogConflictLogic::registerEvents() {
    for (auto row : VTableManager::GetConflictDialogs().entries) conflictMap[row->Id] = Split(row->DialogsClose, ';');
}

// The stack tells of a dialog before it appears: it waits for the last of those that it hides, not for the slowest.
void VDialogConflictLogic::On(VUIEvents::DialogPush& e) {
    auto rule = conflictMap.Find(e.dialogName);
    if (!rule) return;
    int hidden = 0;
    for (const std::string& name : *rule) {
        auto dialog = VUIManager::FindDialogByName(name);
        if (!dialog || dialogStack.Contains(dialog)) continue;
        dialogStack.push_back(dialog);
        takeTouches(dialog, false);
        float seconds = dialog->Disappear({}, false);
        if (e.dialog) e.dialog->PushDelayTime = seconds;
        ++hidden;
    }
    dialogCountStack.push_back(hidden);
}

void VDialogConflictLogic::On(VUIEvents::DialogPop& e) {
    if (!conflictMap.Has(e.dialogName) || dialogCountStack.empty()) return;
    int count = dialogCountStack.Take(dialogCountStack.size() - 1);
    if (dialogStack.Count() < count)
        return Log::Error("pop count = {0},but dialogStack only have {1} dialogs", count, dialogStack.Count());
    float closing = e.dialog ? e.dialog->PopTime() : 0;
    for (; count > 0; --count) {
        auto dialog = dialogStack.Take(dialogStack.size() - 1);
        if (!dialog) continue;
        takeTouches(dialog, true);
        auto appear = [dialog] {
            if (dialog) dialog->Appear();
        };
        if (closing > 0)
            Delay(closing, appear);
        else
            appear();
    }
}
