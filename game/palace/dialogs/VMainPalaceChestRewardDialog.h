// What chests of the palace have given. Pieces of the collection, furniture of the palace and what adorns a profile
// have a place of their own beside the cells of all else.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/activities/chests/VChestRewardDialog.h"

enum class PalaceChestOfMap { None, OfSection, OfSideLine };

struct PalaceChestOptions {
    std::string slot{};           // the source that the grants name
    ChestRewards::Items drawn{};  // what the chests have given
    PalaceChestOfMap chest{};     // the picture of a chest beside them
    bool isGranted = false;       // the opener has granted them, and lets them fly
    bool needSetTitle = false;    // the title tells of the rarest one
};

class VMainPalaceChestRewardDialog : public VChestRewardDialog {
public:
    // Grants at once, so that nothing is lost; the dialog then shows exactly that.
    static Ref<VMainPalaceChestRewardDialog> ShowPalaceChestDialog(const PalaceChestOptions& options);

protected:
    Ref<SceneObject> ShowReward(int itemId, int count) override;

private:
    Ref<SceneObject> ShowAvatar(Row<VTableItem::Entry> item);
    void FlyRewards() override;

    NODE(SceneObject, mainChest, subChest);
    OPTIONAL_NODE(SceneObject, goCollection, goFurniture, goProfile, fx_shine);
    OPTIONAL_NODE(Image, imgCollection, imgFurniture, imgProfile);
    OPTIONAL_NODE(Text, avatarDesc);
};
