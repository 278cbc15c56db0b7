#pragma once
#include "Classes/Net/Record.h"

namespace sample {

// A message of the game's protocol, read and written by byte offset: 0 holds its length, 2 its id.
//   Message(1004, 20).set<u32>(16, now)
class Message {
  public:
    Message(u16 id, u16 length) : m_bytes(length, 0) { set<u16>(0, length).set<u16>(2, id); }
    explicit Message(std::string bytes) : m_bytes(std::move(bytes)) {}

    u16 id() const { return get<u16>(2); }
    const std::string& bytes() const { return m_bytes; }
    std::string& bytes() { return m_bytes; }

    template <class T>
    Message& set(size_t offset, T value) {
        std::memcpy(&m_bytes.at(offset + sizeof value - 1) - (sizeof value - 1), &value, sizeof value);
        return *this;
    }
    Message& text(size_t offset, size_t size, std::string_view text) {
        for (size_t i = 0; i < std::min(text.size(), size); ++i) set(offset + i, text[i]);
        return *this;
    }

    template <class T>
    T get(size_t offset) const {
        T value{};
        if (offset + sizeof value <= m_bytes.size()) std::memcpy(&value, &m_bytes[offset], sizeof value);
        return value;
    }
    std::string text(size_t offset, size_t size) const {
        return offset < m_bytes.size() ? std::string(m_bytes.substr(offset, size).c_str()) : "";
    }
    // A request that the client fills as a record, too. What is missing of it is zero.
    template <class Record>
    Record as() const {
        Record record{};
        std::memcpy(record.bytes, m_bytes.data(), std::min(m_bytes.size(), sizeof record));
        return record;
    }

  private:
    std::string m_bytes;
};

// What the server tells, written by the names that the client reads. Its length and id are the record's own; where
// several messages look the same, the id is named, too: Filled<MSG_RESP_SOLDIER_OF_BARRACKS, 1407>.
//   Filled<MSG_RESP_SOLDIERINFO> told;
//   told->barracks = barracks;
//   told->soldiers({.soldier = 1, .count = 20});  // counted by itself
//   client.send(told);
// Where a record's fields stand in one AT, they fit into the call:
//   client.send(Filled<MSG_RESP_UPGRADESOLDIER>({.soldier = 1, .seconds = 60}));
template <class Record, u16 Id = Record::kIds[0] && !Record::kIds[1] ? Record::kIds[0] : 0>
class Filled {
    static_assert(Id && std::ranges::count(Record::kIds, Id), "which of the record's messages?");
    static_assert(sizeof(Record) == Record::kLength, "a field ends past the record");

  public:
    Filled(const Record& record = {}) : m_record(record) { m_record.head = {Record::kLength, Id}; }
    Record* operator->() { return &m_record; }
    Record& operator*() { return m_record; }
    operator Message() const { return Message({reinterpret_cast<const char*>(m_record.bytes), Record::kLength}); }

  private:
    alignas(8) Record m_record;  // as the client's buffer
};

// For texts of entries: {.name = Text{"Ann"}}
struct Text {
    std::string_view text;
    template <size_t Size>
    operator std::array<char, Size>() const {
        std::array<char, Size> all{};
        WholeLetters(text.substr(0, Size - 1)).copy(all.data(), Size - 1);  // a zero follows
        return all;
    }
};

}  // namespace sample
