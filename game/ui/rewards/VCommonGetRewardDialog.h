// Shows one item that the player has received. Whoever shows it grants the item and writes the message; its button only
// lets the icon fly.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VCommonGetRewardDialog : public VGameDialogBase {
public:
    // None when no item stands for that kind. Without overrideIcon it shows a present.
    static Ref<VCommonGetRewardDialog> Show(VItemType itemType, int count, bool overrideIcon, Callback<> callback = {});
    static Ref<VCommonGetRewardDialog> Show(Row<VTableItem::Entry> item, int count, bool overrideIcon,
                                            Callback<> callback = {});
    CLICK(OnButton);
    NODE(Text, titleLabel, messageLabel, buttonLabel, countLabel);
    NODE(Image, itemIcon);

private:
    Row<VTableItem::Entry> _entry;
    Callback<> _callback;
};
