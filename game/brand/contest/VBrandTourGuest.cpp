// What won levels score in the clubs' contest.
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/match3/game/VEraseStepHelper.h"

using namespace VMatch3;
using Helper = VBrandTourHelper;

class VBrandTourGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (!Helper::IsEventPlayable()) return;
        Log::Info("<BrandTour> Can Collect Tournament Elements in Erase.");
        settings.isBrandTournamentOpend = true;
        settings.BrandTourTarget = Helper::GetTargetName();
        if (settings.tourmentElement.empty()) settings.tourmentElement = settings.BrandTourTarget;
    }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const VEraseMapExtraData& settings = *play.extraMapData;
        const int score = play.EraseStatisticsData.tournamentScore;
        const bool isForLevel = settings.BrandTourTarget == Helper::LevelTargetName;
        const bool isDuel = Helper::IsEventPlayable() && Helper::IsBrandPk() && isForLevel;
        if (!isDuel && (!settings.isBrandTournamentOpend || score < 1)) return {};
        return LevelStake{.count = isForLevel ? 1 : score};
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        const std::string& target = runtime->extraMapData->BrandTourTarget;
        if (target.empty()) return;
        if (target != Helper::LevelTargetName) return AddScore(*runtime, TakeNewPieces(*runtime));
        runtime->IncreaseBrandTour();
        AddScore(*runtime, runtime->EraseStatisticsData.BrandTourScore);
    }

    void OnProcessBonus(Shared<VEraseRuntimeData> runtime) override {
        const std::string& target = runtime->extraMapData->BrandTourTarget;
        const int more = target.empty() || target == Helper::LevelTargetName ? 0 : TakeNewPieces(*runtime);
        if (more == 0) return;
        const int shown = Helper::LastScore();
        AddScore(*runtime, more);
        Helper::SetLastScore(shown + Helper::LastScore());
    }

    static int TakeNewPieces(VEraseRuntimeData& play) {
        return play.TakeNew("contest", play.EraseStatisticsData.tournamentScore);
    }
    static void AddScore(const VEraseRuntimeData& play, int score) {
        Send(VBrandTourEvent::AddBrandTourScore::Create(score, play.UUID, false));
    }
};

static const LevelGuest<VBrandTourGuest> guest(60);
