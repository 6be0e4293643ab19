#include "tests/game/activities/InOneEvent.h"

#include "engine/data/Json.h"
#include "game/playerdata/EnergyData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "tests/game/level/LiveLevel.h"

InOneEvent::InOneEvent(const std::string& tag, const List<int>& rows, int days, int pause) : _row(rows[0]) {
    OnTheCalendar::SetGameTime(DateTime::Of(2026, 3, 4, 12));
    Server().settings.calendar->clear();
    OnTheCalendar::PutOnCalendar(tag, rows, days, pause);
}

void InOneEvent::Meet() {
    EarlierRun([this] {
        Start();
        const int opensAt = VTableManager::GetEventByID(_row)->Level;
        Player().SetFinishedLevel(opensAt - 1);
        Player().SetLevel(opensAt);
        PassTheOpening();
        World::Run(2);
    });
}

void InOneEvent::ComeHome() {
    Arrive();
    BackHome();
}

void InOneEvent::BackHome() {
    for (int closed = 0; closed < 12; ++closed) {
        World::Run(2);
        if (Top() == "Main_Dialog") return;
        VUIManager::OnBackKey();
    }
    FAIL() << "never at home: " << VUIManager::DumpUIStack();
}

bool InOneEvent::RunUntilOpen(const char* name) {
    for (int closed = 0; closed < 12; ++closed) {
        if (RunUntil([name] { return Top() == name; }, 4)) {
            World::Run(1);
            return true;
        }
        if (Top() == "Main_Dialog") return false;
        VUIManager::OnBackKey();
    }
    return false;
}

void InOneEvent::PressAtHome(const char* button) {
    TapOn(VUIManager::GetTop()->object->FindBelow(button));
    World::Run(1.5);
}

void InOneEvent::WinLevel() {
    Player().energyData->IncreaseUnlimitedTimeStamp(VTimeUtils::One_Hour_Second);
    Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
    LiveLevel::BeginMove();
    LiveLevel::Play().goal.DebugFinshGoal();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    LiveLevel::Tap("OnContinue");
    ASSERT_TRUE(RunUntil([] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); }))
        << VUIManager::DumpUIStack();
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
        Player().Load(ParseJson(save));
        Send<GameEvents::LoginFinished>();
        World::Run(3);
        play();
    });
}
