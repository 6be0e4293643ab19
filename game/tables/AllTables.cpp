// Each table exists once, here. Making a row reads all its columns: much code, so that is compiled here too.
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTablePopDialog.h"

// In the order in which they are loaded.
// clang-format off
#define TABLES(X) \
    X(M3Element) X(M3Swap) X(M3Msg) X(TableConfig) X(Achievement) X(ActivityCooperation) X(AdsVideo) X(AdConfig) \
    X(AdsVideoGem) X(Album) X(Audio) X(AllPassTournament) X(Bank) X(BadWords) X(BakeCake) X(BakeCakeWeight) \
    X(BattlePass) X(BattlePassLevel) X(BattlePassDoublePoints) X(BeatLevel) X(BeginnerPackLine) X(BeginnerEvent) \
    X(Booster) X(BrandLogoAvatar) X(BrandTournament) X(BrandTreasureChest) X(BrandTreasureChestReward) \
    X(BreakLevelGroup) X(Chest) X(BrandResidentRanking) X(ConstantWin) X(CollectionCooking) X(ConflictDialogs) \
    X(CumulativeReward) X(DailyQuest) X(Event) X(EliteLine) X(EliteM3Level) X(ExtraLevelM3) X(EliteM3LevelLoop) \
    X(ExtraLevel) X(Faqs) X(Festival) X(Furniture) X(FurnitureType) X(FestivalRankPack) X(FurnitureGroup) \
    X(FirstWin) X(GameContinueConfirm) X(House) X(HeadSculpture) X(HouseReturn) X(HeadFrame) X(IapStore) \
    X(InviteReward) X(InviteTask) X(Item) X(JigsawPuzzle) X(JigsawPackage) X(JigsawPackageGroup) X(Keyword) \
    X(LevelChest) X(LevelIntro) X(LostLevelWarning) X(LuckyWheel) X(LuckyDraw) X(LuckyDrawJackpot) X(M3Goal) \
    X(M3Help) X(M3Level) X(M3Praise) X(M3Score) X(M3TimesPrice) X(M3StageWeekly) X(Membership) X(MonthlySignIn) \
    X(NewFeature) X(Notification) X(NotificationAccess) X(Palace) X(PalaceChapter) X(PalaceCollection) \
    X(PalaceExtraLine) X(PalaceLevel) X(PalaceQuest) X(PalaceQuiz) X(PalaceQuizGroup) X(PalaceSection) X(Pet) \
    X(PlayerName) X(Photo) X(QuestActivityReward) X(PopDialog) X(Rankings) X(Room) X(Robot) X(SnackBar) \
    X(SalePackage) X(Share) X(SnackRecipe) X(SnackMaterial) X(Story) X(StoryContent) X(StoryReview) X(StoryMail) \
    X(String) X(Tag) X(TagCondition) X(Tournament) X(TotalRecharge) X(Toy) X(UnderAgeHoliday) X(UnderAgeShopping) \
    X(UserType) X(UserTypeRulesConfig) X(VersionUpdate) X(WeeklyChChest) X(WeeklyChMovesWaiting) X(7daysLogin) \
    X(8daysLogin) X(GameConfig) X(Feature) X(ChangeGroupConfig)
// clang-format on

#define DEFINE(Name)                           \
    VTable##Name& VTableManager::Get##Name() { \
        static VTable##Name table;             \
        return table;                          \
    }                                          \
    TableRow* VTable##Name::makeRow(List<std::string> cells) const { return new Entry(std::move(cells)); }
TABLES(DEFINE)

const Dict<std::string, Table*>& VTableManager::Instance() {
    static const Dict<std::string, Table*> all = [] {
        Dict<std::string, Table*> tables;
#define ADD(Name) tables[VTable##Name::TAB_FILE_DATA] = &Get##Name();
        TABLES(ADD)
        return tables;
    }();
    return all;
}
