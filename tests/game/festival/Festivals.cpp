#include "tests/game/festival/Festivals.h"

#include "game/festival/VFestivalHelper.h"
#include "game/runtime/VTimeUtils.h"

static void makeLatest(const std::string& id) {
    VFestivalHelper::latest = id;
    auto row = First(VTableManager::GetFestival().entries, [&](auto festival) { return festival->PlatformId == id; });
    VFestivalHelper::latestId = row ? row->Id : 0;
}

void RunFestival(const std::string& id, DateTime start, DateTime end) {
    EndFestival();
    makeLatest(id);
    VFestivalHelper::running = id;
    VFestivalHelper::start = start;
    VFestivalHelper::end = end;
    VFestivalHelper::leftSecs = end - VTimeUtils::GetNormalRefreshTime();
}

void RunFestival(const std::string& id, double secondsLeft) {
    const DateTime now = VTimeUtils::GetNormalRefreshTime();
    RunFestival(id, now, now.AddSeconds(secondsLeft));
}

void AnnounceFestival(const std::string& id) {
    EndFestival();
    VFestivalHelper::announced = id;
}

void RunFestivalOvertime(const std::string& id, bool isBought) {
    EndFestival();
    makeLatest(id);
    VFestivalHelper::overtime = id;
    VFestivalHelper::isOvertimePurchased = isBought;
}

void EndFestival() {
    VFestivalHelper::running = VFestivalHelper::announced = VFestivalHelper::overtime = "";
    VFestivalHelper::leftSecs = 0;
}

void DateFestival(const std::string& id, DateTime start) { VFestivalHelper::starts[id] = start; }

void SetFestivalLoaded(bool isLoaded) { VFestivalHelper::isLoaded = isLoaded; }

void SetFestivalPrice(int inCurrency, int inGems) { VFestivalHelper::converted = {inCurrency, inGems}; }

void SetFestivalCosts(int ofAllFurniture, int spent) {
    VFestivalHelper::totalCost = ofAllFurniture;
    VFestivalHelper::spentCost = spent;
}

void SetFestivalAffordable(int groupCount) { VFestivalHelper::canUnlockCount = groupCount; }
