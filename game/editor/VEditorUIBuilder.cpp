/*
 * Turns fixed tables of labels, ids and start values into the lists that the editor's menus show.
 * Most tables pass through Build, which copies the rows in order into a GuiList; the drop tables
 * are returned as they are written. The touch handlers later read the chosen id, and for some
 * menus the value or the index, so the order and the value of a row can matter as much as its id.
 * No state is shared, so the functions can be called in any order and as often as needed.
 */
#include "game/editor/VEditorUIBuilder.h"

namespace VMatch3Editor::VEditorUIBuilder {
using enum VElementName;

// One row of a table. Rows are filled by position, so changing the order of these fields would
// change the meaning of the tables below.
template <class T> struct Option {
    const char* name;
    T id;
    // Stays an empty string, not null, in rows that give no value.
    const char* value = "";
    bool selected = false;
};
// T cannot be deduced from nested braces, so callers name it, as in Build<int>, or use the two
// wrappers below.
template <class T> static GuiList<T> Build(std::initializer_list<Option<T>> options) {
    GuiList<T> list;
    // Add takes the selection before the value, the other way round from the fields of Option.
    for (auto& option : options) list.Add(option.name, option.id, option.selected, option.value);
    return list;
}

// Fixes the id type, so that the tables can be plain braces.
static Elements BuildElements(std::initializer_list<Option<VElementName>> options) { return Build(options); }
static Targets BuildTargets(std::initializer_list<Option<VLvTarget>> options) { return Build(options); }

// The chosen group decides which branch of OnTouchObjGroup handles a touch. A new group without a
// case there is placed by name alone, without a parameter.
GuiList<Editor_Element_Group> BuildObjectMenu() {
    using Group = Editor_Element_Group;
    return Build<Group>({{"格子", Group::Cell},         {"普通元素", Group::Normal},
                         {"合成元素", Group::Booster},  {"能量炸弹", Group::EnergyBomb},
                         {"收集品", Group::Collection}, {"石头", Group::Stone},
                         {"钻石", Group::Statue},       {"灯泡", Group::Bulb},
                         {"汉诺塔", Group::Hanoi},      {"毛巾盒", Group::RainBowCake},
                         {"道具礼盒", Group::GiftBox},  {"地毯包", Group::JamBag},
                         {"珠宝盒", Group::JewelryBox}, {"花盆", Group::Shell},
                         {"彩色木板", Group::ColorBox}, {"扩散沙地罐子", Group::SpreadSandJar},
                         {"蛋糕盘", Group::Dish},       {"包装礼盒", Group::PackingBox},
                         {"卡包", Group::CardBag},      {"电话", Group::Phone},
                         {"其他", Group::Other},        {"随机颜色", Group::LimitRandomNormal}});
}

// ---- the elements of each group and layer ----
Elements BuildObjectCellMenu() {
    // Three entries stand for different kinds of nothing: by their labels NULL_ is a hole dug in
    // the board, AIR lets things pass through, and EMPTY is a cell without an element.
    return BuildElements({{"挖空", NULL_}, {"穿透", AIR}, {"没元素", EMPTY}, {"随机", RANDOM}});
}

Elements BuildObjectNormalMenu() {
    // The colours run blue, yellow, white, green, red, purple for A to F. The energy bombs, the
    // cake menu, the colour ids and the normal targets keep the same order.
    return BuildElements({{"蓝色A", NORMAL_A},
                          {"黄色B", NORMAL_B},
                          {"白色C", NORMAL_C},
                          {"绿色D", NORMAL_D},
                          {"红色E", NORMAL_E},
                          {"紫色F", NORMAL_F},
                          {"气球", PAW}});
}

Elements BuildObjectBoosterMenu() {
    // LINE_V is labelled "纵消" here but "竖消" in the drop tables; the id is the same.
    return BuildElements(
        {{"横消", LINE_H}, {"纵消", LINE_V}, {"炸弹", BOMB}, {"同色消", COLOR_ERASE}, {"田字消", SQUARE_ERASE}});
}

Elements BuildObjectEnergyBombMenu() {
    return BuildElements({{"蓝色炸弹", ENERGYBOMB_A},
                          {"黄色炸弹", ENERGYBOMB_B},
                          {"白色炸弹", ENERGYBOMB_C},
                          {"绿色炸弹", ENERGYBOMB_D},
                          {"红色炸弹", ENERGYBOMB_E},
                          {"紫色炸弹", ENERGYBOMB_F}});
}

Elements BuildObjectCollectionMenu() {
    // In the labels of the generators the first number is the kind of collection and the second
    // the variant: "生成2-1" is COLLECTION2_GEN1.
    return BuildElements({{"收集品1", COLLECTION1},
                          {"收集品2", COLLECTION2},
                          {"收集品3", COLLECTION3},
                          {"生成1-1", COLLECTION1_GEN1},
                          {"生成1-2", COLLECTION1_GEN2},
                          {"生成2-1", COLLECTION2_GEN1},
                          {"生成2-2", COLLECTION2_GEN2},
                          {"生成3-1", COLLECTION3_GEN1},
                          {"生成3-2", COLLECTION3_GEN2}});
}

// Unlike the jewelry box or shell menu, this one has no delete entry.
Elements BuildObjectStoneMenu() { return BuildElements({{"石头1", STONE_L1}, {"石头2", STONE_L2}}); }
Elements BuildObjectStatueMenu() {
    return BuildElements({{"钻石1", STATUE_1}, {"钻石2", STATUE_2}, {"钻石3", STATUE_3}});
}

Elements BuildObjectBulbMenu() { return BuildElements({{"灯泡1", BULB_1}, {"灯泡2", BULB_2}}); }
Elements BuildObjectHanoiMenu() {
    return BuildElements({{"汉诺塔1", HANOI_L1}, {"汉诺塔2", HANOI_L2}, {"汉诺塔3", HANOI_L3}});
}

// The position of a row matters here, because OnTouchObjGroup writes the chosen index, not the id,
// into the parameter of the cake. Moving a row would change what a digit means, and the list must
// stay short enough for indexes of one digit.
Elements BuildObjectRainbowCakeMenu() {
    return BuildElements({{"无", EMPTY},
                          {"蓝色", NORMAL_A},
                          {"黄色", NORMAL_B},
                          {"白色", NORMAL_C},
                          {"绿色", NORMAL_D},
                          {"红色", NORMAL_E},
                          {"紫色", NORMAL_F}});
}

Elements BuildObjectGiftBoxMenu() {
    return BuildElements({{"礼盒1", GIFT_BOX1}, {"礼盒2", GIFT_BOX2}, {"礼盒3", GIFT_BOX3}});
}

Elements BuildObjectJamBagMenu() {
    return BuildElements({{"地毯包1", JAM_BAG1}, {"地毯包2", JAM_BAG2}, {"地毯包3", JAM_BAG3}});
}

Elements BuildObjectOtherMenu() {
    // Labels and ids do not match by meaning: "勺子" (spoon) is DIAMOND and "水泥" (cement) is
    // BALLOON, while "钻石" (diamond) belongs to STATUE and "气球" (balloon) to PAW. Search by id, not
    // by translation.
    return BuildElements({{"勺子", DIAMOND},
                          {"游泳圈1", TIRE},
                          {"游泳圈2", TIRE_L2},
                          {"水泥", BALLOON},
                          {"易拉罐", BALL},
                          {"金币", COIN},
                          {"面包机", BREAD_MACHINE},
                          {"制冰机", ICEBERG},
                          {"泡泡机", BUBBLE_MACHINE}});
}

Elements BuildObjectJewelryBoxMenu() {
    return BuildElements({{"珠宝盒1", JEWELRY_BOX1}, {"珠宝盒2", JEWELRY_BOX2}, {"删除", EMPTY}});
}

Elements BuildObjectShellMenu() {
    return BuildElements({{"花盆1层", SHELL1}, {"花盆2层", SHELL2}, {"花盆3层", SHELL3}, {"删除", EMPTY}});
}

// OnTouchColorBox catches the EMPTY row and clears the wood layer. The colour of a box is not in
// this table; it comes from the separate colour menu.
Elements BuildObjectColorBoxMenu() {
    return BuildElements(
        {{"彩色木板1层", COLOR_BOX1}, {"彩色木板2层", COLOR_BOX2}, {"彩色木板3层", COLOR_BOX3}, {"删除", EMPTY}});
}

Elements BuildObjectSpreadSandJarMenu() {
    return BuildElements({{"扩散沙地罐子1层", SPREAD_SAND_JAR1}, {"扩散沙地罐子2层", SPREAD_SAND_JAR2}});
}

// A single row, as dishes differ only in the count that is added when one is placed.
Elements BuildObjectDishMenu() { return BuildElements({{"蛋糕盘", DISH}}); }
Elements BuildObjectCardBagMenu() { return BuildElements({{"卡包", CARD_BAG}}); }
Elements BuildCirrusMenu() {
    return BuildElements({{"藤蔓1", CIRRUS_L1}, {"藤蔓2", CIRRUS_L2}, {"藤蔓3", CIRRUS_L3}, {"删除", EMPTY}});
}

// The six puddings share one id and differ only in their value, so the chosen row must be found by
// its index. The value of FRUIT is not passed on when it is placed.
Elements BuildIceMenu() {
    return BuildElements({{"蜂蜜1层", ICE_1},
                          {"蜂蜜2层", ICE_2},
                          {"布丁1", PUDDING, "1"},
                          {"布丁2", PUDDING, "2"},
                          {"布丁3", PUDDING, "3"},
                          {"布丁4", PUDDING, "4"},
                          {"布丁5", PUDDING, "5"},
                          {"布丁6", PUDDING, "6"},
                          {"水果", FRUIT, "6"},
                          {"删除", EMPTY}});
}

Elements BuildBubbleMenu() { return BuildElements({{"泡泡", BUBBLE}, {"删除", EMPTY}}); }
// BAMBOO_H serves for walls of both directions. OnTouchBamboo only checks for NULL_ and takes the
// direction from where the finger is.
Elements BuidObjectBambooMenu() { return BuildElements({{"细墙+", BAMBOO_H}, {"细墙-", NULL_}}); }
// The values "6" to "10" must agree with the Operation enum in OnTouchButtonChain, so change both
// together. There the value picks the action; the ids of those five rows are not used.
Elements BuildButtonChainMenue() {
    return BuildElements({{"纽扣1层", BUTTON_CHAIN_1, "1"},
                          {"纽扣2层", BUTTON_CHAIN_2, "2"},
                          {"纽扣3层", BUTTON_CHAIN_3, "3"},
                          {"纽扣4层", BUTTON_CHAIN_4, "4"},
                          {"纽扣5层", BUTTON_CHAIN_5, "5"},
                          {"横向链接", BUTTON_CHAIN_CONNECTION_H, "6"},
                          {"纵向链接", BUTTON_CHAIN_CONNECTION_V, "7"},
                          {"横向删除", BUTTON_CHAIN_CONNECTION_H, "8"},
                          {"纵向删除", BUTTON_CHAIN_CONNECTION_V, "9"},
                          {"整条删除", BUTTON_CHAIN_1, "10"},
                          {"删除", EMPTY}});
}

// The values repeat the level that is already in the id. OnTouchLayer drops them, since
// hasParameter is false for these names.
Elements BuildSpiderNetMenu() {
    return BuildElements({{"蜘蛛网一层", SPIDER_NET_L1, "1"},
                          {"蜘蛛网二层", SPIDER_NET_L2, "2"},
                          {"蜘蛛网三层", SPIDER_NET_L3, "3"},
                          {"删除", EMPTY}});
}

GuiList<int> BuildObjectColorMenu() {
    // The id is what OnTouchColorBox writes as the colour, so blue gives "1" and purple "6". Blue
    // starts selected, so that a box has a colour before anyone picks one. The empty string only
    // fills the value's place, to reach the selected field.
    return Build<int>({{"蓝色", 1, "", true}, {"黄色", 2}, {"白色", 3}, {"绿色", 4}, {"红色", 5}, {"紫色", 6}});
}

GuiList<std::string> BuildPackingBoxMenu() {
    // The ids are names as text, which OnTouchPackingBox turns back into elements with ParseEnum.
    // Text is used because an id of one character means a colour there.
    return Build<std::string>({{"包装礼盒", NameOf(PACKING_BOX_CENTER2)}, {"删除", NameOf(EMPTY)}});
}

GuiList<PhoneMenu> BuildPhoneMenu() {
    // Only Remove is tested for when the board is touched; any other choice places a phone.
    return Build<PhoneMenu>({{"指定", PhoneMenu::Set}, {"删除", PhoneMenu::Remove}});
}

// ---- the targets of a level ----
Targets BuildNormalTarget() {
    // Blue and yellow start selected with a count of 10, so a new list already has two targets.
    // The other rows start unselected and without a count.
    return BuildTargets({{"蓝色", VLvTarget::NORMAL_A, "10", true},
                         {"黄色", VLvTarget::NORMAL_B, "10", true},
                         {"白色", VLvTarget::NORMAL_C},
                         {"绿色", VLvTarget::NORMAL_D},
                         {"红色", VLvTarget::NORMAL_E},
                         {"紫色", VLvTarget::NORMAL_F}});
}

Targets BuildSpecialTarget() {
    // Here too the id can differ from the label: "蛋糕盘" (cake plate) is PLANT as a target but DISH
    // as an element.
    return BuildTargets({{"沙地", VLvTarget::SAND},
                         {"扩散沙地", VLvTarget::SPREAD_SAND},
                         {"勺子", VLvTarget::DIAMOND},
                         {"地毯", VLvTarget::JAM},
                         {"水泥", VLvTarget::BALLOON},
                         {"金币", VLvTarget::COIN},
                         {"游泳圈", VLvTarget::TIRE},
                         {"灯泡", VLvTarget::BULB},
                         {"蛋糕盘", VLvTarget::PLANT},
                         {"毛巾", VLvTarget::TOWEL},
                         {"钻石", VLvTarget::STATUE},
                         {"珠宝盒", VLvTarget::JEWELRY_BOX},
                         {"木板", VLvTarget::WOOD},
                         {"纽扣", VLvTarget::BUTTON_CHAIN},
                         {"包装礼盒", VLvTarget::PACKING_BOX},
                         {"电话", VLvTarget::PHONE}});
}

Targets BuildSpecificCountTarget() {
    // AUTO stands where other rows have a number. None of these rows starts selected.
    return BuildTargets({{"气球", VLvTarget::PAW, EditorTargetMenu::AUTO},
                         {"泡泡", VLvTarget::BUBBLE, EditorTargetMenu::AUTO},
                         {"易拉罐", VLvTarget::BALL, EditorTargetMenu::AUTO},
                         {"水果", VLvTarget::FRUIT, EditorTargetMenu::AUTO}});
}

// All four rows have the same id, so only their position tells one card from another.
Targets BuildBearTarget() {
    return BuildTargets({{"卡片1", VLvTarget::BEAR, EditorTargetMenu::AUTO},
                         {"卡片2", VLvTarget::BEAR, EditorTargetMenu::AUTO},
                         {"卡片3", VLvTarget::BEAR, EditorTargetMenu::AUTO},
                         {"卡片4", VLvTarget::BEAR, EditorTargetMenu::AUTO}});
}

// ---- what generators can drop ----
DropCfg BuildDropCfg() {
    // Weights are text, as SetDrop compares them with "0". At the start the six colours have equal
    // weight and everything else is off, so an unchanged configuration offers just the colours.
    return {{"蓝色", NORMAL_A, "1"},
            {"黄色", NORMAL_B, "1"},
            {"白色", NORMAL_C, "1"},
            {"绿色", NORMAL_D, "1"},
            {"红色", NORMAL_E, "1"},
            {"紫色", NORMAL_F, "1"},
            {"气球", PAW, "0"},
            {"蓝炸弹", ENERGYBOMB_A, "0"},
            {"黄炸弹", ENERGYBOMB_B, "0"},
            {"白炸弹", ENERGYBOMB_C, "0"},
            {"绿炸弹", ENERGYBOMB_D, "0"},
            {"红炸弹", ENERGYBOMB_E, "0"},
            {"紫炸弹", ENERGYBOMB_F, "0"},
            {"横消", LINE_H, "0"},
            {"竖消", LINE_V, "0"},
            {"炸弹", BOMB, "0"},
            {"同色消", COLOR_ERASE, "0"},
            {"田字消", SQUARE_ERASE, "0"},
            {"金币", COIN, "0"},
            {"冰块", ICE_1, "0"},  // "蜂蜜" in all other menus
            {"石头1", STONE_L1, "0"},
            {"石头2", STONE_L2, "0"},
            {"汉诺塔1", HANOI_L1, "0"},
            {"汉诺塔2", HANOI_L2, "0"},
            {"汉诺塔3", HANOI_L3, "0"},
            {"冰块1(概率)", JELLY_L1, "0"},
            {"冰块2(概率)", JELLY_L2, "0"},
            {"冰块3(概率)", JELLY_L3, "0"},
            {"地毯包1", JAM_BAG1, "0"},
            {"地毯包2", JAM_BAG2, "0"},
            {"地毯包3", JAM_BAG3, "0"},
            {"易拉罐", BALL, "0"},
            {"钻石1", STATUE_1, "0"},
            {"钻石2", STATUE_2, "0"},
            {"钻石3", STATUE_3, "0"}};
}

// Starts from the full table and switches off green, red and purple, which leaves blue, yellow and
// white at "1". The rows stay in the list with weight "0", so they can still be switched on, and a
// row added to BuildDropCfg appears here too.
DropCfg BuildSpecialDropCfg() {
    DropCfg cfg = BuildDropCfg();
    for (auto& drop : cfg)
        if (drop.type == NORMAL_D || drop.type == NORMAL_E || drop.type == NORMAL_F) drop.weight = "0";
    return cfg;
}

// A table of its own, not derived from BuildDropCfg: it has no plain colours but adds wood and the
// second ice level. Four boosters start at "10" each, a quarter of the total of 40, and
// COLOR_ERASE starts at "0" with the rest.
DropCfg BuildMagicBoxDropCfg() {
    return {{"横消", LINE_H, "10"},         {"竖消", LINE_V, "10"},        {"炸弹", BOMB, "10"},
            {"田字消", SQUARE_ERASE, "10"}, {"同色消", COLOR_ERASE, "0"},  {"蓝炸弹", ENERGYBOMB_A, "0"},
            {"黄炸弹", ENERGYBOMB_B, "0"},  {"白炸弹", ENERGYBOMB_C, "0"}, {"绿炸弹", ENERGYBOMB_D, "0"},
            {"红炸弹", ENERGYBOMB_E, "0"},  {"紫炸弹", ENERGYBOMB_F, "0"}, {"蜂蜜1", ICE_1, "0"},
            {"蜂蜜2", ICE_2, "0"},          {"木板1", WOOD_1, "0"},        {"木板2", WOOD_2, "0"},
            {"木板3", WOOD_3, "0"},         {"石头1", STONE_L1, "0"},      {"石头2", STONE_L2, "0"},
            {"汉诺塔1", HANOI_L1, "0"},     {"汉诺塔2", HANOI_L2, "0"},    {"汉诺塔3", HANOI_L3, "0"}};
}

// One label covers a whole group, where BuildDropCfg has a row for each element: the six energy
// bombs share one entry, and so do the three jellies. The plain colours and ICE_1 have none.
Dict<VElementGroup, std::string> BuildDropGroupCfg() {
    using Group = VElementGroup;
    Dict<Group, std::string> labels;
    labels[Group::PAW] = "气球";
    labels[Group::ENERGY_BOMB] = "能量炸弹";
    labels[Group::LINE_H] = "横消";
    labels[Group::LINE_V] = "竖消";
    labels[Group::BOMB] = "炸弹";
    labels[Group::COLOR_ERASE] = "同色消";
    labels[Group::SQUARE_ERASE] = "田字消";
    labels[Group::COIN] = "金币";
    labels[Group::STONE] = "石头";
    labels[Group::HANOI] = "汉诺塔";
    // This "冰块" means the jellies only, although BuildDropCfg gives the same label to ICE_1.
    labels[Group::JELLY] = "冰块";
    labels[Group::JAM_BAG] = "地毯包";
    labels[Group::BALL] = "易拉罐";
    labels[Group::STATUE] = "钻石";
    return labels;
}
}  // namespace VMatch3Editor::VEditorUIBuilder
