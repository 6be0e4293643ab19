// Presents furniture that came as a gift, and tells the room in which it stands now.
// No mail opens it yet.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainMonthlyRewardDialog : public VGameDialogBase {
public:
    void Init(int itemId, const std::string& itemIcon, bool isMail);  // without an icon: the furniture's own

private:
    void ShowGroup(Row<VTableFurnitureGroup::Entry> group, bool hasIcon);
    void ShowFurniture(Row<VTableFurniture::Entry> furniture, bool hasIcon, bool isMail);
    void Describe(const char* textId, const std::string& title, int groupId);

    NODE(Image, imgItem);
    NODE(Text, txtDesc);
};
