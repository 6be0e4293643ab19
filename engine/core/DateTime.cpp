#include "engine/core/DateTime.h"

#include <algorithm>
#include <chrono>

#include "engine/core/Error.h"
#include "engine/core/Format.h"

using namespace std::chrono;

static constexpr int64_t dayMs = 86'400'000;
static int64_t floorDiv(int64_t a, int64_t b) { return a / b - (a % b < 0); }

int64_t DateTime::ofDay() const { return ms_ - floorDiv(ms_, dayMs) * dayMs; }
int64_t DateTime::Unix() const { return floorDiv(ms_, 1000); }

DateTime::Calendar DateTime::calendar() const {
    year_month_day d(sys_days(days(floorDiv(ms_, dayMs))));
    return {static_cast<int>(d.year()), static_cast<int>(static_cast<unsigned>(d.month())),
            static_cast<int>(static_cast<unsigned>(d.day()))};
}

DateTime DateTime::Of(int y, int m, int d, int hour, int minute, int second) {
    const bool fits =
        y >= 1 && y <= 9999 && m >= 1 && m <= 12 && d >= 1 && d <= 31;  // chrono keeps one byte of a month
    const year_month_day date(year(y), month(static_cast<unsigned>(m)), day(static_cast<unsigned>(d)));
    const bool time = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
    if (!fits || !date.ok() || !time) throw Error("no date: " + Format("{0}-{1}-{2}", y, m, d));
    return DateTime(sys_days(date).time_since_epoch().count() * dayMs + ((hour * 60 + minute) * 60 + second) * 1000LL);
}

bool DateTime::TryParse(std::string_view text, DateTime& out) {
    int part[6] = {0, 0, 0, 0, 0, 0}, n = 0;
    for (size_t i = 0; i < text.size();) {
        size_t end = std::min(text.find_first_not_of("0123456789", i), text.size());
        if (end == i) {
            bool blank = text[i] == ' ';
            if (!blank && (n == 0 || n == 6 || std::string_view("-/:T").find(text[i]) == text.npos)) return false;
            ++i;
            continue;
        }
        if (n == 6 || end - i > 4) return false;
        part[n++] = std::stoi(std::string(text.substr(i, end - i)));
        i = end;
    }
    if (n < 3) return false;
    try {
        out = Of(part[0], part[1], part[2], part[3], part[4], part[5]);
        return true;
    } catch (const Error&) {
        return false;
    }
}

int DateTime::DayOfWeek() const { return static_cast<int>(weekday(sys_days(days(floorDiv(ms_, dayMs)))).c_encoding()); }
int DateTime::DayOfYear() const { return static_cast<int>((*this - Of(Year(), 1, 1)) / 86400) + 1; }

DateTime DateTime::AddMonths(int months) const {
    Calendar c = calendar();
    int month = c.year * 12 + c.month - 1 + months;
    int y = static_cast<int>(floorDiv(month, 12)), m = month - y * 12 + 1;
    auto last = year_month_day_last(year(y), month_day_last(std::chrono::month(static_cast<unsigned>(m)))).day();
    DateTime day = Of(y, m, std::min(c.day, static_cast<int>(static_cast<unsigned>(last))));
    return DateTime(day.ms_ + ofDay());
}

std::string DateTime::Text(std::string_view pattern) const {
    std::string out;
    for (size_t i = 0; i < pattern.size();) {
        char letter = pattern[i];
        size_t end = std::min(pattern.find_first_not_of(letter, i), pattern.size());
        size_t n = end - i;
        auto number = [&](int value, size_t width) {
            std::string digits = std::to_string(value);
            if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
            out += digits;
        };
        switch (letter) {
            case 'y': n <= 2 ? number(Year() % 100, n) : number(Year(), n); break;
            case 'M': number(Month(), n); break;
            case 'd': number(Day(), n); break;
            case 'H': number(Hour(), n); break;
            case 'h': number((Hour() + 11) % 12 + 1, n); break;
            case 'm': number(Minute(), n); break;
            case 's': number(Second(), n); break;
            case 'f': out += Format("{0:D3}", Millisecond()).substr(0, n); break;
            default: out.append(n, letter);
        }
        i = end;
    }
    return out;
}
