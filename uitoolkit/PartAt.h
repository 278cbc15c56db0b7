#pragma once
#include "uitoolkit/D_Canvas.h"

// A canvas's control by its place, from 0 on, as its class. Never null: what a layout lacks has a stand-in, as in Get.
template <class T = D_Control>
T* PartAt(D_Canvas* canvas, size_t place) {
    const auto& parts = canvas->GetControls();
    T* part = place < parts.size() ? dynamic_cast<T*>(parts[place].get()) : nullptr;
    return part ? part : canvas->Get<T>("part " + std::to_string(place + 1));
}
