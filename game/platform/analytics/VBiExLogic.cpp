/*
 * Turns game events into analytics records. The handlers take values from the event, the player's
 * data or the furniture tables, and the usual path is to build the record with recordOf and send
 * it with report. Level records are built without the basic set and pass a filter on the level
 * number first. The Facebook ids are a separate matter: a list read from Preferences when the
 * events are registered, and written back whole when a new id is added.
 */
#include "game/platform/analytics/VBiExLogic.h"

#include "engine/data/Json.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/platform/VPlatformUtils.h"
#include "game/platform/analytics/VBiDef.h"
#include "game/platform/analytics/VTrackingProvider.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/VUserData.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/tables/queries/FurnitureQueries.h"

TYPE_NAME(VBiExLogic, "VBiExLogic");

static constexpr const char* KEY_FACEBOOK_IDS = "vgb.ls.facebook.ids";
static constexpr const char* UNKNOWN_COST_TYPE = "unkownCostType";  // the server spells it so
static constexpr int PRICE_TYPE_STORY = 2;                          // a story gives it, whatever price stands beside

static VTrackingArgs recordOf(const char* name) { return VTrackingArgs(name, VTrackingArgTypes::Basic); }
static void report(const VTrackingArgs& args) { VTrackingManager::LogEvent(args); }

// ---- the player ----

// Every try to log in ends with this event, so it comes several times in one start.
void VBiExLogic::On(GameEvents::UserDataStableFromServer&) {
    auto player = VUserData::Current();
    // This stands before the check below so that it runs on each such event. Behind the check, an
    // id that a later login brings would never be passed on.
    VTrackingProviderLUX::SetCurrentUserUniqueID(player->GetUserId());  // a new player has none before a login
    // exchange sets the flag and hands back its old value: the first event reads false and goes on
    // to report, later ones read true and stop.
    if (std::exchange(_hasReportedStart, true)) return;
    report(recordOf("game_start")
               .Add("coin", std::to_string(player->GetCoins()))
               .Add("gem", std::to_string(player->GetGems()))
               .Add("allFurnitureOwnedCount", std::to_string(player->ownedHouses->FurnitureOwnedCount())));
    VTrackingProviderLUX::CustomEvent(VTrackingArgs("gt_login_in").Add("lev", player->GetLevel()));
}

// His birthday and his id at the certification service are no business of analytics.
static std::string withoutIdentity(const std::string& save) {
    Json record;
    // The order counts: is_object is asked only after a parse that succeeded, and erase only on an
    // object. erase returns how many fields it removed; with zero the text goes back as it came,
    // without being printed anew.
    if (!TryParseJson(save, record) || !record.is_object() || record.erase("_certificationData") == 0) return save;
    return PrintJson(record);
}

void VBiExLogic::On(GameEvents::UserProfileExceptionGot& e) {
    // The key of the snapshot tells its origin, so a record has either local or server, not both.
    report(recordOf("profile_err").AddCustom(e.isLocal ? "local" : "server", withoutIdentity(e.profileSnap)));
}

void VBiExLogic::On(GameEvents::SaveOnlineTime& e) {
    // The keys don't follow the fields: slot carries the reason, time carries m3Time and times
    // carries otherTime. The flag has whole seconds with a fixed ending, so 07:08:09 goes out as
    // 07:08:09.000Z.
    report(recordOf("online_time")
               .Add("flag", e.time.Text("yyyy-MM-ddTHH:mm:ss") + ".000Z")
               .Add("slot", e.reason)
               .Add("time", static_cast<int>(e.m3Time))
               .Add("times", static_cast<int>(e.otherTime))
               .Add("root", VPlatformUtils::Instance().IsDeviceRooted()));
}

// ---- tutorials and levels ----

void VBiExLogic::On(GameEvents::FteStart& e) { report(recordOf("intro_begin").Add("introName", e.fteId)); }
void VBiExLogic::On(GameEvents::FteEnd& e) { report(recordOf("intro_over").Add("introName", e.fteId)); }

// Levels 0 to 50 all count, then up to 100 each fifth one, then only those in the set. So 37, 55,
// 99, 100 and 199 are recorded, while 57 and 150 are not.
bool VBiExLogic::shouldLevelBeRecorded(int levelId) {
    static const Set<int> beforeAMilestone{99, 199, 299, 499, 999};
    // Without this line a negative number would pass the test for 50 and below.
    if (levelId < 0) return false;
    return levelId <= 50 || (levelId <= 100 && levelId % 5 == 0) || beforeAMilestone.Has(levelId);
}

// Only for some levels, and without what is known of device and player.
static void reportLevel(const char* name, int level) {
    if (VBiExLogic::shouldLevelBeRecorded(level)) report(VTrackingArgs(name).Add(VBiDef::KEY_LEVEL, level));
}

// Start and end use the same filter, so it never lets a level's start through and drops its end.
void VBiExLogic::On(GameEvents::EraseStartGame& e) { reportLevel("start_level", e.levelId); }
void VBiExLogic::On(GameEvents::VGF_EndLevel& e) {
    reportLevel(VelSDK::VTracking::EVENT_TYPE_FUNNEL_END_LEVEL, e.level);
}

// ---- the home ----

std::string VBiExLogic::getCostTypeForFurGroup(int priceType) {
    // In this table 5 means pets, while 7 and 8 are unknown. Don't use it for single pieces.
    static const Dict<int, std::string> names{{0, "coin"},   {1, "gem"},   {2, "story"},
                                              {3, "ticket"}, {4, "candy"}, {5, "pets"}};
    return names.Get(priceType, UNKNOWN_COST_TYPE);
}

std::string VBiExLogic::getCostType(int priceType) {
    // The numbers 0 to 4 agree with the group table, but here pets are 7 and 5 is unknown.
    static const Dict<int, std::string> names{
        {0, "coin"}, {1, "gem"}, {2, "story"}, {3, "ticket"}, {4, "candy"}, {7, "pets"}, {8, "palace_lucky_draw"}};
    return names.Get(priceType, UNKNOWN_COST_TYPE);
}

// The result can be null, and callers have to expect it: costTypeIn tests for it, and the group
// record leaves out its times.
static Ref<VRoomData> unlockedRoomOf(Row<VTableFurnitureGroup::Entry> group) {
    if (!group) return nullptr;
    return VUserData::Current()->ownedHouses->getUnlockedRoom(FurnitureQueries::FindRoomForFurnitureGroup(group->Id));
}

// A festival room that has returned overrides the usual type, even video. Without a room the usual
// type stays.
static std::string costTypeIn(const Ref<VRoomData>& room, const std::string& usual) {
    const bool hasReturned = room && room->entry()->Type == "festival" && room->IsRoomReturn();
    return hasReturned ? "festival_retro" : usual;
}

void VBiExLogic::On(GameEvents::ObtainFurnitureGroup& e) {
    auto group = VTableManager::GetFurnitureGroupByID(e.furnitureGroupId);
    if (!group) return;
    VTrackingArgs args = recordOf("furniture_group");
    // A story group with a price of 300 in its row is therefore reported with 0.
    args.Add("costNum", group->PriceType == PRICE_TYPE_STORY ? 0 : group->PriceNum);
    args.Add("furnitureGroupId", e.furnitureGroupId);
    auto room = unlockedRoomOf(group);
    // times is the number of pieces owned in the room. Without a room the key is missing, not 0.
    if (room) args.Add("times", room->FurnitureOwnedCount());
    report(args.Add("costType", costTypeIn(room, getCostTypeForFurGroup(group->PriceType))));
}

void VBiExLogic::On(GameEvents::ObtainFurniture& e) {
    int priceType = 0, price = 0;
    if (!VTableManager::GetFurnitureByID(e.furnitureId)) return;
    // Fills priceType and price through its parameters. If it returns false there is no price to
    // report, and the record is dropped.
    if (!FurnitureQueries::GetFurnitureShowPriceInfo(e.furnitureId, priceType, price)) return;
    if (priceType == PRICE_TYPE_STORY) price = 0;
    auto room = unlockedRoomOf(FurnitureQueries::FindGroupForFurniture(e.furnitureId));
    // A piece for 200 coins goes out as 200 and coin, or as 1 and video when a video paid for it.
    // A story piece has 0, set above before the record is built.
    report(recordOf("buy_furniture")
               .Add("costNum", e.isWatchingVideo ? 1 : price)
               .Add("furnitureId", e.furnitureId)
               .Add("costType", costTypeIn(room, e.isWatchingVideo ? "video" : getCostType(priceType))));
}

void VBiExLogic::On(GameEvents::VGH_ChangeFurniture& e) {
    report(recordOf("change_furniture").Add("furnitureId", e.currentFurnitureEntry->Id));
}

void VBiExLogic::On(GameEvents::NewRoomUnlocked& e) {
    if (!e.roomData) return;
    // This counts the pieces in the room before, not in the new one. With no room before, it is 0.
    const int ownedBefore = e.previousRoomData ? e.previousRoomData->FurnitureOwnedCount() : 0;
    report(recordOf("room").Add("roomId", e.roomData->id()).Add("preFurnitureOwnedCount", ownedBefore));
}

void VBiExLogic::On(GameEvents::NewHouseUnlocked& e) {
    if (e.houseData) report(recordOf("house").Add("houseId", e.houseData->id()));
}

// ---- events and friends ----

void VBiExLogic::On(JuiceActiveEvent::BiCostTarget& e) {
    report(recordOf("target_cost")
               .Add("eventId", e.eventId)
               .Add("flag", e.flag)
               .Add("action", e.action)
               .Add("target", e.target)
               .Add("afterAdd", e.afterAdd)
               .Add("addNum", e.addNum));
}

void VBiExLogic::On(GameEvents::ShareCompleted& e) {
    // A share that failed leaves no record.
    if (e.success) report(recordOf("share_back").Add("share_type", VBiDef::ShareTypeOf(e.id)));
}

static Json arrayOfTexts(const List<std::string>& texts) {
    // Starting from an array makes even an empty list print as one, the form that
    // handleFacebookIds accepts when it reads.
    Json array = Json::array();
    for (auto& text : texts) array.push_back(text);
    return array;
}

void VBiExLogic::On(FriendEvent::FriendRequestRemoveFriendSuccess& e) {
    report(recordOf("friend_delete")
               .Set("friendId", arrayOfTexts(e.uids))
               .Add("afterNum", VFriendHelper::FriendList().Count()));
}

void VBiExLogic::handleFacebookIds() {
    const Json stored = ParseJson(Preferences.GetString(KEY_FACEBOOK_IDS));
    // Stored text that holds anything but an array adds no ids. The loop below appends without
    // clearing, so a second run would add the stored ids again.
    if (!stored.is_array()) return;
    for (const Json& id : stored) m_facebookIds.push_back(VTrackingArgs::TextForm(id));
}

bool VBiExLogic::isNewFacebookId(const std::string& id) const { return std::ranges::count(m_facebookIds, id) == 0; }

void VBiExLogic::addNewFacebookId(const std::string& id) {
    // Keeps the list free of repeats and saves a write for a known id. The new id must join the
    // list before the text is made, because the whole list is stored each time.
    if (!isNewFacebookId(id)) return;
    m_facebookIds.push_back(id);
    Preferences.SetString(KEY_FACEBOOK_IDS, PrintJson(arrayOfTexts(m_facebookIds)));
    Preferences.Save();
}
