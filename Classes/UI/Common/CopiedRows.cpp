/*
 * Builds the rows of a scroll view from clones of layout patterns and stacks them from the top
 * down. AppendCopy only adds a row, so PlaceCopies has to run after the last one to set the height
 * and the positions. TopOf must be read before the rows change, or the reading place is lost.
 */
#include "Classes/UI/Common/CopiedRows.h"

#include "uitoolkit/D_ScrollViewEx.h"

D_Canvas& AppendCopy(D_ScrollViewEx& view, D_Canvas& pattern) {
    auto* copy = static_cast<D_Canvas*>(pattern.Clone());
    copy->setVisible(true);
    copy->setPositionX(0);
    // Named by the number of rows before it: the first is CanvasItem0.
    view.GetContent()->Append(copy, "CanvasItem" + std::to_string(view.GetContent()->GetControls().size()));
    return *copy;
}

static float hidden(const D_ScrollViewEx& view) {
    return std::max(float(view.GetContent()->_height()) - view.getViewSize().height, 0.f);
}

float TopOf(const D_ScrollViewEx& view) { return view.GetViewOffset().y + hidden(view); }

void PlaceCopies(D_ScrollViewEx& view, float top) {
    const auto& rows = view.GetContent()->GetControls();
    float height = 0;
    for (const D_Control* row : rows) height += float(row->_height());
    float y = std::max(height, view.getViewSize().height);
    view.setContentSize({float(view.GetContent()->_width()), y});
    // y counts down from the upper edge: in a view 200 high, rows of 30 and 50 land at 170 and
    // 120.
    for (D_Control* row : rows) row->setPositionY(y -= float(row->_height()));
    // With 500 of content in a view of 200, 300 are hidden: a top of 100 gives -200, and a top
    // beyond 300 stops at 0, the end.
    view.AdjustViewOffset({0, std::min(std::max(top, 0.f) - hidden(view), 0.f)});
}
