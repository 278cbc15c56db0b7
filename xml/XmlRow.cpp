/*
 * Gives data records their values from XML elements. Read puts an element and its XmlAttributes
 * into the global `xml`, whose call operator looks up an attribute and wraps its text in an
 * XmlValue. Only the conversion to a member's type parses that text, through KqPublic for integers
 * and lists, and XmlEntries splits lists of entries. A missing element or attribute travels along
 * as null and ends as a default.
 */
#include "xml/XmlRow.h"

#include <tinyxml2.h>

#include "engine/Format.h"
#include "xml/XmlFault.h"

// `at` is the cursor between calls and becomes null behind the last entry. Numbers beyond the
// eighth are counted but not stored, so the length check still sees the written length.
bool XmlEntries::next(const char*& at, XmlNumbers& entry) const {
    while (at) {
        const char* end = strchrnul(at, separator);
        entry = {};
        for (const char* field = at; field < end; ++entry.count) {
            if (entry.count < entry.values.size()) entry.values[entry.count].value = KqPublic::Number(field);
            const char* comma = std::find(field, end, ',');
            // For "5," the count is 2 and the second number stays 0.
            if (comma + 1 == end) ++entry.count;  // an empty field at the end counts
            field = comma + 1;
        }
        // A separator at the end leaves one more, empty entry: "1,2;" gives a second record of
        // zeros through all(), but of(2) passes over it.
        at = *end ? end + 1 : nullptr;
        if (entry.count >= least && entry.count <= most) return true;
        if (stops) return false;
    }
    return false;
}

double XmlValue::real() const {
    std::string_view digits = text;
    digits.remove_prefix(std::min(digits.find_first_not_of(" \t\n+"), digits.size()));
    const std::optional<double> number = engine::numberIn(digits);
    // An empty text counts as 0 without a word in the log.
    if (!number && *text) XmlReading::TellNoNumber(text);
    return number.value_or(0);
}

// Each call walks from the start of the text. In "7,8" place 1 gives 8, and place 2 runs out of
// commas and gives 0.
i32 XmlValue::operator[](size_t i) const {
    const char* at = text;
    for (; at && i; --i) {
        at = strchr(at, ',');
        if (at) ++at;
    }
    return at ? KqPublic::Number(at) : 0;
}

XmlValue::operator std::vector<i32>() const {
    std::vector<i32> all;
    if (text) KqPublic::GetIntValue(all, text);
    return all;
}

std::vector<i32> XmlValue::pieces() const {
    std::vector<i32> all = *this;
    if (text && std::string_view(text).ends_with(',')) all.push_back(0);
    return all;
}

// With the numbers {3, 5} the text "5,9" gives 2: 5 sets bit 1, and 9 is passed over. More than 32
// numbers would shift beyond the width of u32.
u32 XmlValue::bits(std::initializer_list<i32> numbers) const {
    u32 bits = 0;
    for (i32 number : std::vector<i32>(*this))
        if (const auto* bit = std::ranges::find(numbers, number); bit != numbers.end())
            bits |= 1u << (bit - numbers.begin());
    return bits;
}

XmlRow::XmlRow(const tinyxml2::XMLDocument& document) : XmlRow(document.RootElement(), 1) {}

static const char* find(const tinyxml2::XMLAttribute* from, const char* name) {
    for (const auto* attribute = from; attribute; attribute = attribute->Next())
        if (!strcmp(attribute->Name(), name)) return attribute->Value();
    return nullptr;
}

XmlValue XmlRow::operator()(const char* attribute, double none) const {
    if (!m_element) return {nullptr, none};
    // Asking for an attribute, even through has(), marks the row as read; with m_attributes set,
    // its constructor has done so already.
    if (!m_attributes) XmlReading::Note(m_element);
    return {m_attributes ? m_attributes->find(attribute) : ::find(m_element->FirstAttribute(), attribute), none};
}

// Maps the first two letters to one of 64 bits: "ID" gives 73 * 7 + 68 = 579, so bit 3. Names may
// share a bit, which costs a search but no wrong answer. The second letter is read only if there
// is a first.
static u64 beginning(const char* name) { return u64(1) << ((name[0] * 7 + (name[0] ? name[1] : 0)) & 63); }

XmlAttributes::XmlAttributes(XmlRow& row) {
    if (row.m_element) XmlReading::Note(row.m_element);
    m_rest = row.m_element ? row.m_element->FirstAttribute() : nullptr;
    for (; m_rest && m_count < Most; m_rest = m_rest->Next()) {
        const char* name = m_rest->Name();
        m_entries[m_count++] = {name, m_rest};
        m_beginnings |= beginning(name);
    }
    // The row and its copies now point here, so this object must outlive every lookup through
    // them.
    row.m_attributes = this;
}

// The search starts behind the last hit, so members that ask in the file's order match at the
// first comparison; otherwise it wraps round to the start. A miss leaves m_next where it is.
const char* XmlAttributes::find(const char* name) {
    // An unset bit rules out the stored entries alone; attributes beyond Most set no bit and are
    // still searched.
    if (!(m_beginnings & beginning(name))) return ::find(m_rest, name);
    const auto isAt = [&](size_t i) { return m_entries[i].name[0] == *name && !strcmp(m_entries[i].name, name); };
    const auto take = [&](size_t i) {
        m_next = i + 1;
        return m_entries[i].attribute->Value();
    };
    for (size_t i = m_next; i < m_count; ++i)
        if (isAt(i)) return take(i);
    for (size_t i = 0; i < std::min(m_next, m_count); ++i)
        if (isAt(i)) return take(i);
    return ::find(m_rest, name);
}

std::vector<XmlValue> XmlRow::values() const {
    std::vector<XmlValue> all;
    for (const auto* a = m_element ? m_element->FirstAttribute() : nullptr; a; a = a->Next())
        all.push_back({a->Value()});
    return all;
}

std::string_view XmlRow::name() const { return m_element ? m_element->Name() : ""; }

XmlRow XmlRow::parent() const {
    const auto* parent = m_element ? m_element->Parent() : nullptr;
    // The root's parent is the document, which is no element, so the result is an empty row.
    return parent ? parent->ToElement() : nullptr;
}

XmlRow XmlRow::child(const char* name) const { return m_element ? m_element->FirstChildElement(name) : nullptr; }

size_t XmlRow::size() const {
    size_t count = 0;
    for (XmlRow row = begin(); row; row = row.next()) ++count;
    return count;
}

XmlRow XmlRow::begin() const { return {m_element ? m_element->FirstChildElement() : nullptr, 1}; }

// The position grows even past the last sibling, but the comparison with end() looks at the
// element alone.
XmlRow XmlRow::next() const { return {m_element ? m_element->NextSiblingElement() : nullptr, m_position + 1}; }
