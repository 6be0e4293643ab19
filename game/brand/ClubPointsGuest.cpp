#include "game/brand/ClubPointsGuest.h"

#include "game/brand/contest/VBrandTourHelper.h"

bool ClubPointsGuest::IsForLevel(const std::string& target) { return target == VBrandTourHelper::LevelTargetName; }

int ClubPointsGuest::TakeNewPieces(Play& play) const {
    return play.TakeNew(ActivityTag(), play.EraseStatisticsData.tournamentScore);
}

void ClubPointsGuest::OnProcessGameSuccess(Shared<Play> play) {
    const std::string target = TargetOf(*play->extraMapData);
    if (!target.empty()) AddScore(*play, IsForLevel(target) ? CountLevel(*play) : TakeNewPieces(*play));
}

// AddScore leaves only its own points as the last score: the home screen shall show those of the win too.
void ClubPointsGuest::OnProcessBonus(Shared<Play> play) {
    const std::string target = TargetOf(*play->extraMapData);
    const int more = target.empty() || IsForLevel(target) ? 0 : TakeNewPieces(*play);
    if (more == 0) return;
    const int before = TakeLastScore();
    AddScore(*play, more);
    SetLastScore(before + TakeLastScore());
}
