#pragma once
#include "uitoolkit/D_Canvas.h"

// A canvas's control by its place, from 0 on, as its class. Never null: what a layout lacks has a stand-in, as in Get.
template <class T = D_Control>
T* PartAt(D_Canvas* canvas, size_t place) {
    const auto& parts = canvas->GetControls();
    if (place >= parts.size()) return canvas->Get<T>("part " + std::to_string(place + 1));
    T* part = dynamic_cast<T*>(parts[place].get());
    return part ? part : canvas->Get<T>(parts[place]->GetName());
}
