// Each table exists once, here. Making a row reads all its columns: much code, so that is compiled here too.
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTable7daysLogin.h"
#include "game/tables/defs/VTable8daysLogin.h"
#include "game/tables/defs/VTableActivityCooperation.h"
#include "game/tables/defs/VTableAdConfig.h"
#include "game/tables/defs/VTableAdsVideo.h"
#include "game/tables/defs/VTableAdsVideoGem.h"
#include "game/tables/defs/VTableAllPassTournament.h"
#include "game/tables/defs/VTableAudio.h"
#include "game/tables/defs/VTableBadWords.h"
#include "game/tables/defs/VTableBakeCake.h"
#include "game/tables/defs/VTableBakeCakeWeight.h"
#include "game/tables/defs/VTableBank.h"
#include "game/tables/defs/VTableBattlePass.h"
#include "game/tables/defs/VTableBattlePassDoublePoints.h"
#include "game/tables/defs/VTableBattlePassLevel.h"
#include "game/tables/defs/VTableBeatLevel.h"
#include "game/tables/defs/VTableBeginnerPackLine.h"
#include "game/tables/defs/VTableBrandLogoAvatar.h"
#include "game/tables/defs/VTableBrandResidentRanking.h"
#include "game/tables/defs/VTableBrandTournament.h"
#include "game/tables/defs/VTableBrandTreasureChest.h"
#include "game/tables/defs/VTableBrandTreasureChestReward.h"
#include "game/tables/defs/VTableBreakLevelGroup.h"
#include "game/tables/defs/VTableChangeGroupConfig.h"
#include "game/tables/defs/VTableCollectionCooking.h"
#include "game/tables/defs/VTableConflictDialogs.h"
#include "game/tables/defs/VTableConstantWin.h"
#include "game/tables/defs/VTableCumulativeReward.h"
#include "game/tables/defs/VTableDailyQuest.h"
#include "game/tables/defs/VTableEliteLine.h"
#include "game/tables/defs/VTableEliteM3Level.h"
#include "game/tables/defs/VTableEliteM3LevelLoop.h"
#include "game/tables/defs/VTableExtraLevel.h"
#include "game/tables/defs/VTableExtraLevelM3.h"
#include "game/tables/defs/VTableFaqs.h"
#include "game/tables/defs/VTableFeature.h"
#include "game/tables/defs/VTableFestivalRankPack.h"
#include "game/tables/defs/VTableFirstWin.h"
#include "game/tables/defs/VTableFurnitureType.h"
#include "game/tables/defs/VTableGameContinueConfirm.h"
#include "game/tables/defs/VTableHouseReturn.h"
#include "game/tables/defs/VTableInviteReward.h"
#include "game/tables/defs/VTableInviteTask.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/tables/defs/VTableJigsawPackageGroup.h"
#include "game/tables/defs/VTableJigsawPuzzle.h"
#include "game/tables/defs/VTableKeyword.h"
#include "game/tables/defs/VTableLevelChest.h"
#include "game/tables/defs/VTableLevelIntro.h"
#include "game/tables/defs/VTableLostLevelWarning.h"
#include "game/tables/defs/VTableLuckyDraw.h"
#include "game/tables/defs/VTableLuckyDrawJackpot.h"
#include "game/tables/defs/VTableLuckyWheel.h"
#include "game/tables/defs/VTableM3Element.h"
#include "game/tables/defs/VTableM3Goal.h"
#include "game/tables/defs/VTableM3Help.h"
#include "game/tables/defs/VTableM3Msg.h"
#include "game/tables/defs/VTableM3Praise.h"
#include "game/tables/defs/VTableM3Score.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tables/defs/VTableM3Swap.h"
#include "game/tables/defs/VTableM3TimesPrice.h"
#include "game/tables/defs/VTableMembership.h"
#include "game/tables/defs/VTableMonthlySignIn.h"
#include "game/tables/defs/VTableNewFeature.h"
#include "game/tables/defs/VTableNotification.h"
#include "game/tables/defs/VTableNotificationAccess.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "game/tables/defs/VTablePalaceExtraLine.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "game/tables/defs/VTablePalaceQuest.h"
#include "game/tables/defs/VTablePalaceQuiz.h"
#include "game/tables/defs/VTablePalaceQuizGroup.h"
#include "game/tables/defs/VTablePalaceSection.h"
#include "game/tables/defs/VTablePet.h"
#include "game/tables/defs/VTablePlayerName.h"
#include "game/tables/defs/VTablePopDialog.h"
#include "game/tables/defs/VTableRankings.h"
#include "game/tables/defs/VTableRobot.h"
#include "game/tables/defs/VTableSalePackage.h"
#include "game/tables/defs/VTableShare.h"
#include "game/tables/defs/VTableSnackBar.h"
#include "game/tables/defs/VTableSnackMaterial.h"
#include "game/tables/defs/VTableSnackRecipe.h"
#include "game/tables/defs/VTableStoryContent.h"
#include "game/tables/defs/VTableStoryMail.h"
#include "game/tables/defs/VTableStoryReview.h"
#include "game/tables/defs/VTableString.h"
#include "game/tables/defs/VTableTableConfig.h"
#include "game/tables/defs/VTableTag.h"
#include "game/tables/defs/VTableTagCondition.h"
#include "game/tables/defs/VTableTotalRecharge.h"
#include "game/tables/defs/VTableToy.h"
#include "game/tables/defs/VTableUnderAgeHoliday.h"
#include "game/tables/defs/VTableUnderAgeShopping.h"
#include "game/tables/defs/VTableUserType.h"
#include "game/tables/defs/VTableUserTypeRulesConfig.h"
#include "game/tables/defs/VTableVersionUpdate.h"
#include "game/tables/defs/VTableWeeklyChChest.h"
#include "game/tables/defs/VTableWeeklyChMovesWaiting.h"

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
// DEFINE turns each name into two functions: for 7daysLogin, VTableManager::Get7daysLogin() and
// VTable7daysLogin::makeRow. A name may begin with a digit because the macros paste it behind
// letters. The list needs no separators, as DEFINE ends in a function body. In makeRow, Entry is
// the table's own nested struct, since the body is looked up in the scope of the class. The row
// comes from a bare new, so the caller must own it, as LoadTable does with a unique_ptr. A table
// left out of the list gets neither function here.
TABLES(DEFINE)

const Dict<std::string, Table*>& VTableManager::Instance() {
    // Filled once, by the lambda, when Instance() is first called. Each getter holds its table in
    // a static of its own, so a table is built either here or by an earlier call of its getter,
    // whichever comes first, and the pointers stay good until the program ends. The constructor of
    // a table must not call Instance(): that would enter this initialisation again while it is
    // still running, which the language leaves undefined. Being built is not being loaded: a table
    // has no rows until LoadTable has run on it.
    static const Dict<std::string, Table*> all = [] {
        // A plain local that can still be written to, because the static it ends up in is const.
        // After the lambda returns, no table can be added or removed.
        Dict<std::string, Table*> tables;
// Takes the address of the one static table, which converts to the base class Table.
// ADD(7daysLogin) becomes tables[VTable7daysLogin::TAB_FILE_DATA] = &Get7daysLogin(); with the
// semicolon inside the macro, as the list puts only spaces between its entries. The key is the
// file name given to COLUMNS, not the name of the class, so a lookup must use that text. File
// names must differ: with two alike, the later table would replace the earlier one here without a
// message.
#define ADD(Name) tables[VTable##Name::TAB_FILE_DATA] = &Get##Name();
        // Walks the same list as DEFINE above, so a table that has a getter from here is also
        // found by its file name, and the two cannot drift apart. Taking the addresses calls every
        // getter in the list, which makes the first call of Instance() the dear one.
        TABLES(ADD)
        return tables;
    }();
    // The dictionary is const but the tables it points to are not: a caller can find one by its
    // file name and call LoadTable or TakeBack on it.
    return all;
}
