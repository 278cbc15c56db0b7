// Durations and points in time as the short texts that screens show.
#pragma once
#include "engine/Std.h"

enum E_FormateTimeType { Time_Days, Time_Hours, Time_Minutes, Time_Seconds };

std::string FormateTime(u32 seconds, E_FormateTimeType smallestUnit, bool roundUp);  // 1d2h3m4s
std::string FormatTimeLeft(u32 seconds);                                             // 1d2h3m, on the last day 2h3m4s
std::string FormatTimeWith2Unit(u32 seconds, bool roundUp);                          // 1d2h
std::string FormateTimeTrim(int seconds, u8 mostUnits);                              // mostUnits 0: no limit
std::string FormateDateTime(int seconds, bool hoursIncludeDays);                     // 05:03:09
std::string FormateDateTimeWithOutHour(int seconds);                                 // 03:09
std::string Tool_SetTimeStrByTime(int seconds);                                      // hours and minutes: 05:03

// ---- local time, unless said otherwise
std::string FormateTimeToYDM(u32 time);                        // 2020-01-31 05:03:09
std::string FormatTimeToMDTM(u32 time);                        // 01-31 05:03
std::string FormatTimeToMDHMS(u32 time);                       // 01-31 05:03:09
std::string FormatTimeToDate(u32 time, const char* pattern);   // pattern: that of strftime
std::string FormatTime2RegularDate(i64 time, bool shortForm);  // UTC
std::string FormatOfflineTime(int seconds);

std::optional<i64> API_StringToTimeEX(const std::string& text);  // "2020-01-31 05:03:09", read as UTC
int Get_GmtOffset();
bool FuncChkLeapYear(int year);
u32 Tool_GetTime();  // milliseconds, for short intervals; starts again at 0 after 11 days
