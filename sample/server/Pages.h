#pragma once
#include "engine/Std.h"

namespace sample {

// One page of a list that players leaf through; empty where there is none, whatever a request names.
template <class Each>
std::span<const Each> pageOf(const std::vector<Each>& all, i64 page, size_t size = 10) {
    const size_t from = page < 0 ? all.size() : std::min<size_t>(size_t(page) * size, all.size());
    return std::span(all).subspan(from, std::min(size, all.size() - from));
}

}  // namespace sample
