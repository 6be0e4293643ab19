#include "game/runtime/GameUtils.h"

namespace {
struct Words : Game {
    Ref<VLocalizationManager> texts = VLocalizationManager::Instance();
    std::string table;
    void Say(const std::string& id, const std::string& text) {
        table += id + "\t\t\t" + text + "\n";
        VTableManager::LoadOneTable("string", table);
    }
    Words() {
        for (const char* id : {"HOURS", "HOUR", "MINUTE", "SECOND", "X_DAYS", "TIME_MORE_THAN_ONE_DAY", "JUST_NOW",
                               "MESSAGE_TIME1", "MESSAGE_TIME2", "MESSAGE_TIME3"})
            Say(std::string("TID_CODE_") + id, std::string(id) + "={0}");
        for (const char* id : {"TIME_MANY_DAYS", "HOUR_MINUTE", "HOUR_MIN", "MIN_SECOND"})
            Say(std::string("TID_CODE_") + id, std::string(id) + "={0}|{1}");
        texts->AddLanguage("EN", VTableString::ID_CHS);
    }
};
}  // namespace

TEST_F(Words, DurationsAreWrittenInFittingUnits) {
    using namespace GameUtils;
    struct {
        std::string (*format)(int);
        int seconds;
        const char* expected;
    } cases[] = {
        {DurationToHMS, 59, "00:59"},
        {DurationToHMS, 3600, "01:00:00"},
        {DurationToHMS, 90000, "25:00:00"},
        {DurationToHMS, -61, "-01:-01"},
        {DurationToHMSUnified, 3599, "MINUTE=59"},
        {DurationToHMSUnified, 59, "SECOND=59"},
        {DurationToHMSUnified, -5, "SECOND=0"},
        {DurationToHMSOrDayUnified, 172799, "HOURS=47"},
        {DurationToHMSOrDayUnified, 172800, "X_DAYS=2"},
        {DurationToHMSOrDay, 86399, "23:59:59"},
        {DurationToHMSOrDay, 86400, "TIME_MORE_THAN_ONE_DAY=1"},
        {DurationToHMSWithDay, 3661, "01:01:01"},
        {DurationToHMSWithDay, 90061, "TIME_MANY_DAYS=1|01:01:01"},
        {DurationToHourOrMinute, 3599, "MINUTE=60"},
        {DurationToHourOrMinute, 5400, "HOUR=2"},
        {UnlimitedEnergyDurationToHMS, 88200, "HOUR_MINUTE=24|30"},
        {UnlimitedEnergyDurationToHMS, 7200, "HOUR=2"},
        {UnlimitedEnergyDurationToHMS, 3540, "MINUTE=59"},
        {GetFormattedTime, 3905, "HOUR_MIN=1|05"},
        {GetFormattedTime, 65, "MIN_SECOND=01|05"},
        {GetFormattedTimeForBrandChat, 59, "JUST_NOW={0}"},
        {GetFormattedTimeForBrandChat, 3599, "MESSAGE_TIME1=59"},
        {GetFormattedTimeForBrandChat, 86399, "MESSAGE_TIME2=23"},
        {GetFormattedTimeForBrandChat, 86400, "MESSAGE_TIME3=1"},
    };
    for (auto& c : cases) EXPECT_EQ(c.format(c.seconds), c.expected) << c.seconds;
    EXPECT_EQ(DurationToHMSOrDayHour(2 * ONE_DAY + ONE_HOUR, "{0}d{1}h", "{0}d"), "2d1h");
    EXPECT_EQ(DurationToHMSOrDayHour(2 * ONE_DAY + 59, "{0}d{1}h", "{0}d"), "2d");
    EXPECT_EQ(DurationToHMSOrDayHourIfDayLessThan(2 * ONE_DAY, 3, "{0}d{1}h", "{0}d"), "48:00:00");
}

TEST_F(Words, LanguagesWriteTheirOwnWay) {
    using namespace GameUtils;
    EXPECT_EQ(GetLocalizedTime(13, 0, 0), "13:00:00");
    EXPECT_EQ(ConvertExtraToOffByLanguage(20, 0), 8);
    EXPECT_EQ(ConvertExtraToOffByLanguage(25, 0), 7.5f);
    EXPECT_EQ(ConvertExtraToOffByLanguage(50, 1), 2);
    EXPECT_EQ(ConvertExtraToOffByLanguage(100, 1), INFINITY);
    texts->SetCurrentLang("EN");
    EXPECT_EQ(ConvertExtraToOffByLanguage(20, 0), 20);
    struct {
        int hour;
        const char* expected;
    } cases[] = {{0, "00:05:09 am"}, {12, "12:05:09 pm"}, {13, "01:05:09 pm"}};
    for (auto& c : cases) EXPECT_EQ(GetLocalizedTime(c.hour, 5, 9), c.expected);
}

TEST_F(Words, TipsAreTranslatedAndFilled) {
    std::string shown;
    Add<VGameEventComponent>()->Listen<GameEvents::PromptShowTip>([&](auto& e) { shown = e.text; });
    Say("TID_A", "a {0}");
    Say("TID_BAD", "b {1}");
    struct {
        const char *text, *args, *expected;
    } cases[] = {
        {"TID_A", "x", "a x"},
        {"TID_A", "", "a {0}"},
        {"plain {0}", "x", "plain x"},
        {"TID_BAD", "x", "b {1}"},  // shown as it is
        {"TID_UNKNOWN", "", "TID_UNKNOWN"},
    };
    for (auto& c : cases) {
        GameUtils::Prompt(c.text, c.args);
        EXPECT_EQ(shown, c.expected);
    }
}

TEST_F(Game, DateIntegersRollOver) {
    using namespace GameUtils;
    EXPECT_EQ(GetPreDateStamp(20240301), 20240229);
    EXPECT_EQ(GetNxtDateStamp(20231231, 23), 20240101);
    DateTime late = DateTime::Of(2024, 3, 1, 23, 59), early = DateTime::Of(2024, 3, 2, 0, 1);
    EXPECT_TRUE(IsAnotherDay(late, early));
    EXPECT_FALSE(IsAnotherDay(early, late));
    EXPECT_FALSE(IsAnotherDay(early, early.AddSeconds(80000)));
    EXPECT_EQ(GetTimeStamp(5), Clock::Utc().AddSeconds(5));
}

TEST_F(Game, FiguresAndMarksAreWrittenForPlayers) {
    using namespace GameUtils;
    struct {
        std::string made;
        const char* expected;
    } cases[] = {
        {FormatNumberWithPlus(99), "99"},
        {FormatNumberWithPlus(100), "99+"},
        {ToLocalizedString(2.5, "F0") + ToLocalizedString(int64_t{7}, "F2"), "37.00"},
        {ColorText("a", {1, 0.5f, 0, 0.3f}), "<color=#FF8000>a</color>"},
        {ColorSize("a", 20), "<size=20>a</size>"},
    };
    for (auto& c : cases) EXPECT_EQ(c.made, c.expected);
    EXPECT_EQ(GetDiscountIntDesc(0.25f), 2);
    EXPECT_EQ(GetDiscountIntDesc(0.35f), 4);
    EXPECT_EQ(GetDiscountIntDesc(0.85f), 8);
}

TEST_F(Game, GrowingRichTextIsAlwaysWhole) {
    std::string whole = "我<color=#FF0000>红</color>b";
    const char* shown[] = {"我", "我<color=#FF0000></color>", "我<color=#FF0000>红</color>",
                           "我<color=#FF0000>红</color>b"};
    Set<std::string> seen;
    for (size_t n = 3; n <= whole.size(); ++n)
        if (n == whole.size() || (whole[n] & 0xC0) != 0x80)
            seen.Add(GameUtils::CheckRichTextComplete(whole.substr(0, n)));
    EXPECT_EQ(List<std::string>(seen.begin(), seen.end()), List<std::string>(std::begin(shown), std::end(shown)));
}

TEST_F(Game, NamesAreCutBetweenCharacters) {
    using GameUtils::LimitStringLen;
    struct {
        const char* name;
        int width;
        const char* expected;
    } cases[] = {
        {"一二三四五六七", 15, "一二三四五六七"},
        {"一二三四五六七八九", 15, "一二三四五六七八"},  // the last one may stand out by one
        {"abc", 2, "ab"},
        {"abc", 0, "a"},
        {"é́x", 2, "é́"},
        {"😀😀", 1, "😀"},
        {"😀😀", 3, "😀😀"},
        {"", 5, ""},
    };
    for (auto& c : cases) EXPECT_EQ(LimitStringLen(c.name, c.width), c.expected);
}

TEST_F(Game, EmojiAreTakenOut) {
    struct {
        const char *name, *expected;
    } cases[] = {
        {"a😀b", "ab"},
        {"☆1#*♪中", "☆1#*♪中"},
        {"x1️⃣#⃣2", "x2"},                                           // keys
        {"👨‍👩‍👧‍👦k👩🏽‍🚀", "k"},       // a family, an astronaut with a skin tone
        {"❤️♥🇨🇳!🏴󠁧󠁢󠁥󠁮󠁧󠁿", "!"},  // variations, flags
    };
    for (auto& c : cases) EXPECT_EQ(GameUtils::FilterEmoji(c.name), c.expected) << c.name;
}

TEST_F(Game, BrokenTextsReadAsReplacements) {
    struct {
        std::string text;
        std::u32string expected;
    } cases[] = {
        {"aé中😀", U"aé中😀"},
        {"\x80"
         "a\xE4\xB8",
         U"\uFFFDa\uFFFD\uFFFD"},
        {"\xC0\x80\xED\xA0\x80\xF4\x90\x80\x80", std::u32string(9, 0xFFFD)},  // too long, half a pair, too great
    };
    for (auto& c : cases) EXPECT_EQ(Characters(c.text), c.expected);
    EXPECT_EQ(Utf8(U"aé中😀"), "aé中😀");
}
