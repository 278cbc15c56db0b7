/*
 * Switches the look of tabs and line-up buttons between chosen and not chosen. Tabs change by
 * visibility, picture, colour and font, while the line-up's label also moves and grows, for which
 * it remembers its original place and size.
 */
#include "Classes/UI/Common/TabPictures.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/ReadingSide.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void TabNames::operator()(D_Canvas& tab, bool isChosen) const {
    for (const char* name : {"Label", "Text", "TabLab"}) {
        auto* label = dynamic_cast<D_Label*>(tab.GetControl(name));
        if (!label) continue;
        if (hasFonts) label->SetBmpFont(isChosen ? "font_1.fnt" : "font_2.fnt");
        label->SetColor(isChosen ? chosen : other);
    }
}

void TabPictures::operator()(D_Control* tab, bool isChosen) const {
    auto* canvas = dynamic_cast<D_Canvas*>(tab);
    // Tabs with a "CanvasSelected" are left as they are, names included.
    if (!canvas || canvas->GetControl("CanvasSelected")) return;
    if (D_Control* mark = canvas->GetControl("ImageSelected")) {
        mark->setVisible(isChosen);
        if (D_Control* normal = canvas->GetControl("ImageNormal")) normal->setVisible(!isChosen);
    } else if (canvas->GetControl(part)) {
        // The picture is swapped only in tabs without an "ImageSelected".
        canvas->Image(part, isChosen ? chosen : other);
    }
    if (names) (*names)(*canvas, isChosen);
}

void MarkLineUp(D_Control* button, bool isChosen) {
    constexpr engine::Color Chosen{255, 255, 255}, Other{219, 215, 178};
    constexpr int Aside = 18;
    constexpr float Larger = 1.1f;
    struct Home {  // of the label, by the layout
        ReadingSide side;
        float x = 0, size = 0;
    };
    auto* canvas = dynamic_cast<D_Canvas*>(button);
    if (!canvas || !canvas->GetControl("LabelText")) return;
    canvas->Visible({{"ImgNormal", !isChosen}, {"ImgSelect", isChosen}});
    auto* label = canvas->Get<D_Label>("LabelText");
    if (!label->GetData<Home>()) label->SetData(Home());
    Home& home = *label->GetData<Home>();
    // Offset and growth are reckoned from these stored values. Reckoned from the label's present
    // ones, they would add up with each call: size 20 would become 22, then 24.2, and never return
    // to 20.
    if (home.side.IsNew()) home.x = label->getPositionX(), home.size = label->GetFontSize();
    label->setPositionX(home.x + (isChosen ? float(GetFixedPos(IsArial() ? -Aside : Aside)) : 0));
    label->SetFontSize(home.size * (isChosen ? Larger : 1));
    label->SetColor(isChosen ? Chosen : Other);
}
