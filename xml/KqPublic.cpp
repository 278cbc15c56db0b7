/*
 * Parses decimal integers and separated lists of them out of plain text. The list forms cut field
 * after field off the front with takeField and hand each to number, which stops at the first
 * character that is no digit. The group forms cut by the group separator first and leave each
 * piece to the comma forms. The lenient forms turn a bad field into 0 and so keep the places of
 * the others; the strict ones drop it.
 */
#include "xml/KqPublic.h"

#include "xml/XmlFault.h"

// A number ends at the first character that is no digit, so a field needs no zero behind it.
template <class IsEnd>
static i32 number(const char* at, IsEnd isEnd) {
    const auto isSpace = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
    while (!isEnd(at) && isSpace(*at)) ++at;
    const bool isNegative = !isEnd(at) && *at == '-';
    if (isNegative || (!isEnd(at) && *at == '+')) ++at;
    // Unsigned arithmetic lets a number that is too long wrap, where signed overflow would be
    // undefined: "4294967297" gives 1.
    u32 value = 0;
    for (; !isEnd(at) && *at >= '0' && *at <= '9'; ++at) value = value * 10 + (*at - '0');
    return isNegative ? -value : value;
}

static i32 number(std::string_view text) {
    return number(text.data(), [end = text.data() + text.size()](const char* at) { return at == end; });
}

// The text up to the separator; it and the separator are taken off.
static std::string_view takeField(std::string_view& text, char separator) {
    const std::string_view field = text.substr(0, text.find(separator));
    // The last field has no separator behind it, so the cut is limited to what is left.
    text.remove_prefix(std::min(field.size() + 1, text.size()));
    return field;
}

static _PrmValue_ firstFour(const std::vector<i32>& values) {
    _PrmValue_ group{};
    std::copy_n(values.begin(), std::min(values.size(), group.values.size()), group.values.begin());
    return group;
}

// Its zero is no digit either, so the end needs no look-out.
i32 KqPublic::Number(const char* text) {
    // Tells of a first character above '9', such as a letter; an empty text, a lone sign or a
    // comma gives 0 silently.
    if (u8(*text) > '9') XmlReading::TellNoNumber(text);
    return number(text, [](const char*) { return false; });
}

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
    // A blank fails IsNumeric, so "1, 2,x,3,,4" gives 1 and 3.
    while (!text.empty() && text.front() != ',')
        if (const std::string_view field = takeField(text, ','); IsNumeric(field)) values.push_back(number(field));
}

void KqPublic::GetShortValue2(std::vector<i16>& values, std::string_view text) {
    std::vector<i32> wide;
    GetIntValue2(wide, text);
    // Each number keeps its low 16 bits: 70000 becomes 4464.
    values.insert(values.end(), wide.begin(), wide.end());
}

void KqPublic::GetValue2(std::vector<std::vector<i32>>& groups, std::string_view text, char separator) {
    while (!text.empty() && text.front() != separator) GetIntValue2(groups.emplace_back(), takeField(text, separator));
}

void KqPublic::GetValue2(std::vector<_PrmValue_>& groups, std::string_view text, char separator) {
    // A group without any number still adds an empty list, which firstFour makes four zeros, so
    // the groups behind it keep their places.
    std::vector<std::vector<i32>> all;
    GetValue2(all, text, separator);
    std::ranges::transform(all, std::back_inserter(groups), firstFour);
}

bool KqPublic::IsNumeric(std::string_view text) {
    if (text.starts_with('-') || text.starts_with('+')) text.remove_prefix(1);
    return std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}
