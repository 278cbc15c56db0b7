/*
 * Converts between texts, numbers and lists, and builds texts for display, for URLs and from
 * patterns. SplitStdStringChar hands its work to SplitStdString, and Version_StrToInt weighs the
 * pieces that come back. SplitStdStringInt scans by itself, because it takes a set of separator
 * characters instead of one separator text. The only data kept here is the set in GetCacheString,
 * from which nothing is erased.
 */
#include "Classes/Logic/Tools/Tool_Text.h"

#include <json/json.h>

#include <unordered_set>

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "engine/Format.h"
#include "engine/Label.h"

using engine::format;

namespace {

int number(std::string_view text) { return atoi(std::string(text).c_str()); }

// The weight of a version's part depends on its place and its number of digits.
int versionWeight(int place, int value) {
    // In the second and third place a further digit makes the weight ten times smaller: 10 adds 10
    // * 10'000, the same as 1 adds with 100'000, and 15 lands between 1 and 2.
    constexpr int weights[3][3] = {{1'000'000, 1'000'000, 1'000'000}, {100'000, 10'000, 1'000}, {100, 10, 1}};
    return weights[place][value <= 9 ? 0 : value <= 99 ? 1 : 2];
}

}  // namespace

// Parts after the third are ignored, and an empty text gives 0. 1.15.3 becomes 1'000'000 + 150'000
// + 300 = 1'150'300.
int Version_StrToInt(std::string_view version) {
    const auto components = SplitStdStringChar(version, '.');
    i64 sum = 0;
    for (size_t place = 0; place < std::min<size_t>(components.size(), 3); ++place) {
        const int value = number(components[place]);
        sum += i64{value} * versionWeight(place, value);
    }
    return static_cast<int>(sum);
}

// The second bound can come up, the first can't. They must differ, since their difference is the
// divisor.
int randomBetweenInt(int first, int second) { return second + rand() % (first - second); }

std::string FormatThousandsSeparator(i64 value, char separator) {
    std::string text = std::to_string(std::abs(value));
    // Working from the right keeps the places further left valid: 1234567 is split at 4, then at
    // 1. Stopping above 0 keeps 123456 from starting with a separator.
    for (int place = static_cast<int>(text.size()) - 3; place > 0; place -= 3)
        text.insert(place, 1, IsArial() ? ',' : separator);
    return value < 0 ? '-' + text : text;
}

// The whole-number division cuts instead of rounding, so 999'999 shows as 999.9K and not as
// 1000.0K. Numbers below 0 are written in full.
std::string FormatNumUnit(int count) {
    if (count < 10'000) return format("%d", count);
    if (count < 1'000'000) return format("%.1fK", count / 100 / 10.0);
    return format("%.1fM", count / 100'000 / 10.0);
}

std::string SimplifyNumber(u32 count, const std::string& prefix) {
    if (count < 10'000) return prefix + format("%u", count);
    if (count < 10'000'000) return prefix + format("%uK", count / 1'000);
    return prefix + format("%uM", count / 1'000'000);
}

int GetLenOfNum(int value) { return static_cast<int>(std::to_string(std::abs(i64{value})).size()); }

void Tool_SplitInt(int value, int& high, int& low) {
    high = value >> 16;
    low = value & 0xffff;
}

std::vector<std::string> SplitStdString(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    // An empty separator would be found at 0 and remove nothing, so the loop below would never
    // end.
    if (separator.empty()) return {std::string(text)};
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

std::vector<std::string> SplitStdStringChar(std::string_view text, char separator) {
    if (text.empty() || !separator) return {};
    return SplitStdString(text, {&separator, 1});
}

std::vector<int> SplitStdStringInt(std::string_view text, std::string_view separators) {
    std::vector<int> numbers;
    // With a single separator an empty piece counts as 0, which keeps the positions: "1,,2" gives
    // 1, 0, 2. With several separators empty pieces are skipped. A separator at the very end adds
    // nothing in either case.
    const bool keepEmpty = separators.size() == 1;
    while (!text.empty()) {
        const size_t end = std::min(text.find_first_of(separators), text.size());
        if (keepEmpty || end > 0) numbers.push_back(number(text.substr(0, end)));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return numbers;
}

void Replace_all(std::string& text, std::string_view pattern, std::string_view replacement) {
    if (pattern.empty()) return;
    // The search goes on behind the inserted text, so a replacement that contains the pattern
    // isn't replaced again.
    for (size_t at = 0; (at = text.find(pattern, at)) != text.npos; at += replacement.size())
        text.replace(at, pattern.size(), replacement);
}

// Fills a prepared place such as name=%s, leaves the URL alone if it already sets the name, and
// appends the setting otherwise. The value goes in as it stands, without encoding.
void UrlAddQueryParam(std::string& url, const std::string& name, const std::string& value) {
    const std::string place = name + "=%s", setting = name + '=' + value;
    if (url.find(place) != url.npos) return Replace_all(url, place, setting);
    if (url.find(name + '=') != url.npos) return;
    if (url.find('?') == url.npos)
        url += '?';
    else if (!url.ends_with('&'))
        url += '&';
    url += setting;
}

// Only the rest of the pattern is searched, so a place that occurs inside a value stays as it is.
// Surplus values are dropped, and surplus places remain in the text.
std::string FillPlaces(std::string_view pattern, std::string_view place, std::initializer_list<std::string> values) {
    std::string text;
    for (const std::string& value : values) {
        const size_t at = pattern.find(place);
        if (at == pattern.npos) break;
        text += pattern.substr(0, at);
        text += value;
        pattern.remove_prefix(at + place.size());
    }
    return text += pattern;
}

bool CreateJsonValue(std::string_view bytes, Json::Value& value, std::string* faults) {
    Json::CharReaderBuilder settings;
    settings["collectComments"] = false;
    const std::unique_ptr<Json::CharReader> reader(settings.newCharReader());
    // JsonCpp throws on nesting that is too deep instead of returning false; both end here as a
    // failed parse.
    try {
        return reader->parse(bytes.data(), bytes.data() + bytes.size(), &value, faults);
    } catch (const Json::Exception& tooDeep) {
        if (faults) *faults = tooDeep.what();
        return false;
    }
}

void CutInvalidUTF8Tail(std::string& text) {
    while (!text.empty() && !engine::utf8Length(text)) text.pop_back();
}

std::string Tool_ToUpperCase(std::string text) {
    for (char& letter : text)
        if (letter >= 'a' && letter <= 'z') letter -= 'a' - 'A';
    return text;
}

// References into the set stay valid while it grows, because its elements don't move. Without add,
// an unknown text comes back as the argument itself, so the caller must keep that alive as long as
// the result.
const std::string& GetCacheString(const std::string& text, bool add) {
    static std::unordered_set<std::string> texts;
    if (add) return *texts.insert(text).first;
    const auto found = texts.find(text);
    return found == texts.end() ? text : *found;
}
