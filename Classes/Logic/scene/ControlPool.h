#pragma once
#include "engine/Node.h"

// Lends controls and takes them back: the control that has rested longest is lent next.
namespace ControlPool {

template <class Control>
using List = std::vector<engine::Ptr<Control>>;

// Null when no control is free.
template <class Control>
Control* Take(List<Control>& free, List<Control>& used) {
    if (free.empty()) return nullptr;
    used.push_back(free.front());
    free.erase(free.begin());
    used.back()->setScale(1);
    used.back()->setOpacity(255);
    used.back()->setVisible(true);
    return used.back();
}

template <class Control>
void GiveBack(Control* control, List<Control>& free, List<Control>& used) {
    if (!control) return;
    const engine::Ptr<Control> keep = control;
    control->removeFromParent();
    if (std::erase(used, keep)) free.push_back(keep);  // other controls only leave their parent
}

}  // namespace ControlPool
