#include "tests/journeys/EventProgress.h"

#include "game/activities/album/VAlbumData.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"

static void addFestival(List<EventProgress>& all) {
    const std::string festival = VFestivalHelper::CurrentRunningFestival();
    const int needed = VFestivalHelper::GetAllRoomConsumeCurrencyTotalNum(festival);
    if (festival.empty() || needed == 0) return;
    const int earned = VFestivalHelper::GetFestivalCurrencyCountForId(festival) +
                       VFestivalHelper::GetUnlockRoomConsumeCurrencyTotalNum(festival);
    all.push_back({"festival", VFestivalHelper::LatestFestivalId(), earned, needed});
}

static void addTournament(List<EventProgress>& all) {
    if (!VTournamentHelper::IsOpen()) return;
    const VTournamentData& record = *VTournamentHelper::TournamentData();
    if (VTournamentHelper::IsTournamentRaceType()) {
        const auto& points = VTournamentHelper::GetTournamentTableEntry()->Point;
        all.push_back({"race", record.EventUniqueId(), record.score(), std::ranges::max(points)});
    }
    all.push_back({"place in tournament", record.EventUniqueId(), record.CurSelfRank});
    all.push_back({"points in tournament", record.EventUniqueId(), record.score()});
}

static void addKitchens(List<EventProgress>& all) {
    if (VSnackBarHelper::IsEventRunning()) {
        VSnackBarEventData& bar = *VSnackBarHelper::EventData();
        all.push_back({"snack bar", bar.UniqueId(), bar.TodayFoodCount(), VSnackBarHelper::CookLimit(), true});
    }
    if (VBakeCakeHelper::IsEventRunning())
        all.push_back(
            {"chests for cakes", VBakeCakeHelper::EventData()->UniqueId(), VBakeCakeHelper::EventData()->ChestCount()});
    if (VJuiceActiveHelper::IsJuiceOpen())
        all.push_back({"juice station", VJuiceActiveHelper::JuiceActiveData().id(), VJuiceActiveHelper::CurrentScore(),
                       VJuiceActiveHelper::Menu().rewards.back().priceNum});
}

// Of the house's story; festivals and the palace have photos of their own.
static void addAlbum(List<EventProgress>& all) {
    if (!VAlbumData::Current().IsAlbumEnabled()) return;
    int collected = 0, photos = 0;
    for (auto album : VTableManager::GetAlbum().entries) {
        if (album->Type != "main") continue;
        for (const std::string& cell : album->PhotoId)
            for (const std::string& photo : Split(cell, ';')) {
                if (photo.empty()) continue;
                ++photos;
                collected += VAlbumData::Current().IsPhotoCollected(photo);
            }
    }
    all.push_back({"album", 0, collected, photos});
}

List<EventProgress> EventsUnderWay() {
    List<EventProgress> all;
    if (VBattlePassHelper::IsActivityOpen())
        all.push_back({"pass", VBattlePassHelper::EventData()->id(),
                       VBattlePassHelper::GetLevelByScore(VBattlePassHelper::EventData()->score),
                       VBattlePassHelper::GetBattlePassMaxLevel()});
    addFestival(all);
    addTournament(all);
    addKitchens(all);
    if (VBeatLevelHelper::IsActivityOpen())
        all.push_back({"won levels", VBeatLevelHelper::GetBeatLevelUniqueId(),
                       VBeatLevelHelper::BeatLevelData().passNum(), VBeatLevelHelper::GetBeatLevelTotalCount()});
    if (VChallengeHelper::Data().IsOpen())
        all.push_back({"weekly challenge", VChallengeHelper::Data().id, VChallengeHelper::Data().position(),
                       VChallengeHelper::GetNodeList().Count()});
    addAlbum(all);
    return all;
}
