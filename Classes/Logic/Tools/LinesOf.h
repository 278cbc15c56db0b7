#pragma once
#include "uitoolkit/D_Canvas.h"

inline bool IsBeside(const D_Control* one, const D_Control* other) {
    constexpr int OfGaps = 2;  // empty canvases that keep controls apart lie at the row's lower edge
    if (std::min(one->_height(), other->_height()) <= OfGaps) return true;
    const auto bottom = [](const D_Control* control) { return control->getPositionY(); };
    const auto middle = [=](const D_Control* control) { return bottom(control) + float(control->_height()) / 2; };
    const auto holds = [=](const D_Control* control, float y) {
        return bottom(control) <= y && y <= bottom(control) + float(control->_height());
    };
    return holds(one, middle(other)) || holds(other, middle(one));
}

// Controls that stand side by side share a line, in their order.
inline std::vector<std::vector<D_Control*>> LinesOf(const std::vector<D_Control*>& controls) {
    std::vector<std::vector<D_Control*>> lines;
    for (D_Control* control : controls) {
        std::vector<D_Control*> line{control};
        std::erase_if(lines, [&](const auto& other) {
            const bool isSame = std::ranges::any_of(other, [=](D_Control* its) { return IsBeside(control, its); });
            if (isSame) line.insert(line.end(), other.begin(), other.end());
            return isSame;
        });
        lines.push_back(std::move(line));
    }
    for (auto& line : lines)
        std::ranges::sort(line, {}, [&](D_Control* control) { return std::ranges::find(controls, control); });
    return lines;
}

// What is to be placed in a row, line by line: its visible controls, without a ground, a picture as long as the row.
inline std::vector<std::vector<D_Control*>> LinesOf(const D_Canvas& row) {
    std::vector<D_Control*> shown;
    for (D_Control* control : row.GetControls())
        if (control->isVisible()) shown.push_back(control);
    if (shown.size() > 1)
        std::erase_if(shown, [&](const D_Control* control) {
            return control->GetKind() == Kind_Image && control->_width() >= row._width();
        });
    return LinesOf(shown);
}
