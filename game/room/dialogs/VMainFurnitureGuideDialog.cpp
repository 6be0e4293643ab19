/*
 * Shows a piece of furniture with the rewards beside it, and on confirmation works out where it
 * belongs. The other ways in lead to the Init by item id, which looks up the rows that the icon
 * and the room search use. OnConfirm compares the furniture's room with the one the player is in,
 * then closes, opens the furniture panel or travels. A search that fails logs its reason and gives
 * null, which OnConfirm turns into a plain close.
 */
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"

#include "engine/view/Pictures.h"
#include "game/events/Ask.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/room/RoomPictures.h"
#include "game/room/dialogs/VRoomEntranceDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/ProductFace.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VMainFurnitureGuideDialog, "Main_Furniture_Guide_Dialog");

static bool isUnlimitedEnergy(const VExtraRewardData& reward) {
    return reward.ItemId == VGameTableTools::GetItemIdOfType(VItemType::UNLIMITED_ENERGY);
}

// ---- what it shows ----

void VMainFurnitureGuideDialog::Init(int furnitureItemId, const List<VExtraRewardData>& rewards, Callback<> callback) {
    _id = furnitureItemId;
    _closeCallback = std::move(callback);
    _itemEntry = VTableManager::GetItemByID(_id);
    _furnitureEntry = VTableManager::GetFurnitureByID(_id);
    if (_itemEntry || _furnitureEntry)
        InitFurnitureIcon();
    else
        Log::Error("VMainFurnitureGuideDialog.Init: No Item Entry Matches Item ID {0}", _id);
    ShowRewards(rewards);
}

void VMainFurnitureGuideDialog::Init(Row<VTableIapStore::Entry> entry, Callback<> callback) {
    List<VExtraRewardData> rewards;
    auto add = [&](int itemId, int count) {
        // An offer of 50 gems without energy gives one reward, as counts of zero or less are left
        // out.
        if (count > 0) rewards.push_back({itemId, count});
    };
    add(VGameTableTools::GetItemIdOfType(VItemType::GEM), ProductFace::GrantedGems(entry));
    add(VGameTableTools::GetItemIdOfType(VItemType::UNLIMITED_ENERGY), entry->UnlimitedEnergy);
    IapTableEntryExtension::ForAllBoosters(entry, [&](std::string name, int count) {
        if (VTableManager::GetBoosterByID(name)) add(VGameTableTools::GetItemId(VItemType::BOOSTER, name), count);
    });

    auto item = VTableManager::GetItemByID(entry->ItemId);
    bool isFurniture = item && entry->ItemNum >= 1 && (item->Type == "furniture" || item->Type == "furniture_group");
    // Furniture becomes the main picture through the Init below, so only other items join the
    // reward list.
    if (item && !isFurniture) add(item->Id, entry->ItemNum);
    Init(isFurniture ? item->Id : 0, rewards, std::move(callback));
}

void VMainFurnitureGuideDialog::InitCountDownGetFurniture(int furnitureItemId, Callback<> callback) {
    // The flag changes both ways out: OnClose then asks for the next finished piece, and OnConfirm
    // opens the furniture panel at this one.
    _isCountDownGetFurniture = true;
    Init(furnitureItemId, {}, std::move(callback));
}

Row<VTableFurniture::Entry> VMainFurnitureGuideDialog::Furniture() const {
    // A row found directly under _id wins; otherwise only an item of type "furniture" is
    // translated through its item id. A furniture group without such a row gives null, so callers
    // have to test for it.
    if (_furnitureEntry || !_itemEntry || _itemEntry->Type != "furniture") return _furnitureEntry;
    return VGameTableTools::GetFurnitureEntryFromItemId(_id);
}

void VMainFurnitureGuideDialog::InitFurnitureIcon() {
    std::string picture =
        VResourceManager::CreateSync<Sprite>(_furnitureEntry ? _furnitureEntry->Icon : _itemEntry->Icon);
    if (!picture.empty()) return SetFurnitureIcon(picture);
    if (!Furniture()) return;
    // Reached when the direct load gave no picture. This one may arrive after the dialog has gone,
    // hence the test before the icon is touched.
    LoadRoomPicture(Furniture()->Icon, own([this](std::string loaded) {
        if (!gone()) SetFurnitureIcon(loaded);
    }));
}

void VMainFurnitureGuideDialog::SetFurnitureIcon(const std::string& picture) {
    constexpr float box = 120;
    Vector2 size = Pictures::SizeOf(picture);
    FurnitureIcon->sprite = picture;
    // The longer side becomes 120 and the proportions stay: 240 by 180 turns into 120 by 90.
    FurnitureIcon->Rectangle().SetSize(size * (box / std::max(size.x, size.y)));
}

void VMainFurnitureGuideDialog::ShowRewards(const List<VExtraRewardData>& rewards) {
    RewardItem->SetActive(false);
    // Unlimited energy alone leaves the container hidden; beside a second reward it is listed like
    // the others.
    RewardContainer->SetActive(rewards.Count() > 1 || (rewards.Count() == 1 && !isUnlimitedEnergy(rewards[0])));
    if (!RewardContainer->ActiveItself()) return;
    for (auto& reward : rewards) {
        Ref<SceneObject> cell = Clone(RewardItem, RewardContainer);
        cell->SetActive(true);
        std::string icon = VGameTableTools::GetItemIcon(reward.ItemId);
        // The reference is to the cell's own field, so this sets the picture and the test below
        // sees the result.
        std::string& sprite = cell->FindBelow<Image>("Image")->sprite = VResourceManager::CreateSync<Sprite>(icon);
        if (sprite.empty()) Log::Error("VMainFurnitureGuideDialog.Init: Sprite {0} Cannot Be Found!", icon);
        // Unlimited energy is shown in hours: a count of twice ONE_HOUR reads as 2. Other counts
        // go through FormatX.
        cell->FindBelow<Text>("Text")->text =
            isUnlimitedEnergy(reward) ? GameUtils::Localization("TID_CODE_HOUR", reward.ItemCount / GameUtils::ONE_HOUR)
                                      : GameUtils::FormatX(reward.ItemCount);
    }
}

// ---- its buttons ----

void VMainFurnitureGuideDialog::OnClose() {
    // The callback runs before the dialog closes, and the field is emptied first, so closing again
    // does not repeat it.
    std::exchange(_closeCallback, nullptr)();
    CloseDialog();
    if (_isCountDownGetFurniture) Send<GameEvents::ShowNextCountDownFinishFurniture>();
}

void VMainFurnitureGuideDialog::OnConfirm() {
    Row<VTableRoom::Entry> target = FindTargetRoom();
    Ref<VRoomData> current = target ? FindCurrentRoom() : nullptr;
    if (!current) return OnClose();
    if (current->id() != target->Id) return GoTo(target);
    if (!_isCountDownGetFurniture) return OnClose();
    // Unlike OnClose, this neither runs _closeCallback nor asks for the next finished piece, so
    // the panel opens without another dialog being requested.
    CloseDialog();
    Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(Furniture()->Id));
}

// Returning nullptr_t lets one helper serve both finders, since it converts to a Row as well as to
// a Ref.
template <class... A> static std::nullptr_t deadEnd(const std::string& why, const A&... about) {
    Log::Error("VMainFurnitureGuideDialog.OnConfirm: " + Format(why, about...));
    return nullptr;
}

Row<VTableRoom::Entry> VMainFurnitureGuideDialog::FindTargetRoom() const {
    bool isGroup = !_furnitureEntry && _itemEntry && _itemEntry->Type == "furniture_group";
    if (!isGroup && !_furnitureEntry && (!_itemEntry || _itemEntry->Type != "furniture"))
        return deadEnd("Type Error for Item Id {0}!", _id);
    Row<VTableFurnitureGroup::Entry> group;
    if (isGroup) group = VGameTableTools::GetFurnitureGroupByItemId(_id);
    // A single piece reaches its group through its furniture row, while a group item was looked up
    // directly above. Both then share the search for the room.
    if (Furniture()) group = VGameTableTools::FindGroupForFurniture(Furniture()->Id);
    if (!group) return deadEnd("Cannot Find Furniture Group for Item Id {0}!", _id);
    auto room = VGameTableTools::FindRoomForFurnitureGroup(group->Id);
    if (!room) return deadEnd("Cannot Find Room for FurnitureGroup {0}!", group->Id);
    return room;
}

Ref<VRoomData> VMainFurnitureGuideDialog::FindCurrentRoom() const {
    if (!VRoomChapterHelper::IsInMySweetHome()) return deadEnd("Should NOT Be Triggered When I'm not in My House!");
    // Each test guards the next read: the house must exist before its current room can be asked
    // for.
    auto house = VRoomChapterHelper::OwnedHouses()->currentHouse();
    if (!house) return deadEnd("Cannot Find `currentHouse` in UserData.ownedHouses!");
    if (!house->currentRoom()) return deadEnd("Cannot Find `currentRoom` in UserData.ownedHouses!");
    return house->currentRoom();
}

// Entering a room clears the stack, and this dialog with it.
void VMainFurnitureGuideDialog::GoTo(Row<VTableRoom::Entry> room) {
    bool isUnlocked = VUserData::Current()->ownedHouses->isRoomUnlocked(room);
    // The download is asked about only for an unlocked room, so a locked one gets the prompt about
    // the lock even if its files are missing too.
    if (!isUnlocked || !Ask<GameEvents::CheckRoomBundleIsReadyForId>(room->Id)) {
        GameUtils::Prompt(isUnlocked ? "TID_CODE_ROOM_DOWNLOADING" : "TID_CODE_HOUSE_LOCKED_DESC");
        return OnClose();
    }
    if (_isCountDownGetFurniture) return Send(GameEvents::VGH_EnterHomeAndOpenFurniturePanel::Create(Furniture()->Id));
    GoToRoomAndClearHint(room->Id, true);
}
