/*
 * Merges goods into a list, so that those with the same kind and id share one entry with summed
 * amounts; single goods, lists and text all go through addToHeap.
 */
#pragma once
#include "sample/server/Goods.h"

namespace sample {

// Equal things lie together: letters and screens have few places.
inline void addToHeap(std::vector<Goods>& heaps, const Goods& more) {
    const auto same =
        std::ranges::find_if(heaps, [&](const Goods& heap) { return heap.kind == more.kind && heap.id == more.id; });
    // The cast gives both branches type void, as push_back has.
    same == heaps.end() ? heaps.push_back(more) : void(same->amount += more.amount);
}

struct Heaps {
    std::vector<Goods> goods;
    void operator+=(const Goods& more) { addToHeap(goods, more); }
    void operator+=(const std::vector<Goods>& more) {
        for (const Goods& one : more) addToHeap(goods, one);
    }
    void operator+=(const char* more) { *this += sample::goods(more); }
};

}  // namespace sample
