/*
 * Shows the story of one hero beside his panel, with arrows to the neighbouring heroes and a way
 * back to his skill page in CD_HeroFrame. Show keeps the hero's id, and _initData looks him up by
 * it at each filling.
 */
#include "Classes/UI/AllianceCity/CD_HeroBiographyFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CityHeroPanel.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Panel = "MainCanvs.LeftCanvs";

void CD_HeroBiographyFrame::Show(Hero* hero) {
    if (!hero) return;
    m_hero = hero->id;
    // When already open, as after an arrow, the frame is only filled again.
    IsShow() ? _fillAnew() : FormBase::Show(true);
}

void CD_HeroBiographyFrame::_initUI() {
    Click("BackImg", [this] {
        Close(false);
        CD_HeroFrame::m_pThis->ShowHeroInfo(u16(m_hero), CDHERO_INFO_SKILL);
    });
    Click(std::string(Panel) + ".NextImg", [this] { _step(1); });
    Click(std::string(Panel) + ".PreImg", [this] { _step(-1); });
}

void CD_HeroBiographyFrame::_setText() { TextId("TitleLabel", 34687); }

void CD_HeroBiographyFrame::_initData() {
    Hero* hero = GetConsortiaPlayer()->GetHeroById(m_hero);
    // The hero may have gone since Show, as only his id was kept.
    if (!hero || !hero->info) return;
    auto& panel = *Get<D_Canvas>(Panel);
    CityHeroPanel::Show(panel, hero);
    CityHeroPanel::ShowArrows(panel, CityHeroPanel::List(), hero);
    const T_GuildHeroManualInfo* story = StaticDB_Consortia::GetHeroManualInfo(hero->baseId);
    if (story) ScrollText("MainCanvs.BiographyCanvs.CommentLabel", GetTextInfo(int(story->Text)));
}

void CD_HeroBiographyFrame::_doClose() {
    CityHeroPanel::Stop(*Get<D_Canvas>(Panel));
    FormBase::_doClose();
}

void CD_HeroBiographyFrame::_step(int by) {
    const Hero* hero = GetConsortiaPlayer()->GetHeroById(m_hero);
    // Goes by the present order of the list. Without a neighbour, Show gets null and the page
    // stays.
    Show(CityHeroPanel::Neighbour(CityHeroPanel::List(), hero, by));
}
