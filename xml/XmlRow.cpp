#include "xml/XmlRow.h"

#include <tinyxml2.h>

#include <charconv>

static const char* skipBlanks(const char* text) {
    while (*text == ' ' || (*text >= '\t' && *text <= '\r')) ++text;
    return text;
}

// Up to the first character that is no digit; at is left there.
static i32 parse(const char*& at) {
    at = skipBlanks(at);
    const bool negative = *at == '-';
    if (*at == '-' || *at == '+') ++at;
    u32 value = 0;
    for (; *at >= '0' && *at <= '9'; ++at) value = value * 10 + (*at - '0');
    return negative ? -value : value;
}

i32 Number(const char* text) { return parse(text); }

double Real(const char* text) {
    text = skipBlanks(text);
    double value = 0;
    std::from_chars(text + (*text == '+'), text + strlen(text), value);  // the same in every locale
    return value;
}

bool XmlEntries::next(const char*& at, XmlNumbers& entry) const {
    while (at) {
        const char* end = strchr(at, separator);
        const size_t length = end ? end - at : strlen(at);
        entry = {};
        for (const char *piece = at, *stop = at + length; length && piece; ++entry.count) {
            if (entry.count < entry.values.size()) entry.values[entry.count].value = Number(piece);
            piece = static_cast<const char*>(memchr(piece, ',', stop - piece));
            if (piece) ++piece;
        }
        at = end ? end + 1 : nullptr;
        if (entry.count >= least && entry.count <= most) return true;
        if (stops) return false;
    }
    return false;
}

i32 XmlValue::operator[](size_t i) const {
    const char* at = text;
    for (; at && i; --i) {
        at = strchr(at, ',');
        if (at) ++at;
    }
    return at ? Number(at) : 0;
}

std::vector<i32> XmlValue::pieces() const {
    std::vector<i32> all;
    for (const char* at = text && *text ? text : nullptr; at; at = at ? at + 1 : nullptr) {
        all.push_back(Number(at));
        at = strchr(at, ',');
    }
    return all;
}

XmlValue::operator std::vector<i32>() const {
    std::vector<i32> all = pieces();
    if (text && *text && text[strlen(text) - 1] == ',') all.pop_back();
    return all;
}

XmlRow::XmlRow(const tinyxml2::XMLDocument& document) : XmlRow(document.RootElement(), 1) {}

XmlValue XmlRow::operator()(const char* attribute, double none) const {
    if (!m_element) return {nullptr, none};
    const auto* first = m_element->FirstAttribute();
    const auto* start = m_last && m_last->Next() ? m_last->Next() : first;
    for (const auto* a = start; a; a = a->Next())
        if (!strcmp(a->Name(), attribute)) return m_last = a, XmlValue{a->Value(), none};
    for (const auto* a = first; a != start; a = a->Next())
        if (!strcmp(a->Name(), attribute)) return m_last = a, XmlValue{a->Value(), none};
    return {nullptr, none};
}

std::string_view XmlRow::name() const { return m_element ? m_element->Name() : ""; }

XmlRow XmlRow::parent() const {
    const auto* parent = m_element ? m_element->Parent() : nullptr;
    return parent ? parent->ToElement() : nullptr;
}

XmlRow XmlRow::child(const char* name) const { return m_element ? m_element->FirstChildElement(name) : nullptr; }

XmlRow XmlRow::begin() const { return {m_element ? m_element->FirstChildElement() : nullptr, 1}; }

void XmlRow::operator++() { *this = {m_element->NextSiblingElement(), m_position + 1}; }
