/*
 * Passes on the hero shown by HeroMainFrame, and fills the page as soon as its data begins.
 */
#include "Classes/UI/Hero/HeroPage.h"

#include "Classes/UI/Hero/HeroMainFrame.h"

Hero* HeroPage::GetHero() const { return HeroMainFrame::m_pThis->GetHero(); }
const T_HeroInfo* HeroPage::GetHeroInfo() const { return HeroMainFrame::m_pThis->GetHeroInfo(); }

void HeroPage::_beginData() {
    BaseSubFrame::_beginData();
    Refresh(false);
}
