/*
 * Leafs through the pages: both buttons go through _setIndex, which shows the page whose tag
 * equals m_page.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardGuideFrame.h"

#include "uitoolkit/D_Canvas.h"

void HeroCardGuideFrame::_initUI() {
    if (GetControl("ButtonClose")) Click("ButtonClose", [this] { Close(false); });
    Click("Btn_1", [this] { _setIndex(m_page - 1); });
    Click("Btn_2", [this] { _setIndex(m_page + 1); });
}

void HeroCardGuideFrame::_initData() { _setIndex(1); }

void HeroCardGuideFrame::_setIndex(int page) {
    constexpr int Tips = 200192;  // plus the page
    const auto& pages = Get<D_Canvas>("#Item")->GetControls();
    // The inner max keeps the upper bound at 1 even without pages, since clamp needs bounds in
    // order.
    m_page = std::clamp(page, 1, std::max(int(pages.size()), 1));
    Visible({{"Btn_1", m_page > 1}, {"Btn_2", m_page < int(pages.size())}});
    for (const auto& each : pages) each->setVisible(each->getTag() == m_page);
    TextId("#Tip", Tips + m_page);
}
