#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

// Gives a label its words, unless the layout has given it some by id. Not every layout has the label.
inline void Caption(D_Paths& in, std::string_view path, int text) {
    auto* label = dynamic_cast<D_Label*>(in.GetControl(path));
    if (!label || label->GetStaticTextId()) return;
    // Some layouts write a button's words on a label of their own, over the empty one that all buttons have.
    const size_t dot = path.rfind('.');
    const bool isOfButton = dot != path.npos && path.substr(dot + 1) == "Label";
    if (const auto* button = isOfButton ? dynamic_cast<D_Canvas*>(in.GetControl(path.substr(0, dot))) : nullptr)
        for (const auto& part : button->GetControls())
            if (const auto* other = dynamic_cast<const D_Label*>(part.get()); other && other->GetStaticTextId()) return;
    label->SetStaticTextId(text);
}

inline void Captions(D_Paths& in, std::initializer_list<std::pair<const char*, int>> texts) {
    for (const auto& [label, text] : texts) Caption(in, label, text);
}

// The same for the title of a window.
template <class Window>
void CaptionTitle(Window& window, int text) {
    if (!window.GetControl("Title")) window.SetTitle(GetTextInfo(u32(text)));
}
