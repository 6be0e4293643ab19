// What won levels add to the treasure that a club fills together.
#include "game/brand/ClubPointsGuest.h"
#include "game/brand/treasure/VBrandTreasureHelper.h"

using namespace VMatch3;
using Helper = VBrandTreasureHelper;

class VBrandTreasureGuest : public ClubPointsGuest {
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
        const bool isForLevel = IsForLevel(play.extraMapData->BrandTreasureTarget);
        const int points = isForLevel ? 1 : play.EraseStatisticsData.tournamentScore;
        return points > 0 ? std::optional(LevelStake{.count = points}) : std::nullopt;
    }

    std::string TargetOf(const VEraseMapExtraData& settings) const override { return settings.BrandTreasureTarget; }
    int CountLevel(VEraseRuntimeData& play) const override {
        play.IncreaseBrandTreasure();
        return play.EraseStatisticsData.BrandTreasureScore;
    }
    void AddScore(const VEraseRuntimeData&, int score) const override {
        Send(BrandTreasureEvent::AddBrandTreasureScore::Create(score));
    }
    int TakeLastScore() const override { return Helper::GetAndClearLastAddScore(); }
    void SetLastScore(int score) const override { Helper::SetLastAddScore(score); }
};

static const LevelGuest<VBrandTreasureGuest> guest(50);
