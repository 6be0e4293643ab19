// Tells in a festival's rooms how long it still lasts.
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"

class VMainFestivalRoomCountDown : public VComponentBase {
    ON(GameEvents::FestivalStateUpdated) { refresh(); }
    ON(GameEvents::FestivalStart) { refresh(); }
    ON(GameEvents::FestivalEnd) { refresh(); }
    ON(HouseReturnEvents::UpdateState) { refresh(); }
    void Enabled() override {
        Repeat(1, [this] { refresh(); });
    }
    void refresh();

    NODE(SceneObject, timeGo);
    NODE(Text, textCountDown);
};
TYPE_NAME(VMainFestivalRoomCountDown, "VMainFestivalRoomCountDown");

static std::optional<double> secondsLeftFor(const std::string& id) {
    const bool isFurnished = VUserData::Current()->festivalData->IsReceiveCompleteReward(id);
    if (id.empty() || isFurnished) return {};  // the counter of its currency has gone too
    if (!VFestivalHelper::IsFestivalExpired(id) && id == VFestivalHelper::CurrentRunningFestival())
        return VFestivalHelper::CurrentRunningFestivalLeftSecs();
    if (VFestivalHelper::IsFestivalOvertimeAndPurchased(id)) return VFestivalHelper::FestivalOvertimeCountdown();
    if (VHouseReturnHelper::CheckIsPlayHouseReturnFestival(id)) return VHouseReturnHelper::GetEndCountdown();
    return {};
}

void VMainFestivalRoomCountDown::refresh() {
    auto room = VRoomChapterHelper::OwnShownRoom();
    const auto seconds = secondsLeftFor(room ? VFestivalHelper::GetFestivalIdForRoomId(room->id()) : "");
    timeGo->SetActive(seconds.has_value());
    if (seconds) textCountDown->text = GameUtils::DurationToHMSOrDayUnified(ToInt(*seconds));
}
