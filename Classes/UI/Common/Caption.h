#pragma once
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_Paths.h"

// Gives a label its words, unless the layout has given it some by id. Not every layout has the label.
inline void Caption(D_Paths& in, std::string_view path, int text) {
    auto* label = dynamic_cast<D_Label*>(in.GetControl(path));
    if (label && !label->GetStaticTextId()) label->SetStaticTextId(text);
}
