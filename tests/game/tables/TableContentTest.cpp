#include <filesystem>
#include <set>

#include "engine/io/Files.h"
#include "engine/motion/AnimationClip.h"
#include "engine/view/Pictures.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableAudio.h"
#include "game/tables/defs/VTableBeginnerPackLine.h"
#include "game/tables/defs/VTableExtraLevelM3.h"
#include "game/tables/defs/VTableFurnitureType.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "game/tables/defs/VTablePopDialog.h"
#include "game/tables/defs/VTableString.h"

// The tables that ship with the game.
struct TableContent : Game {
    TableContent() {
        VTableManager::LoadTableConfig("Tables");
        VTableManager::AddLoadTableTasks("Tables", 0, loose([this](float f) { progress = f; }));
    }
    // The texts of the code that follow this: up to their end, or to what is filled in.
    static std::set<std::string> InCode(const std::string& before) {
        std::set<std::string> texts;
        for (auto& file : std::filesystem::recursive_directory_iterator("game")) {
            const std::string code = Files::Read(file.path()).value_or("");
            for (size_t at = 0; (at = code.find(before, at)) != code.npos; ++at) {
                const size_t line = code.rfind('\n', at) + 1;
                if (code.compare(line, 2, "//") == 0) continue;
                const size_t begin = at + before.rfind('"') + 1;
                texts.insert(code.substr(begin, code.find_first_of("\"{", begin) - begin));
            }
        }
        return texts;
    }
    float progress = 0;
};

TEST_F(TableContent, IsThereForEveryTable) { EXPECT_EQ(progress, 1); }  // a missing or bad one would be logged

// A table that table_config does not name keeps its old rows when new content comes.
TEST_F(TableContent, FollowsNewContentInEveryTable) {
    const List<std::string> followed = VGameTableTools::GetReloadTableList(-1, 0);
    for (auto& [file, table] : VTableManager::Instance()) EXPECT_TRUE(followed.Contains(file)) << file;
}

TEST_F(TableContent, NamesOnlyTextsThatExist) {
    // An id that ends in _ is the beginning of several.
    auto isText = [](const std::string& id) {
        return bool(VTableManager::GetStringByID(id.ends_with('_') ? id + "1" : id));
    };
    for (auto& [file, table] : VTableManager::Instance())
        for (auto row : table->AnyRows())
            for (auto& cell : row->strCol)
                EXPECT_TRUE(!cell.starts_with("TID_") || isText(cell)) << file << ": " << cell;
}

TEST_F(TableContent, HasTheTextsThatTheCodeNames) {
    std::set<std::string> ids{"TID_LANGUAGE_AVAILABLE"};  // may be missing
    for (auto row : VTableManager::GetString().entries) ids.insert(row->Id);
    for (const std::string& id : InCode("\"TID_")) {
        auto first = ids.lower_bound(id);  // the id itself, or one that begins with it
        EXPECT_TRUE(first != ids.end() && first->starts_with(id)) << id;
    }
}

TEST_F(TableContent, PopsUpWhatAFeatureOffers) {
    const auto texts = InCode("\"");  // a feature may offer it by a constant
    std::set<std::string> named;
    for (auto row : VTableManager::GetPopDialog().entries) {
        named.insert(row->EventName);
        EXPECT_TRUE(ParseEnum<VPopEvent>(row->EventName, AnyCase) || texts.contains(row->EventName)) << row->EventName;
    }
    for (auto& name : InCode("OfferPopDialog(this, \"")) EXPECT_TRUE(named.contains(name)) << name << " has no row";
}

TEST_F(TableContent, NamesOnlyRowsThatExist) {
    auto check = [](auto& table, const std::string& group, auto find) {  // numbered columns; below 1 is none
        for (auto row : table.entries)
            for (int i = 1; i <= 10; ++i) {
                int column = table.ColumnIndex("ID_" + group + "_" + std::to_string(i));
                if (column < 0) continue;
                int id = ParseInt(row->strCol[static_cast<size_t>(column)]);
                EXPECT_TRUE(id < 1 || find(id))
                    << table.GetInstanceFile() << " " << row->Id << " " << group << ": " << id;
            }
    };
    check(VTableManager::GetChest(), "ITEM_ID", [](int id) { return VTableManager::GetItemByID(id); });
    check(VTableManager::GetHouse(), "ROOM", [](int id) { return VTableManager::GetRoomByID(id); });
    check(VTableManager::GetRoom(), "PROGRESS_CHEST", [](int id) { return VTableManager::GetChestByID(id); });
    check(VTableManager::GetFurnitureGroup(), "SELECT_SHOW",
          [](int id) { return VTableManager::GetFurnitureByID(id); });
    check(VTableManager::GetFurnitureGroup(), "PRE_FURN_GROUP",
          [](int id) { return VTableManager::GetFurnitureGroupByID(id); });
    for (auto group : VTableManager::GetFurnitureGroup().entries) {
        EXPECT_TRUE(VTableManager::GetRoomByID(group->RoomId)) << group->Id;
        EXPECT_TRUE(VTableManager::GetFurnitureTypeByID(group->Type)) << group->Id;
        EXPECT_TRUE(VTableManager::GetFurnitureByID(group->DefaultShow)) << group->Id;
    }
    for (auto item : VTableManager::GetItem().entries)
        EXPECT_TRUE(item->Type != "booster" || VTableManager::GetBoosterByID(item->TypeParam)) << item->Id;
}

// ---- what the comments of the tables ask for ----

TEST_F(TableContent, CanGiveAllThatItSellsOrPromises) {
    for (auto item : VTableManager::GetItem().entries) {
        const VItemType type = VUserDataUtils::GetSubType(item);
        EXPECT_NE(type, VItemType::INVALID) << item->Id << " is given to nobody";
        int look = 0;
        if (type == VItemType::FURNITURE)
            EXPECT_TRUE(VGameTableTools::GetFurnitureGroupByFurId(ParseInt(item->TypeParam), look))
                << item->Id << " stands nowhere";
        if (type != VItemType::FURNITURE_PACKAGE) continue;
        for (const int part : GameUtils::SplitStringToIds(item->TypeParam, ';'))
            EXPECT_TRUE(VTableManager::GetItemByID(part)) << item->Id << " lacks its " << part;
    }
    for (auto product : VTableManager::GetIapStore().entries) {
        for (const int item : {product->ItemId, product->ItemFurnitureId, product->BonusId})
            EXPECT_TRUE(item < 1 || VTableManager::GetItemByID(item)) << product->Id << " lacks its " << item;
        EXPECT_TRUE(product->ChestId < 1 || VTableManager::GetChestByID(product->ChestId)) << product->Id;
    }
    for (auto chest : VTableManager::GetChest().entries)
        for (const int id : chest->ItemId)
            if (auto item = VTableManager::GetItemByID(id))
                EXPECT_TRUE(ItemKind::Of(VUserDataUtils::GetSubType(item)).grant) << chest->Id << " gives no " << id;
}

TEST_F(TableContent, OffersNothingThatIsNotThere) {
    for (auto group : VTableManager::GetFurnitureGroup().entries) {
        for (int look = 0; look < 3; ++look)
            EXPECT_FALSE(IsForPets(PriceKindOf(group, look)))
                << group->Id << ": only the fourth look waits for its event";
        for (int furniture : group->SelectShow)
            EXPECT_TRUE(furniture < 1 || FurnitureQueries::FindGroupForFurniture(furniture))
                << furniture << " is found by nobody behind a gap";
    }
    for (auto festival : VTableManager::GetFestival().entries)
        EXPECT_TRUE(festival->FestivalHouseId > 0 || festival->NotificationEndId < 1)
            << festival->Name << " reminds of its house";
}

// What is shown locked has a way to the player: it can be paid for, is in a chest or a product, or a story shows it.
TEST_F(TableContent, BringsWhateverCanBeCollected) {
    std::set<std::pair<VItemType, std::string>> given;
    auto give = [&](int itemId) {
        auto item = VTableManager::GetItemByID(itemId);
        if (!item) return;
        const bool isPackage = VUserDataUtils::GetSubType(item) == VItemType::FURNITURE_PACKAGE;
        for (const std::string& one : Split(item->TypeParam, ';'))
            given.emplace(isPackage ? VItemType::FURNITURE : VUserDataUtils::GetSubType(item), one);
    };
    for (auto chest : VTableManager::GetChest().entries) std::ranges::for_each(chest->ItemId, give);
    for (auto product : VTableManager::GetIapStore().entries)
        for (const int item : {product->ItemId, product->ItemFurnitureId, product->BonusId}) give(item);
    auto expectGiven = [&](VItemType type, auto row) {
        EXPECT_TRUE(given.contains({type, std::to_string(row->Id)})) << NameOf(type) << " " << row->Id;
    };

    for (auto head : VTableManager::GetHeadSculpture().entries)
        if (head->IsDefault != 1) expectGiven(VItemType::HEAD_SCULPTURE, head);
    for (auto frame : VTableManager::GetHeadFrame().entries)
        if (frame->IsDefault != 1 && frame->Type != "brand") expectGiven(VItemType::HEAD_FRAME, frame);
    for (auto piece : VTableManager::GetPalaceCollection().entries) expectGiven(VItemType::PALACE_COLLECTION, piece);
    for (auto group : VTableManager::GetFurnitureGroup().entries)
        for (int look = 0; auto furniture : group->SelectShow) {
            using enum PriceKind;
            const PriceKind price = PriceKindOf(group, look++);
            const bool isPaid = List<PriceKind>{Coin, Gem, Ticket, Festival, PetCoin}.Contains(price);
            if (furniture > 0 && !isPaid) expectGiven(VItemType::FURNITURE, VTableManager::GetFurnitureByID(furniture));
        }

    std::set<std::string> told;
    for (auto story : VTableManager::GetStory().entries)
        for (int page = 0; page < story->DialogCount; ++page)
            if (auto step = VTableManager::GetStoryContentByID(story->GetDialogByIndex(page)))
                told.insert(step->UiBgRes);
    for (auto photo : VTableManager::GetPhoto().entries)
        EXPECT_TRUE(photo->UnlockParam == 0 || told.contains(photo->Resource)) << photo->Id;
}

TEST_F(TableContent, HasThePicturesThatItNames) {
    const Set<std::string> byOtherNames{"bake_cake_weight", "jigsaw_package_group", "m3_help", "snack_material",
                                        "snack_recipe"};
    int number = 0;
    for (auto& [file, table] : VTableManager::Instance())
        for (const auto& column : table->Columns().members()) {
            if (column.name.find("ICON") == column.name.npos || byOtherNames.Has(file)) continue;
            for (auto row : table->AnyRows()) {
                const std::string& icon = row->strCol.at(static_cast<size_t>(column.value));
                if (GameUtils::IsConfigStringNull(icon) || TryParse(icon, number)) continue;
                for (const std::string& name : Split(icon, ';'))
                    EXPECT_TRUE(Pictures::Has(name)) << file << " " << row->strCol[0] << ": " << name;
            }
        }
}

TEST_F(TableContent, HasNoRingOfPacksThatAreNotOfferedAgain) {
    for (auto first : VTableManager::GetBeginnerPackLine().entries) {
        std::set<int> passed;
        for (auto pack = first; pack && pack->IsPackPopAgain != 1;
             pack = VTableManager::GetBeginnerPackLineByID(pack->BuyAfter))
            if (!passed.insert(pack->Id).second) {
                ADD_FAILURE() << "the packs from " << first->Id << " on lead back to " << pack->Id;
                break;
            }
    }
}

TEST_F(TableContent, HasNoCoinLevelWhereOnlyGemsArePaid) {
    for (auto level : VTableManager::GetExtraLevelM3().entries)
        EXPECT_FALSE(VGameTableTools::LoadEraseMap(level->ExtraM3File)->IsCoinLevel()) << level->Id;
}

TEST_F(TableContent, HasChestsForPointsInTheirOrder) {
    std::map<std::string, int> before;
    for (auto chest : VTableManager::GetQuestActivityReward().entries)
        EXPECT_GE(chest->RequestNum, std::exchange(before[chest->Type], chest->RequestNum)) << chest->Id;
}

TEST_F(TableContent, RewardsPayingOnEachDayOfTheWeek) {
    constexpr int totalRecharge = 1102;
    for (int day = 2; day <= 8; ++day)
        EXPECT_TRUE(
            VActivityHelper::GetRunningActivitiesForGivenDate(GameDate::Of(2026, 3, day)).Contains(totalRecharge))
            << day;
}

TEST_F(TableContent, SellsEachProductOnce) {
    std::set<std::string> sold;
    for (auto product : VTableManager::GetIapStore().entries)
        EXPECT_TRUE(sold.insert(product->ProductIdentifierAndroid).second) << product->ProductIdentifierAndroid;
}

TEST_F(TableContent, FillsThePagesOfQuestsAndAchievements) {
    int weekly = 0;
    for (auto chest : VTableManager::GetQuestActivityReward().entries)
        weekly += chest->Type == "weekly" && chest->ReceiveLimit != 1;
    EXPECT_EQ(weekly, 3);
    for (auto achievement : VTableManager::GetAchievement().entries) {
        EXPECT_EQ(VTableManager::GetChestByID(achievement->RewardChest)->RandomType, 0) << achievement->Id;
        EXPECT_TRUE(Pictures::Has(achievement->Pic)) << achievement->Pic;
        EXPECT_TRUE(Pictures::Has(achievement->Pic + "_lock")) << achievement->Pic;  // until it is reached
    }
}

// An event runs on its days for everybody, whether his levels have opened it or not.
TEST_F(TableContent, TellsOfNoEventBeforeItsLevel) {
    int stories = 0;
    for (auto event : VTableManager::GetEvent().entries)
        if (StoryRow story = VEventHelper::StoryOf(event->Id, StoryTiming::Start)) {
            ++stories;
            EXPECT_GE(story->Level, event->Level) << story->Id;
        }
    EXPECT_GT(stories, 1);
}

// A series of taps begins with the first one, and each is out of the question until the toy has come to rest.
TEST_F(TableContent, LeavesTimeForEachAnimationOfAToy) {
    for (auto toy : VTableManager::GetToy().entries) {
        float begun = 0;
        for (int tap = 0; tap < toy->AnimationParamCount; ++tap) {
            auto clip = AnimationClip::Find(toy->AnimationParam[tap]);
            ASSERT_TRUE(clip) << toy->Id << ", tap " << tap + 1;
            EXPECT_TRUE(VTableManager::GetAudioByID(toy->AudioId[tap])) << toy->Id << ", tap " << tap + 1;
            EXPECT_LT(begun, VTableManager::GetGameConfigByID(1)->AnimationCd) << toy->Id << ", tap " << tap + 1;
            begun += clip->length;
        }
    }
}

// A pause that the table leaves out is none at all: the dialog would open after each level.
TEST_F(TableContent, LeavesHoursBetweenOffersThatOpenByThemselves) {
    constexpr int hours = 6 * 3600;
    const auto& config = *VTableManager::GetGameConfigByID(1);
    EXPECT_GE(config.BeginnerPackPopCd, hours);
    EXPECT_GE(config.ReturnCoinCd, hours);
    EXPECT_GE(config.ShareWinConstantCd, hours);
    EXPECT_GE(config.RecommendUpdateGuide, hours);
    EXPECT_GE(config.NotificationRequestCd[0], hours);
}
