// A date and time of day, without a zone of its own.
#pragma once
#include <cmath>
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

class DateTime {
public:
    DateTime() = default;
    static DateTime FromUnix(double seconds) { return DateTime(std::llround(seconds * 1000)); }
    static DateTime FromMilliseconds(int64_t sinceUnixEpoch) { return DateTime(sinceUnixEpoch); }
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);  // raises Error
    static bool TryParse(std::string_view text, DateTime& out);  // "2026-12-26 08:30:00", "2026/12/26", "T" as well

    int Year() const { return calendar().year; }
    int Month() const { return calendar().month; }
    int Day() const { return calendar().day; }
    int DayOfWeek() const;  // Sunday is 0
    int DayOfYear() const;
    int Hour() const { return static_cast<int>(ofDay() / 3'600'000); }
    int Minute() const { return static_cast<int>(ofDay() / 60'000 % 60); }
    int Second() const { return static_cast<int>(ofDay() / 1000 % 60); }
    int Millisecond() const { return static_cast<int>(ofDay() % 1000); }

    int64_t Unix() const;  // whole seconds
    int64_t Milliseconds() const { return ms_; }
    DateTime Date() const { return DateTime(ms_ - ofDay()); }  // midnight of that day
    DateTime AddSeconds(double s) const { return DateTime(ms_ + std::llround(s * 1000)); }
    DateTime AddDays(double d) const { return AddSeconds(d * 86400); }
    DateTime AddMonths(int months) const;  // the last day of a shorter month
    double operator-(DateTime o) const { return static_cast<double>(ms_ - o.ms_) / 1000; }  // seconds
    auto operator<=>(const DateTime&) const = default;

    // "yyyy-MM-dd HH:mm:ss.fff", and "h" for an hour up to twelve; other letters stand as they are. Without a pattern:
    // "12/26/2026 08:30:00".
    std::string Text(std::string_view pattern = "MM/dd/yyyy HH:mm:ss") const;

private:
    struct Calendar {
        int year, month, day;
    };
    explicit DateTime(int64_t ms) : ms_(ms) {}
    Calendar calendar() const;
    int64_t ofDay() const;
    int64_t ms_ = -62'135'596'800'000;  // 0001-01-01
};
