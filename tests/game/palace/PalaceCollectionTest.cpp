// The album of the palace: pieces come out of chests, and earn further ones.
#include "game/palace/SavedPalace.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"
#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"
#include "tests/Finger.h"
#include "tests/game/palace/OnTheMap.h"

namespace {
struct PalaceCollection : OnTheMap {
    static constexpr int Peacock = 7, Ladybug = 8, Bouquet = 9, Lacking = 11;
    static int ItemOf(int piece) { return 2100 + piece; }
    static VPalaceCollectionData& Album() { return VPalaceCollectionData::Current(); }
    static void GetPiece(int piece) {
        const ChestRewards::Items items{{.ItemEntry = VTableManager::GetItemByID(ItemOf(piece)), .Count = 1}};
        VMainPalaceChestRewardDialog::ShowPalaceChestDialog({.slot = "test", .drawn = items});
        World::Run(1.5);
    }
    static Ref<VMainPalaceCollectionDialog> Open() {
        VMainPalaceCollectionDialog::Open(SavedPalace::CurPalaceId(), Chapter);
        World::Run(1);
        return World::Find<VMainPalaceCollectionDialog>();
    }
};
}  // namespace

TEST_F(PalaceCollection, ItsEntranceComesWithTheFirstPiece) {
    Enter();
    EXPECT_FALSE(IsShown("宫殿收藏"));
    GetPiece(Peacock);
    Shot("collection_piece");
    ExpectUsable(VUIManager::GetTop()->object);
    EXPECT_TRUE(Album().Has(Peacock)) << "before anybody closes the dialog";
    VUIManager::GetTop()->OnClose();
    World::Run(4);
    Shot("collection_entrance");
    EXPECT_TRUE(IsShown("宫殿收藏"));
    TapOn("宫殿收藏");
    World::Run(1);
    EXPECT_EQ(Top(), VMainPalaceCollectionDialog::TemplateName);
}

TEST_F(PalaceCollection, EachChestIsPaidOnceWhateverIsTappedMeanwhile) {
    Enter();
    for (int piece : {Peacock, Ladybug, Bouquet}) Album().AddCollectionItemId(ItemOf(piece), "test");
    auto dialog = Open();
    Shot("collection");
    ExpectUsable(dialog->object);
    const int64_t coins = user->GetCoins();
    auto chest = dialog->object->FindBelow("collectionChestItem");
    TapOn(chest);
    World::Run(0.1);
    dialog->OnClickCollection(Ladybug);
    dialog->OnClickChapter(Other);
    TapOn(chest);
    World::Run(2);
    EXPECT_TRUE(Album().IsClaimedChest(Chapter, Peacock));
    EXPECT_EQ(user->GetCoins() - coins, 100);
    Shot("collection_chest");
    VUIManager::GetTop()->OnClose();
    World::Run(1);
    TapOn(dialog->object->FindBelow("progressChestItems[0]"));
    World::Run(2);
    EXPECT_TRUE(Album().IsChapterCollectionIdxClaimed(Chapter, 0));
    EXPECT_EQ(user->GetCoins() - coins, 400);
    VUIManager::GetTop()->OnClose();
    World::Run(1);
    dialog->OnClickCollection(Lacking);
    World::Run(0.5);
    Shot("collection_lacking");
    ExpectUsable(dialog->object);
    VUIManager::PopDialog(dialog);  // not by its button
    World::Run(4);
    EXPECT_EQ(user->GetCoins() - coins, 400);
    EXPECT_TRUE(Open()->object->FindBelow("progressChestItems[0]")->FindBelow("imgChestIconClaimed")->Active());
}

TEST_F(PalaceCollection, OnlyAnotherChaptersTabSoundsLikeASwitch) {
    Enter();
    auto dialog = Open();
    Hear<GameEvents::PlaySound>([](auto& e) { return e.audioName; });
    auto tap = [&](int chapterId) {
        for (auto& tab : dialog->object->GetBelow<VMainPalaceChapterCollectionItem>())
            if (tab->ChapterId() == chapterId) TapOn(tab->object);
        World::Run(0.5);
        return Heard();
    };
    EXPECT_EQ(tap(Other), "ui_switch");
    EXPECT_EQ(tap(Other), "");
    EXPECT_EQ(tap(Chapter), "ui_switch");
}
