/*
 * Gives the pages of the hero window their common course: opening a page and refreshing it both
 * end in the virtual _refresh, which each page fills for itself.
 */
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"

void HeroUpgradeBaseSubFrame::_beginUI() {
    BaseSubFrame::_beginUI();
    if (GetControl("#CanvasExp.ImageNumBg")) Visible("#CanvasExp.ImageNumBg", IsArial());
}

void HeroUpgradeBaseSubFrame::_beginData() {
    BaseSubFrame::_beginData();
    _refresh(false);
}

void HeroUpgradeBaseSubFrame::Refresh(bool keepOffset) {
    if (IsShow()) _refresh(keepOffset);
}

void HeroUpgradeBaseSubFrame::GetSortedHeroes(std::vector<Hero*>& heroes) { GetMainPlayer()->GetSortedHeroes(heroes); }

// Asks the window, not the page; a page without a parent counts as idle.
bool HeroUpgradeBaseSubFrame::_isBusy() const { return m_parent && m_parent->IsEffectPlaying(); }

void HeroUpgradeBaseSubFrame::_setBusy(bool busy) {
    if (m_parent) m_parent->SetEffectPlaying(busy);
}
