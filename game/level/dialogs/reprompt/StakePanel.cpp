#include "game/level/dialogs/reprompt/StakePanel.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/level/dialogs/reprompt/VGameContinueHelper.h"
#include "game/ui/widgets/ControlGroup.h"

Row<VTableEvent::Entry> StakePanel::EventRow() const {
    return confirm->Type == "event" ? VTableManager::GetEventByID(ParseInt(confirm->TypeParam)) : nullptr;
}

Row<VTableBeginnerEvent::Entry> StakePanel::BeginnerEventRow() const {
    const bool isOfBeginners = confirm->Type == "beginner_event";
    return isOfBeginners ? VTableManager::GetBeginnerEventByID(ParseInt(confirm->TypeParam)) : nullptr;
}

namespace VM3GameContinueRepromptBinder {
// The panel of all events that only count something.
class OtherEventBinder : public StakePanel {
    NODE(ControlGroup, target);

    void Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData> runtime) override {
        const auto stake = VMatch3::VEraseStepHelper::AtStake(VGameContinueHelper::EventKindOf(confirm), *runtime)
                               .value_or(VMatch3::LevelStake{.count = 1});
        const int count = _madeUpCount.value_or(stake.count);
        LevelDialogs::Write(target->txtContent, stake.isWhole ? "" : std::to_string(count));
        const std::string emblem = Emblem();
        if (!emblem.empty()) target->imgContent->sprite = emblem;
        if (!stake.icon.empty()) ShowIcon(stake);
    }

    // What the event's button at home shows.
    std::string Emblem() const {
        if (auto event = EventRow()) return event->Icon;
        auto event = BeginnerEventRow();
        return event ? event->Icon : "";
    }

    void ShowIcon(const VMatch3::LevelStake& stake) const {
        for (auto& image : {target->imgContent, target->imgFrame}) {
            image->sprite = stake.icon;
            if (stake.scale <= 0) continue;
            image->object->scale = {stake.scale, stake.scale, stake.scale};
            image->SetNativeSize();
        }
    }

    List<MadeUp> MakeUp() override { return {{"collectedCount", _madeUpCount.emplace(1)}}; }
    std::optional<int> _madeUpCount;
};
}  // namespace VM3GameContinueRepromptBinder
TYPE_NAME(VM3GameContinueRepromptBinder::OtherEventBinder, "OtherEventBinder");
