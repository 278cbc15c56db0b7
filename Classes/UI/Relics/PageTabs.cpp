#include "Classes/UI/Relics/PageTabs.h"

#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr std::array Tabs{"#PageCanvs1", "#PageCanvs2"};

void BindPageTabs(D_Paths& screen, const std::function<void(int page)>& open) {
    for (const char* tab : Tabs) screen.Click(tab, [open](D_Control* clicked) { open(clicked->getTag()); });
}

// Layouts show the choice by two pictures, or by one that changes together with the title's colour.
void MarkPageTab(D_Paths& screen, int page) {
    constexpr engine::Color Open{255, 251, 226}, Other{127, 87, 59};
    for (const char* path : Tabs) {
        auto* tab = dynamic_cast<D_Canvas*>(screen.GetControl(path));
        if (!tab) continue;
        const bool isOpen = tab->getTag() == page;
        tab->SetTouchEnable(!isOpen);
        if (tab->GetControl("ImageSelected")) {
            tab->Visible({{"ImageSelected", isOpen}, {"ImageNormal", !isOpen}});
            continue;
        }
        const char* ground = tab->GetControl("BK") ? "BK" : "ImgBkg";
        tab->Image(ground, isOpen ? "ui/res/btn/friend_sel.png" : "ui/res/btn/friend_nor.png");
        tab->Get<D_Label>("Text")->SetColor(isOpen ? Open : Other);
    }
}
