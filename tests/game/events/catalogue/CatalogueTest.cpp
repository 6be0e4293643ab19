#include "game/tables/defs/VTableAudio.h"

using namespace GameEvents;

struct Catalogue : Game {};

// Each pair: an event that leaves much in the pool, and one that must show nothing of it.
TEST_F(Catalogue, MakersLeaveNothingOfTheEventBefore) {
    Send(FestivalGiftPorp::FestivalGiftInfo::Create(nullptr, 3, 4, 5));
    auto gift = FestivalGiftPorp::FestivalGiftInfo::Create(nullptr);
    EXPECT_EQ(gift->roomId + gift->furnitureGroupId + gift->selectShow, -3);

    Send(EraseStartGame::CreateEditor(7, nullptr, {{}}, nullptr));
    auto play = EraseStartGame::Create(8, {}, nullptr, {}, 2, VMatch3::VGameMode::PALACE);
    EXPECT_FALSE(play->isEditor);
    EXPECT_EQ(play->constantWinId, 2);
    Send(play);
    auto editor = EraseStartGame::CreateEditor(7, nullptr, {}, nullptr);
    EXPECT_TRUE(editor->isEditor);
    EXPECT_EQ(editor->constantWinId, -1);
    EXPECT_EQ(editor->mapDatas.size(), 1u);
    EXPECT_EQ(editor->gameMode, VMatch3::VGameMode::NORMAL);

    Send(UserAddItem::Create(VItemType::GEM, 1, "shop", true, "para", 9));
    auto item = UserAddItem::Create(7, 2, "chest");
    EXPECT_EQ(item->itemType, VItemType::INVALID);
    EXPECT_EQ(item->chestId, 0);
    EXPECT_FALSE(item->delayed);
    Send(item);
    EXPECT_EQ(UserAddItem::Create(VItemType::GEM, 1, "shop")->itemId, 0);

    Send(PopDialogEvents::PopCondition::CreateEnterHome("story"));
    auto pop = PopDialogEvents::PopCondition::CreateSwitchHome(true);
    EXPECT_EQ(pop->condition, VPopCondition::switch_room);
    EXPECT_EQ(pop->enterHomeReason, "");

    Send(EventRefreshAlbumRewardBar::Create(true, "TID_TITLE"));
    EXPECT_EQ(EventRefreshAlbumRewardBar::Create(true, 5)->ExtraTitleTid, "");
    Send(BrandEvents::GetBrandInfo::Create("brand", false, true, nullptr));
    EXPECT_EQ(BrandEvents::GetBrandInfo::Create(true, true, nullptr)->GuildId, "");
}

TEST_F(Catalogue, KindsComeFromTheRowOfTheItem) {
    Fill(VTableManager::GetItem(), {{{"ID_ID", "3"}, {"ID_TYPE", "coin"}},
                                    {{"ID_ID", "4"}, {"ID_TYPE", "festival_currency"}, {"ID_TYPE_PARAM", "newyear"}}});
    EXPECT_EQ(GetCurrencyCount::Create(3, nullptr)->itemType, VItemType::COIN);
    EXPECT_EQ(GetCurrencyCount::Create(3, nullptr)->itemId, 3);
    EXPECT_EQ(ShowItemShop::Create(99)->itemType, VItemType::INVALID);
    auto cost = UserCheckAndCostItem::Create(4, 10, nullptr, "room");
    EXPECT_EQ(cost->itemType, VItemType::FESTIVAL_CURRENCY);
    EXPECT_EQ(cost->typeParam, "newyear");
    Send(cost);
    EXPECT_EQ(UserCheckAndCostItem::Create(VItemType::COIN, 10, nullptr)->typeParam, "");
}

TEST_F(Catalogue, SoundsAreNamedByTextOrButton) {
    Fill(VTableManager::GetAudio(), {{{"ID_ID", "3"}, {"ID_RESOURCE", "ui_button"}}});
    EXPECT_EQ(PlaySound::Create(ButtonSound::Button)->audioName, "ui_button");
    EXPECT_EQ(PlaySound::Create(ButtonSound::OpenGift)->audioName, "");
    EXPECT_EQ(PlaySound::Create("ui_coin", 0)->volum, 0);
    EXPECT_TRUE(PlaySound::Create("ui_coin", 0)->ignoreTimeScale);
    EXPECT_EQ(PlaySound::Create("ui_coin", false)->volum, 1);
    EXPECT_FALSE(PlaySound::Create("ui_coin", false)->ignoreTimeScale);
}

TEST_F(Catalogue, QuestionsAboutOneElementGetItsAnswerOnly) {
    std::string answers;
    auto ask = [&](FaceElementTypes element) {
        Send(VUIEvents::CheckFaceElementExist::Create(element,
                                                      loose([&](bool there) { answers += there ? "yes" : "no"; })));
    };
    Add<VGameEventComponent>()->Listen<VUIEvents::CheckFaceElementExist>([](VUIEvents::CheckFaceElementExist& e) {
        EXPECT_EQ(e.checkFaceElementTypeList.size(), 1u);
        e.callBack({{FaceElementTypes::Currency_Gem, true}});
    });
    ask(FaceElementTypes::Currency_Coin);
    ask(FaceElementTypes::Currency_Gem);
    EXPECT_EQ(answers, "yes");
}

TEST_F(Catalogue, FlowsGoOnWithoutTheFeatureThatTheyAsk) {
    std::string log;
    auto note = [&](const char* what) { return loose([&log, what] { log += what; }); };
    auto covered = loose([&](Callback<> uncover) {
        log += "covered ";
        uncover();
    });
    Send(ScreenFade::Create(VScreenFadeType::M3_BG, covered, note("uncovered ")));
    Send(ScreenFade::Create(VScreenFadeType::M3_BG, nullptr, note("uncovered ")));
    Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, 1, note("palace "), true));
    Send(ShowEnergyDialog::Create(note("played without energy ")));
    EXPECT_EQ(log, "covered uncovered uncovered palace ");
}

TEST_F(Catalogue, TutorialTriggersCarryNumbersAsText) {
    auto palace = IntroTrigger::PalaceEnterMain(3, 12);
    EXPECT_EQ(palace->trigger, VIntroTrigger::PalaceEnterMain);
    EXPECT_EQ(palace->info + "," + palace->info2, "3,12");
    EXPECT_EQ(IntroTrigger::PropAnimDone(VItemType::COIN)->info, "1");
}
