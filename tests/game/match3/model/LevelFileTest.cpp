/*
 * Feeds JSON text to VEraseMapData::Read and checks the three ways it can end: a page with
 * defaults for what the text leaves out, a refusal with a logged reason, or an older version
 * brought up to date. The helper page() writes a valid page of 2 by 2 cells, into which each test
 * puts its additional keys or other elements.
 */
#include "game/match3/model/BoardEnums.h"
#include "game/match3/model/VEraseMapData.h"

using namespace VMatch3;
struct LevelFile : Game {};

// The argument more goes in behind the layers and so has to begin with a comma. The elements fill
// the page row by row from y = 0, so RANDOM, the third, is cell {0, 1}.
static std::string page(const std::string& more = "",
                        const std::string& elements = R"("NORMAL_A", "NULL", "RANDOM", "EMPTY")") {
    return R"({"width": 2, "height": 2, "layers": [{"layer": "OBJECT", "elements": [)" + elements + "]}]" + more + "}";
}

TEST_F(LevelFile, ReadsWhatItHasAndKeepsTheRest) {
    // The text starts with the UTF-8 byte order mark, which must not keep the JSON from being
    // read. The unknown key must not either.
    auto data = VEraseMapData::Read("\xEF\xBB\xBF" + page(R"(, "unknown": 1, "dropDirections": [0, 0, 2, 32],
        "bambooHList": [true, false, false, true], "subAreas": [{"basePoint": {"x": 3, "y": 4}}], "mode": 1)"),
                                    "level");
    ASSERT_TRUE(data);
    EXPECT_EQ(data->limit, 25);
    EXPECT_EQ(data->mode, VMapMode::TIME);
    EXPECT_EQ(data->cellWeightConfig.normal, 10);
    EXPECT_EQ(data->itemBoosterConfig.normal, 0);
    EXPECT_EQ(data->dropDirections[2], VDirection::RIGHT);
    EXPECT_EQ(data->subAreas[0].basePoint, VCoordinate(3, 4));
    EXPECT_EQ(data->GetElement({0, 1}), VElementName::RANDOM);
    // x = 2 lies outside a page of width 2; asking there gives NULL_ rather than an error.
    EXPECT_EQ(data->GetElement({2, 0}), VElementName::NULL_);
    EXPECT_EQ(data->GetMapABBox(), VRectInt(0, 0, 2, 2));

    std::string printed = data->Print();
    EXPECT_NE(printed.find("\"version\": 4"), std::string::npos) << printed;
    auto again = VEraseMapData::Read(printed, "again");
    ASSERT_TRUE(again);
    // Printing what was read back gives the same text, so writing and reading lose nothing that
    // Print puts out.
    EXPECT_EQ(again->Print(), printed);
}

TEST_F(LevelFile, RefusesDamagedOnesWithALogLine) {
    struct {
        std::string text, why;
    } cases[] = {
        {"", "no JSON object"},
        {page().substr(0, 60), "no JSON object"},
        {"{}", "no OBJECT"},
        {page("", R"("NORMAL_A")"), "length of a layer"},
        {page("", R"("NORMAL_A", "NULL", "RANDOM", "GOLD")"), "no such name: \"GOLD\""},
        {page(R"(, "dropDirections": [0])"), "length of a list"},
        {page(R"(, "dropDirections": [2, 1, 0, 0])", R"("EMPTY", "EMPTY", "EMPTY", "EMPTY")"), "ring"},
        {page(R"(, "dropDirections": [2, 16, 32, 1])", R"("EMPTY", "EMPTY", "AIR", "EMPTY")"), "ring"},
        {page(R"(, "LimitRandomNormalUsed": [7])"), "LimitRandomNormalUsed"},
        {page(R"(, "targets": [{"name": "GOLD"}])"), "no such name"},
        {page(R"(, "specialSwapTarget": {"specialElement2": "GOLD"})"), "no such name"},
        {page(R"(, "creators": [{"elements": [{"k": "GOLD", "v": 1}]}])"), "no such name"},
        {page(R"(, "creators": [{"elements": [{"k": "NORMAL_A", "v": 65536}, {"k": "NORMAL_B", "v": 10}]}])"),
         "one colour"},
        {page(R"(, "creators": [{"elements": [{"k": "NORMAL_A", "v": 99999}, {"k": "NORMAL_B", "v": 99999}]}])"),
         "weights"},
        {page(R"(, "limit": "many")"), "limit"},
        {R"({"width": 100000, "height": 100000, "layers": []})", "size"},
        {R"({"width": -1, "layers": []})", "size"},
        {page(R"(, "version": 2, "targets": [{"name": "JAM"}])"), "jam without SAND"},
    };
    for (auto& c : cases) {
        // Lines of the case before would otherwise satisfy the checks for the reason.
        Log::lines.clear();
        EXPECT_FALSE(VEraseMapData::Read(c.text, "bad")) << c.text;
        EXPECT_TRUE(Logged("Level file bad: ")) << c.text;
        EXPECT_TRUE(Log::Has(c.why)) << c.why << " " << c.text;
    }
}

TEST_F(LevelFile, BringsOldFilesUpToDate) {
    auto old = VEraseMapData::Read(R"({"version": 2, "width": 2, "height": 2,
        "targets": [{"name": "JAM", "count": 5}],
        "layers": [{"layer": "OBJECT", "elements": ["NORMAL_A", "NULL", "RANDOM", "EMPTY"]},
                   {"layer": "SAND", "elements": ["JAM", "NULL", "NULL", "NULL"]}]})",
                                   "old");
    ASSERT_TRUE(old);
    EXPECT_EQ(old->version, 4);
    // The 5 in the file is replaced by a count from the board: NORMAL_A, RANDOM and EMPTY are
    // cells, NULL is none, and the SAND layer has JAM on the first, which leaves 3 - 1 = 2.
    EXPECT_EQ(old->targets[0].count, 2);  // of three cells one has jam already
    EXPECT_EQ(old->subAreaWidth, 0);
    EXPECT_EQ(VEraseMapData::Read(page(R"(, "version": 3)"), "3")->subAreaWidth, 2);

    struct {
        int version;
        const char *param, *becomes;
    } cakes[] = {
        {4, "10", "300001"}, {4, "126", "362451"}, {4, "x", "000000"}, {4, "300001", "300001"}, {5, "10", "10"}};
    for (auto& c : cakes) {
        // Format turns doubled braces into single ones, so only {0} and {1} are filled in.
        std::string cake = Format(R"({{"version": {0}, "width": 1, "height": 1, "layers": [{{"layer": "OBJECT",
            "elements": ["RAINBOW_CAKE"], "eleParams": ["{1}"]}}]}})",
                                  c.version, c.param);
        EXPECT_EQ(VEraseMapData::Read(cake, "cake")->layers[0].eleParams[0], c.becomes) << c.param;
    }
}
