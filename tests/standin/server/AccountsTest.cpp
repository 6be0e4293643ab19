#include <unistd.h>

#include "engine/io/Files.h"
#include "standin/server/Accounts.h"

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
