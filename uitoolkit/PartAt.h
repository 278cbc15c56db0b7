#pragma once
#include "uitoolkit/D_Canvas.h"

// A canvas's control by its place among those of its class, from 0 on. Never null: what a layout lacks has a stand-in,
// as in Get.
template <class T = D_Control>
T* PartAt(D_Canvas* canvas, size_t place) {
    size_t before = 0;
    for (D_Control* control : canvas->GetControls())
        if (T* part = dynamic_cast<T*>(control); part && before++ == place) return part;
    return canvas->Get<T>("part " + std::to_string(place + 1));
}
