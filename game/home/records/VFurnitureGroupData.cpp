#include "game/activities/wheels/VWheelData.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/HomeJson.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

namespace {
constexpr const char* KEY_FURNITURE_GROUP_ID = "furnitureGroupId";
constexpr const char* KEY_STATE = "state";
constexpr const char* KEY_SELECT_SHOW_ID = "selectShowId";
constexpr const char* KEY_OWNED_SELECT_SHOW_IDS = "ownedSelectShowIds";
constexpr const char* KEY_COUNT_DOWN_GET_IDS = "countDownGetIds";
constexpr const char* KEY_WHEEL_DATA = "wheelData";
constexpr const char* KEY_NEW_FUR_INDEX = "newFurnitureIndex";
constexpr const char* KEY_COUNT_DOWN_FINISH_INDEX_IDS = "countDownFinishIndexIds";
constexpr const char* KEY_PALACE_CLAIMED_REWARD_SHOW_IDS = "palaceClaimedRewardShowIds";

constexpr int REPLACEMENT = VPalaceRoomHelper::REPLACE_FURNITURE_IDX;
constexpr int NOT_STARTED = -1;

// [{"id": 2, "<valueKey>": ...}, ...]
template <class T> void writeByLook(JsonWriter& to, const char* key, const char* valueKey, const Dict<int, T>& values) {
    to.Key(key);
    to.Open('[');
    for (auto& [look, value] : values) {
        to.Open('{');
        HomeJson::Write(to, "id", look);
        HomeJson::Write(to, valueKey, value);
        to.Close('}');
    }
    to.Close(']');
}

int musicOf(VFurnitureGroupData::Furniture furniture) { return furniture ? furniture->MusicBgId : 0; }
}  // namespace

VFurnitureGroupData::VFurnitureGroupData(Ref<VRoomData> roomData, int furnitureGroupId)
    : m_furnitureGroupId(furnitureGroupId), m_roomData(roomData) {}

Ref<VOwnedHousesData> VFurnitureGroupData::houses() const { return m_roomData->ownedHousesData(); }

// ---- the save ----

void VFurnitureGroupData::ToJson(JsonWriter& to) const {
    HomeJson::Write(to, KEY_FURNITURE_GROUP_ID, m_furnitureGroupId);
    HomeJson::Write(to, KEY_STATE, NameOf(m_state));
    HomeJson::Write(to, KEY_SELECT_SHOW_ID, m_selectShowId);
    HomeJson::Write(to, KEY_OWNED_SELECT_SHOW_IDS, m_ownedSelectShowIds);
    writeByLook(to, KEY_COUNT_DOWN_GET_IDS, "time", m_countDownGetIds);
    writeByLook(to, KEY_WHEEL_DATA, "wheel", m_wheelDatas);
    HomeJson::Write(to, KEY_NEW_FUR_INDEX, m_newFurIndex);
    HomeJson::Write(to, KEY_COUNT_DOWN_FINISH_INDEX_IDS, m_CountDownFinishIndexIds);
    HomeJson::Write(to, KEY_PALACE_CLAIMED_REWARD_SHOW_IDS, m_PalaceClaimedRewardShowIds);
}

static VFurnitureGroupData::State stateOf(const Json& json) {
    std::string name = TextOf(json, KEY_STATE, "locked");
    if (auto state = ParseEnum<VFurnitureGroupData::State>(name)) return *state;
    Log::Error("{0} is no state of a furniture group", name);
    return VFurnitureGroupData::State::locked;
}

void VFurnitureGroupData::FromJson(const Json& json) {
    if (json.is_null()) return;
    HomeJson::Read(json, KEY_FURNITURE_GROUP_ID, m_furnitureGroupId);
    m_state = stateOf(json);
    HomeJson::Read(json, KEY_SELECT_SHOW_ID, m_selectShowId);
    HomeJson::Read(json, KEY_OWNED_SELECT_SHOW_IDS, m_ownedSelectShowIds);
    auto lookOf = [](const Json& element) { return static_cast<int>(IntOf(element, "id", INVALID_SELECT_SHOW_ID)); };
    if (const Json& countDowns = ChildOf(json, KEY_COUNT_DOWN_GET_IDS); countDowns.is_array()) {
        m_countDownGetIds.Clear();
        for (const Json& one : countDowns) addCountDownGetIds(lookOf(one), StableTime(IntOf(one, "time", NOT_STARTED)));
    }
    if (const Json& wheels = ChildOf(json, KEY_WHEEL_DATA); wheels.is_array()) {
        m_wheelDatas.Clear();
        for (const Json& one : wheels)
            if (one.is_object()) AddWheelData(lookOf(one), ChildOf(one, "wheel"));
    }
    followMovedLook();
    if (decorated()) {  // the table may have more looks by now
        addFreeSelectShowIds(false);
        addCountDownGetIds(false, StableTime(NOT_STARTED));
    }
    HomeJson::Read(json, KEY_NEW_FUR_INDEX, m_newFurIndex);
    HomeJson::Read(json, KEY_COUNT_DOWN_FINISH_INDEX_IDS, m_CountDownFinishIndexIds);
    HomeJson::Read(json, KEY_PALACE_CLAIMED_REWARD_SHOW_IDS, m_PalaceClaimedRewardShowIds);
    FixCountDownTime();
}

// Tables may give a look another place. Who was given it owns the furniture itself, and still has chosen that.
void VFurnitureGroupData::followMovedLook() {
    if (!entry() || selectShowIdInvalid() || m_ownedSelectShowIds.Has(m_selectShowId) ||
        ownsFurnitureOf(m_selectShowId))
        return;
    for (int look = 1; look <= VTableFurnitureGroup::Entry::SelectShowCount; ++look)
        if (ownsFurnitureOf(look)) return void(m_selectShowId = look);
}

// ---- the group ----

bool VFurnitureGroupData::owned() const { return houses()->ownedFurnitureGroup(m_furnitureGroupId); }

bool VFurnitureGroupData::PreFurDecorated() const {
    auto row = entry();
    return !row || std::ranges::all_of(row->PreFurnGroup, [this](int id) {
        auto before = m_roomData->getFurnitureGroup(id);
        return id == 0 || (before && before->decoratedWithLook());
    });
}

void VFurnitureGroupData::unlock(bool needNotifyDataChange) {
    if (!locked()) return;
    m_state = State::unlocked;
    if (!needNotifyDataChange) return;
    notifyDataChange();
    notifyUnlockAFurnitureGroup(this);
}

void VFurnitureGroupData::decorate() {
    decorate(true);
    notifyObtainFurnitureGroup();
}

void VFurnitureGroupData::decorate(bool needNotifyDataChange) {
    if (!unlocked()) return;
    becomeDecorated();
    if (needNotifyDataChange) notifyDataChange();
}

void VFurnitureGroupData::ForceDecorate() {
    becomeDecorated();
    notifyDataChange();
}

void VFurnitureGroupData::becomeDecorated() {
    m_state = State::decorated;
    addFreeSelectShowIds(false);
    addCountDownGetIds(false, StableTime(NOT_STARTED));
}

// ---- its looks ----

List<int> VFurnitureGroupData::availableSelectShowIds() const {
    List<int> looks;
    for (int look = 1; look <= VTableFurnitureGroup::Entry::SelectShowCount; ++look)
        if (isAvailable(look)) looks.push_back(look);
    return looks;
}

bool VFurnitureGroupData::isReplaced(int selectShowId) const {
    return entry() && VPalaceRoomHelper::ShouldReplaceSelectId(m_roomData->entry(), entry(), selectShowId);
}

int VFurnitureGroupData::storedId(int selectShowId) const {
    return isReplaced(selectShowId) ? REPLACEMENT : selectShowId;
}

bool VFurnitureGroupData::ownsFurnitureOf(int selectShowId) const {
    return houses()->ownedFurniture(entry()->GetSelectShowByIndex(selectShowId - 1));
}

bool VFurnitureGroupData::hasOwnedSelectShowId(int selectShowId) const {
    return m_ownedSelectShowIds.Has(selectShowId) || houses()->ownedFurniture(getDecoratedFurnitureEntry(selectShowId));
}

bool VFurnitureGroupData::hasOwnedReplaceId(int selectShowId) const {
    return isReplaced(selectShowId) && m_ownedSelectShowIds.Has(REPLACEMENT);
}

int VFurnitureGroupData::GetSelectShowIdByFurId(int furnitureId) const {
    int index = entry() ? IndexOf(entry()->SelectShow, furnitureId) : -1;
    return index < 0 ? INVALID_SELECT_SHOW_ID : index + 1;
}

VFurnitureGroupData::Furniture VFurnitureGroupData::getDecoratedFurnitureEntry(int selectShowId) const {
    auto row = entry();
    if (!row) return nullptr;
    if (selectShowId == REPLACEMENT) return VTableManager::GetFurnitureByID(row->SelectShowReplace1);
    // A wheel's prize can be looked at also while the wheel rests.
    const bool isPrizeOfWheel = row->GetShowWheelGetByIndex(selectShowId - 1) != 0;
    if (!isAvailable(selectShowId) && !isPrizeOfWheel) return nullptr;
    if (isReplaced(selectShowId) && !m_ownedSelectShowIds.Has(selectShowId) && !ownsFurnitureOf(selectShowId))
        return VTableManager::GetFurnitureByID(row->SelectShowReplace1);
    return VTableManager::GetFurnitureByID(row->GetSelectShowByIndex(selectShowId - 1));
}

VFurnitureGroupData::Furniture VFurnitureGroupData::decoratedFurnitureEntry() const {
    return decorated() ? getDecoratedFurnitureEntry(m_selectShowId) : nullptr;
}

bool VFurnitureGroupData::OwnedAFurniture() const {
    return std::ranges::any_of(availableSelectShowIds(),
                               [this](int look) { return m_ownedSelectShowIds.Has(look) || ownsFurnitureOf(look); });
}

bool VFurnitureGroupData::HasBgmFurniture() const {
    return std::ranges::any_of(availableSelectShowIds(),
                               [this](int look) { return musicOf(getDecoratedFurnitureEntry(look)) != 0; });
}

int VFurnitureGroupData::GetOwnedFurCount() const {
    if (!entry()) return 0;
    Set<int> ids;
    for (int look : m_ownedSelectShowIds)
        if (auto furniture = getDecoratedFurnitureEntry(look)) ids.Add(furniture->Id);
    for (int id : entry()->SelectShow)
        if (id > 0 && houses()->ownedFurniture(id)) ids.Add(id);
    return ids.Count();
}

int VFurnitureGroupData::GetTotalFurCount() const {
    return entry() ? static_cast<int>(std::ranges::count_if(entry()->SelectShow, [](int id) { return id > 0; })) : 0;
}

void VFurnitureGroupData::decorateWith(int selectShowId, bool isWatchingVideo) {
    if (!decorated() || !isAvailable(selectShowId)) return;
    const int look = storedId(selectShowId);
    if (look == m_selectShowId) return;
    const bool isFirstLook = selectShowIdInvalid();
    m_previousSelectShowId = std::exchange(m_selectShowId, look);
    if (m_paidSelectShowIds.Remove(look))
        announce(look, isWatchingVideo);
    else
        addOwnedSelectShowId(look, isWatchingVideo);
    clearCountDownFinishIndexIds();

    m_roomData->tryMarkDecorated(true);
    m_roomData->tryUnlockNextRoom();
    m_roomData->tryFirstDecorationNotify();
    changeMusic();
    notifyDataChange();
    notifyCurRoomBeautyChanged();
    if (isFirstLook) m_roomData->tryUnlockFurnitureGroup(true);
}

void VFurnitureGroupData::changeMusic() {
    const int music = musicOf(decoratedFurnitureEntry());
    const int previous = musicOf(previousFurnitureEntry());
    m_roomData->SetLatestFurBGM(music, previous);
    if (music != previous) Send<GameEvents::PlayHomeMusic>();
}

bool VFurnitureGroupData::acquire(int selectShowId) {
    if (selectShowId != REPLACEMENT && !isAvailable(selectShowId)) return false;
    return !hasOwnedSelectShowId(selectShowId) && m_ownedSelectShowIds.Add(selectShowId);
}

void VFurnitureGroupData::addOwnedSelectShowId(int selectShowId, bool isWatchingVideo) {
    if (acquire(selectShowId)) announce(selectShowId, isWatchingVideo);
}

void VFurnitureGroupData::addPaidSelectShowId(int selectShowId) {
    const int look = storedId(selectShowId);
    if (!acquire(look)) return;
    m_paidSelectShowIds.push_back(look);
    notifyDataChange();
}

// Free looks are not worth a word.
void VFurnitureGroupData::announce(int selectShowId, bool isWatchingVideo) const {
    auto furniture = getDecoratedFurnitureEntry(selectShowId);
    if (furniture && entry()->GetShowPriceNumByIndex(selectShowId - 1) >= 1)
        notifyObtainFurniture(furniture->Id, isWatchingVideo);
}

void VFurnitureGroupData::addFreeSelectShowIds(bool needNotifyDataChange) {
    bool isAnyFree = false;
    for (int look : availableSelectShowIds()) {
        PriceKind type = PriceKindOf(entry(), look - 1);
        if (entry()->GetShowPriceNumByIndex(look - 1) != 0 || (type != PriceKind::Coin && type != PriceKind::Gem))
            continue;
        addOwnedSelectShowId(storedId(look), false);
        isAnyFree = true;
    }
    if (isAnyFree && needNotifyDataChange) notifyDataChange();
}

void VFurnitureGroupData::DebugRemoveOwnedSelectShowId() {
    for (auto& [look, since] : m_countDownGetIds)
        if (m_ownedSelectShowIds.Remove(look)) notifyDataChange();
}

// ---- what its view shows ----

bool VFurnitureGroupData::visible() const {
    enum { Always, OnceOwned };
    auto row = entry();
    return row && (row->ShowType == Always || (row->ShowType == OnceOwned && (owned() || OwnedAFurniture())));
}

bool VFurnitureGroupData::iconVisible() const {
    if (HasCountDownFinishFurniture() || (iconShowing() && PreFurDecorated())) return true;
    return HasNewFurniture() && (!selectShowIdInvalid() || (entry() && VGameTableTools::IsEarlyShow(entry())));
}

void VFurnitureGroupData::addNewFurnitureIndex(int index) {
    m_newFurIndex = index;
    notifyDataChange();
}

// ---- looks that a video and a wait earn ----

bool VFurnitureGroupData::HasCountDownGetFurniture() const {
    return std::ranges::any_of(m_countDownGetIds, [](auto& countDown) { return countDown.second > 0; });
}

StableTime VFurnitureGroupData::GetCountDownTimeForId(int selectShowId) const {
    const StableTime never(NOT_STARTED);
    return isAvailable(selectShowId) ? m_countDownGetIds.Get(selectShowId, never) : never;
}

void VFurnitureGroupData::addCountDownGetIds(bool needNotifyDataChange, StableTime time) {
    bool isAnyVideo = false;
    for (int look : availableSelectShowIds()) {
        if (entry()->GetShowVideoGetByIndex(look - 1) <= 0) continue;
        addCountDownGetIds(look, time);
        isAnyVideo = true;
    }
    if (isAnyVideo && needNotifyDataChange) notifyDataChange();
}

void VFurnitureGroupData::addCountDownGetIds(int selectShowId, StableTime time) {
    if (isAvailable(selectShowId) && !m_countDownGetIds.Has(selectShowId)) m_countDownGetIds[selectShowId] = time;
}

void VFurnitureGroupData::UpdateCountDownGetIds(int selectShowId, StableTime time) {
    if (!isAvailable(selectShowId)) return;
    m_countDownGetIds[selectShowId] = time;
    notifyDataChange();
}

// After the stable clock was reset, a wait may seem to begin in the future.
void VFurnitureGroupData::FixCountDownTime() {
    if (!HasCountDownGetFurniture()) return;
    const StableTime now = StableTime::Now();
    for (auto& [look, since] : m_countDownGetIds) since = std::min(since, now);
}

void VFurnitureGroupData::addCountDownFinishFurniture(int index) {
    if (m_CountDownFinishIndexIds.Contains(index)) return;
    m_CountDownFinishIndexIds.push_back(index);
    notifyDataChange();
}

void VFurnitureGroupData::RemoveCountDownFinishIndexId(int index) {
    if (!m_CountDownFinishIndexIds.Remove(index)) return;
    withdrawAnnouncement(index);
    notifyDataChange();
}

void VFurnitureGroupData::clearCountDownFinishIndexIds() {
    for (int index : std::exchange(m_CountDownFinishIndexIds, {})) withdrawAnnouncement(index);
    notifyDataChange();
}

// He has seen the look: no dialog has to tell him of it.
void VFurnitureGroupData::withdrawAnnouncement(int index) const {
    if (auto player = houses()->UserData(); player && entry())
        player->RemoveCountDownFinishFurniture(entry()->GetSelectShowByIndex(index));
}

// ---- looks of wheels and palaces ----

Ptr<VWheelData> VFurnitureGroupData::GetWheelData(int selectShowId) {
    const int wheelId = entry() ? entry()->GetShowWheelGetByIndex(selectShowId - 1) : 0;
    if (wheelId < 1) return nullptr;
    if (!m_wheelDatas.Has(selectShowId)) {
        m_wheelDatas[selectShowId] = VWheelData(houses()->UserData(), wheelId);
        m_wheelDatas[selectShowId].SetMainReward(entry()->GetSelectShowByIndex(selectShowId - 1), 1);
    }
    return m_wheelDatas.Find(selectShowId);
}

void VFurnitureGroupData::AddWheelData(int selectShowId, const Json& wheelDataJson) {
    if (m_wheelDatas.Has(selectShowId)) return;
    const int wheelId = entry() ? entry()->GetShowWheelGetByIndex(selectShowId - 1) : -1;
    m_wheelDatas[selectShowId] = VWheelData(houses()->UserData(), wheelId);
    m_wheelDatas[selectShowId].FromJson(wheelDataJson);
}

void VFurnitureGroupData::AddPalaceClaimedRewardFurId(int showId) {
    if (!entry() || entry()->GetSelectShowByIndex(showId - 1) == -1 || IsPalaceClaimedReward(showId)) return;
    m_PalaceClaimedRewardShowIds.push_back(showId);
    notifyDataChange();
}

// ---- on their way up to the player ----

void VFurnitureGroupData::notifyDataChange() const { m_roomData->notifyDataChange(); }
void VFurnitureGroupData::notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> group) const {
    m_roomData->notifyUnlockAFurnitureGroup(group);
}
void VFurnitureGroupData::notifyObtainFurnitureGroup() const {
    m_roomData->notifyObtainFurnitureGroup(m_furnitureGroupId, false);
}
void VFurnitureGroupData::notifyObtainFurniture(int furnitureId, bool isWatchingVideo) const {
    m_roomData->notifyObtainFurniture(furnitureId, false, isWatchingVideo);
}
void VFurnitureGroupData::notifyCurRoomBeautyChanged() { m_roomData->notifyCurRoomBeautyChanged(this); }
