/*
 * Gives tabs their page numbers as tags, and later compares those tags with the open page to set
 * each tab's look.
 */
#include "Classes/UI/Relics/PageTabs.h"

#include "uitoolkit/D_Canvas.h"

void BindPageTabs(D_Paths& screen, const std::function<void(int page)>& open, std::span<const char* const> tabs,
                  int firstPage) {
    for (int page = firstPage; const char* tab : tabs) {
        if (D_Control* control = screen.GetControl(tab)) {
            control->setTag(page);
            screen.Click(tab, [open, page] { open(page); });
        }
        // Counts on even if a layout lacks the tab, so the others keep their pages.
        ++page;
    }
}

void MarkPageTab(D_Paths& screen, int page, const TabPictures& look, std::span<const char* const> tabs) {
    for (const char* path : tabs)
        if (D_Control* tab = screen.GetControl(path)) look(tab, tab->getTag() == page);
}
