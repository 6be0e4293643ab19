// The palace, played by somebody who has just found it: its levels and side lines, the chests on its map, and the room
// that its stars furnish. When its energy is used up he wins two levels at home, which bring keys, and sleeps.
//   JOURNEY=all ./test PalaceJourney      goes on to the chapter's end, and keeps in build/saves what he has shortly
//                                         before it
#include "game/debug/SamplePlayer.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceMapQueries.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/map/MainPalaceDialog.h"
#include "game/palace/map/PalaceMapNode.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/Touchable.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Playthrough.h"

namespace {
class PalaceJourney : public Playthrough {
protected:
    PalaceJourney() {
        newcomer.skipsStories = true;
        newcomer.whenAtHome = [this] { GoToThePalace(); };
        newcomer.whenInThePalace = [this] {
            if (EverythingTouchable().empty()) return;  // he is shown something
            if (LiveLevel::Top() == MainPalaceDialog::TemplateName)
                GoOnOnTheMap();
            else if (!Newcomer::BuyFurniture())
                Touch("OnBtnGoBackToPalaceMap");
        };
    }

    // ---- at home ----
    void GoToThePalace() {
        if (Player().GetLevel() < _homeLevelToReach) return FurnishOrPlay();
        if (Energy() < 1) return Sleep();
        const Ref<SceneObject> entrance = VUIManager::GetTop()->object->FindBelow("Button-palace");
        EXPECT_TRUE(entrance && Newcomer::TapButton(entrance, "OnClickIcon")) << "the palace can't be entered";
        World::Run(1);
    }
    static void Sleep() {
        SkipTime(86400);
        World::Run(2);
    }

    // ---- on the map ----
    void GoOnOnTheMap() {
        _chapter = VUIManager::GetTop().as<MainPalaceDialog>()->PalaceChapterId();
        if (VPalaceRoomHelper::GetCanUnlockFurnitureCount(RoomId()) > 0) return Touch("OnBtnPalaceRoom");
        if (const auto place = PlaceThatWaits()) {
            _looksAround = 0;
            return Finger::Tap(*place);
        }
        if (VPalaceHelper::QuerySubLineOpenableStatus()) {
            Touch("OnClickExtraButton");
            return Touch("OnUnlock");
        }
        if (Energy() > 0 && _looksAround < 12) return DragTheMap();
        const bool lacksKeys = !VPalaceHelper::GetAllOpenButLockedExtraLine().empty();
        EXPECT_TRUE(Energy() < 1 || lacksKeys || IsAtTheEnd()) << "nothing waits for him after " << LevelsWon();
        _looksAround = 0;
        _homeLevelToReach = Player().GetLevel() + 2;
        Touch("OnClickCloseDialog");
    }
    void DragTheMap() {  // to its one end, then to the other
        const float way = _looksAround++ < 6 ? -900 : 900;
        Finger({-way / 2, 0}).Slide({way, 0}, 10).Lift();
        World::Run(1);
    }

    // A level that he can play, a chest, or a side line that he has the keys for; and a finger reaches it.
    static std::optional<Vector2> PlaceThatWaits() {
        using enum Palace::EPalaceNodeVisibleStatus;
        for (const Touchable& one : EverythingTouchable()) {
            const auto place = one.object->GetAbove<Palace::PalaceMapNode>();
            if (!place) continue;
            const Palace::NodeIndexKey& key = place->IndexKey();
            const bool isPlayable = place->VisibleStatus() == Activated && (key.IsSub() || Energy() > 0);
            const bool canBeOpened =
                place->VisibleStatus() == WaitOpen && (key.IsChest() || VPalaceHelper::QuerySubLineOpenableStatus());
            if (isPlayable || canBeOpened) return one.at;
        }
        return {};
    }

    // ---- what he has ----
    static int Energy() { return Player().PalaceData->EnergyData.EnergyNum(); }
    int RoomId() const {
        auto chapter = VTableManager::GetPalaceChapterByID(_chapter);
        return VTableManager::GetHouseByID(chapter->HouseId)->GetRoomByIndex(0);
    }
    PalaceMapQueries::LevelCount CountLevels() const {
        return _chapter > 0 ? PalaceMapQueries::GetLevelCountByPalaceChapterId(_chapter)
                            : PalaceMapQueries::LevelCount();
    }
    int LevelsWon() const { return CountLevels().passed; }
    bool IsAtTheEnd() const { return _chapter > 0 && CountLevels().passed == CountLevels().total; }

    int _chapter = -1;
    int _homeLevelToReach = 0;
    int _looksAround = 0;
};
}  // namespace

TEST_F(PalaceJourney, ThroughTheFirstChapter) {
    EarlierRun([] {
        Start();
        SamplePlayer::BecomeOneAt(40);
        World::Run(5);
    });
    Start();
    PlayUntil([&] {
        return LevelsWon() > 0 &&
               Player().ownedHouses->getUnlockedRoom(RoomId())->decoratedFurnitureGroups().Count() > 0;
    });
    if (!std::getenv("JOURNEY")) return;
    auto knowsOfTheEnd = [&] { return Player().PalaceData->ProgressData.ChapterEndIsPopped(_chapter); };
    while (!knowsOfTheEnd() && !HasFailure()) {
        KeepCopy("build/saves/palace-end");  // the last time is before the last level of the main line
        PlayUntil([&, won = LevelsWon()] { return LevelsWon() > won || knowsOfTheEnd(); });
    }
    PlayUntil([&] { return IsAtTheEnd() && Player().ownedHouses->getUnlockedRoom(RoomId())->decorated(); });
    Shot("palace_finished");
}
