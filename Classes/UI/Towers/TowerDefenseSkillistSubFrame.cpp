/*
 * Lists the battle effects and shows the chosen one in a scroll view with its icon, name,
 * description and the heroes tied to it. Opening the page binds the table and selects the first
 * entry, and each later click fills the same view again.
 */
#include "Classes/UI/Towers/TowerDefenseSkillistSubFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "uitoolkit/D_ScrollViewEx.h"

void TowerDefenseSkillistSubFrame::_initUI() {
    m_skills.Bind(this, "#ListBox", &TowerDefenseSkillistSubFrame::_fillCell);
    m_skills.OnClick(this, &TowerDefenseSkillistSubFrame::_clickCell);
}

void TowerDefenseSkillistSubFrame::_initData() { m_skills.BindAndSelect(StaticDB::PrepareTDSkillDatas(), 0); }

void TowerDefenseSkillistSubFrame::_fillCell(D_Canvas& cell, const T_TDEffectInfo* skill) {
    // An entry without a positive EffectMarkID keeps its cell but stays invisible; _clickCell
    // turns the same entries away.
    cell.setVisible(skill->EffectMarkID > 0);
    cell.Image("ImgSkillIcon", skill->Icon);
}

bool TowerDefenseSkillistSubFrame::_clickCell(D_Canvas&, const T_TDEffectInfo* skill) {
    if (skill->EffectMarkID <= 0) return false;
    PlayClickSound();
    auto* view = Get<D_ScrollViewEx>("#ScrollView");
    if (!view) return false;
    view->TextId("CanvasInfo.LabelName", skill->Name);
    view->Image("CanvasInfo.ImgSkillIcon", skill->Icon);
    view->TextId("LabelSkillDesc", skill->Describe);
    const std::vector<i32>& heroes = skill->AwakeHero;
    view->Visible({{"CanvasDesc", !heroes.empty()}, {"CanvasHeroList", !heroes.empty()}});
    view->ForEach("CanvasHeroList.ItemCanvas%d", 0, 3, [&](D_Canvas& cell, int i) {
        // There are four cells, so with two heroes cells 2 and 3 are hidden. An id without a hero
        // in the table hides its cell too.
        const T_TDHero* hero = i < int(heroes.size()) ? StaticDB::GetTDHeroDatas(heroes[size_t(i)]) : nullptr;
        cell.setVisible(hero);
        if (!hero) return;
        D_ItemNewCanvas& item = ItemIn(cell);
        item.SetHero(u16(hero->ModelID));
        item.SetTouchEnable(false);
    });
    CentreRow(view->Get<D_Canvas>("CanvasHeroList"), 0);
    // Comes last, since it measures the content that the lines above have filled, shown or hidden.
    ShowFromTop(*view);
    return true;
}
