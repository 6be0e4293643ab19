#include "game/activities/pass/VBattlePassHelper.h"
#include "game/shell/profile/VPlayerFace.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"
#include "tests/Templates.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tests/game/resources/images/PhotoFiles.h"

namespace {
struct FaceDialog : VGameDialogBase {
    NODE(VPlayerFace, who);
};
struct PlayerFace : LivePlayer {
    PlayerFace() {
        AddTemplate("Dialogs/Faces", "{Dialog, close: OnClose}: [{Player: who}]");
        dialog = VUIManager::PushDialog<FaceDialog>("Faces");
    }
    // Name, picture and frame, as they are seen.
    std::string Seen(const VPlayerFace::Player& player) {
        dialog->who->Show(player);
        World::Run(0.5);
        std::string seen;
        for (const Ref<Text>& name : dialog->who->object->GetBelow<Text>())
            if (name->object->Active()) seen += name->text;
        for (const Ref<Image>& image : dialog->who->object->GetBelow<Image>()) seen += " " + image->Shown();
        return seen;
    }
    Ref<FaceDialog> dialog;
};
struct FriendsPicture : RealGame {};
}  // namespace

TEST_F(PlayerFace, ShowsOthersAsTheyAreAndOneselfAsOneIsNow) {
    user->SetUserName("小满");
    user->SetPlayerHeadIconId(3);
    user->SetPlayerHeadFrameId(2);
    EXPECT_EQ(Seen({.uid = "7", .name = "[b]阿月", .picture = 2, .frame = 3}), "[b]阿月 head_cat frame_leaf");
    EXPECT_EQ(Seen({.uid = "8", .name = "星河", .picture = 999, .frame = 0}), "星河 head_fox frame");
    EXPECT_EQ(Seen({.uid = user->GetUserId(), .name = "an old name", .picture = 1}), "小满 head_dog frame_rose");
}

TEST_F(FriendsPicture, IsFetchedOnceAndThereAtTheNextStart) {
    AddTemplate("Dialogs/Faces", "{Dialog, close: OnClose}: [{Player: who}]");
    int fetched = 0;
    Network().tamper = [&fetched](WebRequest& request) {
        if (!request.url.ends_with("/faces/7")) return;
        ++fetched;
        request.status = 200;
        request.answer = AnyPhoto();
    };
    auto isSeenAtAStart = [] {
        Start();
        const Ref<FaceDialog> dialog = VUIManager::PushDialog<FaceDialog>("Faces");
        dialog->who->Show({.uid = "7", .name = "阿月", .picture = 999, .pictureUrl = "https://game.invalid/faces/7"});
        World::Run(1);
        return std::ranges::any_of(dialog->who->object->GetBelow<Image>(),
                                   [](const Ref<Image>& image) { return !image->overrideSprite.empty(); });
    };
    EarlierRun([&] {
        EXPECT_TRUE(isSeenAtAStart());
        EXPECT_EQ(fetched, 1);
    });
    EXPECT_TRUE(isSeenAtAStart());
    EXPECT_EQ(fetched, 0) << "in this run";
}
