/*
 * Keeps the registry that leads from a tab to its page, and ties each page to its canvas in a host
 * window.
 */
#include "Classes/UI/Payment/GiftPage.h"

#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Canvas.h"

// The map is local to the function, so it exists before the first static For enters a page,
// whatever order the files' statics are built in.
std::map<int, GiftPage* (*)()>& GiftPage::All() {
    static std::map<int, GiftPage* (*)()> pages;
    return pages;
}

GiftPage& GiftPage::Of(int tab) {
    const auto own = All().find(tab);
    return *(own != All().end() ? own->second : All().at(IsDaily(tab) ? GiftTab_Daily : GiftTab_Any))();
}

D_Control* GiftPage::GetControl(std::string_view path) { return m_canvas ? m_canvas->GetControl(path) : nullptr; }

void GiftPage::Bind(BaseFrame& host, std::string_view content) {
    m_host = &host;
    const std::string usual = std::string(content) + "." + m_name, elsewhere = "#" + std::string(m_name);
    // The "#" path is taken only if the usual one is missing and this one exists.
    m_canvas = host.Get<D_Canvas>(!host.GetControl(usual) && host.GetControl(elsewhere) ? elsewhere : usual);
    if (m_canvas) Init();
}

void GiftPage::SetVisible(bool visible) {
    if (m_canvas) m_canvas->setVisible(visible);
}

// Bind sets m_host before m_canvas, so a canvas implies a host.
bool GiftPage::IsShown() const { return m_canvas && m_canvas->isVisible() && m_host->IsShow(); }
