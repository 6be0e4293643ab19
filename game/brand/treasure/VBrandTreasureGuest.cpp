// What won levels add to the treasure that a club fills together.
#include "game/brand/treasure/VBrandTreasureHelper.h"
#include "game/match3/game/VEraseStepHelper.h"

using namespace VMatch3;
using Helper = VBrandTreasureHelper;

class VBrandTreasureGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (!Helper::IsEventRunning()) return;
        Log::Info("<BrandTreasure> Can Collect Tournament Elements in Erase.");
        settings.isBrandTreasureOpend = true;
        settings.BrandTreasureTarget = Helper::GetTargetName();
        if (settings.tourmentElement.empty()) settings.tourmentElement = settings.BrandTreasureTarget;
    }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        if (!play.extraMapData->isBrandTreasureOpend || Helper::SettlementId() >= 1 || Helper::IsEventCompleted() ||
            *Helper::EventData()->IsNotJoinGuildEvent)
            return {};
        const bool isForLevel = play.extraMapData->BrandTreasureTarget == Helper::LevelTargetName;
        return LevelStake{.count = isForLevel ? 1 : play.EraseStatisticsData.BrandTreasureScore};
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        const std::string& target = runtime->extraMapData->BrandTreasureTarget;
        if (target.empty()) return;
        const bool isForLevel = target == Helper::LevelTargetName;
        if (isForLevel) runtime->IncreaseBrandTreasure();
        const VEraseStatistics& scores = runtime->EraseStatisticsData;
        Send(BrandTreasureEvent::AddBrandTreasureScore::Create(isForLevel ? scores.BrandTreasureScore
                                                                          : scores.tournamentScore));
    }
};

static const LevelGuest<VBrandTreasureGuest> guest(50);
