#include "game/runtime/GameUtils/Text.h"

#include "game/events/PromptShowTip.h"
#include "game/match3/game/VEraseManager.h"
#include "game/playerdata/VUserData.h"

namespace GameUtils {
void Prompt(std::string text, const std::string& args) {
    if (text.starts_with("TID_")) text = Localization(text);
    std::string filled;
    if (!args.empty() && TryFormat(filled, text, args)) text = filled;
    Send(GameEvents::PromptShowTip::Create(text));
}

std::string LocalizationForStory(const std::string& tid, const std::string& para) {
    std::string text = para.empty() ? Localization(tid) : Localization(tid, para);
    auto user = VUserData::Current();
    if (!user || VMatch3::VEraseManager::isEditor) return text;
    return Replace(Replace(text, "{_player_name}", user->GetUserName()), "{_pet_name}", user->PetName());
}

// ---- how long ----

namespace {
struct Span {
    explicit Span(int duration)
        : days(duration / ONE_DAY),
          hours(duration / ONE_HOUR % 24),
          minutes(duration / ONE_MINUTE % 60),
          seconds(duration % ONE_MINUTE),
          allHours(duration / ONE_HOUR) {}
    int days, hours, minutes, seconds, allHours;
};
}  // namespace

std::string DurationToHMS(int duration) {
    Span d(duration);
    if (d.allHours < 1) return Format("{0:D2}:{1:D2}", d.minutes, d.seconds);
    return Format("{0:D2}:{1:D2}:{2:D2}", d.allHours, d.minutes, d.seconds);
}

std::string DurationToHMSUnified(int duration) {
    Span d(duration);
    if (d.allHours >= 1) return Localization("TID_CODE_HOURS", d.allHours);
    if (d.minutes > 0) return Localization("TID_CODE_MINUTE", d.minutes);
    return Localization("TID_CODE_SECOND", std::max(d.seconds, 0));
}

std::string DurationToHMSOrDayUnified(int duration) {
    int days = Span(duration).days;
    return days < 2 ? DurationToHMSUnified(duration) : Localization("TID_CODE_X_DAYS", days);
}

std::string DurationToHMSOrDay(int duration) {
    int days = Span(duration).days;
    return days < 1 ? DurationToHMS(duration) : Localization("TID_CODE_TIME_MORE_THAN_ONE_DAY", days);
}

std::string DurationToHMSWithDay(int duration) {
    Span d(duration);
    std::string clock = Format("{0:D2}:{1:D2}:{2:D2}", d.hours, d.minutes, d.seconds);
    return d.days < 1 ? clock : Localization("TID_CODE_TIME_MANY_DAYS", d.days, clock);
}

std::string DurationToHMSOrDayHour(int duration, const std::string& DayHourKey, const std::string& DayKey) {
    return DurationToHMSOrDayHourIfDayLessThan(duration, 1, DayHourKey, DayKey);
}

std::string DurationToHMSOrDayHourIfDayLessThan(int duration, int day, const std::string& DayHourKey,
                                                const std::string& DayKey) {
    Span d(duration);
    if (d.days < day) return DurationToHMS(duration);
    return d.hours < 1 ? Localization(DayKey, d.days) : Localization(DayHourKey, d.days, d.hours);
}

std::string DurationToHourOrMinute(int duration) {
    auto roundedUp = [&](int unit) {
        return ToInt(std::ceil(static_cast<float>(duration) / static_cast<float>(unit)));
    };
    if (duration < ONE_HOUR) return Localization("TID_CODE_MINUTE", roundedUp(ONE_MINUTE));
    return Localization("TID_CODE_HOUR", roundedUp(ONE_HOUR));
}

std::string UnlimitedEnergyDurationToHMS(int duration) {
    Span d(duration);
    if (d.allHours < 1) return Localization("TID_CODE_MINUTE", d.minutes);
    if (d.minutes != 0) return Localization("TID_CODE_HOUR_MINUTE", d.allHours, d.minutes);
    return Localization("TID_CODE_HOUR", d.allHours);
}

std::string GetFormattedTime(int time) {
    Span t(time);
    auto two = [](int n) { return Format("{0:D2}", n); };
    if (t.allHours >= 1) return Localization("TID_CODE_HOUR_MIN", t.allHours, two(t.minutes));
    return Localization("TID_CODE_MIN_SECOND", two(t.minutes), two(t.seconds));
}

std::string GetFormattedTimeForBrandChat(int seconds) {
    if (seconds < ONE_MINUTE) return Localization("TID_CODE_JUST_NOW");
    if (seconds < ONE_HOUR) return Localization("TID_CODE_MESSAGE_TIME1", seconds / ONE_MINUTE);
    if (seconds < ONE_DAY) return Localization("TID_CODE_MESSAGE_TIME2", seconds / ONE_HOUR);
    return Localization("TID_CODE_MESSAGE_TIME3", seconds / ONE_DAY);
}

// ---- when ----

static std::string language() { return Lower(VLocalizationManager::Instance()->CurrentLang()); }

std::string GetLocalizedTime(int hour, int min, int sec) {
    auto clock = [&](int h) { return Format("{0:D2}:{1:D2}:{2:D2}", h, min, sec); };
    if (language() != "en") return clock(hour);
    return hour < 12 ? clock(hour) + " am" : clock(hour > 12 ? hour - 12 : hour) + " pm";
}

DateTime GetTimeStamp(int seconds) {
    return VTimeUtils::TimeStampToUtcDateTime(VTimeUtils::GetLocalStableTime()).AddSeconds(seconds);
}

DateTime ConvertStampToDateTime(int stamp, int hour) {
    return VTimeUtils::TimeIntToDate(stamp).AddSeconds(hour * ONE_HOUR);
}
int GetPreDateStamp(int stamp, int hour) { return TimeToDateInt(ConvertStampToDateTime(stamp, hour).AddDays(-1)); }
int GetNxtDateStamp(int stamp, int hour) { return TimeToDateInt(ConvertStampToDateTime(stamp, hour).AddDays(1)); }

// ---- how much ----

std::string FormatNumberWithPlus(int num) { return num > 99 ? "99+" : std::to_string(num); }
std::string FormatX(int num) { return "x" + std::to_string(num); }
int GetDiscountIntDesc(float discount) { return RoundToInt(discount * 10); }

// Chinese players read the tenths that are left to pay, others the percentage; a type other than 0 asks for a
// multiplier.
float ConvertExtraToOffByLanguage(float extraInPercent, int extraInPercentType) {
    bool chinese = language() == "ch" || language() == "chs";
    if (extraInPercentType == 0 && !chinese) return extraInPercent;
    float value = extraInPercentType != 0 ? 100 / (100 - extraInPercent) : 10 - extraInPercent / 10;
    float whole = std::trunc(value);
    return std::fabs(value - whole) <= 0.009f ? whole : value;
}

// ---- rich text ----

std::string ColorText(const std::string& text, Color c) {
    auto byte = [](float part) { return RoundToInt(Clamp01(part) * 255); };
    return Format("<color=#{0:X2}{1:X2}{2:X2}>{3}</color>", byte(c.r), byte(c.g), byte(c.b), text);
}
std::string ColorTextTranslate(const std::string& id, Color c) { return ColorText(Localization(id), c); }
std::string ColorSize(const std::string& text, int size) { return Format("<size={0}>{1}</size>", size, text); }
std::string ColorSizeTranslate(const std::string& id, int size) { return ColorSize(Localization(id), size); }
int CountChar(const std::string& str, char ch) { return static_cast<int>(std::count(str.begin(), str.end(), ch)); }

std::string CheckRichTextComplete(std::string text) {
    size_t last = text.rfind('<');
    if (last != text.npos && text.find('>', last) == text.npos) text.resize(last);  // a mark that was cut itself
    size_t open = text.rfind("<color");
    if (open != text.npos && text.find("</color>", open) == text.npos) text += "</color>";
    return text;
}

// ---- names that players type ----

std::string LimitStringLen(const std::string& s, int maxLen) {
    auto isWide = [](char32_t c) { return (c >= 0x4E00 && c <= 0x9FFF) || c >= 0xFF00; };
    std::u32string all = Characters(s);
    int width = 0;
    for (size_t i = 0; i < all.size(); ++i) {
        width += isWide(all[i]) ? 2 : 1;
        if (width >= maxLen) return Utf8(all.substr(0, i + 1));
    }
    return s;
}

static bool isEmoji(char32_t c) {
    static constexpr char32_t ranges[][2] = {
        {0xA9, 0xA9},     {0xAE, 0xAE},       {0x203C, 0x203C},   {0x2049, 0x2049},   {0x2122, 0x2122},
        {0x2139, 0x2139}, {0x2194, 0x2199},   {0x21A9, 0x21AA},   {0x231A, 0x231B},   {0x2328, 0x2328},
        {0x23CF, 0x23CF}, {0x23E9, 0x23F3},   {0x23F8, 0x23FA},   {0x24C2, 0x24C2},   {0x25AA, 0x25AB},
        {0x25B6, 0x25B6}, {0x25C0, 0x25C0},   {0x25FB, 0x25FE},   {0x2600, 0x2604},   {0x260E, 0x260E},
        {0x2611, 0x2611}, {0x2614, 0x2615},   {0x2618, 0x2618},   {0x261D, 0x261D},   {0x2620, 0x2620},
        {0x2622, 0x2623}, {0x2626, 0x2626},   {0x262A, 0x262A},   {0x262E, 0x262F},   {0x2638, 0x263A},
        {0x2640, 0x2640}, {0x2642, 0x2642},   {0x2648, 0x2653},   {0x265F, 0x2660},   {0x2663, 0x2663},
        {0x2665, 0x2666}, {0x2668, 0x2668},   {0x267B, 0x267B},   {0x267E, 0x267F},   {0x2692, 0x2697},
        {0x2699, 0x2699}, {0x269B, 0x269C},   {0x26A0, 0x26A1},   {0x26AA, 0x26AB},   {0x26B0, 0x26B1},
        {0x26BD, 0x26BE}, {0x26C4, 0x26C5},   {0x26C8, 0x26C8},   {0x26CE, 0x26CF},   {0x26D1, 0x26D1},
        {0x26D3, 0x26D4}, {0x26E9, 0x26EA},   {0x26F0, 0x26F5},   {0x26F7, 0x26FA},   {0x26FD, 0x26FD},
        {0x2702, 0x2702}, {0x2705, 0x2705},   {0x2708, 0x270D},   {0x270F, 0x270F},   {0x2712, 0x2712},
        {0x2714, 0x2714}, {0x2716, 0x2716},   {0x271D, 0x271D},   {0x2721, 0x2721},   {0x2728, 0x2728},
        {0x2733, 0x2734}, {0x2744, 0x2744},   {0x2747, 0x2747},   {0x274C, 0x274C},   {0x274E, 0x274E},
        {0x2753, 0x2755}, {0x2757, 0x2757},   {0x2763, 0x2764},   {0x2795, 0x2797},   {0x27A1, 0x27A1},
        {0x27B0, 0x27B0}, {0x27BF, 0x27BF},   {0x2934, 0x2935},   {0x2B05, 0x2B07},   {0x2B1B, 0x2B1C},
        {0x2B50, 0x2B50}, {0x2B55, 0x2B55},   {0x3030, 0x3030},   {0x303D, 0x303D},   {0x3297, 0x3297},
        {0x3299, 0x3299}, {0x1F004, 0x1F004}, {0x1F0CF, 0x1F0CF}, {0x1F170, 0x1F251}, {0x1F300, 0x1FAFF},
    };
    return std::any_of(std::begin(ranges), std::end(ranges), [&](auto& r) { return c >= r[0] && c <= r[1]; });
}

// Flags, skin tones and families are made of several characters, tied together by ones that show nothing themselves.
std::string FilterEmoji(const std::string& str) {
    using namespace std::literals;
    constexpr char32_t variation = 0xFE0F, keycap = 0x20E3, joiner = 0x200D;
    auto isTag = [](char32_t c) { return c >= 0xE0020 && c <= 0xE007F; };
    std::u32string all = Characters(str), kept;
    auto at = [&](size_t i) { return i < all.size() ? all[i] : U'\0'; };
    for (size_t i = 0; i < all.size();) {
        size_t end = i + 1;
        bool isKey = U"0123456789#*"sv.find(all[i]) != std::u32string_view::npos &&
                     (at(end) == keycap || (at(end) == variation && at(end + 1) == keycap));
        if (!isKey && !isEmoji(all[i])) {
            kept += all[i++];
            continue;
        }
        while (at(end) == variation || at(end) == keycap || isTag(at(end))) ++end;
        if (at(end) == joiner && isEmoji(at(end + 1))) ++end;
        i = end;
    }
    return Utf8(kept);
}
}  // namespace GameUtils
