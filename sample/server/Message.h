#pragma once
#include "engine/Std.h"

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

  private:
    std::string m_bytes;
};

}  // namespace sample
