#include "game/tables/queries/VTableEntryUtils.h"

#include "game/activities/EventNow.h"
#include "game/activities/VCalenderData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/tables/VGameTableTools.h"

void VTableEntryUtils::displayTime(const std::string& type, const std::string& param, GameDate& start, GameDate& end) {
    start = end = GameDate();  // never
    if (type == "festival") {
        if (param.empty() || param != VFestivalHelper::CurrentRunningFestival()) return;
        start = VFestivalHelper::GetFestivalStartTime(param);
        end = VFestivalHelper::GetFestivalEndTime(param);
    } else if (type == "battle_pass") {
        auto event = EventNow::Of(VGameTableTools::EVENT_TYPE_BATTLE_PASS).RunningRow();
        if (!event || event->EventParam[1] != param) return;
        if (auto running = VUserData::Current()->calenderData->GetRunningEvent(event->Id)) {
            start = running->dateStartTime;
            end = running->dateEndTime;
        }
    } else {
        end = GameDate::Of(9999, 12, 31);
    }
}

bool VTableEntryUtils::hasLevel(int level) {
    auto player = VUserData::Current();
    return player && player->GetLevel() >= level;
}

bool VTableEntryUtils::IsPreGet(Row<VTableHeadFrame::Entry> frame) {
    if (!frame) return false;
    if (IsDefaultType(frame) || !VTableManager::GetHeadFrameByID(frame->PreHeadFrame)) return true;
    auto player = VUserData::Current();
    return player && player->headIconManagerData->IsCollected(VDecoratorType::HeadFrame, frame->PreHeadFrame);
}

List<int> VTableEntryUtils::GetChestListByIndex(Tournament row, int index) {
    return row ? GameUtils::SplitStringToIds(row->GetChestByIndex(index), ';') : List<int>();
}

int VTableEntryUtils::GetChestByIndexAndChestIndex(Tournament row, int index, int chestIndex, bool lastForMore) {
    auto chests = GetChestListByIndex(row, index);
    if (lastForMore) chestIndex = std::min(chestIndex, chests.Count() - 1);
    return chests.Has(chestIndex) ? chests[chestIndex] : -1;
}
