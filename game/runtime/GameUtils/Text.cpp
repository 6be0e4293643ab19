#include "game/runtime/GameUtils/Text.h"

#include "game/activities/pet/VPetData.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Geometry.h"
#include "game/ui/text/PlayersText.h"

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
    return Replace(Replace(text, "{_player_name}", PlayersText(user->GetUserName())), "{_pet_name}",
                   PlayersText(user->PetData->PetName()));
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

DateTime GetTimeStamp(int seconds) { return StableTime::Now().Utc().AddSeconds(seconds); }

DateTime ConvertStampToDateTime(int stamp, int hour) {
    return VTimeUtils::TimeIntToDate(stamp).AddSeconds(hour * ONE_HOUR);
}
int GetPreDateStamp(int stamp, int hour) { return TimeToDateInt(ConvertStampToDateTime(stamp, hour).AddDays(-1)); }
int GetNxtDateStamp(int stamp, int hour) { return TimeToDateInt(ConvertStampToDateTime(stamp, hour).AddDays(1)); }

// ---- how much ----

std::string FormatNumberWithPlus(int num) { return num > 99 ? "99+" : std::to_string(num); }
std::string FormatX(int num) { return "x" + std::to_string(num); }
std::string AmountOf(Row<VTableItem::Entry> item, int count) {
    const bool lasts = item->Type == "unlimited_energy" || item->Type == "unlimited_booster";
    return lasts ? UnlimitedEnergyDurationToHMS(count) : FormatX(count);
}
int GetDiscountIntDesc(float discount) { return RoundToInt(discount * 10); }

// Chinese players read the tenths that are left to pay, others the percentage; a type other than 0 asks for a
// multiplier.
float ConvertExtraToOffByLanguage(float extraInPercent, int extraInPercentType) {
    bool chinese = language() == "ch" || language() == "chs";
    if (extraInPercentType == 0 && !chinese) return extraInPercent;
    float value = extraInPercentType != 0 ? 100 / (100 - extraInPercent) : 10 - extraInPercent / 10;
    float whole = std::trunc(value);
    return std::fabs(value - whole) <= kFloatSimilarEpsilon ? whole : value;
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
}  // namespace GameUtils
