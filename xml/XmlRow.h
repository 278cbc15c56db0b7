// Reads data files. A record's members take their own attributes while the record is built from its element:
//   struct T_MailInfo { i32 ID = xml("ID"), Title = xml("Title"); };
// A record built anywhere else keeps its defaults.
#pragma once
#include "engine/Std.h"
#include "xml/KqPublic.h"

namespace tinyxml2 {
class XMLAttribute;
class XMLDocument;
class XMLElement;
}  // namespace tinyxml2

struct XmlNumber {
    i32 value;
    template <class T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    operator T() const { return T(value); }
};

// Some numbers, parted by ","; those that are missing are 0.
struct XmlNumbers {
    std::array<XmlNumber, 8> values{};
    size_t count = 0;  // as written

    // A plain record takes them in order.
    template <class T>
    T as() const {
        auto& [a, b, c, d, e, f, g, h] = values;
        if constexpr (requires { T{a, b, c, d}; })
            return T{a, b, c, d};
        else if constexpr (requires { T{a, b, c}; })
            return T{a, b, c};
        else if constexpr (requires { T{a, b}; })
            return T{a, b};
        else
            return a;
    }
};

// "5,101,3;5,102,1": entries of numbers, each giving one T. Those of another length are left out.
struct XmlEntries {
    const char* text;
    size_t least, most;
    bool stops = false;  // at the first entry of another length
    char separator = ';';

    XmlEntries by(char other) const { return {text, least, most, stops, other}; }  // "#" in place of ";"

    bool next(const char*& at, XmlNumbers& entry) const;
    template <class T>
    operator std::vector<T>() const {
        std::vector<T> all;
        XmlNumbers entry;
        for (const char* at = text; next(at, entry);) all.push_back(entry.as<T>());
        return all;
    }
    template <class K, class V>  // of pairs; the later one of a key counts
    operator std::map<K, V>() const {
        std::map<K, V> all;
        XmlNumbers entry;
        for (const char* at = text; next(at, entry);) all[entry.values[0]] = entry.values[1];
        return all;
    }
    template <class T>  // the first entry alone
    requires std::is_aggregate_v<T>
    operator T() const { return otherwise(T{}); }
    template <class T>
    T otherwise(T none) const {
        XmlNumbers entry;
        const char* at = text;
        return next(at, entry) ? entry.as<T>() : none;
    }
};

// One attribute's text, or none.
struct XmlValue {
    const char* text;
    double none = 0;  // the value of a missing number

    template <class T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    operator T() const {
        if constexpr (std::is_floating_point_v<T>)
            return T(text ? real() : none);
        else
            return T(text ? KqPublic::Number(text) : i32(none));  // a narrow member keeps the low bits
    }
    operator std::string() const { return text ? text : ""; }
    i32 orWhenZero(i32 other) const {
        const i32 value = *this;
        return value ? value : other;
    }
    template <size_t N>
    operator std::array<char, N>() const {
        return cut<N>(N - 1);
    }

    // Comma lists
    i32 operator[](size_t i) const;  // the number at this place, else 0
    template <class T, size_t N>
    operator std::array<T, N>() const {
        std::array<T, N> first;
        for (size_t i = 0; i < N; ++i) first[i] = T((*this)[i]);
        return first;
    }
    operator std::vector<i32>() const;                   // a comma at the end adds nothing
    std::vector<i32> pieces() const;                     // a comma at the end adds a 0
    u32 bits(std::initializer_list<i32> numbers) const;  // the first is set when the list holds the first number, ...

    // Lists of entries
    XmlEntries of(size_t count) const { return {text, count, count}; }       // entries of just so many numbers
    XmlEntries from(size_t least) const { return {text, least, SIZE_MAX}; }  // of so many or more
    XmlEntries all() const { return {text, 0, SIZE_MAX}; }                   // an empty one gives zeros
    XmlEntries pairs() const { return {text, 2, SIZE_MAX, true}; }           // up to the first that is no pair

    template <size_t N>
    std::array<char, N> cut(size_t length) const {  // a zero-ended text of at most this length
        std::array<char, N> bytes{};
        if (text) std::copy_n(text, std::min(strlen(text), length), bytes.data());
        return bytes;
    }

  private:
    double real() const;
};

class XmlAttributes;

// An element, and an iterator over it and the siblings that follow.
class XmlRow {
  public:
    XmlRow(const tinyxml2::XMLElement* element = nullptr, int position = 0)
        : m_element(element), m_position(position) {}
    explicit XmlRow(const tinyxml2::XMLDocument& document);  // the first element; none in a broken document

    XmlValue operator()(const char* attribute, double none = 0) const;
    bool has(const char* attribute) const { return (*this)(attribute).text; }
    std::vector<XmlValue> values() const;  // of all attributes, for files that tell them by their order
    explicit operator bool() const { return m_element; }
    std::string_view name() const;
    int position() const { return m_position; }  // among its parent's children, from 1
    XmlRow parent() const;
    XmlRow next() const;                   // the sibling that follows
    XmlRow child(const char* name) const;  // the first of that name

    size_t size() const;  // the children
    XmlRow begin() const;
    XmlRow end() const { return {}; }
    XmlRow operator*() const { return *this; }
    void operator++() { *this = next(); }
    bool operator!=(const XmlRow& other) const { return m_element != other.m_element; }

  private:
    friend class XmlAttributes;
    const tinyxml2::XMLElement* m_element;
    XmlAttributes* m_attributes = nullptr;  // while a record is built from the element
    int m_position;
};

// An element's attributes by name. Records ask for many, mostly in the file's order, and for many that are missing.
class XmlAttributes {
  public:
    explicit XmlAttributes(XmlRow& row);
    const char* find(const char* name);

  private:
    static constexpr size_t Most = 96;  // a record with more attributes finds the rest one by one
    struct Entry {
        const char* name;
        const tinyxml2::XMLAttribute* attribute;
    };
    std::array<Entry, Most> m_entries;  // the first m_count are set
    size_t m_count = 0, m_next = 0;
    u64 m_beginnings = 0;  // a bit for each name's first letters: most missing ones are told by it
    const tinyxml2::XMLAttribute* m_rest;
};

inline XmlRow xml;  // the element of the record that is being built

template <class T>
T Read(XmlRow row) {
    struct Within {
        XmlRow outer = xml;
        ~Within() { xml = outer; }
    } within;
    XmlAttributes attributes(row);
    xml = row;
    return T{};
}

// One record for each child of the element: std::vector<T_MagicLvlInfo> levels = kids();
struct XmlKids {
    XmlRow parent;
    template <class T>
    operator std::vector<T>() const {
        std::vector<T> all;
        all.reserve(parent.size());
        for (XmlRow row : parent) all.push_back(Read<T>(row));
        return all;
    }
};
inline XmlKids kids(XmlRow parent = xml) { return {parent}; }
