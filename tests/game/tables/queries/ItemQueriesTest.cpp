/*
 * Checks the item queries of VGameTableTools: finding an item by its type and parameter, the
 * booster behind an item, the default head icon and frame, and the template name in an avatar
 * path. The fixture adds nothing to Game, since no player is needed. Most cases are about the
 * value that stands for "not found", which differs between queries: 0, -1, null or an empty
 * string.
 */
#include "game/tables/VGameTableTools.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct ItemQuery : Game {};

TEST_F(ItemQuery, ItemsOfAKind) {
    // The first row has its type in capitals and is passed over, so types must match in case. The
    // spaces around the 7 do no harm, as the next lookup by number shows.
    Fill(Tables::GetItem(), {{{"ID_ID", "1"}, {"ID_TYPE", "FURNITURE_GROUP"}, {"ID_TYPE_PARAM", "12"}},
                             {{"ID_ID", "2"}, {"ID_TYPE", "furniture_group"}, {"ID_TYPE_PARAM", "12"}},
                             {{"ID_ID", "3"}, {"ID_TYPE", "head_frame"}, {"ID_TYPE_PARAM", " 7 "}}});
    EXPECT_EQ(Query::GetItemId(VItemType::FURNITURE_GROUP, "12"), 2);
    EXPECT_EQ(Query::GetItemId(VItemType::FURNITURE, "12"), 0);
    EXPECT_EQ(Query::GetItemIdForHeadFrame(7), 3);
    // A missing head sculpture gives -1, while GetItemId gives 0 for a miss.
    EXPECT_EQ(Query::GetItemIdForHeadSculpture(7), -1);
    using enum VItemType;
    constexpr auto unknown = static_cast<VItemType>(-1), beyondTheLast = static_cast<VItemType>(28);
    // These Ids do not come from the item table, which holds just 1 to 3 here. A type without an
    // Id of its own, such as PET, gives 0, and so do values outside the enum. The first pair is
    // spelled out because it fixes the type of the braces after it.
    for (auto [type, id] : {std::pair(COIN, 1),
                            {BOOSTER, 11},
                            {FURNITURE_GROUP, 10101},
                            {TICKET, 6},
                            {PET, 0},
                            {PET_COIN, 20},
                            {PALACE_DEBRIS, 405},
                            {beyondTheLast, 0},
                            {unknown, 0}})
        EXPECT_EQ(Query::GetItemIdOfType(type), id) << static_cast<int>(type);
    EXPECT_EQ(Query::GetItemIcon(9), "");
    EXPECT_TRUE(Logged("Item 9 is not existing"));
}

TEST_F(ItemQuery, Boosters) {
    Fill(Tables::GetBooster(), {{{"ID_ID", "dice"}}});
    Fill(Tables::GetItem(), {{{"ID_ID", "1"}, {"ID_TYPE", "booster"}, {"ID_TYPE_PARAM", "dice"}},
                             {{"ID_ID", "2"}, {"ID_TYPE", "unlimited_booster"}, {"ID_TYPE_PARAM", "dice"}}});
    EXPECT_EQ(Query::GetBoosterForItem(1)->Id, "dice");
    // Item 2 names the same booster, but the unlimited kind is not resolved to it.
    EXPECT_FALSE(Query::GetBoosterForItem(2));
    EXPECT_EQ(Query::GetBoosterItemCfg(VItemType::BOOSTER, "dice")->Id, 1);
    EXPECT_EQ(Query::GetBoosterItemCfg(VItemType::UNLIMITED_BOOSTER, "dice")->Id, 2);
    EXPECT_FALSE(Query::GetBoosterItemCfg(VItemType::BOOSTER, "none"));
    // COIN is not a booster type, so the matching parameter does not help.
    EXPECT_FALSE(Query::GetBoosterItemCfg(VItemType::COIN, "dice"));
}

TEST_F(ItemQuery, EverybodyStartsWithTheHighestDefault) {
    EXPECT_EQ(Query::GetDefaultHeadIconId(), 0);
    Fill(Tables::GetHeadSculpture(), {{{"ID_ID", "1"}, {"ID_ORDER", "9"}},
                                      {{"ID_ID", "2"}, {"ID_ORDER", "1"}, {"ID_IS_DEFAULT", "1"}},
                                      {{"ID_ID", "3"}, {"ID_ORDER", "5"}, {"ID_IS_DEFAULT", "1"}},
                                      {{"ID_ID", "4"}, {"ID_ORDER", "5"}, {"ID_IS_DEFAULT", "1"}}});
    // Sculpture 1 has the highest order but is no default. 3 and 4 tie at 5, and the first one is
    // taken.
    EXPECT_EQ(Query::GetDefaultHeadIconId(), 3);
    Fill(Tables::GetHeadFrame(), {{{"ID_ID", "1"}, {"ID_TYPE", "brand"}, {"ID_ORDER", "5"}, {"ID_IS_DEFAULT", "1"}},
                                  {{"ID_ID", "2"}, {"ID_TYPE", "normal"}, {"ID_ORDER", "1"}, {"ID_IS_DEFAULT", "1"}}});
    // The type is compared before the order: frame 1 has order 5 but is of the type brand.
    EXPECT_EQ(Query::GetDefaultHeadFrameId("normal"), 2);
}

TEST_F(ItemQuery, TemplatesOfAvatarsStandInTheirFolder) {
    std::string file = "old";
    EXPECT_FALSE(Query::IsAvatarTemplate("templates/fox", file));
    // A miss clears the output, so the old name cannot be mistaken for a result.
    EXPECT_EQ(file, "");
    EXPECT_TRUE(Query::IsAvatarTemplate("Icon/avatar/templates/fox", file));
    EXPECT_EQ(file, "fox");
    // The folder is compared with its case, so a capital T is enough to miss.
    EXPECT_FALSE(Query::IsAvatarTemplate("Icon/avatar/Templates/fox", file));
}
