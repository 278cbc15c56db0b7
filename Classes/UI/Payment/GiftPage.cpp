#include "Classes/UI/Payment/GiftPage.h"

#include "Classes/UI/Payment/GiftBagFrame.h"
#include "uitoolkit/D_Canvas.h"

std::map<int, GiftPage* (*)()>& GiftPage::All() {
    static std::map<int, GiftPage* (*)()> pages;
    return pages;
}

GiftPage& GiftPage::Of(int tab) {
    const auto found = All().find(tab);
    return *(found == All().end() ? All().at(GiftTab_Any) : found->second)();
}

D_Control* GiftPage::GetControl(std::string_view path) { return m_canvas ? m_canvas->GetControl(path) : nullptr; }

bool GiftPage::IsShown() const { return m_canvas && m_canvas->isVisible() && GiftBagFrame::m_pThis.Shown(); }
