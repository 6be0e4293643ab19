// Formats, numbers, dates, names, ordered containers.
#include "engine/core/ShortList.h"

namespace {
NAMED_ENUM(Fruit, NULL_, APPLE, PEAR = 5, BOTH = APPLE | PEAR, BIT = 1 << 4)
struct Owner {
    MEMBER_ENUM(State, CLOSED, OPEN)
};
}  // namespace

TEST_F(Game, ValuesAreWrittenAsTheirFormatsSay) {
    struct {
        std::string made;
        const char* expected;
    } cases[] = {
        {Format("{0} of {1:D2}", 3, 4), "3 of 04"},
        {Format("{0:00} : {1:00}", 5, 61), "05 : 61"},
        {Format("{0}{1}", true, Fruit::PEAR), "TruePEAR"},
        {Format("{0:F0} {0:F2} {1:F1}", 2.675, -0.04), "3 2.68 0.0"},
        {Format("{0:#,##0} {1:#0.0} {2:0.##}", 1234567, 2.55f, 3.0), "1,234,567 2.6 3"},
        {Format("{0:N0} {1:P0} {2:X2}", 12345.6, 0.25, 10), "12,346 25% 0A"},
        {Format("{{{0}}} {1,4}|{1,-4}|", 1, "ab"), "{1}   ab|ab  |"},
        {Format("{0:yyyy-MM-dd HH:mm:ss.fff}", DateTime::Of(2026, 3, 4, 5, 6, 7)), "2026-03-04 05:06:07.000"},
        {Format("{0} {1} {2}", 0.1f, 100000.f, 1e20), "0.1 100000 1E+20"},
        {Format("{0:F1} {1:N0} {1:0.0}", NAN, INFINITY), "NaN Infinity Infinity"},
        {Format("{0:F1}", 0x1p140), "1393796574908163946345982392040522594123776.0"},
    };
    for (auto& c : cases) EXPECT_EQ(c.made, c.expected);
    EXPECT_EQ(Format("{0} {1}", 1), "1 ");
    EXPECT_TRUE(Logged("bad format: {0} {1}"));
    std::string out;
    EXPECT_FALSE(TryFormat(out, "{0", 1));
    EXPECT_FALSE(TryFormat(out, "{x}", 1));
    EXPECT_NO_THROW(TryFormat(out, "{0,-2147483648}", 1));
}

TEST_F(Game, NumbersAreReadWhollyRoundToEvenAndWrap) {
    EXPECT_EQ(ParseInt(" +12\r"), 12);
    EXPECT_EQ(ParseFloat("1,234.5"), 1234.5f);
    for (const char* bad : {"", " ", "1.5", "12a", "+-1", "2147483648"}) EXPECT_THROW(ParseInt(bad), Error) << bad;
    for (const char* bad : {"nan", "inf", "-Infinity", "1e999"}) EXPECT_THROW(ParseDouble(bad), Error) << bad;
    EXPECT_THROW(ParseFloat("1e39"), Error);
    EXPECT_EQ(ParseFloat(Shortest(FLT_MAX)), FLT_MAX);
    float kept = 7;
    for (const char* bad : {"nan", "1e39"}) EXPECT_FALSE(TryParse(bad, kept)) << bad;
    EXPECT_EQ(kept, 7);
    EXPECT_EQ(RoundToInt(2.5), 2);
    EXPECT_EQ(RoundToInt(3.5), 4);
    EXPECT_EQ(ToInt(1e12), INT32_MAX);
    EXPECT_EQ(ToInt(NAN), 0);
    volatile int most = INT32_MAX;
    EXPECT_EQ(most + 1, INT32_MIN);
}

TEST_F(Game, DatesFollowTheCalendar) {
    DateTime d = DateTime::Of(2024, 1, 31, 23, 30);
    EXPECT_EQ(d.AddMonths(1), DateTime::Of(2024, 2, 29, 23, 30));
    EXPECT_EQ(d.AddDays(1).DayOfYear(), 32);
    EXPECT_EQ(d.DayOfWeek(), 3);
    EXPECT_EQ(DateTime::FromUnix(-1).Second(), 59);
    DateTime parsed;
    EXPECT_TRUE(DateTime::TryParse("2024/1/31 23:30", parsed) && parsed == d);
    for (const char* bad : {"", "2024-13-01", "2024-257-01", "2024-01-257", "2023-02-29", "2024-01", "x"})
        EXPECT_FALSE(DateTime::TryParse(bad, parsed));
    Clock::SetUtc(d);
    World::Run(60);
    EXPECT_NEAR(Clock::Utc() - d, 60, 0.1);
}

TEST_F(Game, EnumerationsKnowTheirNames) {
    EXPECT_EQ(NameOf(Fruit::NULL_), "NULL");
    EXPECT_EQ(NameOf(static_cast<Fruit>(77)), "77");
    EXPECT_EQ(static_cast<int>(Fruit::BIT), 16);
    EXPECT_EQ(ParseEnum<Fruit>("pear"), std::nullopt);
    EXPECT_EQ(ParseEnum<Fruit>(" pear ", AnyCase), Fruit::PEAR);
    EXPECT_EQ(ParseEnum<Fruit>("5"), Fruit::PEAR);
    EXPECT_EQ(ParseEnum<Fruit>("4294967301"), std::nullopt) << "2^32 more";
    EXPECT_EQ(NameOf(Owner::State::OPEN), "OPEN");
}

TEST_F(Game, DictsKeepTheirOrderWhenTheyGrow) {
    Dict<int, int> d;
    d[1] = 5;
    for (int i = 2; i < 20; ++i) d[i] = d[1];  // an entry stays where it is while others come
    EXPECT_EQ(std::exchange(d, {}).At(19), 5);
    Dict<std::string, int> texts;
    for (int i = 0; i < 1000; ++i) {
        d[i * 7] = i;
        texts["k" + std::to_string(i)] = i;
    }
    for (int i = 0; i < 1000; i += 2) EXPECT_TRUE(d.Remove(i * 7));
    d[0] = -1;
    EXPECT_EQ(d.Count(), 501);
    EXPECT_EQ(d.begin()->first, 7);
    EXPECT_EQ((d.end() - 1)->second, -1);
    EXPECT_THROW(*d.Find(14), NullReference);
    EXPECT_EQ(d.At(21), 3);
    EXPECT_EQ(texts.Get("k999"), 999);
    EXPECT_THROW(d.At(14), Error);
    EXPECT_THROW(List<int>()[0], Error);
    Set<int> s{3, 1, 3, 2};
    EXPECT_EQ(List<int>(s.begin(), s.end()), (List<int>{3, 1, 2}));
}

TEST_F(Game, ShortListsHoldWhatTheyWereMadeOf) {
    for (const List<int>& entries : {List<int>(), {3}, {3, 1}, {3, 1, 2}, {3, 1, 2, 7, 5}}) {
        const auto copy = std::make_unique<ShortList<int, 2>>(entries);
        const ShortList<int, 2> list = *copy;
        EXPECT_EQ(list, entries);
        EXPECT_EQ(list.IndexOf(2), entries.IndexOf(2));
        EXPECT_THROW(list[entries.size()], Error);
    }
}

TEST_F(Game, RandomRepeatsFromItsState) {
    auto state = Random::state;
    int a = Random::Range(0, 1000);
    {
        Random::Seeded seeded(5);
        int first = Random::Range(0, 1000);
        Random::Seed(5);
        EXPECT_EQ(Random::Range(0, 1000), first);
    }
    Random::state = state;
    EXPECT_EQ(Random::Range(0, 1000), a);
    int seen[5] = {};
    for (int i = 0; i < 5000; ++i) ++seen[Random::Range(0, 5)];
    for (int n : seen) EXPECT_NEAR(n, 1000, 150);
}
