/*
 * Shows what chests gave, in one of three templates that share this class. ShowPalaceChestDialog
 * picks the template, sets the picture of the chest and hands the rewards to the base's Init.
 * ShowReward and FlyRewards override how one reward is drawn and what follows when they fly. Both
 * the template and the drawing depend on isSpecial, so a new kind of special reward needs a panel
 * in the templates and a branch in ShowReward.
 */
#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"

#include "game/palace/VPalaceDialogHelper.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/shell/profile/PlayerLook.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/KeepShape.h"

TYPE_NAME(VMainPalaceChestRewardDialog, "Main_palace_Chest_Reward_Dialog");
TYPE_NAME(VMainPalaceChestRewardDialog, "Main_Palace_Chest_Reward_2_Dialog");
TYPE_NAME(VMainPalaceChestRewardDialog, "Main_Palace_Chest_Reward_3_Dialog");

using ChestDialog = VMainPalaceChestRewardDialog;
using RewardItem = Row<VTableItem::Entry>;

// ---- what has a place of its own ----
static bool isAvatar(VItemType kind) { return kind == VItemType::HEAD_SCULPTURE || kind == VItemType::HEAD_FRAME; }
static bool isOfPalace(RewardItem item) {
    auto furniture = VGameTableTools::GetFurnitureEntryFromItemId(item->Id);
    // An item without a furniture row counts as not of the palace.
    return furniture && furniture->IsPalace == 1;
}

static bool isSpecial(RewardItem item) {
    const VItemType kind = VUserDataUtils::GetSubType(item);
    // Furniture counts only if it is of the palace; other furniture goes to the cells like all
    // else.
    return kind == VItemType::PALACE_COLLECTION || isAvatar(kind) || (kind == VItemType::FURNITURE && isOfPalace(item));
}

// ---- opening ----
static const char* templateFor(const ChestRewards::Items& items) {
    // One special reward is enough to leave the first template. A lone piece gets the 2 template,
    // a piece with two other rewards the 3 template. An empty list has nothing special and gets
    // the first.
    if (std::ranges::none_of(items, [](auto& reward) { return isSpecial(reward.ItemEntry); }))
        return "Main_palace_Chest_Reward_Dialog";
    return items.Count() > 1 ? "Main_Palace_Chest_Reward_3_Dialog" : "Main_Palace_Chest_Reward_2_Dialog";
}

static const char* titleFor(const ChestRewards::Items& items) {
    auto has = [&](auto isIt) {
        return std::ranges::any_of(items, [&](auto& reward) { return isIt(reward.ItemEntry); });
    };
    // The order of the tests is the rank: palace furniture and a head frame together get the
    // furniture title.
    if (has(&isOfPalace)) return "TID_CODE_PALACE_LUCKY_DRAW_GET_FURNITURE_TITLE";
    if (has([](RewardItem item) { return isAvatar(VUserDataUtils::GetSubType(item)); }))
        return "TID_CODE_PALACE_LUCKY_DRAW_GET_HEAD_TITLE";
    return "TID_CODE_PALACE_LUCKY_DRAW_GET_REWARD_TITLE";
}

Ref<ChestDialog> ChestDialog::ShowPalaceChestDialog(const PalaceChestOptions& options) {
    const ChestRewards::Items& items = options.drawn;
    auto dialog = VPalaceDialogHelper::PushPalaceDialog<ChestDialog>(templateFor(items));
    // The count is tested first, so items[0] is not read from an empty list.
    const bool isOnePiece =
        items.Count() == 1 && VUserDataUtils::GetSubType(items[0].ItemEntry) == VItemType::PALACE_COLLECTION;
    const bool isOfMap = options.chest != PalaceChestOfMap::None;
    dialog->mainChest->SetActive(options.chest == PalaceChestOfMap::OfSection);
    dialog->subChest->SetActive(options.chest == PalaceChestOfMap::OfSideLine);
    // Title and description exclude each other: the description is set for a single piece, and
    // only if no title was asked for.
    dialog->Init(items, {.slot = options.slot,
                         .title = options.needSetTitle ? titleFor(items) : "",
                         .desc = isOnePiece && !options.needSetTitle ? "TID_CODE_PALACE_COLLECTION_GET_DESC" : "",
                         .isGranted = options.isGranted,
                         .sound = isOfMap ? "palace_reward_chest" : "palace_reward_no_chest"});
    return dialog;
}

// ---- a reward ----
static Ref<SceneObject> showPicture(const Ref<SceneObject>& panel, const Ref<Image>& image, RewardItem item) {
    panel->SetActive(true);
    image->overrideSprite = VResourceManagerEx::LoadImageOrRaw(item->Icon);
    KeepShape(image);
    // The caller gets the image's own object, not the panel around it.
    return image->object;
}

Ref<SceneObject> ChestDialog::ShowAvatar(RewardItem item) {
    const bool isHead = VUserDataUtils::GetSubType(item) == VItemType::HEAD_SCULPTURE;
    goProfile->SetActive(true);
    // Set both ways, so a frame hides the shine that a head shows.
    fx_shine->SetActive(isHead);
    PlayerLook::Show(isHead ? VDecoratorType::HeadSculpture : VDecoratorType::HeadFrame, ParseInt(item->TypeParam),
                     imgProfile);
    VLocalizeLabel::SetText(avatarDesc, isHead ? "TID_CODE_PALACE_HEAD_REWARD" : "TID_CODE_PALACE_HEAD_FRAME_REWARD");
    return goProfile;
}

Ref<SceneObject> ChestDialog::ShowReward(int itemId, int count) {
    auto item = VTableManager::GetItemByID(itemId);
    // Past this line the item is a piece, an avatar kind or palace furniture. That is why the last
    // choice can take whatever is not furniture for a piece.
    if (!isSpecial(item)) return VChestRewardDialog::ShowReward(itemId, count);
    const VItemType kind = VUserDataUtils::GetSubType(item);
    if (isAvatar(kind)) return ShowAvatar(item);
    return kind == VItemType::FURNITURE ? showPicture(goFurniture, imgFurniture, item)
                                        : showPicture(goCollection, imgCollection, item);
}

// ---- closing ----
void ChestDialog::FlyRewards() {
    constexpr double afterTheFlights = 1.5;
    // The base lets the rewards fly first. Then the item ids, without their counts, go to the
    // avatar dialog with a delay meant to outlast the flights.
    VChestRewardDialog::FlyRewards();
    Set<int> items;
    for (auto& [itemId, count] : RewardDic()) items.Add(itemId);
    VMainChangeNewAvatarDialog::ShowNewOf(items, afterTheFlights);
}
