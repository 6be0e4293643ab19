#include <unistd.h>

#include "engine/io/Files.h"
#include "game/network/VGameNetwork.h"
#include "standin/server/Transport.h"

namespace {
struct ServersAccounts : Game {
    const std::string folder = dataFolder + "/server";
    standin::Accounts accounts{folder};
};
}  // namespace

TEST_F(ServersAccounts, AreNotBegunAnewWhenTheirFileMakesNoSense) {
    const std::string cutOff = R"({"keys": {"device:1": "10000)";
    Files::Write(folder + "/accounts.json", cutOff);
    EXPECT_THROW(accounts.Find("device:1"), Error);
    EXPECT_THROW(accounts.Create("device:1"), Error);
    EXPECT_EQ(Files::Read(folder + "/accounts.json"), cutOff);
}

TEST_F(ServersAccounts, KeepNothingThatCannotBeWritten) {
    accounts.Link("device:1", "10000001");
    Files::Write(folder + "/accounts.json.new/in the way", "");
    EXPECT_THROW(accounts.Link("device:1", "10000002"), Error);
    EXPECT_TRUE(Logged("cannot write a file"));
    EXPECT_EQ(accounts.Find("device:1"), "10000001");
}

TEST_F(ServersAccounts, ASaveThatCannotBeReadIsNoMissingOne) {
    accounts.SetFile("10000001", "{}");
    EXPECT_EQ(accounts.File("10000001"), "{}");
    EXPECT_FALSE(accounts.File("10000002"));
    ASSERT_EQ(symlink("/no/such/drive", (folder + "/save-10000002.json").c_str()), 0);
    EXPECT_THROW(accounts.File("10000002"), Error);
}

TEST_F(ServersAccounts, NoIdLeadsToAnotherFile) {
    accounts.SetFile("10000001", "{}");
    Files::Write(folder + "/save-x/file", "");
    const std::string tooLong(300, '1');  // for the name of a file
    for (const std::string& id :
         List<std::string>{"", "010000001", " 10000001", "x/../save-10000001", "x/../accounts", tooLong})
        EXPECT_FALSE(accounts.File(id)) << id;
}

TEST_F(ServersAccounts, ARequestThatFailsHalfwayChangesNothing) {
    standin::Server& server = Network().server;
    Json& relations = server.accounts.State("relations");
    relations["10000001"]["friends"]["10000002"] = relations["10000002"]["friends"]["10000001"] = 1;
    server.accounts.Save();
    const std::string body = R"({"friend_list": ["10000002", {}]})";
    standin::Request request;
    request.host = "game";
    request.path = "/v2/relation/remove_friend";
    request.body = body;
    request.authorization = "bearer " + server.accounts.NewToken("10000001");
    request.checksum = VGameNetwork::CalcSum(body);
    EXPECT_EQ(server.Answer(request).status, 500);
    EXPECT_TRUE(Logged("/v2/relation/remove_friend"));
    server.accounts.Save();
    EXPECT_TRUE(server.accounts.State("relations")["10000001"]["friends"].contains("10000002"));
}
