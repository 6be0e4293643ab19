// The fruits of won levels come to the juice station.
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/match3/game/VEraseStepHelper.h"

using namespace VMatch3;
using Helper = VJuiceActiveHelper;

class VJuiceGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (Helper::IsJuiceOpen()) settings.juiceList = Helper::NeedCollectElements();
    }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const auto& collected = play.EraseStatisticsData.juiceElements;
        if (!Helper::IsJuiceOpen() || !Helper::JuiceActiveData().Poped || collected.Empty()) return {};
        LevelStake stake;
        for (auto& [fruit, count] : collected) stake.count += count;
        return stake;
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        const auto& collected = runtime->EraseStatisticsData.juiceElements;
        if (!Helper::IsJuiceOpen() || collected.Empty()) return;
        Send(JuiceActiveEvent::AddJuiceElement::Create(Helper::SortJuiceElements(collected)));
        for (auto& [fruit, count] : collected) {
            const std::string color = Helper::ResourceTypeOf(fruit);
            const int after = Helper::JuiceActiveData().ResourceCount(color);
            Send(BiEvents::VGB_Juice_Target_Gain::Create(runtime->UUID, after, count, color));
        }
    }

    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData> runtime) override {
        if (step != VEraseStep::GameComplete || !Helper::IsJuiceOpen()) return nullptr;
        if (runtime->EraseStatisticsData.juiceElements.Empty()) return nullptr;
        auto row = Helper::JuiceActiveEntry();
        if (!row || Lower(row->Type) != Helper::JuiceCommonType) return nullptr;
        return VEraseStepHelper::LoadBeside(dialog, Helper::GetJuiceBundlePath() + "/Widgets/JuiceCollectNode");
    }
};

static const LevelGuest<VJuiceGuest> guest(30);
