#include "Classes/UI/Common/TabPictures.h"

#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void TabNames::operator()(D_Canvas& tab, bool isChosen) const {
    if (tab.GetControl("ImageNormal")) return;
    for (const char* name : {"Label", "Text", "TabLab"}) {
        auto* label = dynamic_cast<D_Label*>(tab.GetControl(name));
        if (!label) continue;
        if (hasFonts) label->SetBmpFont(isChosen ? "font_1.fnt" : "font_2.fnt");
        label->SetColor(isChosen ? chosen : other);
    }
}

void TabPictures::operator()(D_Control* tab, bool isChosen) const {
    auto* canvas = dynamic_cast<D_Canvas*>(tab);
    if (!canvas || canvas->GetControl("CanvasSelected")) return;
    if (D_Control* mark = canvas->GetControl("ImageSelected")) {
        mark->setVisible(isChosen);
        if (D_Control* normal = canvas->GetControl("ImageNormal")) normal->setVisible(!isChosen);
    } else if (canvas->GetControl(part)) {
        canvas->Image(part, isChosen ? chosen : other);
    }
    if (names) (*names)(*canvas, isChosen);
}

void MarkLineUp(D_Control* button, bool isChosen) {
    constexpr engine::Color Chosen{255, 255, 255}, Other{219, 215, 178};
    auto* canvas = dynamic_cast<D_Canvas*>(button);
    if (!canvas || !canvas->GetControl("LabelText")) return;
    canvas->Visible({{"ImgNormal", !isChosen}, {"ImgSelect", isChosen}});
    auto* label = canvas->Get<D_Label>("LabelText");
    label->SetColor(isChosen ? Chosen : Other);
    label->setScale(isChosen ? 1.1f : 1);
}
