// Won levels bring points, and those may bring a chest.
#include "game/activities/beatlevel/VBeatLevelChestNode.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/level/dialogs/reprompt/StakePanel.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/widgets/ControlGroup.h"

using namespace VMatch3;
using Helper = VBeatLevelHelper;

class VBeatLevelGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::activityTag; }

    void OnProcessPlayGame(int levelId, VEraseMapExtraData& settings) override {
        const int attempt = VUserData::Current()->m3UserData->GetPlayCount(levelId);
        if (Helper::IsActivityOpen()) settings.Note(Helper::Begun{Helper::GetBeatLevelUniqueId(), attempt});
    }

    // Only a run of ice warns of a lost first try, though that may score more in others too.
    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const bool isOpen = play.Noted<Helper::Begun>() && Helper::IsActivityOpen() && !Helper::IsActivityFirstOpen() &&
                            !Helper::IsFinished();
        const bool isFirst = VUserData::Current()->m3UserData->GetPlayCount(play.levelId) == 1;
        return isOpen && isFirst && Helper::IsOnetimeIce() ? std::optional(LevelStake{.count = 1}) : std::nullopt;
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        const auto begun = runtime->Noted<Helper::Begun>();
        if (begun && Helper::IsActivityOpen()) Send(GameEvents::BeatLevel::Create(begun->run, begun->attempt));
    }

    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData> runtime) override {
        const bool isRunning = Helper::IsActivityOpen() && !Helper::IsFinished();
        if (step == VEraseStep::GameStart && isRunning)
            return Helper::ShowBeatLevelNode(VEraseStepHelper::PlaceIn(dialog), true);
        const auto begun = step == VEraseStep::GameComplete ? runtime->Noted<Helper::Begun>() : nullptr;
        const bool isOfThisRun = begun && isRunning && Helper::GetBeatLevelUniqueId() == begun->run;
        return isOfThisRun || (begun && Helper::BeatLevelData().IsChestToBeShown())
                   ? Helper::ShowBeatLevelNode(VEraseStepHelper::PlaceIn(dialog), false)
                   : nullptr;
    }
};

static const LevelGuest<VBeatLevelGuest> guest(20);

// In the second confirmation: what the first try scores, and the next one.
namespace VM3GameContinueRepromptBinder {
class BeatLevelBinder : public StakePanel {
    NODE(ControlGroup, from, to);

    void Init(Ref<VGameDialogBase>, Shared<VEraseRuntimeData>) override {
        auto event = EventRow();
        const auto& parameters = event ? event->EventParam : BeginnerEventRow()->EventParam;
        auto row = VTableManager::GetBeatLevelByID(ParseInt(parameters[1]));
        from->txtContent->text = std::to_string(row->BeatTimePoint[0]);
        to->txtContent->text = std::to_string(row->BeatTimePoint[1]);
    }
};
}  // namespace VM3GameContinueRepromptBinder
TYPE_NAME(VM3GameContinueRepromptBinder::BeatLevelBinder, "BeatLevelBinder");
