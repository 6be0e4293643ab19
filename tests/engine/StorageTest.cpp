// Files, stores, resources, web requests.
#include <sys/stat.h>

#include "engine/io/Files.h"
#include "tests/ScriptedTransport.h"

TEST_F(Game, StoresOutliveTheApp) {
    Preferences.SetInt("level", 7);
    // An empty text is a value like others, so Has must tell it from a missing key.
    Preferences.SetString("empty", "");
    Secrets.SetString("token", "t");
    Preferences.Save();
    Secrets.Save();
    // Forgets what is in memory, so the values below must come from the file.
    Preferences.Reload();
    EXPECT_EQ(Preferences.GetInt("level"), 7);
    EXPECT_TRUE(Preferences.Has("empty"));
    EXPECT_EQ(Preferences.GetInt("missing", 3), 3);
    struct stat info;
    ASSERT_EQ(stat((dataFolder + "/secrets.json").c_str(), &info), 0);
    // The mask leaves only the permission bits: the owner may read and write, and nobody else may
    // do either.
    EXPECT_EQ(info.st_mode & 0777, 0600u);

    Files::Write(dataFolder + "/preferences.json", "{broken");
    Preferences.Reload();
    // An unreadable file counts as an empty store, and its content is kept under another name for
    // the check below.
    EXPECT_EQ(Preferences.GetInt("level"), 0);
    EXPECT_TRUE(Logged("is damaged and kept aside"));
    EXPECT_EQ(Files::Read(dataFolder + "/preferences.json.damaged1"), "{broken");
}

TEST_F(Game, ResourcesStayInTheirFolder) {
    Files::Write(dataFolder + "/content/Tables/0/item_0.tsv", "1\n");
    Files::Write(dataFolder + "/secret.txt", "no");
    Resources::SetFolder(dataFolder + "/content");
    EXPECT_EQ(Resources::Text("Tables/0/item_0"), "1\n");
    EXPECT_EQ(Resources::Text("Tables/0/item_0.tsv"), "1\n");
    // These lead to a parent folder, an absolute path, a folder and an empty name.
    for (auto& bad : {std::string("../secret"), dataFolder + "/secret.txt", std::string("Tables"), std::string()})
        EXPECT_FALSE(Resources::Text(bad)) << bad;
    // Judged by the text alone: "a/../b" would end up inside, yet any ".." between slashes is
    // refused. Two dots within a name are allowed.
    for (const char* bad : {"", "/a", "a/../b", "..", "C:/x", "a\\..\\b"}) EXPECT_FALSE(Files::StaysInside(bad)) << bad;
    EXPECT_TRUE(Files::StaysInside("a..b/c"));
}

TEST_F(Game, OfFilesThatShareANameTheFirstCountsOnEveryDisk) {
    auto write = [this](int i, const char* ending) {
        Files::Write(Format("{0}/content/{1}{2}", dataFolder, i, ending), ending);
    };
    // Half of the pairs are written in the opposite order, so a result that followed the order of
    // creation would differ between them.
    for (int i = 0; i < 20; ++i) {
        write(i, i % 2 == 0 ? ".json" : ".png");
        write(i, i % 2 == 0 ? ".png" : ".json");
    }
    Resources::SetFolder(dataFolder + "/content");
    for (int i = 0; i < 20; ++i) EXPECT_EQ(Resources::Text(std::to_string(i)), ".json") << i;
}

TEST_F(Game, ScriptedAnswersComeInALaterFrame) {
    auto* server = new ScriptedTransport;
    server->When("/login", R"({"err_code":0})");
    WebTransport::Use(Own<WebTransport>(server));
    auto login = WebRequest::Post("http://game/login", "{}"), other = WebRequest::Get("http://game/other");
    login->Send();
    other->Send();
    EXPECT_FALSE(login->IsDone());
    World::Frame();
    EXPECT_EQ(login->answer, R"({"err_code":0})");
    // A request without a scripted answer fails with status 0 and an error text.
    EXPECT_EQ(other->status, 0);
    EXPECT_FALSE(other->error.empty());
    World::Reset();
    auto later = WebRequest::Get("http://game/login");
    later->Send();
    World::Frame();
    EXPECT_EQ(later->status, 200) << "they also come in a world that has begun anew";
}

TEST_F(Game, WhatAScriptedAnswerLeadsToWaitsAsLongAsTheOthers) {
    auto* server = new ScriptedTransport;
    server->delay = 2;
    // Made before the script, because the answer to the first request has to capture it.
    auto second = WebRequest::Get("http://game/second");
    server->When("/first", [second](WebRequest&) { second->Send(); });
    server->When("/second", "{}");
    WebTransport::Use(Own<WebTransport>(server));
    WebRequest::Get("http://game/first")->Send();
    // The first answer comes in frame 2 and sends the second request, which waits two frames of
    // its own and is done in frame 4.
    for (const bool isDone : {false, false, false, true}) {
        World::Frame();
        EXPECT_EQ(second->IsDone(), isDone);
    }
}

TEST_F(Game, AListKnowsWhatWasWrittenBehind) {
    Files::UseThread(true);
    // Large enough that the thread is probably still writing when the list is asked for, and the
    // list must name all three files anyway.
    for (int i = 0; i < 3; ++i) Files::WriteBehind(Format("{0}/notes/{1}", dataFolder, i), std::string(1'000'000, 'x'));
    EXPECT_EQ(Files::List(dataFolder + "/notes"), (std::vector<std::string>{"0", "1", "2"}));
    // Switched back, so that later writes don't go through the thread.
    Files::UseThread(false);
}
