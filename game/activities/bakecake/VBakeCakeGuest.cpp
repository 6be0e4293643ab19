// The cake that a level bakes, when its pot beside the board is full of forks.
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/bakecake/VBakeCakePoolHelper.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/WaitForTask.h"
#include "game/tables/defs/VTableBakeCakeWeight.h"

using namespace VMatch3;
using Helper = VBakeCakeHelper;

static bool isBaked(const VEraseRuntimeData& play) {
    return play.extraMapData && play.extraMapData->BakeCakeId > 0 &&
           play.bakeCakeForkCount >= VGameRuntime::GameConfig()->BakeCakeKnifeNum;
}

// Shows the cake after the result.
class VBakedCake : public IEraseStepComponent {
public:
    void Init(Ref<VGameDialogBase>, Shared<VEraseRuntimeData> runtime) override { _play = runtime; }
    std::optional<Routine> TakeReward(double& seconds, bool) override {
        if (_play->paysCoins()) seconds = 2;  // they land before the cake covers them
        return ShowCake(_play->extraMapData->BakeCakeId);
    }

private:
    Routine ShowCake(int cakeId) {
        co_await WaitForTask([cakeId](const Callback<>& done) { Helper::ShowBakeCakeReward(cakeId, done); });
    }
    Shared<VEraseRuntimeData> _play;
};

class VBakeCakeGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (!Helper::IsEventRunning()) return;
        settings.BakeCakeId = VBakeCakePoolHelper::PickCake();
        settings.isBakeCakeOpen = settings.BakeCakeId > 0;  // or forks would fall for nothing
        Log::Info("<BakeCake> Picked Cake `{0}'.", settings.BakeCakeId);
    }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const int forks = play.bakeCakeForkCount;
        if (!play.extraMapData->isBakeCakeOpen || !Helper::EventData()->IsShowStartDialog || forks < 1) return {};
        if (!isBaked(play)) return LevelStake{.count = forks, .icon = VEraseDefine::bakeCakeForkIcon, .scale = 0.65f};
        auto cake = VTableManager::GetBakeCakeWeightByID(play.extraMapData->BakeCakeId);
        return LevelStake{.icon = Helper::GetResPath(cake->CakeGetIcon), .scale = 0.5f, .isWhole = true};
    }

    void OnProcessBonus(Shared<VEraseRuntimeData> runtime) override { OnProcessGameSuccess(runtime); }
    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        if (isBaked(*runtime) && runtime->TakeNew("cake", 1) > 0)
            Send(BakeCakeEvents::CollectCake::Create(runtime->extraMapData->BakeCakeId, runtime->UUID));
    }

    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData> runtime) override {
        if (step == VEraseStep::InGame && runtime->extraMapData && runtime->extraMapData->isBakeCakeOpen)
            return VEraseStepHelper::LoadBeside(dialog, Helper::GetResPath("Widgets/BakeCakePot"));
        return step == VEraseStep::GameComplete && isBaked(*runtime) ? dialog->object->Add<VBakedCake>() : nullptr;
    }
};

static const LevelGuest<VBakeCakeGuest> guest(10);
