/*
 * Most functions here pass their names to Unbuilt and return its result where they have one. Their
 * parameters are unnamed, so texts, numbers and Json values handed in by reference keep what the
 * caller put there. GetCacheString is the exception and returns its own argument.
 */
#include "Classes/Logic/Tool_Text.h"

#include "engine/Log.h"

int Version_StrToInt(std::string_view) { return Unbuilt("Version_StrToInt"); }
int randomBetweenInt(int, int) { return Unbuilt("randomBetweenInt"); }
std::string FormatThousandsSeparator(int, char) { return Unbuilt("FormatThousandsSeparator"); }
std::string FormatNumUnit(int) { return Unbuilt("FormatNumUnit"); }
std::string SimplifyNumber(u32, const std::string&) { return Unbuilt("SimplifyNumber"); }
int GetLenOfNum(int) { return Unbuilt("GetLenOfNum"); }
void Tool_SplitInt(int, int&, int&) { Unbuilt("Tool_SplitInt"); }
std::vector<std::string> SplitStdString(std::string_view, std::string_view) { return Unbuilt("SplitStdString"); }
std::vector<std::string> SplitStdStringChar(std::string_view, char) { return Unbuilt("SplitStdStringChar"); }
std::vector<int> SplitStdStringInt(std::string_view, std::string_view) { return Unbuilt("SplitStdStringInt"); }
void Replace_all(std::string&, std::string_view, std::string_view) { Unbuilt("Replace_all"); }
std::string FillPattern(std::string, std::initializer_list<std::string_view>) { return Unbuilt("FillPattern"); }
void UrlAddQueryParam(std::string&, const std::string&, const std::string&) { Unbuilt("UrlAddQueryParam"); }
bool CreateJsonValue(std::string_view, Json::Value&) { return Unbuilt("CreateJsonValue"); }
void CutInvalidUTF8Tail(std::string&) { Unbuilt("CutInvalidUTF8Tail"); }
std::string Tool_ToUpperCase(std::string) { return Unbuilt("Tool_ToUpperCase"); }
// The result is the caller's own string, not a copy, and lives no longer than that string. Don't
// keep the reference when passing a temporary.
const std::string& GetCacheString(const std::string& text, bool) { return text; }
