#pragma once
#include "sample/server/Goods.h"

namespace sample {

// Equal things lie together: letters and screens have few places.
inline void addToHeap(std::vector<Goods>& heaps, const Goods& more) {
    const auto same =
        std::ranges::find_if(heaps, [&](const Goods& heap) { return heap.kind == more.kind && heap.id == more.id; });
    same == heaps.end() ? heaps.push_back(more) : void(same->amount += more.amount);
}

}  // namespace sample
