#pragma once
#include "engine/ui/Image.h"
#include "game/ui/VGameDialogBase.h"

// Shows an item that a story gave. Only a bundle or a tester opens it.
class VStoryItemDialog : public VGameDialogBase {
public:
    void Init(int itemId, int itemCount);

private:
    NODE(Image, imgItem);
    NODE(Text, txtItemCount);
};
