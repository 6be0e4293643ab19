#include "game/festival/FestivalHouse.h"
#include "game/festival/FestivalTimes.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/HomeJson.h"
#include "game/home/records/RecordLists.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableHouseReturn.h"

using Tools = VGameTableTools;

namespace {
constexpr const char* KEY_ROOM_ID = "roomId";
constexpr const char* KEY_DECORATED = "decorated";
constexpr const char* KEY_BLUEPRINT_DISPLAYED = "blueprintDisplayed";
constexpr const char* KEY_FURNITURE_GROUPS = "furnitureGroups";
constexpr const char* KEY_ROOM_DECORATION_PROGRESS = "roomDecorationProgress";
constexpr const char* KEY_ROOM_DECORATION_PROGRESS_DEPRATED = "RoomDecorationProgress";
constexpr const char* KEY_ROOM_DECORATION_FINISH_TIME = "roomDecorationFinishTime";
constexpr const char* KEY_IS_ROOM_RETURN = "isRoomReturn";
constexpr const char* KEY_HOUSE_RETURN_ID = "houseReturnId";
constexpr const char* KEY_IS_BUY_ROOM_RETURN_IAP = "isBuyRoomReturnIap";
constexpr const char* KEY_LATEST_FUR_BGM = "latestBgm";

Rows<VTableFurnitureGroup> groupRowsOf(int roomId) {
    return SortedBy(&VTableFurnitureGroup::Entry::Order, Tools::GetFurGroupsByRoomId(roomId));
}
}  // namespace

VRoomData::VRoomData(Ref<VHouseData> houseData) : m_houseData(houseData) {}

VRoomData::VRoomData(Ref<VHouseData> houseData, int roomId) : m_roomId(roomId), m_houseData(houseData) { initialize(); }

void VRoomData::initialize() {
    if (!entry()) return;
    int toOpen = openGroupLimit();
    m_furnitureGroups.clear();
    for (auto row : groupRowsOf(m_roomId)) {
        m_furnitureGroups.push_back(Own<VFurnitureGroupData>::Make(this, row->Id));
        if (toOpen <= 0 || Tools::HasPreFurGroups(row)) continue;
        m_furnitureGroups.back()->unlock(false);
        --toOpen;
    }
    RefreshFurnitureGroup();
}

bool VRoomData::IsOfType(std::string_view type) const {
    auto row = entry();
    return row && row->Type == type;
}

Ref<VOwnedHousesData> VRoomData::ownedHousesData() const { return m_houseData->ownedHousesData(); }

// ---- the save ----

void VRoomData::ToJson(JsonWriter& to) const {
    HomeJson::Write(to, KEY_ROOM_ID, m_roomId);
    HomeJson::Write(to, KEY_DECORATED, m_decorated);
    HomeJson::Write(to, KEY_BLUEPRINT_DISPLAYED, m_blueprintDisplayed);
    to.Key(KEY_FURNITURE_GROUPS);
    to.Open('[');
    for (auto* groups : {&m_furnitureGroups, &m_groupsWithoutRow})
        for (auto& group : *groups) engine::write(group, to, JsonStyle::Plain);
    to.Close(']');
    HomeJson::Write(to, KEY_ROOM_DECORATION_PROGRESS, m_roomDecorationProgress);
    HomeJson::Write(to, KEY_ROOM_DECORATION_FINISH_TIME, m_roomDecorationFinishTime);
    HomeJson::Write(to, KEY_IS_ROOM_RETURN, _isRoomReturn);
    HomeJson::Write(to, KEY_HOUSE_RETURN_ID, _houseReturnId);
    HomeJson::Write(to, KEY_IS_BUY_ROOM_RETURN_IAP, _isBuyRoomReturnIap);
    HomeJson::Write(to, KEY_LATEST_FUR_BGM, _latestFurBGMs);
}

void VRoomData::FromJson(const Json& json) {
    if (json.is_null()) return;
    HomeJson::Read(json, KEY_ROOM_ID, m_roomId);
    HomeJson::Read(json, KEY_DECORATED, m_decorated);
    HomeJson::Read(json, KEY_BLUEPRINT_DISPLAYED, m_blueprintDisplayed);
    HomeJson::Read(json, KEY_ROOM_DECORATION_FINISH_TIME, m_roomDecorationFinishTime);
    HomeJson::ReadRecords(json, KEY_FURNITURE_GROUPS, this, m_furnitureGroups);
    HomeJson::Read(json, KEY_ROOM_DECORATION_PROGRESS_DEPRATED, m_roomDecorationProgress);
    HomeJson::Read(json, KEY_ROOM_DECORATION_PROGRESS, m_roomDecorationProgress);
    HomeJson::Read(json, KEY_IS_ROOM_RETURN, _isRoomReturn);
    HomeJson::Read(json, KEY_HOUSE_RETURN_ID, _houseReturnId);
    HomeJson::Read(json, KEY_IS_BUY_ROOM_RETURN_IAP, _isBuyRoomReturnIap);
    HomeJson::Read(json, KEY_LATEST_FUR_BGM, _latestFurBGMs);
    engine::guard("VRoomData.FromJson", [this] {  // a fault in the tables must not cost the save
        FollowTables();
        tryMarkDecorated(false);
    });
}

void VRoomData::DropContents() {
    m_furnitureGroups.clear();
    m_groupsWithoutRow.clear();
}

// The tables may also be older than the save, as on a phone that has not fetched the present ones yet: what he has in a
// place that they lack stays his.
void VRoomData::FollowTables() {
    if (!entry()) return;
    for (auto& group : std::exchange(m_groupsWithoutRow, {})) m_furnitureGroups.push_back(std::move(group));
    List<Own<VFurnitureGroupData>> merged;
    for (auto row : groupRowsOf(m_roomId)) {
        int saved = IndexOfId(m_furnitureGroups, row->Id);
        merged.push_back(saved < 0 ? Own<VFurnitureGroupData>::Make(this, row->Id)
                                   : m_furnitureGroups.Take(static_cast<size_t>(saved)));
    }
    if (!merged.empty()) m_groupsWithoutRow = std::exchange(m_furnitureGroups, std::move(merged));
    tryUnlockFurnitureGroup(false);
}

// ---- its groups ----

template <class Test> VRoomData::Groups VRoomData::groupsWhere(Test fits) const {
    return Where(furnitureGroups(), fits);
}

VRoomData::Groups VRoomData::furnitureGroups() const { return RefsOf(m_furnitureGroups); }

VRoomData::Groups VRoomData::decoratedFurnitureGroups() const {
    return groupsWhere([](auto group) { return group->decorated(); });
}

VRoomData::Groups VRoomData::decoratedAndSelectedFurnitureGroups() const {
    return groupsWhere([](auto group) { return !group->selectShowIdInvalid(); });
}

VRoomData::Groups VRoomData::iconShowingFurnitureGroups() const {
    return groupsWhere(
        [](auto group) { return group->iconShowing() && group->entry() && group->entry()->ShowType == 0; });
}

Ref<VFurnitureGroupData> VRoomData::getFurnitureGroup(int furnitureGroupId) const {
    return RecordAt(m_furnitureGroups, IndexOfId(m_furnitureGroups, furnitureGroupId));
}

Ref<VFurnitureGroupData> VRoomData::GetFurGroupDataById(int furGroupId) const {
    auto group = getFurnitureGroup(furGroupId);
    return group && group->entry() ? group : nullptr;
}

int VRoomData::openGroupLimit() const {
    return FurnitureOwnedCount() == 0 ? entry()->InitFurGroup : entry()->InDesignFurGroup;
}

bool VRoomData::canFurnitureGroupBeUnlocked(Ref<VFurnitureGroupData> furnitureGroup) const {
    return furnitureGroup->locked() && furnitureGroup->PreFurDecorated();
}

void VRoomData::tryUnlockFurnitureGroup(bool needNotifyDataChange) {
    if (!entry()) return;
    int toOpen = openGroupLimit() - iconShowingFurnitureGroups().Count();
    for (auto group : furnitureGroups()) {
        if (toOpen <= 0) return;
        if (!canFurnitureGroupBeUnlocked(group)) continue;
        group->unlock(needNotifyDataChange);
        --toOpen;
    }
}

void VRoomData::RefreshFurnitureGroup() {
    for (auto& group : m_furnitureGroups) {
        auto row = group->entry();
        for (int index = 0; row && index < row->SelectShowCount; ++index) {
            bool isGiven = PriceKindOf(row, index) == PriceKind::Story;
            if (isGiven && ownedHousesData()->ownedFurniture(row->GetSelectShowByIndex(index)))
                group->addNewFurnitureIndex(index);
        }
    }
}

bool VRoomData::OwnedAnyFurniture() const {
    return std::ranges::any_of(m_furnitureGroups, [](auto& group) { return group->GetOwnedFurCount() > 0; });
}

bool VRoomData::HasNewPetFurnitureAndDecorate() const {
    return std::ranges::any_of(m_furnitureGroups, [](auto& group) {
        return group->HasNewFurniture() && group->decorated() && group->entry() &&
               IsForPets(PriceKindOf(group->entry(), group->NewFurnitureIndex()));
    });
}

int VRoomData::GetFurGroupAllUnlockStillPriceNum() const {
    int price = 0;
    for (auto& group : m_furnitureGroups)
        if (auto row = group->entry(); row && !group->decorated()) price += row->PriceNum;
    return price;
}

// ---- how far it is ----

int VRoomData::GetOwnedFurGroupCount(bool isSelectFurniture, const GroupFilter& filterCallBack) const {
    return static_cast<int>(std::ranges::count_if(m_furnitureGroups, [&](auto& group) {
        if (!isSelectFurniture) return group->decorated();
        return group->decoratedWithLook() && (!filterCallBack || filterCallBack(group->entry()));
    }));
}

int VRoomData::FurnitureOwnedCount() const {
    auto room = entry();
    if (!room) return 0;
    return GetOwnedFurGroupCount(true, [room](auto group) { return Tools::CheckConditionRoomFurGroup(group, room); });
}

int VRoomData::FurnitureNextRoom() const { return Tools::GetFurnitureNextRoom(m_roomId); }

bool VRoomData::allDecorated() const {
    return std::ranges::all_of(m_furnitureGroups, [](auto& group) { return group->decorated(); });
}

void VRoomData::tryMarkDecorated(bool isNotifyDataChange) {
    if (m_decorated || !AllDecoratedAndSelectId()) return;
    m_decorated = true;
    m_roomDecorationFinishTime = FestivalTimes::Now().Stamp();
    if (!isNotifyDataChange) return;
    notifyDataChange();
    notifyRoomDecoratedMark(this);
}

void VRoomData::tryFirstDecorationNotify() {
    if (decoratedAndSelectedFurnitureGroups().Count() == 1) Send(GameEvents::RoomFirstDecoration::Create(this));
}

void VRoomData::OpenRoomDecorationProgress(int status) {
    m_roomDecorationProgress = status;
    notifyDataChange();
}

void VRoomData::CloseRoomDecorationProgress() {
    m_roomDecorationProgress = AllDecoratedAndSelectId() ? ProgressAllComplete : ProgressPartComplete;
}

void VRoomData::MarkBlueprintDisplayed() {
    m_blueprintDisplayed = true;
    notifyDataChange();
}

// ---- of a festival that is over, or has come back ----

bool VRoomData::IsFestivalRoomReserve() const { return !VRoomChapterHelper::IsFestivalRoomExpired(entry(), false); }

void VRoomData::SetIsBuyRoomReturnIap(bool isBought) {
    _isBuyRoomReturnIap = isBought;
    notifyDataChange();
}

// Only these two festivals came back before rooms had the flag.
static List<int> packsBeforeTheFlag(const std::string& festivalId, Row<VTableHouseReturn::Entry> row) {
    if (row && festivalId == "qixi_2019") return {row->FurniturePckRoom1PartIapId, row->FurniturePckRoom1AllIapId};
    if (row && festivalId == "summernight_2019")
        return {row->FurniturePckRoom2PartIapId, row->FurniturePckRoom2AllIapId};
    return {};
}

void VRoomData::TryAdjustHouseReturnIapFlag() {
    auto player = ownedHousesData()->UserData();
    if (!player || !IsOfType(Tools::ROOM_TYPE_FESTIVAL)) return;
    if (_isBuyRoomReturnIap || !_isRoomReturn || _houseReturnId <= 0) return;
    std::string festivalId = FestivalHouse::GetFestivalIdForRoomId(m_roomId);
    auto packs = packsBeforeTheFlag(festivalId, VTableManager::GetHouseReturnByID(_houseReturnId));
    auto bought = std::ranges::find_if(packs, [&](int id) { return player->iapData->GetProductBuyCount(id) > 0; });
    int reserveIapId = bought == packs.end() ? -1 : *bought;
    Log::Info("TryAdjustHouseReturnIapFlag festivalId:{0} reserveIapId:{1}", festivalId, reserveIapId);
    if (reserveIapId < 1) return;
    _houseReturnId = -1;
    SetIsBuyRoomReturnIap(true);
}

// ---- music ----

void VRoomData::SetLatestFurBGM(int curBgmId, int preBgmId) {
    _latestFurBGMs.Remove(preBgmId);
    if (curBgmId == 0) return;
    _latestFurBGMs.Remove(curBgmId);
    _latestFurBGMs.push_back(curBgmId);
}

List<int> VRoomData::GetFurnitureBGMS() const {
    List<int> music;
    for (auto group : decoratedAndSelectedFurnitureGroups()) {
        if (!group->entry()) continue;
        for (int id : group->entry()->SelectShow)
            if (auto furniture = VTableManager::GetFurnitureByID(id); furniture && furniture->MusicBgId != 0)
                music.push_back(furniture->MusicBgId);
    }
    return music;
}

// ---- on their way up to the player ----

void VRoomData::notifyDataChange() const { m_houseData->notifyDataChange(); }
void VRoomData::notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> furnitureGroupData) const {
    m_houseData->notifyUnlockAFurnitureGroup(furnitureGroupData);
}
void VRoomData::notifyObtainFurnitureGroup(int furnitureGroupId, bool isSpecial) const {
    m_houseData->notifyObtainFurnitureGroup(furnitureGroupId, isSpecial);
}
void VRoomData::notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo) const {
    m_houseData->notifyObtainFurniture(furnitureId, isSpecial, isWatchingVideo);
}
void VRoomData::notifyRoomDecoratedMark(Ref<VRoomData> roomData) const {
    m_houseData->notifyRoomDecoratedMark(roomData);
}
void VRoomData::notifyCurRoomBeautyChanged(Ref<VFurnitureGroupData> theOperatedFurnitureGroupData) {
    m_operatedFurnitureGroupData = theOperatedFurnitureGroupData;
    m_houseData->notifyCurRoomBeautyChanged();
}
