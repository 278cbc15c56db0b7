/*
 * Turns durations and moments into short texts, and a written date back into a moment. FormateTime
 * writes durations unit by unit; FormatTimeLeft and, below a day, FormatTimeWith2Unit just choose
 * its smallest unit. The functions for local dates differ only in the pattern they give to
 * localDate. Where a duration is rounded up, this happens before it is split into units, so that a
 * full unit carries into the next larger one.
 */
#include "Classes/Logic/Tools/Tool_Time.h"

#include <sys/time.h>

#include <chrono>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "engine/Format.h"
#include "engine/Log.h"

using engine::format;

namespace {

constexpr u32 Minute = 60, Hour = 3600, Day = 86400;

// A unit of 0 between others shows as 00.
std::string unit(u32 amount, char letter) { return amount ? format("%u%c", amount, letter) : format("00%c", letter); }

// Times below 0 come as huge numbers, and count as 0.
u32 left(u32 seconds) { return seconds > INT32_MAX ? 0 : seconds; }

// strftime returns the length of the text, or 0 if it doesn't fit the buffer; the result is then
// empty.
std::string localDate(u32 time, const char* pattern) {
    const time_t seconds = time;
    tm local;
    char text[128];
    return {text, strftime(text, sizeof text, pattern, localtime_r(&seconds, &local))};
}

}  // namespace

std::string FormateTime(u32 seconds, E_FormateTimeType smallestUnit, bool roundUp) {
    seconds = left(seconds);
    // Adding one less than the unit rounds up: 3601 seconds in hours become 7200, so 2h. The enum
    // value is the index into the array, which has no entry for seconds because they need no
    // rounding. When rounding, 0 gives an empty text.
    if (roundUp && smallestUnit != Time_Seconds) {
        if (!seconds) return "";
        seconds += std::array{Day, Hour, Minute}[smallestUnit] - 1;
    }
    std::string text;
    if (seconds >= Day) text += unit(seconds / Day, 'd');
    if (smallestUnit == Time_Days) return text;
    if (seconds >= Hour) text += unit(seconds / Hour % 24, 'h');
    if (smallestUnit == Time_Hours) return text;
    if (seconds >= Minute) text += unit(seconds / Minute % 60, 'm');
    if (smallestUnit == Time_Minutes) return text;
    // Only a duration of 0 shows as 0s; 60 seconds show as 1m00s.
    return text + (seconds ? unit(seconds % 60, 's') : "0s");
}

// From a day on, the seconds are dropped and the minutes rounded up: 86401 gives 1d00h1m. A time
// below 0 also takes that path and gives an empty text, while 0 gives 0s.
std::string FormatTimeLeft(u32 seconds) {
    return FormateTime(seconds, seconds < Day ? Time_Seconds : Time_Minutes, true);
}

std::string FormatTimeWith2Unit(u32 seconds, bool roundUp) {
    seconds = left(seconds);
    if (seconds < Day) return FormateTime(seconds, seconds < Hour ? Time_Seconds : Time_Minutes, roundUp);
    // The hours carry into the days: 172799 seconds give 2d00h.
    if (roundUp) seconds += Hour - 1;
    return unit(seconds / Day, 'd') + unit(seconds / Hour % 24, 'h');
}

std::string FormateTimeTrim(int duration, u8 mostUnits) {
    const u32 seconds = std::max(duration, 0);
    // Exactly one minute, hour or day is written as 60 or 24 of the next smaller unit, so these
    // values never reach the comparisons below.
    switch (seconds) {
        case 0:
            return "00s";
        case Minute:
            return "60s";
        case Hour:
            return "60m";
        case Day:
            return "24h";
    }
    std::string text;
    int units = 0;
    // The count starts at the largest unit reached, and what lies beyond the limit is cut, not
    // rounded: 90061 seconds with 2 units give 1d1h.
    auto add = [&](bool reached, u32 amount, char letter) {
        if (!reached || (mostUnits && units == mostUnits)) return;
        text += unit(amount, letter);
        ++units;
    };
    add(seconds >= Day, seconds / Day, 'd');
    add(seconds > Hour, seconds / Hour % 24, 'h');
    add(seconds > Minute, seconds / Minute % 60, 'm');
    add(true, seconds % 60, 's');
    return text;
}

// 25 hours show as 25:00:00 if the hours include the days, and as 01:00:00 if not. Times below 0
// count as 0.
std::string FormateDateTime(int duration, bool hoursIncludeDays) {
    const int seconds = std::max(duration, 0), hours = seconds / 3600;
    return format("%02d:%02d:%02d", hoursIncludeDays ? hours : hours % 24, seconds / 60 % 60, seconds % 60);
}

std::string FormateDateTimeWithOutHour(int duration) {
    const int seconds = std::max(duration, 0);
    return format("%02d:%02d", seconds / 60 % 60, seconds % 60);
}

std::string Tool_SetTimeStrByTime(int seconds) { return format("%02d:%02d", seconds / 3600 % 24, seconds / 60 % 60); }

std::string FormateTimeToYDM(u32 time) { return localDate(time, "%Y-%m-%d %H:%M:%S"); }
std::string FormatTimeToMDTM(u32 time) { return localDate(time, "%m-%d %H:%M"); }
std::string FormatTimeToMDHMS(u32 time) { return localDate(time, "%m-%d %H:%M:%S"); }
std::string FormatTimeToDate(u32 time, const char* pattern) { return localDate(time, pattern); }

std::string FormatTime2RegularDate(i64 time, bool shortForm) {
    using namespace std::chrono;
    const sys_seconds moment{seconds(time)};
    // floor picks the earlier day before 1970 too, so the clock is never negative: -1 becomes
    // 1969-12-31 23:59:59.
    const auto day = floor<days>(moment);
    const year_month_day date(day);
    const hh_mm_ss clock(moment - day);
    const unsigned monthNumber = unsigned(date.month()), dayNumber = unsigned(date.day());
    const int hour = clock.hours().count(), minute = clock.minutes().count(), second = clock.seconds().count();
    if (shortForm) return format("%02u-%02u %02d:%02d", monthNumber, dayNumber, hour, minute);
    return format("%d-%02u-%02u\r\n%02d:%02d:%02d", int(date.year()), monthNumber, dayNumber, hour, minute, second);
}

std::string FormatOfflineTime(int seconds) {
    // The casts keep the comparisons signed. Compared as u32, a negative duration would be huge
    // and end up here instead of at the last text, which covers everything below 11 minutes.
    if (seconds >= 30 * int(Day)) return GetTextInfo(34949);
    if (seconds >= int(Day)) return FormatText(GetTextInfo(34710), {seconds / int(Day)});
    if (seconds >= int(Hour)) return FormatText(GetTextInfo(34709), {seconds / int(Hour)});
    if (seconds >= 11 * int(Minute)) return FormatText(GetTextInfo(34708), {seconds / int(Minute)});
    return GetTextInfo(34707);
}

std::optional<i64> API_StringToTimeEX(const std::string& text) {
    // Year, month and day are enough. Clock fields that are missing stay 0, so a date alone means
    // midnight.
    tm date{};
    if (sscanf(text.c_str(), "%4d-%2d-%2d %2d:%2d:%2d", &date.tm_year, &date.tm_mon, &date.tm_mday, &date.tm_hour,
               &date.tm_min, &date.tm_sec) < 3) {
        engine::log("not a date: %s", text.c_str());
        return std::nullopt;
    }
    date.tm_year -= 1900;
    date.tm_mon -= 1;
    // timegm ignores the time zone of the device and carries days over: 2021-02-30 becomes 2
    // March.
    return timegm(&date);
}

// Seconds east of UTC as they apply at this moment, daylight saving time included.
int Get_GmtOffset() {
    const time_t now = ::time(nullptr);
    tm local;
    return localtime_r(&now, &local)->tm_gmtoff;
}

bool FuncChkLeapYear(int year) { return std::chrono::year(year).is_leap(); }

u32 Tool_GetTime() {
    timeval now;
    gettimeofday(&now, nullptr);
    // The result is at most 999'999'999, which fits a u32. After a restart from 0, a later call
    // returns less than an earlier one.
    return now.tv_sec % 1'000'000 * 1000 + now.tv_usec / 1000;
}
