#pragma once
#include "uitoolkit/D_Canvas.h"

// The tabs of a group: its canvases, as a ground or a line may lie among them. A group without any has its pictures.
inline std::vector<engine::Ptr<D_Control>> TabsOf(const D_Canvas* group) {
    std::vector<engine::Ptr<D_Control>> tabs = group->GetControls();
    const auto isOther = [](const D_Control* tab) { return !dynamic_cast<const D_Canvas*>(tab); };
    if (!std::ranges::all_of(tabs, isOther)) std::erase_if(tabs, isOther);
    return tabs;
}

// A tab by its place, from 0 on, or by its tag. Never null: what a layout lacks has a stand-in, as in Get.
inline D_Control* TabAt(D_Canvas* group, size_t place) {
    const auto tabs = TabsOf(group);
    return place < tabs.size() ? tabs[place].get() : group->Get("tab " + std::to_string(place + 1));
}
inline D_Control* TabFor(D_Canvas* group, int tag) {
    const auto tabs = TabsOf(group);
    const auto found = std::ranges::find(tabs, tag, &D_Control::getTag);
    return found != tabs.end() ? found->get() : group->Get("tab for " + std::to_string(tag));
}
