#include "game/runtime/GameUtils.h"
#include "game/runtime/VConverter.h"

namespace {
NAMED_ENUM(Kind, NONE, COIN, GEM = 5)
}

TEST_F(Game, EnumerationsAreReadByNameAndByParseEnumAlsoByNumber) {
    using namespace GameUtils;
    EXPECT_EQ(GameUtils::ParseEnum<Kind>("gem", AnyCase), Kind::GEM);
    EXPECT_EQ(GameUtils::ParseEnum<Kind>("5"), Kind::GEM);
    EXPECT_THROW(GameUtils::ParseEnum<Kind>("gem"), Error);
    EXPECT_EQ(TryParseEnum("GEM", Kind::COIN), Kind::GEM);
    for (const char* no : {"gem", "5", ""}) EXPECT_EQ(TryParseEnum(no, Kind::COIN), Kind::COIN) << no;
    Kind kind = Kind::GEM;
    EXPECT_FALSE(GameUtils::TryParse("", kind));
    EXPECT_EQ(kind, Kind::NONE);
}

TEST_F(Game, IdsOfTableCellsLeaveOutWhatIsNoNumber) {
    using namespace GameUtils;
    for (const char* none : {"", "  ", "_null", " _null\r"}) EXPECT_TRUE(IsConfigStringNull(none)) << none;
    for (const char* some : {"_NULL", "null", "0"}) EXPECT_FALSE(IsConfigStringNull(some)) << some;
    struct {
        const char* text;
        int number;
    } numbers[] = {{" 12 ", 12}, {"-5", -5}, {"12a", 0}, {"2147483648", 0}, {"", 0}};
    for (auto& n : numbers) EXPECT_EQ(TryToConvertStringToInt(n.text), n.number) << n.text;
    EXPECT_EQ(SplitStringToIds("1,,x, 3"), (List<int>{1, 3}));
    EXPECT_EQ(JoinIdsToString({1, 3}, ','), "1,3");
    EXPECT_EQ(SplitStringToIdArrays("(1, 2),(3,4),()", ',', '(', ')'), (List<List<int>>{{1, 2}, {3, 4}}));
}

TEST_F(Game, TextsAreCutAndComparedByCharacters) {
    using namespace GameUtils;
    EXPECT_EQ(CarveEndNum("level12"), "level");
    EXPECT_EQ(CarveEndNum("12"), "");
    EXPECT_EQ(CarveEndNum("关３"), "关");
    EXPECT_TRUE(IsStringRepeatAnyCha("中a中"));
    EXPECT_FALSE(IsStringRepeatAnyCha("中国"));  // their bytes repeat
    EXPECT_TRUE(StartsWithOptimize("ab", "abc") && StartsWithOptimize("abc", "ab") &&
                !StartsWithOptimize("abd", "abc"));
    EXPECT_TRUE(EndsWithOptimize("bc", "abc") && !EndsWithOptimize("", 'c'));
    EXPECT_EQ(ParseHost("game:80"), std::make_pair(std::string("game"), 80));
    EXPECT_THROW(ParseHost("game"), Error);
}

TEST_F(Game, BadWordsAreFoundBehindLookAlikes) {
    struct {
        const char *text, *pattern;
        List<int> expected;
    } cases[] = {
        {"he11o", "hello", {0}}, {"aaaa", "aa", {0, 1, 2}}, {"ab", "abc", {}}, {"中FO0l", "fool", {1}}, {"", "", {0}},
        {"a", "", {}},           {"ililI1x", "1x", {5}},
    };
    for (auto& c : cases) EXPECT_EQ(GameUtils::KMPSearch(c.text, c.pattern), c.expected) << c.text;
}

TEST_F(Game, KeyValueTextsAreReadAsTheyAreWritten) {
    using namespace GameUtils;
    Texts maps = StringToDictionary("a=1&b&c=x=y");
    EXPECT_EQ(DictionaryToString(maps), "a=1&b=");
    EXPECT_EQ(DictionaryToString({}), "");
    EXPECT_THROW(StringToDictionary("a=1&a=2"), Error);
    Texts odd{{"b", "\"\\中\n"}, {"a", ""}};
    EXPECT_EQ(DictionaryToString(JsonStrToDictionary(DictionaryToJsonStr(odd))), DictionaryToString(odd));
    EXPECT_EQ(ToPrettyString(JsonStrToDictionary(R"({"n":1,"o":{"x":true}})")), R"({ n=1  o={"x":true} })");
    for (const char* none : {"[", "[1]", "5", ""}) EXPECT_TRUE(JsonStrToDictionary(none).Empty()) << none;
}

TEST_F(Game, BytesShrinkAndComeBack) {
    using namespace GameUtils;
    for (size_t size : {0, 1, 5000, 100000}) {
        std::string data(size, 'x');
        for (size_t i = 0; i < size; i += 3) data[i] = static_cast<char>(i * i / 7);
        std::string small = CompressToArray(data);
        EXPECT_EQ(small.back(), '\0');
        EXPECT_EQ(DecompressToArray(small), data);
        EXPECT_THROW(DecompressToArray(small.substr(0, small.size() / 2)), Error);
    }
    EXPECT_THROW(DecompressToArray("\xFF\xFF"), Error);
}

TEST_F(Game, BytesAndSizesOnScreenConvertBothWays) {
    EXPECT_EQ(VConverter::GetBytes(1), std::string("\1\0\0\0", 4));
    EXPECT_EQ(VConverter::GetInt32(VConverter::GetBytes(int64_t{-2} << 32), 4), -2);
    EXPECT_EQ(VConverter::GetDouble(VConverter::GetBytes(0.1)), 0.1);
    EXPECT_THROW(VConverter::GetInt32("1234", 1), Error);
    EXPECT_THROW(VConverter::GetPixelsFromInches(1), Error);
    VConverter::ScreenDpi = 100;
    EXPECT_FLOAT_EQ(VConverter::GetCentimetersFromPixels(VConverter::GetPixelsFromCentimeters(3)), 3);
}
