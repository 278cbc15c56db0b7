/*
 * Fills the row from its far end, so the controls are handed over last to first; in Arabic the
 * same order starts at the other end.
 */
#include "Classes/Logic/Tools/EndRow.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

void EndRow(D_Canvas* canvas, float gap) {
    if (!canvas) return;
    const auto& controls = canvas->GetControls();
    const std::vector<D_Control*> fromLast(controls.rbegin(), controls.rend());
    Tool_forceDoLayout(canvas, gap, {.fromFarEnd = !IsArial(), .controls = &fromLast});
}
