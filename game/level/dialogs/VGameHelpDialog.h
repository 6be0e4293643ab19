// Explains the goals of the running level, and what lies on its board.
#pragma once
#include "engine/ui/ListView.h"
#include "game/tables/defs/VTableM3Help.h"
#include "game/ui/VUIManager.h"

class VGameHelpItem : public VComponentBase {
public:
    void Init(const VTableM3Help::Entry& row);

private:
    NODE(Image, icon, picture);
    NODE(Text, desc);
};

class VGameHelpDialog : public VGameDialogBase {
public:
    void Init(Ref<VGameDialogBase> settings);  // they close together
    void OnClose() override;

private:
    NODE(ListView, listView);
    List<Row<VTableM3Help::Entry>> _helps;
    Ref<VGameDialogBase> _settingDialog;
};
