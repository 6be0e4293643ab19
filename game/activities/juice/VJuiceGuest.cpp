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

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override { BringFruits(*runtime); }
    void OnProcessBonus(Shared<VEraseRuntimeData> runtime) override { BringFruits(*runtime); }

    static void BringFruits(VEraseRuntimeData& play) {
        if (!Helper::IsJuiceOpen()) return;
        const auto& all = play.EraseStatisticsData.juiceElements;
        Dict<VElementName, int> fresh;
        for (auto& [fruit, count] : all)
            if (const int more = play.TakeNew("juice " + NameOf(fruit), count); more > 0) fresh[fruit] = more;
        if (fresh.Empty()) return;
        Send(JuiceActiveEvent::AddJuiceElement::Create(Helper::SortJuiceElements(fresh)));
        Helper::AddLastCollectElements(Helper::SortJuiceElements(all));
        for (auto& [fruit, count] : fresh) {
            const std::string color = Helper::ResourceTypeOf(fruit);
            const int after = Helper::JuiceActiveData().ResourceCount(color);
            Send(BiEvents::VGB_Juice_Target_Gain::Create(play.UUID, after, count, color));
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
