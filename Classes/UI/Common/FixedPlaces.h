#pragma once
#include "engine/Std.h"

// Places for what the player chooses: an emptied one stays empty, and the next choice takes the first empty one.
template <class T, T Empty = T{}>
class FixedPlaces {
  public:
    explicit FixedPlaces(size_t count) : m_places(count, Empty) {}
    T operator[](size_t place) const { return m_places[place]; }
    bool IsEmpty(size_t place) const { return m_places[place] == Empty; }
    bool Has(T what) const { return std::ranges::count(m_places, what); }
    std::vector<T> GetAll() const {  // without the empty ones
        std::vector<T> all = m_places;
        std::erase(all, Empty);
        return all;
    }
    bool Add(T what) {  // false: all are taken
        const auto place = std::ranges::find(m_places, Empty);
        if (place == m_places.end()) return false;
        *place = what;
        return true;
    }
    T Take(size_t place) { return std::exchange(m_places[place], Empty); }
    void Remove(T what) { std::ranges::replace(m_places, what, Empty); }
    void Clear() { std::ranges::fill(m_places, Empty); }

  private:
    std::vector<T> m_places;
};
