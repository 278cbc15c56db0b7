#include "Classes/UI/Codex/ManualSkinListFilterFrame.h"

// The layout is that of the soul arms' filter, whose words for this box are about soul arms.
void ManualSkinListFilterFrame::_setText() {
    constexpr int Yours = 34793;
    constexpr const char* Own = "CanvasMain.CanvasFilter.CanvasOwn.Label";
    if (GetControl(Own)) TextId(Own, Yours);
}
