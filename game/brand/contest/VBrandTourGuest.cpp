// What won levels score in the clubs' contest.
#include "game/brand/ClubPointsGuest.h"
#include "game/brand/contest/VBrandTourHelper.h"

using namespace VMatch3;
using Helper = VBrandTourHelper;

class VBrandTourGuest : public ClubPointsGuest {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (!Helper::IsEventPlayable()) return;
        Log::Info("<BrandTour> Can Collect Tournament Elements in Erase.");
        settings.isBrandTournamentOpend = true;
        settings.BrandTourTarget = Helper::GetTargetName();
        if (settings.tourmentElement.empty()) settings.tourmentElement = settings.BrandTourTarget;
    }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        // A duel always warns of losing the point for the level itself. The ranking of all clubs is meant to warn only
        // when pieces were collected.
        const VEraseMapExtraData& settings = *play.extraMapData;
        const int score = play.EraseStatisticsData.tournamentScore;
        const bool isForLevel = IsForLevel(settings.BrandTourTarget);
        const bool isDuel = Helper::IsEventPlayable() && Helper::IsBrandPk() && isForLevel;
        if (!isDuel && (!settings.isBrandTournamentOpend || score < 1)) return {};
        return LevelStake{.count = isForLevel ? 1 : score};
    }

    std::string TargetOf(const VEraseMapExtraData& settings) const override { return settings.BrandTourTarget; }
    int CountLevel(VEraseRuntimeData& play) const override {
        play.IncreaseBrandTour();
        return play.EraseStatisticsData.BrandTourScore;
    }
    void AddScore(const VEraseRuntimeData& play, int score) const override {
        Send(VBrandTourEvent::AddBrandTourScore::Create(score, play.UUID, false));
    }
    int TakeLastScore() const override { return Helper::GetAndClearLastScore(); }
    void SetLastScore(int score) const override { Helper::SetLastScore(score); }
};

static const LevelGuest<VBrandTourGuest> guest(60);
