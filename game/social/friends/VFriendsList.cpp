/*
 * Ranks the player among his platform friends and lets rows be ticked for a heart. VFriendsList
 * makes a shared VFriendItemData for each friend and one for the player, sorts them, and hands
 * them to rows as the list view asks for them. A tick changes the state in that shared data and
 * calls back, which the list passes on as CheckChangeEvent, so the owner can read the choice from
 * Items(). VNonFriendsList uses the same row for the player alone.
 */
#include "game/social/friends/VFriendsList.h"

#include "game/home/records/VHouseData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VFriendItem, "VFriendItem");
TYPE_NAME(VFriendsList, "VFriendsList");
TYPE_NAME(VNonFriendsList, "VNonFriendsList");

using State = VFriendItemData::State;

// Needs a current VUserData with its ownedHouses set.
static VOwnedHousesData& ownHouses() { return *VUserData::Current()->ownedHouses; }

// ---- a row ----

void VFriendItem::initWithItemData(Shared<VFriendItemData> itemData, Callback<bool> onCheckChange) {
    // The data is stored first, because ShowUser, ShowFriend and updateStateUi read it from
    // _itemData.
    _itemData = std::move(itemData);
    _onCheckChanged = std::move(onCheckChange);
    userBackground->SetActive(_itemData->isUser);
    if (_itemData->isUser)
        ShowUser();
    else
        ShowFriend();
    updateStateUi();
}

void VFriendItem::ShowUser() {
    const VUserData& own = *VUserData::Current();
    player->Show({.uid = own.GetUserId(), .name = own.GetUserName()});
    VLocalizeLabel::SetPlainText(fbName, PlayersText(_itemData->userInfo.name()));
    // The row tells of the newest house and room, while progressOf ranks the player by the current
    // ones. A missing room becomes -1, for which ShowWhere leaves the room text empty.
    auto house = ownHouses().SocialNewestHouse();
    auto room = ownHouses().SocialNewestRoom();
    ShowWhere(own.GetLevel(), house ? house->id() : -1, room ? room->id() : -1);
}

void VFriendItem::ShowFriend() {
    const VSocial::VGameFriendInfo& info = *_itemData->friendInfo;
    // A friend without a name in the game goes by his platform name here too.
    player->Show({.uid = info.gameUserId,
                  .name = info.originalGameUserName.empty() ? info.name() : info.gameUserName(),
                  .pictureUrl = info.picture});
    VLocalizeLabel::SetPlainText(fbName, PlayersText(info.name()));
    ShowWhere(info.level, info.newestHouseId, info.newestRoomId);
}

void VFriendItem::ShowWhere(int reached, int houseId, int roomId) {
    // A negative level means not known and clears the text.
    VLocalizeLabel::SetPlainText(level, reached < 0 ? "" : GameUtils::Localization("TID_CODE_LEVEL", reached));
    auto house = VTableManager::GetHouseByID(houseId);
    if (!house || roomId < 0) return VLocalizeLabel::SetPlainText(roomDesc, "");
    // The 1 added turns index 0 into room 1 for the reader.
    VLocalizeLabel::SetText(roomDesc, "TID_UI_FRIEND_ROOM_NAME", GameUtils::Localization(house->Title), houseId,
                            VGameTableTools::GetRoomIndexOfHouse(houseId, roomId) + 1);
}

void VFriendItem::updateStateUi() {
    const auto& state = _itemData->state;
    // The optional is tested for holding a value, so selected counts as true although its number
    // is 0. An empty state equals neither selected nor heartSent, which hides both marks below.
    stateRoot->SetActive(!_itemData->isUser && state);
    check->SetActive(state == State::selected);
    sent->SetActive(state == State::heartSent);
}

void VFriendItem::setIndex(int index) { VLocalizeLabel::SetPlainText(place, std::to_string(index + 1)); }

void VFriendItem::onCheck() {
    auto& state = _itemData->state;
    if (!state || state == State::heartSent) return;
    // The shared state changes before the callback runs, so a listener that asks canCheckAll gets
    // the new answer.
    state = state == State::selected ? State::unselected : State::selected;
    updateStateUi();
    _onCheckChanged(state == State::selected);
}

// ---- the list ----

// Friends count by their newest room, the player by the one that he is in.
static std::tuple<int, int, int> progressOf(const VFriendItemData& item) {
    if (!item.isUser) return {item.friendInfo->level, item.friendInfo->newestHouseId, item.friendInfo->newestRoomId};
    return {VUserData::Current()->GetLevel(), ownHouses().currentHouse()->id(), ownHouses().currentRoom()->id()};
}

void VFriendsList::init(const VSocial::GameFriends& friends, const VSocial::UserInfo& user) {
    for (const auto& info : friends) _items.push_back(Shared<VFriendItemData>::Make(info));
    _items.push_back(Shared<VFriendItemData>::Make(user));
    // Tuples compare by level, then house id, then room id: {12, 3, 5} comes before {12, 3, 2},
    // and both before {11, 9, 9}. Unknown values of -1 sink to the end. The player was added last
    // and the sort is stable, so he follows friends with equal progress.
    std::ranges::stable_sort(_items, std::greater(), [](auto& item) { return progressOf(*item); });
    userListView->Init(_items.Count(), [this](ListView& list, int i) {
        auto row = list.NewRow("user_info");
        auto item = row->object->Get<VFriendItem>();
        item->initWithItemData(_items[i], own([this](bool) {
            if (!gone()) CheckChangeEvent();
        }));
        item->setIndex(i);
        return row;
    });
}

void VFriendsList::updateUserInfo(const VSocial::UserInfo& userInfo) {
    // Progress does not depend on userInfo, so the order stands and no new sort is needed.
    for (const auto& item : _items)
        if (item->isUser) item->userInfo = userInfo;
    refresh();
}

bool VFriendsList::canCheckAll() const {
    // Entries without a state or with heartSent do not count, as setCheckAll would not change
    // them.
    return std::ranges::any_of(_items, [](auto& item) { return item->state == State::unselected; });
}

bool VFriendsList::hasUnSendFriends() const {
    // A friend with no state counts as unsent too, since an empty optional differs from heartSent.
    return std::ranges::any_of(_items, [](auto& item) { return !item->isUser && item->state != State::heartSent; });
}

// Raises no CheckChangeEvent, so a caller that shows the choice elsewhere has to update that
// itself.
void VFriendsList::setCheckAll(bool checkAll) {
    for (const auto& item : _items)
        if (item->state && item->state != State::heartSent)
            item->state = checkAll ? State::selected : State::unselected;
    refresh();
}

// It only tells the owner, who knows how hearts travel.
void VFriendsList::giveHeart() {
    if (std::ranges::none_of(_items, [](auto& item) { return item->state == State::selected; })) return;
    refresh();
    // The chosen entries are still selected at this point, so the owner can pick the receivers out
    // of Items().
    SendChangeEvent();
    Send(BiEvents::VGB_SendSystemTapBi::Create("send_energy"));
    GameUtils::Prompt("TID_UI_SEND_ENERGY_SUCESS");
}

void VNonFriendsList::init(const VSocial::UserInfo& userInfo) {
    // The entry has no state, so onCheck returns before it would reach the empty callback.
    user->initWithItemData(Shared<VFriendItemData>::Make(userInfo), {});
}
