#include "xml/KqPublic.h"

// A number ends at the first character that is no digit, so a field needs no zero behind it.
static i32 number(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(" \t\n\v\f\r"), text.size()));
    const bool isNegative = text.starts_with('-');
    if (isNegative || text.starts_with('+')) text.remove_prefix(1);
    u32 value = 0;
    for (char c : text) {
        if (c < '0' || c > '9') break;
        value = value * 10 + (c - '0');
    }
    return isNegative ? -value : value;
}

// The text up to the separator; it and the separator are taken off.
static std::string_view takeField(std::string_view& text, char separator) {
    const std::string_view field = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(field.size() + 1, text.size()));
    return field;
}

static _PrmValue_ firstFour(const std::vector<i32>& values) {
    _PrmValue_ group{};
    std::copy_n(values.begin(), std::min(values.size(), group.values.size()), group.values.begin());
    return group;
}

i32 KqPublic::Number(const char* text) { return number(text); }

void KqPublic::GetIntValue(std::vector<i32>& values, std::string_view text) {
    while (!text.empty()) values.push_back(number(takeField(text, ',')));
}

void KqPublic::GetValue(std::vector<_PrmValue_>& groups, std::string_view text, char separator) {
    while (!text.empty()) {
        std::vector<i32> values;
        GetIntValue(values, takeField(text, separator));
        groups.push_back(firstFour(values));
    }
}

void KqPublic::GetIntValue2(std::vector<i32>& values, std::string_view text) {
    while (!text.empty() && text.front() != ',')
        if (const std::string_view field = takeField(text, ','); IsNumeric(field)) values.push_back(number(field));
}

void KqPublic::GetShortValue2(std::vector<i16>& values, std::string_view text) {
    std::vector<i32> wide;
    GetIntValue2(wide, text);
    values.insert(values.end(), wide.begin(), wide.end());
}

void KqPublic::GetValue2(std::vector<std::vector<i32>>& groups, std::string_view text, char separator) {
    while (!text.empty() && text.front() != separator) GetIntValue2(groups.emplace_back(), takeField(text, separator));
}

void KqPublic::GetValue2(std::vector<_PrmValue_>& groups, std::string_view text, char separator) {
    std::vector<std::vector<i32>> all;
    GetValue2(all, text, separator);
    std::ranges::transform(all, std::back_inserter(groups), firstFour);
}

bool KqPublic::IsNumeric(std::string_view text) {
    if (text.starts_with('-') || text.starts_with('+')) text.remove_prefix(1);
    return std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}
