#include "game/resources/VResourceManager.h"
#include "game/social/friends/VFriendsList.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"

struct PlatformFriends : RealGame {
    PlatformFriends() {
        Start();
        for (auto [name, level] : {std::pair{"小明", 12}, {"一个名字很长很长很长的老朋友", -1}, {"小红", 40}}) {
            VSocial::FriendInfoBase base;
            base.id = base.originalName = name;
            auto info = Shared<VSocial::VGameFriendInfo>::Make(base);
            info->level = level;
            if (level > 0) info->newestHouseId = info->newestRoomId = 1;
            friends.push_back(info);
        }
        account.originalName = "我在那里的名字";
    }
    VSocial::GameFriends friends;
    VSocial::UserInfo account;
};

TEST_F(PlatformFriends, SomeAreChosenAndGetAHeart) {
    auto widget = VResourceManager::CreateSync<SceneObject>("Widgets/Platform_Friends", VUIManager::GetTop()->object);
    auto list = widget->Get<VFriendsList>();
    list->init(friends, account);
    int given = 0;
    list->SendChangeEvent += loose([&given] { ++given; });
    list->giveHeart();
    EXPECT_EQ(given, 0);

    for (auto& item : list->Items())
        if (!item->isUser) item->state = VFriendItemData::State::unselected;
    EXPECT_TRUE(list->canCheckAll());
    list->setCheckAll(true);
    list->Items()[0]->state = VFriendItemData::State::heartSent;
    list->refresh();
    World::Run(0.5);
    Shot("platform_friends");
    EXPECT_EQ(list->Items()[0]->friendInfo->id, "小红");
    EXPECT_FALSE(list->canCheckAll());
    list->giveHeart();
    EXPECT_EQ(given, 1);
}

TEST_F(PlatformFriends, AreKeptOnTheDeviceWithoutCheaters) {
    VSocial::VGameFriendsList kept(true), read(true);
    kept.populateFriends({*friends[0], *friends[1]});
    kept.getFriend("小明")->level = 13;
    kept.friends()[1]->cheaterCount = 1;
    kept.updateFriendInfo(kept.friends()[0]);
    read.load();
    ASSERT_EQ(read.friends().Count(), 1);
    EXPECT_EQ(read.friends()[0]->level, 13);
    read.clearCache();
    kept.load();
    EXPECT_TRUE(kept.friends().empty());
}
