/*
 * Holds the state of the cake event: the cakes owned, the pool, the levels passed and the chests
 * gained. ReceiveCake and CostCake move Count, while OldCount keeps what the player is taken to
 * have seen, until CheckNewCake makes the two equal. State and IsHaveNew follow from that
 * difference alone. Changes to cakes and pool during the event end with NotifyDataChange.
 */
#include "game/activities/bakecake/VBakeCakeEventData.h"

#include "engine/data/Codec.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"

using CakeData = VBakeCakeEventData::CakeData;

// Counts of 3 and 3 are Normal, 0 and 0 Empty. Going from 3 to 1 is Decrease, and a first cake,
// going from -1 to 1, is Increase.
CakeData::States CakeData::State() const {
    if (Count == OldCount) return Count < 1 ? States::Empty : States::Normal;
    return OldCount > Count ? States::Decrease : States::Increase;
}

void VBakeCakeEventData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    _levelPassNum = _chestCount = _lastEndId = 0;
    _lastCakeId = -1;
    _haveBrandNew = false;
    IsShowStartDialog = false;
    ClearCakeList();
}

void VBakeCakeEventData::RealClose() {
    // A number other than 0 means that this closed event still awaits its settlement.
    if (EventId() == VBakeCakeHelper::DiscardEventId) _lastEndId = CloseUniqueId();
}

void VBakeCakeEventData::CompletedSettlement() {
    // Clears the mark as it reads it, so a second call neither changes nor reports anything.
    if (std::exchange(_lastEndId, 0) != 0) NotifyDataChange();
}

// ---- the cakes ----

CakeData* VBakeCakeEventData::find(int cakeId) {
    // The pointer leads into _cakes, so it must not be kept across a change of the list.
    auto cake = std::ranges::find(_cakes, cakeId, &CakeData::Id);
    return cake == _cakes.end() ? nullptr : &*cake;
}

const CakeData* VBakeCakeEventData::GetCakeData(int cakeId) const {
    return const_cast<VBakeCakeEventData*>(this)->find(cakeId);
}

int VBakeCakeEventData::GetCakeCount(int cakeId) const {
    auto cake = GetCakeData(cakeId);
    // -1 is a cake never received; 0 is one that has been used up.
    return cake ? cake->Count : -1;
}

int VBakeCakeEventData::TotalCakeNum() const {
    int sum = 0;
    for (const CakeData& cake : _cakes) sum += cake.Count;
    return sum;
}

void VBakeCakeEventData::ReceiveCake(int cakeId, int count) {
    if (CakeData* cake = find(cakeId)) {
        // OldCount takes the count just before this receipt, not the one last seen: 3 cakes plus 2
        // gives 3 and 5, and one more gives 5 and 6.
        cake->OldCount = cake->Count;
        cake->Count += count;
    } else {
        CakeData first;
        first.Id = cakeId;
        first.Count = count;
        // Below any real count, so a first cake always differs from what was seen.
        first.OldCount = -1;
        _cakes.push_back(first);
        _haveBrandNew = true;
    }
    _lastCakeId = cakeId;
    _isLastCakeShown = false;
    NotifyDataChange();
}

// Takes all or nothing and returns what is left, or -1 if nothing was taken. OldCount stays, so
// the cake reads as Decrease until it has been looked at.
int VBakeCakeEventData::CostCake(int cakeId, int count) {
    CakeData* cake = find(cakeId);
    if (!cake) {
        Log::Error("[BakeCakeEventData] CostCake: cant find cake with Id:{0} - count:{1}", cakeId, count);
        return -1;
    }
    if (cake->Count < count) {
        Log::Error("[BakeCakeEventData] CostCake: not have enough cake:{0} - count:{1}", cakeId, cake->Count);
        return -1;
    }
    cake->Count -= count;
    NotifyDataChange();
    return cake->Count;
}

void VBakeCakeEventData::ClearCakeList() { _cakes.clear(); }

// ---- exchanging ----

List<int> VBakeCakeEventData::GroupOf(Recipe recipe) {
    List<int> cakes;
    for (const std::string& id : Split(recipe->CakeGroup, ';')) cakes.push_back(ParseInt(id));
    return cakes;
}

// The scarcest cake decides: counts of 4, 2 and 7 allow two exchanges. One never received makes
// the result -1.
int VBakeCakeEventData::GetExchangeCount(Recipe recipe) const {
    int times = INT32_MAX;
    for (int cakeId : GroupOf(recipe)) times = std::min(times, GetCakeCount(cakeId));
    return times;
}

bool VBakeCakeEventData::ExchangeCakeForChest(Recipe recipe, int count, const Callback<int, int>& taken) {
    // Checked for the whole group before anything is paid, so that an exchange does not stop
    // halfway. For counts of 4 and 2, exchanging twice reports remainders of 2 and 0 through
    // taken.
    if (GetExchangeCount(recipe) < count) return false;
    for (int cakeId : GroupOf(recipe)) taken(cakeId, CostCake(cakeId, count));
    _chestCount += count;
    NotifyDataChange();
    return true;
}

// ---- what the player has not seen yet ----

bool VBakeCakeEventData::IsHaveNew(int cakeId) const {
    auto cake = GetCakeData(cakeId);
    // True for cakes spent as well as for cakes gained.
    return cake && cake->Count != cake->OldCount;
}

void VBakeCakeEventData::CheckNewCake() {
    for (CakeData& cake : _cakes) cake.OldCount = cake.Count;
    // With no last cake, the home button has none left to show.
    _lastCakeId = -1;
    _haveBrandNew = false;
    NotifyDataChange();
}

// ---- the pool ----

void VBakeCakeEventData::FillPool(const Dict<int, int>& cakes) {
    // Replaces the whole pool, whereas SetInPool changes one cake and adds it if it was absent.
    _cakePool = cakes;
    NotifyDataChange();
}

void VBakeCakeEventData::SetInPool(int cakeId, int count) {
    _cakePool[cakeId] = count;
    NotifyDataChange();
}

void VBakeCakeEventData::PassLevel() {
    ++_levelPassNum;
    NotifyDataChange();
    Log::Info("<BakeCake> Pass One Level!");
}

void VBakeCakeEventData::ClearPassNum() {
    _levelPassNum = 0;
    NotifyDataChange();
    Log::Info("<BakeCake> LevelPassNum Cleared!");
}

std::string VBakeCakeEventData::DumpCakeInfo() const {
    std::string text;
    for (const CakeData& cake : _cakes)
        text += Format("cake id:{0} ,count:{1} ,old count:{2}\n", cake.Id, cake.Count, cake.OldCount);
    return text;
}
