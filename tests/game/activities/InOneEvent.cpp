#include "tests/game/activities/InOneEvent.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserVersionMap.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/story/StoryRows.h"
#include "game/story/VStoryTriggerEventData.h"
#include "tests/game/level/LiveLevel.h"

InOneEvent::InOneEvent(const std::string& tag, const List<int>& rows, int days, int pause) : _rows(rows) {
    OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12));
    Device().hasAdverts = false;
    Server().settings.calendar->clear();
    OnTheCalendar::PutOnCalendar(tag, rows, days, pause);
}

void InOneEvent::Meet() {
    EarlierRun([this] {
        Start();
        const int opensAt = VTableManager::GetEventByID(_rows[0])->Level;
        ReachLevel(opensAt);
        PassTheOpening();
        World::Run(2);
        for (auto story : VTableManager::GetStory().entries)
            if (int event = 0; TryParse(story->TriggerPara, event) && _rows.Contains(event))
                Player().StoryTriggerEventData->ResetStory(story->Id);
        World::Run(1);
    });
}

void InOneEvent::Arrive() {
    Start();
    World::Run(3);
}

void InOneEvent::ComeHome() {
    Arrive();
    BackHome();
}

void InOneEvent::PassTheStory() {
    Send<GameEvents::StorySkip>();
    World::Run(0.5);
}

bool InOneEvent::RunUntilOpen(const char* name) {
    constexpr int allThatMayComeFirst = 60;
    for (int closed = 0; closed < allThatMayComeFirst; ++closed) {
        PassTheStory();
        if (RunUntil([name] { return Top() == name; }, 3)) {
            World::Run(1);
            return true;
        }
        if (Top() != "Main_Dialog")
            VUIManager::OnBackKey();
        else  // one window opens after each level
            Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
    }
    return false;
}

void InOneEvent::PressAtHome(const char* button) {
    TapOn(VUIManager::GetTop()->object->FindBelow(button));
    World::Run(1.5);
}

void InOneEvent::BeginLevel() {
    Player().energyData->IncreaseUnlimitedTimeStamp(VTimeUtils::One_Hour_Second);
    LiveLevel::KnowItsLesson();
    Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
}

// A coin level is won when its time is over, and offers more of that.
static void letItsTimeRunOut() {
    LiveLevel::BeginMove();  // the time counts from the first move on
    LiveLevel::Play().timeLeft = 0;
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Gold_Level_Add_Time_Dialog")) << VUIManager::DumpUIStack();
    LiveLevel::Tap("OnClose");
}

void InOneEvent::EndLevel() {
    while (LiveLevel::Play().HasNextPage()) {
        const int page = LiveLevel::Play().currentPage;
        LiveLevel::ReachGoal();
        ASSERT_TRUE(RunUntil([&] { return LiveLevel::Play().currentPage != page && LiveLevel::IsPlayable(); }));
    }
    const bool isCoinLevel = LiveLevel::Play().mode() == VMatch3::VMapMode::TIME;
    isCoinLevel ? letItsTimeRunOut() : LiveLevel::ReachGoal();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("level_complete");
    LiveLevel::Tap("OnContinue");
    const auto isHome = [] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); };
    for (int waited = 0; waited < 30 && !isHome(); ++waited) {
        World::Run(1);
        for (const char* reward : {"Main_Bake_Cake_Get_Dialog", "M3_Beat_Level_Flower_Reward_Dialog"}) {
            if (!IsOpen(reward)) continue;
            World::Run(1);
            if (VUIManager::GetTop()) LookAt(reward);  // some go by themselves
            VUIManager::OnBackKey();
        }
    }
    ASSERT_TRUE(!LiveLevel::Controller()) << VUIManager::DumpUIStack();
}

void InOneEvent::ChangePhone(const Action& play) {
    const std::string file = Files::DataFolder() + "/kept";
    EarlierRun([&] {
        Start();
        Files::Write(file, Player().ToJsonString());
    });
    const std::string save = *Files::Read(file);
    UseDevice("another");
    EarlierRun([&] {
        Start();
        PassTheOpening();
        World::Run(2);
        const VUserVersionMap ofTheNewPhone = *Player().versionMap;
        Player().Load(ParseJson(save));
        Player().versionMap->ResolveConflict(ofTheNewPhone);
        Send<GameEvents::LoginFinished>();
        World::Run(3);
        play();
    });
}
