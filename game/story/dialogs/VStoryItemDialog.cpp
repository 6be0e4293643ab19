#include "game/story/dialogs/VStoryItemDialog.h"

#include "engine/scene/Template.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VStoryItemDialog, "Main_Story_Item_Dialog");

void VStoryItemDialog::Init(int itemId, int itemCount) {
    imgItem->sprite = VGameTableTools::GetItemIcon(itemId);
    txtItemCount->text = std::to_string(itemCount);
    txtItemCount->object->SetActive(itemCount != 1);
}
