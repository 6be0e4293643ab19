// A player in front of the dialogs around a level, with a finger, on the real board.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"
#include "game/shop/VPackageExtendShowHelp.h"
#include "game/tables/defs/VTableGameContinueConfirm.h"
#include "tests/Finger.h"
#include "tests/game/activities/beginner/RunBeginnerEvent.h"
#include "tests/game/level/LiveLevel.h"

struct LevelDialog : LiveLevel {
    static void TapTwiceAndGoBack(const std::string& handler) {
        const Vector2 place = ButtonOf(handler);
        Finger::Tap(place);
        Finger::Tap(place);
        if (Top() != VMatch3::VEraseGameDialog::NAME) VUIManager::OnBackKey();
    }
    static void See(const std::string& dialog, const std::string& shot, double after = 0.2) {
        ASSERT_TRUE(WaitFor(dialog)) << VUIManager::DumpUIStack();
        World::Run(after);
        ExpectUsable(VUIManager::GetTop());
        Shot("dialogs_" + shot);
    }
    static Ref<VM3BoosterItem> Item(const std::string& id) {
        return VUIManager::GetTop().as<VM3StartBaseDialog>()->ItemOf(id);
    }

    void Prepare(int level) {
        ReachLevel(level);
        Send(GameEvents::ErasePrepare::Create(level));
    }
    void WaitForBoard() {
        ASSERT_TRUE(RunUntil([this] { return !isFading && IsPlayable(); }, 20)) << VUIManager::DumpUIStack();
    }
    void WaitForHome() {
        ASSERT_TRUE(RunUntil([this] { return !Controller() && !isFading; }, 20)) << VUIManager::DumpUIStack();
        World::Run(1);
        EXPECT_EQ(homecomings, 1);
    }
    void SetGems(int gems) {
        Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, static_cast<int>(user->GetGems()), {}));
        if (gems > 0) Send(GameEvents::UserAddItem::Create(VItemType::GEM, gems, "test"));
    }
    // A beginners' event that the second question asks about with this panel.
    static void PutAtStake(const char* kind, const char* panel) {
        Fill(VTableManager::GetBeginnerEvent(), {{{"ID_ID", "1"}, {"ID_EVENT_PARAM", kind}}});
        Fill(VTableManager::GetGameContinueConfirm(),
             {{{"ID_ID", "1"}, {"ID_TYPE", "beginner_event"}, {"ID_TYPE_PARAM", "1"}, {"ID_TEMPLATE_NAME", panel}}});
        RunBeginnerEvent(1);
    }
    static void OfferPackage(const Shared<PackageEntry>& package) {
        VEventManager::Instance()->Listen<PackageExtendShowEvents::CheckShowPackageRegion>(
            [package](auto& e) { e.callBack(package); });
    }
    static void CollectForTournament() {
        Play().extraMapData->isTournamentOpend = true;
        Play().EraseStatisticsData.tournamentScore = 17;
    }
    static void CollectForFestival(const std::string& festivalId) {
        Play().extraMapData->festivalId = festivalId;
        Play().extraMapData->currencyId = 6;
        Play().extraMapData->currencyPercent = 1;
        Play().festivalCurrencyCount = 7;
    }
};
