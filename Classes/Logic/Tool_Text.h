// Parsing and building texts, and small number tasks.
#pragma once
#include "engine/Std.h"

namespace Json {
class Value;
}

int Version_StrToInt(std::string_view version);  // 1.2.3 as a number that compares
int randomBetweenInt(int first, int second);     // (30, 1): 1 to 29; with the smaller bound first, see the source
std::string FormatThousandsSeparator(int value, char separator = ',');
std::string FormatNumUnit(int count);                                   // 12.3K
std::string SimplifyNumber(u32 count, const std::string& prefix = "");  // 12K
int GetLenOfNum(int value);
void Tool_SplitInt(int value, int& high, int& low);

std::vector<std::string> SplitStdString(std::string_view text, std::string_view separator);  // keeps empty pieces
std::vector<std::string> SplitStdStringChar(std::string_view text, char separator);          // "" has no pieces
std::vector<int> SplitStdStringInt(std::string_view text, std::string_view separators);
void Replace_all(std::string& text, std::string_view pattern, std::string_view replacement);
void UrlAddQueryParam(std::string& url, const std::string& name, const std::string& value);

// Fills a text from outside that has printf places ("%d", "%s", "%02d", "%%"). Arguments are written as what they are,
// places without an argument stay as they stand.
class TextArgument {
  public:
    template <class T>
    requires std::is_integral_v<T> || std::is_enum_v<T> TextArgument(T number)
        : m_number(static_cast<i64>(number)), m_real(static_cast<double>(m_number)) {}
    TextArgument(double number) : m_number(static_cast<i64>(number)), m_real(number) {}
    TextArgument(const char* text) : m_text(text) {}
    TextArgument(const std::string& text) : m_text(text) {}
    std::string Write(const std::string& flags, char conversion) const;

  private:
    std::optional<std::string_view> m_text;
    i64 m_number = 0;
    double m_real = 0;
};
std::string FormatText(std::string_view pattern, std::initializer_list<TextArgument> arguments);
// Fills one kind of place, in order. Nothing else in the pattern acts as a format.
std::string FillPlaces(std::string_view pattern, std::string_view place, std::initializer_list<std::string> values);

bool CreateJsonValue(std::string_view bytes, Json::Value& value);
void CutInvalidUTF8Tail(std::string& text);
std::string Tool_ToUpperCase(std::string text);
const std::string& GetCacheString(const std::string& text, bool add);  // one stored copy of equal texts
