#include "Classes/UI/Relics/PageTabs.h"

#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void BindPageTabs(D_Paths& screen, const std::function<void(int page)>& open, std::span<const char* const> tabs) {
    for (const char* tab : tabs)
        if (screen.GetControl(tab)) screen.Click(tab, [open](D_Control* clicked) { open(clicked->getTag()); });
}

// Layouts show the choice by two pictures, or by one that changes together with the title's colour.
void MarkPageTab(D_Paths& screen, int page, std::span<const char* const> tabs) {
    constexpr engine::Color Open{255, 251, 226}, Other{127, 87, 59};
    for (const char* path : tabs) {
        auto* tab = dynamic_cast<D_Canvas*>(screen.GetControl(path));
        if (!tab) continue;
        const bool isOpen = tab->getTag() == page;
        if (tab->GetControl("ImageSelected")) tab->Visible({{"ImageSelected", isOpen}, {"ImageNormal", !isOpen}});
        for (const char* ground : {"BK", "ImgBkg", "Img"})
            if (tab->GetControl(ground)) {
                tab->Image(ground, isOpen ? "ui/res/btn/friend_sel.png" : "ui/res/btn/friend_nor.png");
                for (const char* title : {"Text", "Label"})
                    if (auto* label = dynamic_cast<D_Label*>(tab->GetControl(title)))
                        label->SetColor(isOpen ? Open : Other);
            }
    }
}
