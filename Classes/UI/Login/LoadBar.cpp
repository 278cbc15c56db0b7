/*
 * Draws loading progress on any screen with the LoadCanvs controls, by cropping the bar's picture.
 */
#include "Classes/UI/Login/LoadBar.h"

#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

void BlackenLoadLabels(BaseFrame& screen) {
    for (const char* label : {"TipLabel", "LoadPreLabel", "VersionLabel"})
        screen.Get<D_Label>(std::string("LoadCanvs.") + label)->SetColor({0, 0, 0});
}

void ShowLoadProgress(BaseFrame& screen, float part) {
    auto* bar = screen.GetRoot() ? screen.Get<D_Image>("LoadCanvs.LoadProImg") : nullptr;
    if (!bar) return;
    screen.Text("LoadCanvs.LoadPreLabel", "%d%%", int(part * 100));
    // At 0.455 the label reads 45%, as the fraction is cut off, and a bar 400 wide shows its left
    // 182.
    bar->SetImageRect({0, 0, part * float(bar->_width()), float(bar->_height())});
}
