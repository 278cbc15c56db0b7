#pragma once
#include "engine/Std.h"

// Reads plain values one after the other, and never past the end.
class ByteReader {
  public:
    explicit ByteReader(std::string_view data) : m_data(data) {}

    bool isEmpty() const { return m_data.empty(); }
    bool isShort() const { return m_short; }  // more was asked for than there is
    size_t left() const { return m_data.size(); }

    std::string_view take(size_t size) {
        m_short |= size > m_data.size();
        const std::string_view taken = m_data.substr(0, size);
        m_data.remove_prefix(taken.size());
        return taken;
    }
    template <class T>
    requires std::is_trivially_copyable_v<T> T take() {
        T value{};
        const std::string_view bytes = take(sizeof value);
        std::memcpy(static_cast<void*>(&value), bytes.data(), bytes.size());
        return value;
    }

  private:
    std::string_view m_data;
    bool m_short = false;
};

// The bytes of plain values, for writing.
template <class T>
requires std::is_trivially_copyable_v<T> std::string_view AsBytes(const T& value) {
    return {reinterpret_cast<const char*>(&value), sizeof value};
}
