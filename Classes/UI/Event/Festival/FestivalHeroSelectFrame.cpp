/*
 * Lists the heroes given to Show, lets the player mark one of them at most, and hands the mark to
 * the festival frame when it is confirmed. Show stores the list and the mark before it opens the
 * frame, because _initData reads them. Closing in any other way reports nothing, so the earlier
 * choice stands.
 */
#include "Classes/UI/Event/Festival/FestivalHeroSelectFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"

void FestivalHeroSelectFrame::Show(std::vector<i32> heroes, int chosen, bool isStriped) {
    m_offered = std::move(heroes);
    m_hero = chosen;
    m_isStriped = isStriped;
    BaseFrame::Show();
}

void FestivalHeroSelectFrame::_initUI() {
    Click(
        "ShadeFrame", [this] { Close(false); }, Audio_None);
    Click("#ButtonClose", [this] { Close(false); });
    Click("PopFrame.SubMitCanvas", [this] {
        Close(false);
        // m_hero is read after Close, so closing must leave it untouched.
        FestivalFrame::m_pThis->SetHeroSelect(m_hero);
    });
    m_heroes.Bind(this, "PopFrame.HeroListBox", &FestivalHeroSelectFrame::_fillHero);
    m_heroes.GetListBox()->SetUseLazyMode(true);
}

void FestivalHeroSelectFrame::_setText() {
    TextId("PopFrame.SubMitCanvas.Label", 1);
    TextId("PopFrame.NullCanvs.Label", 2214);
}

void FestivalHeroSelectFrame::_initData() {
    const bool hasAny = !m_offered.empty();
    Visible({{"PopFrame.NullCanvs", !hasAny}, {"PopFrame.HeroListBox", hasAny}, {"PopFrame.SubMitCanvas", hasAny}});
    // The list gets a copy, as _setHeroId still searches m_offered.
    m_heroes.BindItemDatas(std::vector(m_offered));
    _setHeroId(m_hero);
}

static void showSkill(D_Canvas& cell, const char* place, const T_SkillInfo* skill) {
    cell.Visible(place, skill);
    if (!skill) return;
    cell.Image(std::string(place) + ".IconImg", "icon/skillnew/%s.png", skill->Icon.data());
    cell.Text(std::string(place) + ".SkillLvl", "Lv%d", int{skill->Lvl});
}

void FestivalHeroSelectFrame::_fillHero(D_Canvas& cell, i32 id, int place) {
    Hero* hero = GetMainPlayer()->GetHeroById(id);
    cell.setVisible(hero);
    if (!hero) return;
    cell.Get<D_HeroNewCanvas>("HeroCanvs")->SetHero(hero);
    // Rows count from 0 and the odd ones have a ground: with 2 cells in a row, places 2 and 3 have
    // it, places 0 and 1 do not.
    if (D_Control* ground = cell.GetControl("img"))
        ground->setVisible(!m_isStriped || place / m_heroes.GetListBox()->CellsPerRow() % 2);
    const bool fights = !hero->info->UnFight, hasTalent = StaticDB::GetTalentInfo(hero->talentId);
    showSkill(cell, "SkillInfoCanvs", fights ? StaticDB::GetSkillInfo(hero->GetSkillId()) : nullptr);
    showSkill(cell, "TalentCanvs", fights && hasTalent ? StaticDB::GetSkillInfo(hero->GetTalentSkillId()) : nullptr);
    cell.Visible("SelCanvas.check_s", id == m_hero);
    // A click on the marked hero takes the mark away.
    cell.Click("SelCanvas", [this, id] { _setHeroId(id == m_hero ? 0 : id); });
}

void FestivalHeroSelectFrame::_setHeroId(i32 id) {
    // An id that is not on offer becomes 0, which also disables the confirm button.
    m_hero = std::ranges::count(m_offered, id) ? id : 0;
    // A cell that is not there yet is skipped; _fillHero sets its mark when it is filled.
    for (int i = 0; i < m_heroes.Count(); ++i)
        if (D_Canvas* cell = m_heroes.GetCellByIndex(i))
            cell->Visible("SelCanvas.check_s", m_hero && m_heroes.GetItemCellData(i) == m_hero);
    Enable("PopFrame.SubMitCanvas", m_hero);
}
