// The layout of messages, written with the protocol's own offsets (counted from the message's start, head included):
//
//   union MSG_RESP_ROOM_INVITATION {
//       RECORD(88, 2616);            // bytes in all, and the messages that look so
//       AT(16, u64 user);            // fields are plain members: m->user
//       AT(56, u32 room; u16 dungeon, count);
//       TEXT(24, 32, name);          // m->name(): at most 32 bytes, up to the first zero
//       BYTES(72, 12, key);          // the same, but nobody reads it: what looks like half a letter stays
//       LIST(64, Guest, 6, guests, count);  // for (Guest guest : m->guests()): never more than 6, whatever count says
//   };
//
// A sender writes by the same names: m->name("Ann"); m->guests({.user = 7}) adds an entry and counts it, as
// m->guests(all) does for all that fit.
// A field past the end, or two fields at one offset, do not compile. Entries of lists that need padding are WIRE.
#pragma once
#include "engine/Std.h"

#define WIRE [[gnu::packed]]  // a #pragma pack would leak into headers that are included later

struct WIRE MsgHead {
    u16 length, id;
};

#define RECORD(Length, ...)                                                          \
    static constexpr int kLength = Length;                                           \
    /* the end is 0 */                                                               \
    static constexpr auto kIds = std::to_array<u16>({__VA_ARGS__ __VA_OPT__(, ) 0}); \
    u8 bytes[Length];                                                                \
    MsgHead head

// Reaches to the record's end: whoever names some fields of a new record leaves zeros in all others.
#define AT(Offset, ...)                                              \
    struct WIRE Fields##Offset {                                     \
        __VA_ARGS__; /* declarations */                              \
    };                                                               \
    struct WIRE {                                                    \
        u8 before##Offset[Offset];                                   \
        __VA_ARGS__;                                                 \
        u8 after##Offset[kLength - Offset - sizeof(Fields##Offset)]; \
    }

// Without a last letter that was cut in two, since the text was longer than its field.
constexpr std::string_view WholeLetters(std::string_view text) {
    size_t last = text.size();  // behind the last letter's first byte
    while (last > 1 && text.size() - last < 3 && (text[last - 1] & 0xc0) == 0x80) --last;
    if (last == 0) return text;
    const u8 first = text[last - 1];
    const size_t length = first >= 0xf0 ? 4 : first >= 0xe0 ? 3 : first >= 0xc0 ? 2 : 1;
    return text.size() - last + 1 < length ? text.substr(0, last - 1) : text;
}

#define TEXT(Offset, Size, Name)                                                          \
    std::string Name() const {                                                            \
        static_assert(Offset + Size <= kLength, "the text ends past the record");         \
        const char* text = reinterpret_cast<const char*>(bytes) + Offset;                 \
        return std::string(WholeLetters({text, strnlen(text, Size)}));                    \
    }                                                                                     \
    void Name(std::string_view text) { /* cut, so that a zero follows */                  \
        text = WholeLetters(text.substr(0, Size - 1));                                    \
        bytes[Offset + text.copy(reinterpret_cast<char*>(bytes) + Offset, Size - 1)] = 0; \
    }                                                                                     \
    static_assert(true)

#define BYTES(Offset, Size, Name)                                                       \
    std::string Name() const {                                                          \
        static_assert(Offset + Size <= kLength, "the text ends past the record");       \
        const char* text = reinterpret_cast<const char*>(bytes) + Offset;               \
        return std::string(text, strnlen(text, Size));                                  \
    }                                                                                   \
    void Name(std::string_view text) { /* no zero follows if it fills the field */      \
        const size_t length = text.copy(reinterpret_cast<char*>(bytes) + Offset, Size); \
        if (length < Size) bytes[Offset + length] = 0;                                  \
    }                                                                                   \
    static_assert(true)

#define LIST(Offset, Entry, Room, Name, Count)                 \
    ENTRIES(Offset, Entry, Room, Name, Count);                 \
    void Name(const Entry& entry) { /* one more, if it fits */ \
        if (std::cmp_less(Count, Room)) Name(Count++, entry);  \
    }                                                          \
    template <std::ranges::range Values>                       \
    void Name(const Values& values) { /* as many as fit */     \
        for (const auto& value : values) {                     \
            if (std::cmp_greater_equal(Count, Room)) break;    \
            Name(Count++, Entry(value));                       \
        }                                                      \
    }                                                          \
    static_assert(true)

// A list whose number of entries isn't a field of its own: m->scores(2, {.alliance = 7}) writes the third entry.
#define ROWS(Offset, Entry, Room, Name, Count)             \
    ENTRIES(Offset, Entry, Room, Name, Count);             \
    template <std::ranges::range Values>                   \
    void Name(const Values& values) { /* as many as fit */ \
        size_t index = 0;                                  \
        for (const auto& value : values) {                 \
            if (index == Room) break;                      \
            Name(index++, Entry(value));                   \
        }                                                  \
    }                                                      \
    static_assert(true)

#define ENTRIES(Offset, Entry, Room, Name, Count)                                                   \
    RecordList<Entry> Name() const {                                                                \
        static_assert(Offset + Room * sizeof(Entry) <= kLength, "the list ends past the record");   \
        return {bytes + Offset, static_cast<size_t>(std::clamp<i64>(Count, 0, Room))};              \
    }                                                                                               \
    void Name(size_t index, const Entry& entry) {                                                   \
        if (index < Room) std::memcpy(bytes + Offset + index * sizeof entry, &entry, sizeof entry); \
    }                                                                                               \
    static_assert(true)

// The entries of a list inside a record, copied out one by one, since they may lie at odd addresses.
template <class Entry>
class RecordList {
    static_assert(std::is_trivially_copyable_v<Entry>);
    static_assert(alignof(Entry) == 1 || std::has_unique_object_representations_v<Entry>, "declare the entry WIRE");

  public:
    RecordList(const u8* first, size_t size) : m_first(first), m_size(size) {}
    size_t size() const { return m_size; }
    bool empty() const { return m_size == 0; }
    Entry operator[](size_t index) const {
        Entry entry;
        std::memcpy(static_cast<void*>(&entry), m_first + index * sizeof(Entry), sizeof(Entry));
        return entry;
    }

    struct Iterator {
        const RecordList& list;
        size_t index;
        Entry operator*() const { return list[index]; }
        Iterator& operator++() {
            ++index;
            return *this;
        }
        bool operator!=(const Iterator& other) const { return index != other.index; }
    };
    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, m_size}; }

  private:
    const u8* m_first;
    size_t m_size;
};

// A text that is a field of an entry, up to the first zero.
template <size_t Size>
std::string TextOf(const std::array<char, Size>& text) {
    return std::string(WholeLetters({text.data(), strnlen(text.data(), Size)}));
}
template <size_t Size>
std::string TextOf(const char (&text)[Size]) {
    return std::string(WholeLetters({text, strnlen(text, Size)}));
}

template <class Entry>
std::vector<Entry> AllOf(const RecordList<Entry>& entries) {
    std::vector<Entry> all;
    for (const Entry& entry : entries) all.push_back(entry);
    return all;
}
