#include "game/story/VStoryMailLogic.h"
#include "game/tables/defs/VTableStoryMail.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/story/Telling.h"

namespace {
struct StoryMail : Telling {
    static Ref<VGameDialogBase> Deliver() { return Pop(VPopEvent::story_mail); }
    Ref<VStoryMailLogic> postman = Add<VStoryMailLogic>();
};
}  // namespace

TEST_F(StoryMail, ComesOnceEachTheEarliestFirstAndGivesWhenItOpens) {
    auto mail = [](const char* id, const char* level, const char* gems) {
        return Cells{{"ID_ID", id},           {"ID_LEVEL", level},          {"ID_PIC_RES", "granny"},
                     {"ID_REWARD_ITEM", "2"}, {"ID_REWARD_ITEM_NUM", gems}, {"ID_CONTENT_1", id}};
    };
    Fill(VTableManager::GetStoryMail(),
         {mail("later", "5", "10"), mail("early", "3", "1"), mail("unreached", "11", "100")});
    int64_t gems = user->GetGems();
    for (auto [title, gift] : {std::pair("early", 1), std::pair("later", 10)}) {
        auto letter = Deliver();
        EXPECT_EQ(user->GetGems() + user->GetGemsDelay(), gems += gift);
        World::Run(1);
        EXPECT_TRUE(IsShown(title));
        letter->OnClose();
        World::Run(3);
    }
    EXPECT_FALSE(Deliver());
    EXPECT_EQ(user->GetGems() + user->GetGemsDelay(), gems);
}

TEST_F(StoryMail, OfTheGameCanBeRead) {
    user->SetLevel(99);
    for (auto mail : VTableManager::GetStoryMail().entries) {
        auto letter = Deliver();
        ASSERT_TRUE(letter) << mail->Id;
        World::Run(1);
        Shot("story_mail_" + mail->Id);
        ExpectUsable(letter);
        letter->OnClose();
        World::Run(1);
    }
    EXPECT_FALSE(Deliver());
}
