#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/PopFlow.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/ui/VUIManager.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
using enum VPopEvent;

struct PopQueue : LivePlayer {
    using EatType = VPopDialogLogic::EatType;
    using enum VPopDialogLogic::EatType;
    struct Line {
        VPopEvent event;
        EatType eat = NoEat;
        int order = 0;
    };
    // Makes a table with these rows for a won level, and again for a login. Only the features of `due` have a dialog.
    void Given(const List<Line>& lines, const List<VPopEvent>& due) {
        std::string table;
        int id = 0;
        for (const char* occasion : {"m3_pass", "logged_in"})
            for (auto& line : lines)
                table += Format("{0}\t\t{1}\t{2}\t{3}\t{4}\n", ++id, occasion, NameOf(line.event),
                                static_cast<int>(line.eat), line.order);
        VTableManager::GetPopDialog().LoadTable(table);
        Add<VPopDialogLogic>();
        feature = Add<VLogicBase>();
        for (VPopEvent event : due) OfferPopDialog(feature.get(), event, [this, event] { return Show(event); });
        Hear<PopDialogEvents::PopEnterOrExitCondition>([](auto& e) { return e.isEnter ? "enter" : "exit"; });
        Hear<PopDialogEvents::PopDialogsFinish>("finish");
    }
    Ref<VGameDialogBase> Show(VPopEvent event) {
        Note(NameOf(event));
        return shown = VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
    }
    void Note(const std::string& what) { heard += (heard.empty() ? "" : "; ") + what; }
    void Begin() {
        auto occasion = PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass);
        occasion->onPopCompeletedHandle = loose([this] { Note("completed"); });
        Send(occasion);
    }
    void Close() {
        World::Run(0.5);
        VUIManager::GetTop()->OnClose();
        World::Run(0.5);
    }
    Ref<VLogicBase> feature;
    Ref<VGameDialogBase> shown;
};
}  // namespace

TEST_F(PopQueue, ShowsOneAtATimeInTheTablesOrder) {
    Given({{bank, NoEat, 5}, {blueprint, NoEat, 1}, {rate_us, NoEat, 2}, {seven_days, NoEat, 5}},
          {bank, blueprint, seven_days});
    Begin();
    EXPECT_EQ(Heard(), "enter; blueprint");
    EXPECT_TRUE(VPopDialogLogic::ShowingPopDialog());
    Close();
    EXPECT_EQ(Heard(), "bank");
    Close();
    Close();
    EXPECT_EQ(Heard(), "seven_days; completed; exit; finish");
    EXPECT_FALSE(VPopDialogLogic::ShowingPopDialog());
}

TEST_F(PopQueue, ARowsNameIsEnoughForAFeatureThatOffersIt) {
    VTableManager::GetPopDialog().LoadTable("1\t\tm3_pass\tpicnik\t0\t0\n2\t\tm3_pass\tpicnic\t0\t0\n");
    Add<VPopDialogLogic>();
    feature = Add<VLogicBase>();
    OfferPopDialog(feature.get(), "picnic", [this] { return Show(bank); });
    Send<GameEvents::LoginUIClosed>();
    Begin();
    EXPECT_EQ(Heard(), "bank");
    EXPECT_TRUE(Logged("no feature offers picnik"));
    Close();
}

TEST_F(PopQueue, OpensNothingMoreWhenTheGameEnds) {
    Given({{bank}, {blueprint}}, {bank, blueprint});
    Begin();
    World::Reset();
    EXPECT_EQ(Heard(), "enter; bank");
}

TEST_F(PopQueue, RowsEndTheRunOrGiveWay) {
    Given({{rate_us, Eat}, {bank, BeEaten}, {blueprint, BeEaten}, {seven_days, Eat}, {eight_days}},
          {bank, blueprint, seven_days, eight_days});
    Begin();
    Close();
    EXPECT_EQ(Heard(), "enter; bank; seven_days; completed; exit");
    EXPECT_TRUE(VPopDialogLogic::ShowingPopDialog());
    Close();
    EXPECT_EQ(Heard(), "finish");
}

// One comes by itself at a start or after a level, and nothing is lost. What flies is no window, and what he is owed
// waits for none.
TEST_F(PopQueue, WhoHasSeenEnoughIsLeftInPeaceUntilTheNextOccasion) {
    Given({{constant_win_animation},
           {brand_pk_end, Owed},
           {new_feature, Waits},
           {monthly_login, Owed},
           {beat_level, Waits},
           {lucky_wheel, Waits},
           {bank, BeEaten}},
          {});
    Set<VPopEvent> due{constant_win_animation, brand_pk_end, monthly_login, new_feature, beat_level, lucky_wheel, bank};
    for (VPopEvent event : Set<VPopEvent>(due))
        OfferPopDialog(feature.get(), event, [&due, this, event]() -> Ref<VGameDialogBase> {
            return due.Remove(event) ? Show(event) : nullptr;
        });
    auto windows = [this] {
        while (VUIManager::GetTop()) Close();
        return Heard();
    };
    auto afterALevel = [&] {
        Send(GameEvents::ErasePrepare::Create(7));
        Begin();
        return windows();
    };
    Send<GameEvents::LoginFinished>();
    EXPECT_EQ(windows(), "enter; constant_win_animation; brand_pk_end; monthly_login; exit; finish");
    EXPECT_EQ(afterALevel(), "enter; new_feature; completed; exit; finish");
    EXPECT_EQ(afterALevel(), "enter; beat_level; completed; exit; finish");
    due.Add(monthly_login);
    due.Add(constant_win_animation);
    EXPECT_EQ(afterALevel(), "enter; constant_win_animation; monthly_login; completed; exit; finish");
    EXPECT_EQ(afterALevel(), "enter; lucky_wheel; completed; exit; finish");
    EXPECT_EQ(afterALevel(), "enter; bank; completed; exit; finish");
}

TEST_F(PopQueue, TheFifthDialogIsTheLastOfEachRun) {
    Given(List<Line>(6, {bank}), {bank});
    for (int run = 0; run < 2; ++run) {
        Begin();
        while (VUIManager::GetTop()) Close();
        EXPECT_EQ(Heard(), "enter; bank; bank; bank; bank; bank; completed; exit; finish");
    }
}

TEST_F(PopQueue, WhatALevelBringsWaitsForWhatIsOpenAlready) {
    Given({{bank}}, {bank});
    Begin();
    Begin();
    EXPECT_EQ(Heard(), "enter; bank");
    Close();
    EXPECT_EQ(Heard(), "completed; exit; finish; enter; bank");
    Begin();
    shown->ClosedBeginEvent += [] { Send(GameEvents::ErasePrepare::Create(7)); };
    Close();
    EXPECT_EQ(Heard(), "completed; exit; finish; completed; finish");
}

TEST_F(PopQueue, WhatALevelBringsWaitsUntilHeIsBackFromWhereADialogLed) {
    Given({{bank}}, {bank});
    Begin();
    shown->ClosedBeginEvent += [] { VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog"); };
    Begin();
    Close();
    World::Run(3);
    EXPECT_EQ(Heard(), "enter; bank; completed; exit; finish");
    Close();
    EXPECT_EQ(Heard(), "enter; bank");
}

TEST_F(PopQueue, ALastDialogWithoutClosingClipEndsTheRunToo) {
    Given({{bank, Eat}}, {bank});
    Begin();
    shown->object->SetActive(false);
    Close();
    EXPECT_EQ(Heard(), "enter; bank; completed; exit; finish");
    EXPECT_FALSE(VPopDialogLogic::ShowingPopDialog());
}

TEST_F(PopQueue, ADialogsOwnerMayHoldItBack) {
    Given({{bank}, {blueprint}}, {bank, blueprint});
    Begin();
    Callback<> goOn;
    shown->getDelayTimePopCallBack = loose([&](Callback<> next) { goOn = next; });
    Close();
    EXPECT_EQ(Heard(), "enter; bank");
    std::exchange(goOn, nullptr)();
    EXPECT_EQ(Heard(), "blueprint");
    Close();
}

// The first dialog's button starts a level, or leads elsewhere: nothing may open over that.
TEST_F(PopQueue, WhatLeadsAwayEndsTheRun) {
    Given({{bank}, {blueprint}}, {blueprint});
    Function<Ref<VGameDialogBase>()> offer;
    OfferPopDialog(feature.get(), bank, [&] { return offer(); });
    const List<Function<Ref<VGameDialogBase>()>> ways{
        [this] {
            Show(bank)->getDelayTimePopCallBack = [](Callback<>) {};
            return shown;
        },
        [this] {
            Show(bank)->ClosedBeginEvent += [] { Send(GameEvents::ErasePrepare::Create(7)); };
            return shown;
        },
        [this] {
            Note("bank");
            return PopFlow([](Callback<>) { VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog"); });
        },
        [this] {
            Show(bank)->ClosedBeginEvent += [] { VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog"); };
            return shown;
        },
    };
    for (auto& way : ways) {
        offer = way;
        Begin();
        EXPECT_TRUE(VPopDialogLogic::ShowingPopDialog());
        World::Run(0.5);
        Close();
        EXPECT_EQ(Heard(), "enter; bank; completed; exit; finish");
        EXPECT_FALSE(VPopDialogLogic::ShowingPopDialog());
    }
}

TEST_F(PopQueue, AFlowThatFailsStopsNoOther) {
    Given({{bank}, {blueprint}}, {blueprint});
    OfferPopDialog(feature.get(), bank, [] { return PopFlow([](Callback<>) { throw Error("no page"); }); });
    Begin();
    World::Run(0.5);
    EXPECT_TRUE(Logged("no page"));
    EXPECT_EQ(Heard(), "enter; blueprint");
    Close();
}

TEST_F(PopQueue, WhoHasNothingToShowDoesNotCountAsShown) {
    Given({{rate_us}, {bank}, {blueprint}, {seven_days}}, {blueprint});
    auto note = [this] {
        Note(VPopDialogLogic::ShowingPopDialog() ? "busy" : "free");
        return nullptr;
    };
    for (VPopEvent event : {rate_us, bank, seven_days}) OfferPopDialog(feature.get(), event, note);
    Begin();
    EXPECT_EQ(Heard(), "enter; free; free; blueprint");
    Close();
    EXPECT_EQ(Heard(), "busy; completed; exit; finish");
}

TEST_F(PopQueue, AStoryEndsTheRunAndItsOpenerIsTold) {
    Given({{bank}, {blueprint}}, {bank, blueprint});
    Begin();
    VEventManager::Instance()->Listen<GameEvents::HasStoryRunning>([](auto& e) { e.callback(true); });
    Close();
    EXPECT_EQ(Heard(), "enter; bank; completed; exit; finish");
}

TEST_F(PopQueue, LateAnswersAndPreventedRowsArePassedOver) {
    Given({{rate_us}, {bank}, {blueprint}, {seven_days}}, {bank, blueprint, seven_days});
    Callback<Ref<VGameDialogBase>> late;
    int questions = 0;
    VEventManager::Instance()->Listen<PopDialogEvents::TryPopDialog>([&](auto& e) {
        if (e.eventType == rate_us) late = e.trigger;
    });
    VEventManager::Instance()->Listen<PopDialogEvents::PopQueryPrevent>([&](auto& e) {
        if (++questions == 2) e.prevent();
    });
    Begin();
    late(nullptr);
    EXPECT_EQ(Heard(), "enter; blueprint");
    Close();
    Close();
    EXPECT_EQ(Heard(), "seven_days; completed; exit; finish");
}

TEST_F(PopQueue, ItWaitsForTheLastAnimationAfterALevel) {
    Given({{after_level_animation}, {bank}}, {bank});
    Callback<> release;
    VEventManager::Instance()->Listen<PopDialogEvents::AfterLevelAnimation>([&](auto& e) {
        e.retain();
        e.retain();
        release = e.release;
    });
    Begin();
    release();
    World::Run(1);
    EXPECT_EQ(Heard(), "enter");
    std::exchange(release, nullptr)();
    EXPECT_EQ(Heard(), "bank");
    Close();
}

TEST_F(PopQueue, TheLoginsRunWaitsForItsScreenAndABlockedSwitchHasNone) {
    Given({}, {});
    Send(PopDialogEvents::PopCondition::CreateSwitchHome(true));
    VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog")->dialogName = "Main_Login_Dialog";
    Send<GameEvents::LoginFinished>();
    EXPECT_EQ(Heard(), "");
    Close();
    Send<GameEvents::LoginUIClosed>();
    Send<GameEvents::LoginUIClosed>();
    EXPECT_EQ(Heard(), "enter; exit");
}

// Who signs in each day sees nothing else at his start.
TEST_F(PopQueue, WhatWaitsAtAStartHasItsTurnAfterALevel) {
    Set<VPopEvent> afterALevel;
    for (auto row : VTableManager::GetPopDialog().entries)
        if (row->Condition == VPopCondition::m3_pass) afterALevel.Add(row->Event);
    for (auto row : VTableManager::GetPopDialog().entries) {
        const bool waits = EatType{row->Eat} == Waits;
        if (row->Condition == VPopCondition::logged_in && waits)
            EXPECT_TRUE(afterALevel.Has(row->Event)) << row->EventName;
    }
}
