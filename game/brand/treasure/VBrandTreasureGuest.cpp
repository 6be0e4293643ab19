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
        const int points = isForLevel ? 1 : play.EraseStatisticsData.tournamentScore;
        return points > 0 ? std::optional(LevelStake{.count = points}) : std::nullopt;
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        const std::string& target = runtime->extraMapData->BrandTreasureTarget;
        if (target.empty()) return;
        if (target != Helper::LevelTargetName) return AddScore(TakeNewPieces(*runtime));
        runtime->IncreaseBrandTreasure();
        AddScore(runtime->EraseStatisticsData.BrandTreasureScore);
    }

    void OnProcessBonus(Shared<VEraseRuntimeData> runtime) override {
        const std::string& target = runtime->extraMapData->BrandTreasureTarget;
        const int more = target.empty() || target == Helper::LevelTargetName ? 0 : TakeNewPieces(*runtime);
        if (more == 0) return;
        const int shown = Helper::LastAddScore();
        AddScore(more);
        Helper::SetLastAddScore(shown + Helper::LastAddScore());
    }

    static int TakeNewPieces(VEraseRuntimeData& play) {
        return play.TakeNew("treasure", play.EraseStatisticsData.tournamentScore);
    }
    static void AddScore(int score) { Send(BrandTreasureEvent::AddBrandTreasureScore::Create(score)); }
};

static const LevelGuest<VBrandTreasureGuest> guest(50);
