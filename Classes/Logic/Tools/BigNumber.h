#pragma once
#include "engine/Std.h"

// A set of 128 flag bits in two halves: guide progress and its masks.
class BigNumber {
  public:
    constexpr BigNumber() = default;
    constexpr BigNumber(i64 low, i64 high) : m_half{low, high} {}
    static constexpr BigNumber Bit(int n) { return BigNumber(1, 0) << n; }

    constexpr bool operator==(const BigNumber&) const = default;
    constexpr BigNumber operator&(const BigNumber& other) const {
        return {m_half[0] & other.m_half[0], m_half[1] & other.m_half[1]};
    }
    constexpr BigNumber& operator&=(const BigNumber& other) { return *this = *this & other; }
    constexpr BigNumber& operator|=(const BigNumber& other) {
        return *this = {m_half[0] | other.m_half[0], m_half[1] | other.m_half[1]};
    }
    constexpr BigNumber InvertBigNumber() const { return {~m_half[0], ~m_half[1]}; }
    constexpr i64 GetPartOfNumber(int half) const { return m_half[half]; }

    // The half that holds bit n becomes that bit alone.
    constexpr void SetBigNumber(int n) { m_half[n / 64] = static_cast<i64>(u64{1} << n % 64); }
    // Meant for the value 1: changes it into the mask of bit n.
    constexpr BigNumber& operator<<(int n) {
        if (n >= 64) m_half[0] = 0;
        SetBigNumber(n);
        return *this;
    }
    constexpr explicit operator bool() const { return m_half[0] | m_half[1]; }

  private:
    i64 m_half[2] = {0, 0};
};
