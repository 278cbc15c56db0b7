#include "Classes/UI/Relics/PageTabs.h"

#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void BindPageTabs(D_Paths& screen, const std::function<void(int page)>& open, std::span<const char* const> tabs,
                  int firstPage) {
    for (int page = firstPage; const char* tab : tabs) {
        if (D_Control* control = screen.GetControl(tab)) {
            control->setTag(page);
            screen.Click(tab, [open, page] { open(page); });
        }
        ++page;
    }
}

void MarkPageTab(D_Paths& screen, int page, const TabPictures& look, std::span<const char* const> tabs) {
    constexpr engine::Color Open{255, 251, 226}, Other{127, 87, 59};
    for (const char* path : tabs) {
        auto* tab = dynamic_cast<D_Canvas*>(screen.GetControl(path));
        if (!tab) continue;
        const bool isOpen = tab->getTag() == page;
        look(tab, isOpen);
        if (!tab->GetControl(look.part)) continue;  // its picture is dark for the open page only
        for (const char* title : {"Text", "Label"})
            if (auto* label = dynamic_cast<D_Label*>(tab->GetControl(title))) label->SetColor(isOpen ? Open : Other);
    }
}
