// What players read and type. Durations are seconds; a date as an integer is 20240131.
#pragma once
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VLocalizationManager.h"

struct Color;

namespace GameUtils {
constexpr int ONE_MINUTE = 60, ONE_HOUR = 3600, ONE_DAY = 86400, SecondOfDay = ONE_DAY;

void Prompt(std::string text, const std::string& args = {});  // a short tip: a text, or the id of one
template <class... A> std::string Localization(const std::string& tid, const A&... a) {
    return VLocalizationManager::Instance()->Translate(tid, a...);
}
// Knows the player's and the pet's name.
std::string LocalizationForStory(const std::string& tid, const std::string& para = {});

// ---- how long ----
std::string DurationToHMS(int duration);              // 25:00:00, 00:59
std::string DurationToHMSUnified(int duration);       // its largest unit: 47 hours
std::string DurationToHMSOrDayUnified(int duration);  // its largest unit, but days from 2 days on
std::string DurationToHMSOrDay(int duration);         // 23:59:59, 2 days
std::string DurationToHMSWithDay(int duration);       // 1 day 01:01:01
std::string DurationToHMSOrDayHour(int duration, const std::string& DayHourKey, const std::string& DayKey);
std::string DurationToHMSOrDayHourIfDayLessThan(int duration, int day, const std::string& DayHourKey,
                                                const std::string& DayKey);
std::string DurationToHourOrMinute(int duration);  // rounded up
std::string UnlimitedEnergyDurationToHMS(int duration);
std::string GetFormattedTime(int time);
std::string GetFormattedTimeForBrandChat(int seconds);  // how long ago a message came

// ---- when ----
std::string GetLocalizedTime(int hour, int min, int sec);
DateTime GetTimeStamp(int seconds = 0);  // of the stable clock, so much later
DateTime ConvertStampToDateTime(int stamp, int hour);
int GetPreDateStamp(int stamp, int hour = 0);  // the day before
int GetNxtDateStamp(int stamp, int hour = 0);
inline int TimeToDateInt(DateTime time) { return VTimeUtils::TimeToDateInt(time); }
inline bool IsAnotherDay(DateTime before, DateTime after) { return after.Date() > before.Date(); }

// ---- how much ----
template <class N>
std::string ToLocalizedString(N num, const std::string& specifier) {  // all our languages write alike
    return Format("{0:" + specifier + "}", num);
}
std::string FormatNumberWithPlus(int num);                     // 99+
std::string FormatX(int num);                                  // x3
std::string AmountOf(Row<VTableItem::Entry> item, int count);  // x3, or for how long the player has it
int GetDiscountIntDesc(float discount);                        // in tenths
float ConvertExtraToOffByLanguage(float extraInPercent, int extraInPercentType);

// ---- rich text ----
std::string ColorText(const std::string& text, Color c);
std::string ColorSize(const std::string& text, int size);
std::string CheckRichTextComplete(std::string text);  // repairs a text that was cut within its marks

// ---- names that players type ----
// `maxLen` is a width, in which Chinese characters and emoji count 2. The last one may stand out by 1.
std::string LimitStringLen(const std::string& s, int maxLen);
std::string FilterEmoji(const std::string& str);

// ---- nobody calls these yet ----
std::string ColorTextTranslate(const std::string& id, Color c);
std::string ColorSizeTranslate(const std::string& id, int size);
int CountChar(const std::string& str, char ch);
}  // namespace GameUtils
