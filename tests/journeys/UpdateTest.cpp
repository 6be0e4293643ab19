// The data folders in tests/saves are as released versions have left them. Whoever updates there goes on where he was:
// what he had he has, and nobody asks him anything. LeavesSavesTest.cpp makes those of a new version.
#include <filesystem>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/activities/pet/VPetData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VXOREncryption.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/social/mail/VMailLogic.h"
#include "game/ui/VUIManager.h"
#include "standin/server/FestivalDates.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/journeys/Branches.h"

namespace {
constexpr const char* SAVES = "tests/saves";  // a folder for each version
constexpr const char* ACCOUNT = "10000001";   // of who has left them: the first that a server gives

struct Left {
    const char* folder;  // as LeavesSavesTest.cpp has named it
    bool hadEverything = false;
    const char* device = "";
};

struct Update : Branches {
    void GoOnFrom(const Left& left, const std::string& version = "751a180c") {
        GoOnFromCopy(Format("{0}/{1}/{2}", SAVES, version, left.folder));
        Server().settings.runsEverything = left.hadEverything;
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        if (*left.device) UseDevice(left.device);
    }
    static std::string File() { return VUserDataLogic::localFilePath() + Device().Id(); }
    static Json Save() { return VUserDataLogic::ParseSave(*Files::Read(File())); }
    static void Write(const Json& save) {
        Files::Write(File(), VXOREncryption::EncryptorDecryptor::EncryptDecrypt(PrintJson(save)));
    }
    // Without what changes by itself with each day and each visit at home.
    static Outcome Had() {
        Outcome had{ValuesOf(Save())};
        for (const char* path : {"/_beatLevelData/_neverOpend", "/_beatLevelData/_state", "/_currentRunningStory"})
            had.save.erase(path);
        return had;
    }
    static void MoveDatesToPreferences() {
        Json save = Save();
        Json& lottery = save["_lotteryData"];
        Preferences.SetInt("lotteryBeginTime", static_cast<int>(IntOf(lottery, "_beginTime")));
        Preferences.SetInt("lotteryEndTime", static_cast<int>(IntOf(lottery, "_endTime")));
        lottery.erase("_beginTime");
        lottery.erase("_endTime");
        Write(save);
    }
    static bool IsAskedAnything() {
        return IsOpen("Main_Data_Change_Dialog") || IsOpen("Main_Data_Confirm_Dialog") ||
               IsOpen("Common_Message_text_Dialog") || VUIManager::HasLoginUI();
    }
    // From the start to the calm home, online.
    static void GoOn() {
        Start();
        for (int second = 0; second < 10; ++second) {
            World::Run(1);
            EXPECT_FALSE(IsAskedAnything()) << VUIManager::DumpUIStack();
        }
        EXPECT_FALSE(VGameRuntime::IsOffline());
    }
};

List<std::string> versions() {
    List<std::string> all;
    for (const auto& folder : std::filesystem::directory_iterator(SAVES)) all.push_back(folder.path().filename());
    return all;
}

struct EachUpdate : Update, testing::WithParamInterface<std::tuple<std::string, Left>> {
    static std::string Name(const testing::TestParamInfo<ParamType>& one) {
        const auto& [version, left] = one.param;
        return Format("{0}_{1}{2}", version, left.folder, left.device);
    }
};
}  // namespace

TEST_P(EachUpdate, TakesNothingAndAsksNothing) {
    const auto& [version, left] = GetParam();
    GoOnFrom(left, version);
    const Outcome had = Had();
    const std::string settings = Preferences.GetString("settings.music");
    GoOn();
    EXPECT_EQ(Lacks({ValuesOf(ToJson(Player()))}, had), "");
    EXPECT_EQ(Preferences.GetString("settings.music"), settings);
}
INSTANTIATE_TEST_SUITE_P(From, EachUpdate,
                         testing::Combine(testing::ValuesIn(versions()),
                                          testing::Values(Left{"first_evening"}, Left{"level_20"},
                                                          Left{.folder = "level_58", .hadEverything = true},
                                                          Left{.folder = "two_phones", .device = "one"},
                                                          Left{.folder = "two_phones", .device = "two"})),
                         &EachUpdate::Name);

// He has drawn, and updates when the lottery is over. Older versions kept its dates in the preferences.
TEST_F(Update, ALotteryTicketWinsAfterIt) {
    for (const bool areDatesPreferences : {false, true})
        EarlierRun([&] {
            GoOnFrom({"lottery_ticket"});
            OnTheCalendar::PutOnCalendar(VLotteryHelper::activityTag, {2721}, 3, 4);
            (*Server().settings.lottery)["winner"] = ACCOUNT;
            if (areDatesPreferences) MoveDatesToPreferences();
            OnTheCalendar::Skip(4 * VTimeUtils::One_Day_Second);
            GoOn();
            Send<GameEvents::MailFetchFromServer>();
            World::Run(1);
            EXPECT_EQ(std::ranges::count(VGameRuntime::GetLogic<VMailLogic>()->Mails(), "TID_MAIL_LOTTERY_TITLE",
                                         [](auto& mail) { return mail.content.title_id; }),
                      1)
                << areDatesPreferences;
        });
}

// The update brings an achievement that he has long deserved, and each phone counts it by itself.
TEST_F(Update, WhatItCountsAtItsFirstStartAsksNobody) {
    GoOnFrom({"two_phones"});
    const std::string inTheCloud = Format("{0}/standin/save-{1}.json", dataFolder, ACCOUNT);
    Json cloud = ParseJson(*Files::Read(inTheCloud));
    cloud["data"]["_petData"]["_hasClaimed"] = "True";
    Files::Write(inTheCloud, PrintJson(cloud));
    for (const char* phone : {"one", "two"}) {
        UseDevice(phone);
        Json save = Save();
        save["_petData"]["_hasClaimed"] = "True";
        Write(save);
    }
    EarlierRun([] {
        GoOn();
        PlayTo(15);
    });
    UseDevice("one");
    GoOn();
    EXPECT_EQ(Player().GetLevel(), 15);
    EXPECT_TRUE(Player().PetData->HasClaimed);
    EXPECT_GT(VAchievementHelper::AchievementData().GetProgress(static_cast<int>(EAchievementType::GetPet), 0), 0);
}
