// What main levels score in the tournament. The clubs count the same piece while one runs, so it is asked before them.
#include "game/match3/game/VEraseStepHelper.h"
#include "game/tournament/TournamentColor.h"
#include "game/tournament/VTournamentHelper.h"

using namespace VMatch3;
using Helper = VTournamentHelper;

class VTournamentGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    void OnShowGoals(int levelId, VEraseMapData& page) override {
        auto swap = TournamentColor::For(page, levelId);
        if (!swap) return;
        Send(GameEvents::DebugSetValue::Create("tournament replace name:", std::string(NameOf(swap->replaced))));
        swap->RenameGoal(page);
    }

    void OnProcessPlayGame(int levelId, VEraseMapExtraData& settings) override {
        Helper::UpdateChangeScore(0);
        settings.isTournamentOpend = Helper::IsOpen();
        if (!settings.isTournamentOpend) return;
        settings.tourmentElement = Helper::TournamentTarget();
        if (auto swap = TournamentColor::For(*settings.mapData, levelId)) {
            swap->RenameGoal(*settings.mapData);
            settings.ReplaceColor = TournamentColor::NumberOf(swap->replaced);
            settings.TargetColor = TournamentColor::NumberOf(swap->shown);
        }
    }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const int score = play.EraseStatisticsData.tournamentScore;
        return play.extraMapData->isTournamentOpend && score > 0 ? std::optional(LevelStake{.count = score})
                                                                 : std::nullopt;
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        AddScore(*runtime, runtime->TakeNew("tournament", runtime->EraseStatisticsData.tournamentScore));
    }

    void OnProcessBonus(Shared<VEraseRuntimeData> runtime) override {
        const int more = runtime->TakeNew("tournament", runtime->EraseStatisticsData.tournamentScore);
        if (more > 0) AddScore(*runtime, more);
    }

    static void AddScore(const VEraseRuntimeData& play, int score) {
        Send(GameEvents::AddTournamentScore::Create(play.extraMapData->isTournamentOpend, score, play.useBoosterCount));
    }
};

static const LevelGuest<VTournamentGuest> guest(5);
