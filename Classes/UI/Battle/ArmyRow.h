// The row of heroes and troops that the player can send into a battle. All battle screens name its parts alike.
#pragma once
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

namespace ArmyRow {

constexpr const char *List = "CanvasSoldier.ListBoxSoldier", *Item = "CanvasCell1.ItemCanvas";
constexpr const char* Kind = "ImgBkg1";  // its tag tells the kind of the item

// Null: the hero isn't in the row.
inline D_Canvas* FindHero(D_ListBox& row, int kind, int hero, int* index) {
    for (int i = 0; i < row.Count(); ++i) {
        auto* item = row.Data(i)->Get<D_Canvas>(Item);
        if (item->getTag() != hero || item->Get(Kind)->getTag() != kind) continue;
        if (index) *index = i;
        return item;
    }
    return nullptr;
}

inline void Choose(D_Control*& chosen, D_Control* item) {  // null: nothing is chosen
    const auto mark = [](D_Control* item, bool on) {
        if (!item) return;
        static_cast<D_Canvas*>(item)->Visible("ImageSelected", on);
        item->setScale(on ? 1.1f : 1);
    };
    mark(chosen, false);
    mark(chosen = item, true);
}

}  // namespace ArmyRow
