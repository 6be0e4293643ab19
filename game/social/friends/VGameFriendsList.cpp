/*
 * Holds the platform friends as shared entries and keeps them on the device as JSON.
 * populateFriends builds entries from what the platform tells, callers fill in the game's side,
 * and updateFriendInfo writes the list out. Cheaters are dropped on saving and loading, but stay
 * in the list in memory until then.
 */
#include "game/social/friends/VGameFriendsList.h"

#include "engine/data/Codec.h"
#include "game/account/social/VSocialLogicBase.h"
#include "game/playerdata/VUserData.h"

namespace VSocial {
static std::string shortened(const std::string& name) {
    constexpr int most = 15;
    return VSocialLogicBase::GetNameDescription(name, most);
}

std::string FriendInfoBase::name() const { return shortened(originalName); }

VGameFriendInfo::VGameFriendInfo() = default;

// Only the platform's fields are copied. Level, house and room stay at -1 until somebody fills
// them in.
VGameFriendInfo::VGameFriendInfo(const FriendInfoBase& base) {
    id = base.id;
    originalName = base.originalName;
    picture = base.picture;
}

std::string VGameFriendInfo::gameUserName() const { return shortened(originalGameUserName); }

Ref<VOwnedHousesData> VGameFriendInfo::ownedHouseData() {
    // Made on first use and not saved, so a loaded friend starts without it.
    if (!_ownedHouseData) _ownedHouseData = Own<VOwnedHousesData>::Make();
    return _ownedHouseData.get();
}

void VGameFriendInfo::SetHouseData(const Json& json) {
    // A failure is logged and goes no further, so the caller is not told of it.
    try {
        ownedHouseData()->FromJson(json);
    } catch (const std::exception& error) {
        Log::Error("Parse frined room data error! {0}", error.what());
    }
}

// ---- all of them ----

namespace {
struct StoredFriends : PlainRecord<StoredFriends> {
    SAVED(GameFriends, friends);
};

// Gives a new list that shares its entries with the old one, which stays as it was.
GameFriends withoutCheaters(const GameFriends& friends) {
    GameFriends honest;
    for (const auto& one : friends)
        if (one->cheaterCount == 0) honest.push_back(one);
    return honest;
}
}  // namespace

KeptOnDevice VGameFriendsList::store() const {
    constexpr int KEY_VERSION = 1;
    // For client id 7 the key is "vsl.ls.friends_7_1". It is built anew on each call, so it
    // follows the current client id. A higher KEY_VERSION leaves older data unread.
    return {Format("vsl.ls.friends_{0}_{1}", VUserData::GetClientId(), KEY_VERSION), _needSerialize};
}

Shared<VGameFriendInfo> VGameFriendsList::getFriend(const std::string& fbId) const {
    auto one = std::ranges::find_if(_friends, [&](auto& info) { return info->id == fbId; });
    return one == _friends.end() ? nullptr : *one;
}

void VGameFriendsList::copyFrom(const VGameFriendsList& other) {
    // Both lists now share the same entries, so a change to a friend shows in both. The fetched
    // flag is not copied.
    _friends = other._friends;
    save();
}

void VGameFriendsList::populateFriends(const List<FriendInfoBase>& infos) {
    // Replaces the entries without saving, and game data held in the old ones is not carried over.
    _friends.clear();
    for (const FriendInfoBase& info : infos) _friends.push_back(Shared<VGameFriendInfo>::Make(info));
}

void VGameFriendsList::updateFriendInfo(const Shared<VGameFriendInfo>& info) const {
    if (_friends.Contains(info)) save();
}

void VGameFriendsList::save() const {
    StoredFriends stored;
    stored.friends = withoutCheaters(_friends);
    store().Save(stored.ToJsonString());
}

void VGameFriendsList::load() {
    StoredFriends stored;
    stored.FromJsonString(store().Load());
    _friends = withoutCheaters(stored.friends);
}

void VGameFriendsList::clearCache() {
    _friends.clear();
    store().Delete();
}
}  // namespace VSocial
