/*
 * Lines up controls in a row or column, spreads or centres them, and fits a label into its scroll
 * view. Tool_forceDoLayout does the placing: inOrder picks the controls, then each is put after
 * the one before it, and the length used is returned. Tool_forceDoLayoutCenter runs that first and
 * then shifts the result by half the space left over. Positive spacing is multiplied by the fixed
 * scale from D_UI, while negative spacing selects a way of sharing out the free space.
 */
#include "Classes/Logic/Tools/Tool_Layout.h"

#include "Classes/Logic/Tools/LinesOf.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"

namespace {

int along(engine::Size size, const T_Run& run) { return int(run.column ? size.height : size.width); }

int extent(D_Control* control, const T_Run& run) {
    // Labels count with the size of their text, not of their box, so a wide box with a short text
    // leaves no hole in the run.
    auto* label = dynamic_cast<D_Label*>(control);
    return along(label ? label->getFontContentSize() : control->getContentSize(), run);
}

void place(D_Control* control, float at, const T_Run& run) {
    run.column ? control->setPositionY(at) : control->setPositionX(at);
}

// As y grows upwards, a column normally starts at the top and descends, and a row does so only
// from its far end. A column from the far end climbs from the bottom.
bool isDescending(const T_Run& run) { return run.column != run.fromFarEnd; }  // true: towards smaller positions

std::vector<D_Control*> inOrder(D_Canvas* canvas, const T_Run& run) {
    std::vector<D_Control*> controls;
    if (run.controls)
        controls = *run.controls;
    else if (canvas)
        controls.assign(canvas->GetControls().begin(), canvas->GetControls().end());
    if (run.sortByZ) std::ranges::stable_sort(controls, {}, &D_Control::getZ);
    // reverse has an effect only together with fromFarEnd.
    if (run.fromFarEnd && run.reverse) std::ranges::reverse(controls);
    return controls;
}

}  // namespace

float Tool_forceDoLayout(D_Canvas* canvas, float spacing, const T_Run& run) {
    std::vector<D_Control*> controls = inOrder(canvas, run);
    if (!canvas || controls.empty()) return 0;
    // If the controls share the canvas's parent instead of lying inside it, x has to start at the
    // canvas's own position. This is read before hidden controls are erased, while front() is sure
    // to exist.
    const bool besideCanvas = !run.column && controls.front()->GetCanvas() == canvas->GetCanvas();
    const float origin = besideCanvas ? canvas->getPositionX() : 0;
    std::erase_if(controls, [](const D_Control* control) { return !control->isVisible(); });

    const int size = along(canvas->getContentSize(), run), count = int(controls.size());
    float gap = D_UI::m_pThis->GetFixedScale() * spacing, lead = 0;
    if (spacing < 0) {
        float free = float(size);
        for (D_Control* control : controls) free -= float(extent(control, run));
        // From -5 up to 0 the free space goes between the controls, below -5 also before the first
        // and after the last. With size 100 and three controls of 20, spacing -1 gives a gap of 20
        // and positions 0, 40, 80; spacing -10 gives a gap of 10 and positions 10, 40, 70.
        const bool around = spacing < -5;
        const int gaps = around ? count + 1 : count - 1;
        gap = gaps > 0 ? free / float(gaps) : 0;
        if (around) lead = gap;
    }

    float length = lead;
    for (D_Control* control : controls) {
        const float content = float(along(control->getContentSize(), run));
        place(control, origin + (isDescending(run) ? float(size) - length - content : length), run);
        length += float(extent(control, run)) + gap;
    }
    // A single control has no neighbour to share the space with, so it goes in the middle.
    if (spacing < 0 && count == 1) place(controls[0], origin + float(size - extent(controls[0], run)) / 2, run);
    // Takes off the gap added after the last control. The limit of 0 covers a run in which all
    // controls are hidden.
    return std::max(0.f, length - gap);
}

float Tool_forceDoLayoutCenter(D_Canvas* canvas, float spacing, const T_Run& run) {
    const float length = Tool_forceDoLayout(canvas, spacing, run);
    if (!canvas) return length;
    // A length of 60 in a canvas of 100 gives 20. Descending runs start at the far edge, so they
    // move back by that much.
    const float shift = (float(along(canvas->getContentSize(), run)) - length) / 2;
    for (D_Control* control : inOrder(canvas, run)) {
        const engine::Point at = control->getPosition();
        place(control, (run.column ? at.y : at.x) + (isDescending(run) ? -shift : shift), run);
    }
    return length;
}

float Tool_forceDoLayoutSize(const std::vector<D_Control*>& controls, bool column, float spacing) {
    if (controls.empty()) return 0;
    float length = D_UI::m_pThis->GetFixedScale() * spacing * float(controls.size() - 1);
    for (D_Control* control : controls)
        if (control->isVisible()) length += float(extent(control, {.column = column}));
    return length;
}

void PlaceRow(D_Canvas* canvas, float spacing) {
    if (!canvas) return;
    // Each line is laid out by itself, from the right edge when IsArial() is true.
    for (const auto& line : LinesOf(*canvas))
        Tool_forceDoLayout(canvas, spacing, {.fromFarEnd = IsArial(), .controls = &line});
}

void CentreRow(D_Canvas* canvas, float spacing) {
    if (!canvas) return;
    for (const auto& line : LinesOf(*canvas))
        Tool_forceDoLayoutCenter(canvas, spacing, {.fromFarEnd = IsArial(), .controls = &line});
}

// The cast drops the fraction: 5 points at a scale of 1.5 give 7.
int GetFixedPos(int points) { return int(float(points) * D_UI::m_pThis->GetFixedScale()); }

void NodeOrdering(D_Canvas* canvas, bool leftward, int gap) {
    int x = 0;
    for (const auto& control : canvas->GetControls()) {
        control->setPositionX(float(x));
        // The step is the control's own extent plus the gap, so widths 30 and 20 with gap 5 put
        // the second control at 35, or at -35 when leftward.
        const int step = extent(control, {}) + gap;
        x += leftward ? -step : step;
    }
}

void Tool_AutofixLabelInScrollView(D_Label* label) {
    engine::Node* parent = label->getParent();
    while (parent && !dynamic_cast<D_ScrollViewEx*>(parent)) parent = parent->getParent();
    // The loop stops only at a D_ScrollViewEx or at null, so the static cast fits and the null
    // test below is enough.
    auto* view = static_cast<D_ScrollViewEx*>(parent);
    if (!view) return;
    const engine::Size seen = view->getViewSize();
    const float text = label->getFontContentSize().height;
    D_Canvas* content = view->GetContent();
    // The content is never lower than the view. It is resized before the layout, which counts a
    // column down from the content's height.
    view->setContentSize(text > seen.height ? engine::Size(float(content->_width()), text) : seen);
    Tool_forceDoLayout(content, 0, {.column = true});
    // Shows the top of the text: a view of 300 with content of 500 gets the offset -200.
    view->AdjustViewOffset({0, seen.height - float(content->_height())});
}
