// Parsing and building texts, and small number tasks.
#pragma once
#include "engine/Std.h"

namespace Json {
class Value;
}

int Version_StrToInt(std::string_view version);  // to compare versions: 2.0 follows 1.9, but 1.10 is 1.1
int randomBetweenInt(int first, int second);     // (30, 1): 1 to 29; the order of the bounds matters
std::string FormatThousandsSeparator(i64 value, char separator = ' ');  // Arabic always uses a comma
std::string FormatNumUnit(int count);                                   // 12.3K
std::string SimplifyNumber(u32 count, const std::string& prefix = "");  // 12K
int GetLenOfNum(int value);
void Tool_SplitInt(int value, int& high, int& low);

std::vector<std::string> SplitStdString(std::string_view text, std::string_view separator);  // keeps empty pieces
std::vector<std::string> SplitStdStringChar(std::string_view text, char separator);          // "" has no pieces
std::vector<int> SplitStdStringInt(std::string_view text, std::string_view separators);
void Replace_all(std::string& text, std::string_view pattern, std::string_view replacement);
void UrlAddQueryParam(std::string& url, const std::string& name, const std::string& value);

// Replaces each `place` in the pattern by the next value. Nothing else in the pattern acts as a format.
std::string FillPlaces(std::string_view pattern, std::string_view place, std::initializer_list<std::string> values);

// faults: gets what is wrong with the text.
bool CreateJsonValue(std::string_view bytes, Json::Value& value, std::string* faults = nullptr);
void CutInvalidUTF8Tail(std::string& text);
std::string Tool_ToUpperCase(std::string text);
const std::string& GetCacheString(const std::string& text, bool add);  // keeps one copy of equal texts
