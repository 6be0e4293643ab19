// Hard levels score more in the elite tournament.
#include "game/level/dialogs/DialogParts.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tournament/VEliteTournamentHelper.h"

using namespace VMatch3;

class VEliteTourGuest : public IEraseStepCompHandler {
    bool IsEnable(VGameMode mode) const override { return mode == VGameMode::ELITE; }

    std::optional<LevelExtra> PaysMore(VGameMode, int grade) const override {
        if (grade <= 0) return {};
        auto tour = VEliteTournamentHelper::EliteTourEntry();
        const int times = VGameRuntime::GameConfig()->GetLevelScoreHardLevelByIndex(grade);
        return LevelExtra{tour ? tour->ScoreIcon : "", LevelDialogs::Times(times)};
    }
};

static const LevelGuest<VEliteTourGuest> eliteGuest(80);
