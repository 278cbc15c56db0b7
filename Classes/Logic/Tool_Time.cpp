/*
 * Passes the name of each function to Unbuilt and returns what comes back as a text, a number or a
 * yes or no. The i64 that API_StringToTimeEX takes by reference keeps the caller's value, so set
 * it beforehand. Times come in as int, u32 or i64, depending on the function; a large i64 loses
 * its upper bits when passed to one of the narrower ones.
 */
#include "Classes/Logic/Tool_Time.h"

#include "engine/Log.h"

std::string FormateTime(u32, E_FormateTimeType, bool) { return Unbuilt("FormateTime"); }
std::string FormatTimeWith2Unit(u32, bool) { return Unbuilt("FormatTimeWith2Unit"); }
std::string FormateTimeTrim(int, u8) { return Unbuilt("FormateTimeTrim"); }
std::string FormateDateTime(int, bool) { return Unbuilt("FormateDateTime"); }
std::string FormateDateTimeWithOutHour(int) { return Unbuilt("FormateDateTimeWithOutHour"); }
std::string Tool_SetTimeStrByTime(int) { return Unbuilt("Tool_SetTimeStrByTime"); }
std::string FormateTimeToYDM(u32) { return Unbuilt("FormateTimeToYDM"); }
std::string FormatTimeToMDTM(u32) { return Unbuilt("FormatTimeToMDTM"); }
std::string FormatTimeToMDHMS(u32) { return Unbuilt("FormatTimeToMDHMS"); }
std::string FormatTimeToDate(u32, const char*) { return Unbuilt("FormatTimeToDate"); }
std::string FormatTime2RegularDate(i64, bool) { return Unbuilt("FormatTime2RegularDate"); }
std::string FormatOfflineTime(int) { return Unbuilt("FormatOfflineTime"); }
bool API_StringToTimeEX(const std::string&, i64&) { return Unbuilt("API_StringToTimeEX"); }
int Get_GmtOffset() { return Unbuilt("Get_GmtOffset"); }
bool FuncChkLeapYear(int) { return Unbuilt("FuncChkLeapYear"); }
bool Tool_CheckSameDay(u32, u32) { return Unbuilt("Tool_CheckSameDay"); }
u32 Tool_GetTime() { return Unbuilt("Tool_GetTime"); }
