// The types behind game/runtime/Clocks.h: read that first.
#pragma once
#include <cstddef>
#include <type_traits>

#include "engine/core/DateTime.h"
#include "engine/core/Format.h"

template <class Zone> class DateIn;

// A moment on one clock, in whole seconds since 1970. 0, the default, stands for "never": time > 0, time = 0.
template <class Clock> class TimeOn {
public:
    constexpr TimeOn() = default;
    constexpr TimeOn(std::nullptr_t) {}  // a literal 0
    constexpr explicit TimeOn(int64_t number) : number_(number) {}
    static TimeOn Now();
    template <class Zone> static TimeOn Of(DateIn<Zone> date) { return TimeOn(date.Utc().Unix()); }

    constexpr int64_t Number() const { return number_; }               // as files and messages have it
    constexpr int Stamp() const { return static_cast<int>(number_); }  // for files and messages with 32 bits for it
    DateTime Utc() const { return DateTime::FromUnix(static_cast<double>(number_)); }
    operator FormatArg() const { return number_; }

    friend constexpr auto operator<=>(TimeOn, TimeOn) = default;
    friend constexpr int operator-(TimeOn a, TimeOn b) { return static_cast<int>(a.number_ - b.number_); }
    friend constexpr TimeOn operator+(TimeOn a, int64_t seconds) { return TimeOn(a.number_ + seconds); }
    friend constexpr TimeOn operator-(TimeOn a, int64_t seconds) { return TimeOn(a.number_ - seconds); }
    constexpr TimeOn& operator+=(int64_t seconds) { return *this = *this + seconds; }
    constexpr TimeOn& operator-=(int64_t seconds) { return *this = *this - seconds; }

private:
    int64_t number_ = 0;
};

using ServerTime = TimeOn<struct ServerClock>;
using StableTime = TimeOn<struct StableClock>;
using PhoneTime = TimeOn<struct PhoneClock>;

// A date and time of day in one zone.
template <class Zone> class DateIn : DateTime {
public:
    DateIn() = default;
    explicit DateIn(DateTime asWritten) : DateTime(asWritten) {}  // in that zone: a table's date
    static DateIn Now();
    template <class Clock> static DateIn Of(TimeOn<Clock> time) { return DateIn(time.Utc().AddSeconds(Ahead())); }
    template <class Other> static DateIn Of(DateIn<Other> date) { return DateIn(date.Utc().AddSeconds(Ahead())); }
    static DateIn Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0) {
        return DateIn(DateTime::Of(year, month, day, hour, minute, second));
    }
    static int Ahead();  // of UTC, in seconds

    // Where saves have a date, they have its seconds since that of 1970, whatever the zone.
    static DateIn FromStamp(int64_t stamp) { return DateIn(DateTime::FromUnix(static_cast<double>(stamp))); }
    int Stamp() const { return static_cast<int>(Unix()); }

    DateTime Utc() const { return DateTime::AddSeconds(-Ahead()); }
    const DateTime& AsWritten() const { return *this; }
    operator FormatArg() const { return AsWritten(); }

    using DateTime::Day, DateTime::DayOfWeek, DateTime::DayOfYear, DateTime::Hour, DateTime::Milliseconds,
        DateTime::Minute, DateTime::Month, DateTime::Second, DateTime::Text, DateTime::Unix, DateTime::Year;
    DateIn Date() const { return DateIn(DateTime::Date()); }
    DateIn AddSeconds(double seconds) const { return DateIn(DateTime::AddSeconds(seconds)); }
    DateIn AddDays(double days) const { return DateIn(DateTime::AddDays(days)); }
    DateIn AddMonths(int months) const { return DateIn(DateTime::AddMonths(months)); }

    friend auto operator<=>(const DateIn&, const DateIn&) = default;
    friend double operator-(const DateIn& a, const DateIn& b) { return a.AsWritten() - b.AsWritten(); }  // seconds
};

using GameDate = DateIn<struct GameZone>;
using LocalDate = DateIn<struct PhoneZone>;

template <> ServerTime ServerTime::Now();
template <> StableTime StableTime::Now();
template <> PhoneTime PhoneTime::Now();
template <> GameDate GameDate::Now();
template <> LocalDate LocalDate::Now();
template <> int GameDate::Ahead();
template <> int LocalDate::Ahead();

// ---- what a mix-up says ----

template <class A, class B> constexpr int oneClock() {
    static_assert(std::is_same_v<A, B>, "these times are of two clocks, which may be days apart: ask one for both");
    return 0;
}
template <class A, class B> int operator-(TimeOn<A>, TimeOn<B>) { return oneClock<A, B>(); }
template <class A, class B> bool operator==(TimeOn<A>, TimeOn<B>) { return oneClock<A, B>(); }
template <class A, class B> auto operator<=>(TimeOn<A>, TimeOn<B>) { return oneClock<A, B>() <=> 0; }

template <class A, class B> constexpr int oneZone() {
    static_assert(std::is_same_v<A, B>,
                  "these dates are of two zones: GameDate::Of(...) or LocalDate::Of(...) moves one");
    return 0;
}
template <class A, class B> double operator-(const DateIn<A>&, const DateIn<B>&) { return oneZone<A, B>(); }
template <class A, class B> bool operator==(const DateIn<A>&, const DateIn<B>&) { return oneZone<A, B>(); }
template <class A, class B> auto operator<=>(const DateIn<A>&, const DateIn<B>&) { return oneZone<A, B>() <=> 0; }
