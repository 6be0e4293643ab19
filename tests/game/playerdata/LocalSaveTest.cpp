#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>

#include "engine/io/Files.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VXOREncryption.h"
#include "tests/game/playerdata/Player.h"

namespace {
struct LocalSave : Player {
    std::string path = VUserDataLogic::localFilePath() + VUserData::GetClientId();
    LocalSaveState Restart() {
        user = Own<VUserData>::Make();
        user->BecomeCurrent();
        return VUserDataLogic::LoadFromLocal(*user);
    }
    static std::string Scrambled(const std::string& text) {
        return VXOREncryption::EncryptorDecryptor::EncryptDecrypt(text);
    }
};
struct Analyst : VComponentBase {
    ON(GameEvents::UserProfileExceptionGot, e) { reported = e.isLocal ? e.profileSnap : ""; }
    std::string reported;
};
}  // namespace

TEST_F(LocalSave, ComesBackAfterARestart) {
    user->SetUserName("小猫 \xF0\x9F\x90\xB1 é");
    user->SetLevel(12);
    EXPECT_TRUE(VUserDataLogic::SaveToLocal());
    std::string before = user->ToJsonString(), text = *Files::Read(path);
    EXPECT_TRUE(text.starts_with("\xEF\xBB\xBF"));
    EXPECT_EQ(Characters(text).size(), Characters(before).size() + 1);
    EXPECT_EQ(text.find("_level"), text.npos);
    Restart();
    EXPECT_EQ(user->ToJsonString(), before);
    EXPECT_TRUE(Log::Has("Load local userdata success"));
}

TEST_F(LocalSave, EveryBuildMayHaveItsOwnKey) {
    const std::string text = "a\x7F é ĭ 小 \uD7FF\uE000 \U00010000 🐱";
    for (int key : {0x80, 0x12D, 0x3FF}) {
        Files::Write(dataFolder + "/deployment.json", Format(R"({{"ScramblerKey": {0}}})", key));
        VGameConfig::Load();
        const std::u32string plain = Characters(text), scrambled = Characters(Scrambled(text));
        for (size_t i = 0; i < plain.size() && plain[i] < 0x10000; ++i)
            EXPECT_EQ(scrambled[i], plain[i] ^ static_cast<char32_t>(key)) << i;
        EXPECT_EQ(Scrambled(Scrambled(text)), text) << key;
    }
    VGameConfig::ScramblerKey = 0x400;  // it would tear emoji apart
    EXPECT_THROW(Scrambled(text), Error);
}

TEST_F(LocalSave, ANewerVersionsSaveIsNeverWritten) {
    user->MinSupportVersion = 113;
    EXPECT_FALSE(VUserDataLogic::SaveToLocal());
    EXPECT_FALSE(Files::Exists(path));

    const std::string his = Scrambled(user->ToJsonString());
    Files::Write(path + ".left-him", his);
    VUserDataLogic::TakeUpRecord("him", *Own<VUserData>::Make());
    EXPECT_EQ(Files::Read(path), his) << "only a newer game can write it again";
}

TEST_F(LocalSave, OldOnesWereNotScrambled) {
    Files::Write(path, R"({"_completeBegin":"1","_level":"8","_completeEnd":"1"})");
    Restart();
    EXPECT_EQ(user->GetLevel(), 8);
    EXPECT_TRUE(Logged("Maybe got an older data?") && Logged("Older data decrypted."));
}

TEST_F(LocalSave, WhatCannotBeReadIsKeptAside) {
    std::string whole = user->ToJsonString(), cut = whole.substr(0, whole.size() / 2);
    std::string damaged[] = {Scrambled(cut), cut, R"({"_completeBegin":"1","_level":"8"})",
                             Scrambled(R"({"_level":"8","_coins":"x"})"), "\xFF\xFE\x01"};
    int number = 0;
    for (auto& text : damaged) {
        Files::Write(path, text);
        Restart();
        EXPECT_EQ(user->ToJsonString(), whole);
        VUserDataLogic::SaveToLocal();
        EXPECT_EQ(Files::Read(path + ".damaged" + std::to_string(++number)), text);
    }
    EXPECT_TRUE(Logged("Load local userdata error: ") && Logged("an older data") && Logged("Older data"));
}

TEST_F(LocalSave, OneThatMayBeSoundIsNeitherMovedNorWrittenOver) {
    for (std::string newer : {R"({"_minSupportVersion":"113","_coins":{"gold":"5"}})",
                              R"({"_maxPlayerLoginVersion":"120","_coins":{"gold":"5"}})"}) {
        Files::Write(path, Scrambled(newer));
        EXPECT_EQ(Restart(), LocalSaveState::TooNew);
        EXPECT_FALSE(VUserDataLogic::SaveToLocal());
        EXPECT_EQ(Files::Read(path), Scrambled(newer));
    }

    // As on a drive that is not there yet.
    Files::Delete(path);
    ASSERT_EQ(symlink("/no/such/drive", path.c_str()), 0);
    EXPECT_EQ(Restart(), LocalSaveState::Unreadable);
    EXPECT_FALSE(VUserDataLogic::SaveToLocal());
    EXPECT_FALSE(Files::Exists(path) || Files::IsMissing(path));
    EXPECT_TRUE(Logged("Load local userdata error: "));
}

TEST_F(LocalSave, WhoAsksLearnsWhetherItIsThereForGood) {
    Files::UseThread(true);
    mkdir(dataFolder.c_str(), 0755);
    mkdir((path + ".new").c_str(), 0755);  // stands in the way
    user->SetLevel(7);
    EXPECT_TRUE(VUserDataLogic::SaveToLocal());
    EXPECT_FALSE(VUserDataLogic::SaveForGood());
    rmdir((path + ".new").c_str());
    EXPECT_TRUE(Files::Flush());
    Restart();
    EXPECT_EQ(user->GetLevel(), 7);
    for (int level = 8; level <= 12; ++level) {
        user->SetLevel(level);
        VUserDataLogic::SaveToLocal();
    }
    Restart();
    EXPECT_EQ(user->GetLevel(), 12);
    Files::UseThread(false);
    EXPECT_TRUE(Logged("cannot write a file in " + dataFolder + ": File exists"));
}

TEST_F(LocalSave, BalancesAndLevelStayAtTheirLimit) {
    user->SetCoins(INT64_MAX);
    user->ModifyCoins(10, false);
    user->SetLevel(INT32_MAX);
    user->ModifyLevel(1);
    EXPECT_EQ(user->GetCoins(), INT64_MAX);
    EXPECT_EQ(user->GetLevel(), INT32_MAX);

    user->energyData->TempDecreaseEnergy(1);  // a level is being played
    for (int grant : {INT32_MAX, 10}) {
        user->energyData->IncreaseEnergy(grant, false);
        user->m3UserData->AddBoosterCount("in_one_erase", grant);
    }
    EXPECT_EQ(user->energyData->curValue(), INT32_MAX);
    EXPECT_EQ(user->m3UserData->GetBoosterCount("in_one_erase"), INT32_MAX);
}

TEST_F(LocalSave, UnreadablePreferencesAreKeptAside) {
    const std::string file = dataFolder + "/other.json";
    Files::Write(file + "/inside", "kept");  // a folder cannot be read as a file
    Store store("other.json", 0644);
    store.SetInt("music", 1);
    EXPECT_TRUE(store.SaveForGood());
    EXPECT_EQ(Files::Read(file + ".damaged1/inside"), "kept");
    EXPECT_TRUE(Logged("other.json cannot be read and kept aside"));
}

TEST_F(LocalSave, ADataFolderServesOneGame) {
    EXPECT_TRUE(Files::LockDataFolder());
    EXPECT_FALSE(Files::LockDataFolder());
}

TEST_F(LocalSave, APlayerWithoutFurnitureIsReported) {
    auto analyst = Add<Analyst>();
    user->SetLevel(3);
    VUserDataLogic::SaveToLocal();
    Restart();
    EXPECT_EQ(user->GetLevel(), 3);
    EXPECT_EQ(ParseJson(analyst->reported)["_level"], "3");
}

TEST_F(LocalSave, WhoWakesAfterItWasReadHearsThatItIsDamaged) {
    user->SetLevel(3);
    VUserDataLogic::SaveToLocal();
    Restart();
    Add<VUserDataLogic>();
    auto analyst = Add<Analyst>();
    Send<GameEvents::LoadLocalUserData>();
    EXPECT_EQ(ParseJson(analyst->reported)["_level"], "3");
}

TEST_F(LocalSave, ATestersSnapshotKeepsTheVersions) {
    user->SetLevel(5);
    VUserDataLogic::SaveForDebug();
    user->SetLevel(6);
    user->IncreaseRecordVersion();
    VUserDataLogic::LoadForDebug();
    EXPECT_EQ(user->GetLevel(), 5);
    EXPECT_EQ(ToJson(*user)["_versionMap"].dump(), R"({"device":1})");
}

// A process that saves without pause is killed at some moment, again and again. What it leaves is always a whole save,
// and never an older one than the last that it reported.
TEST_F(LocalSave, IsWholeWheneverTheProcessEnds) {
    user->SetUserName(std::string(60'000, 'x'));  // writing takes a while
    VUserDataLogic::SaveToLocal();
    int64_t last = user->GetCoins();
    int between = 0;
    for (int round = 0; round < 80; ++round) {
        int report[2];
        ASSERT_EQ(pipe(report), 0);
        pid_t child = fork();
        if (child == 0) {
            for (;;) {
                user->ModifyCoins(1, false);
                VUserDataLogic::SaveToLocal();
                int64_t saved = user->GetCoins();
                if (write(report[1], &saved, sizeof saved) != sizeof saved) _exit(1);
            }
        }
        close(report[1]);
        int64_t saved = last;
        ASSERT_EQ(read(report[0], &saved, sizeof saved), static_cast<ssize_t>(sizeof saved));
        usleep(static_cast<useconds_t>(Random::Range(0, 5000)));
        while (round % 2 && !Files::Exists(path + ".new")) {}
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(report[0], &saved, sizeof saved) > 0) {}
        close(report[0]);
        between += Files::Exists(path + ".new");
        last = IntOf(VUserDataLogic::ParseSave(*Files::Read(path)), "_coins");
        ASSERT_TRUE(last == saved || last == saved + 1) << round;
        user->SetCoins(last);
    }
    EXPECT_GT(between, 0);  // so often the process ended in the middle of writing
}

// Bytes that fell over, pieces that are missing, values of another kind: each save loads whole or not at all.
TEST_F(LocalSave, ThousandsOfDamagedOnesDoNoHarm) {
    Json full = ToJson(*user);
    full["_petData"] = {{"_petName", "Mimi"}, {"_toys", {"1", "2"}}};
    full["_passedStories"] = {{"new_player_1", "0"}};
    full["_passedStoriesOptionRecords"] = {{"s", {{"1", true}}}};
    full["_passedFTEs"] = {"5", "7"};
    full["_sharedWheelDatas"] = {{"7", {{"_turns", "3"}}}};
    full["_versionMap"] = {{"device", 3}};
    std::vector<std::string> keys;
    for (auto& [key, value] : full.items()) keys.push_back(key);
    const std::string text = full.dump();
    const Json kinds[] = {nullptr, true, -1, 1e300, "x", "", Json::array({nullptr, 1, Json::object()}), {{"a", 5}}};

    int read = 0;
    for (int i = 0; i < 2000; ++i) {
        std::string damaged = text;
        if (i % 2 == 0) {
            Json other = full;
            other[keys[Random::Range(0, static_cast<int>(keys.size()))]] =
                kinds[Random::Range(0, static_cast<int>(std::size(kinds)))];
            damaged = other.dump();
        } else {
            auto somewhere = [&] { return static_cast<size_t>(Random::Range(0, static_cast<int>(damaged.size()))); };
            for (int n = Random::Range(1, 4); n > 0; --n)
                damaged[somewhere()] ^= static_cast<char>(1 << Random::Range(0, 8));
            if (i % 4 == 1) damaged.erase(somewhere(), somewhere() / 2);
        }
        std::string before = user->ToJsonString();
        try {
            user->Load(VUserDataLogic::ParseSave(i % 3 == 0 ? damaged : Scrambled(damaged)));
            ++read;
            if (i % 8 == 0) user->Load(ParseJson(user->ToJsonString()));  // what was read is written as a save again
        } catch (const Error&) {
            ASSERT_EQ(user->ToJsonString(), before) << damaged;
        }
        Log::lines.clear();
    }
    EXPECT_GT(read, 300);
    EXPECT_LT(read, 1700);
}
