#include "Classes/UI/Login/LoadBar.h"

#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Image.h"

void ShowLoadProgress(BaseFrame& screen, float part) {
    auto* bar = screen.GetRoot() ? screen.Get<D_Image>("LoadCanvs.LoadProImg") : nullptr;
    if (!bar) return;
    screen.Text("LoadCanvs.LoadPreLabel", "%d%%", int(part * 100));
    bar->SetImageRect({0, 0, part * float(bar->_width()), float(bar->_height())});
}
