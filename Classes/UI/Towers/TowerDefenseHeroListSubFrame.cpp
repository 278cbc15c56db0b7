/*
 * Shows the tower heroes as a list beside the details of the chosen one. A click stores the hero
 * in m_hero, and _showHero and _showLevel draw from it; the buttons open their windows for the
 * same hero. When TowerHeroesChanged arrives, the chosen cell and the details are drawn again. A
 * guide may point at the upgrade button, and is closed as soon as the player does something else.
 */
#include "Classes/UI/Towers/TowerDefenseHeroListSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Towers/TowerDefenseDetailsAdditionFrame.h"
#include "Classes/UI/Towers/TowerDefenseHeroUpgradeFrame.h"
#include "Classes/UI/Towers/TowerDefenseTalentTreeFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ScrollViewEx.h"

void TowerDefenseHeroListSubFrame::_initUI() {
    // Shared by the three buttons: each closes the guide first, and does nothing more while no
    // hero is chosen. show is copied into the handler, which outlives this function.
    const auto open = [this](const char* button, auto show) {
        Click(button, [this, show] {
            m_guide.Close();
            if (m_hero) show(m_hero->HeroID);
        });
    };
    open("#BtnUp", [](int hero) { TowerDefenseHeroUpgradeFrame::m_pThis->Show(hero); });
    open("#BtnTree", [this](int hero) { TowerDefenseTalentTreeFrame::m_pThis->Show(hero, m_heroes.GetItems()); });
    open("#CanvasInfo", [](int hero) { TowerDefenseDetailsAdditionFrame::m_pThis->Show(hero); });
    // The details stay hidden until the list is first built, so no unfilled panel appears.
    Visible({{"#ScrollView", false}, {"#GuideCanvas", false}});
    m_heroes.Bind(this, "#ListBox", &TowerDefenseHeroListSubFrame::_fillCell);
    m_heroes.OnClick(this, &TowerDefenseHeroListSubFrame::_clickCell);
}

void TowerDefenseHeroListSubFrame::_initData() {
    constexpr int Grow = 45512;
    Listen(TowerHeroesChanged, &TowerDefenseHeroListSubFrame::_refresh);
    // Forgets the choice from the last opening; selecting row 0 below sets it anew.
    m_hero = nullptr;
    m_heroes.GetListBox()->SetFirstBuildCallback([this](int) {
        m_heroes.GetListBox()->AdjustViewAtIndex(0);
        Visible("#ScrollView");
        // The guide needs a hero that the player owns and a tower level above 1.
        if (m_hero && IsTowerHeroOwn(*m_hero) && my<Player_TowerDefence>()->GetTDInfo().level > 1)
            m_guide.Point(*this, Get("#BtnUp"), Grow, &UserXmlStrData_TDGuide::nUpgradeGuide);
    });
    m_heroes.BindAndSelect(SortedTowerHeroes(), 0);
}

void TowerDefenseHeroListSubFrame::Close(bool animated) {
    m_guide.Close();
    BaseSubFrame::Close(animated);
}

void TowerDefenseHeroListSubFrame::_refresh() {
    // Only the highlighted cell is drawn again. The rows keep the order they got in _initData,
    // even if a change would now sort them differently.
    m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(m_heroes.GetHighlighted()));
    _showHero();
}

void TowerDefenseHeroListSubFrame::_fillCell(D_Canvas& cell, const T_TDHero* hero) {
    // Rows without a model stay in the list as invisible cells. _clickCell refuses the same rows,
    // so they can't be chosen.
    cell.setVisible(hero->ModelID > 0);
    const bool isOwn = IsTowerHeroOwn(*hero);
    ShowTowerHero(cell, *hero, {.hero = "CanvasHero"});
    cell.Text("LabelLv", isOwn ? FormatText("Lv%d", {GetTowerHeroLevel(*hero)}) : "");
    cell.Grey("CanvasHero", !isOwn);
    cell.Grey("ImageCamp", !isOwn);
}

bool TowerDefenseHeroListSubFrame::_clickCell(D_Canvas&, const T_TDHero* hero) {
    if (hero->ModelID <= 0) return false;
    PlayClickSound();
    m_guide.Close();
    m_hero = hero;
    _showHero();
    return true;
}

// ---- the chosen hero

void TowerDefenseHeroListSubFrame::_showHero() {
    constexpr int ByHero = 1, FromHero = 182021, FromLevel = 182022;
    auto* view = Get<D_ScrollViewEx>("#ScrollView");
    if (!m_hero || !view) return;
    // An owned hero shows his level and the two buttons. For any other, the source label tells how
    // to get him: through a certain hero, or at the level in Parma1.
    const bool isOwn = IsTowerHeroOwn(*m_hero);
    view->TextId("CanvasInfo.LabelName", m_hero->Name);
    ShowTowerHero(*view, *m_hero, {.hero = "CanvasInfo.ItemNewCanvas", .camp = "CanvasInfo.ImageCamp"});
    view->Visible("CanvasInfo.LabelLevel", isOwn);
    Visible({{"#BtnTree", isOwn}, {"#BtnUp", isOwn}});
    const T_HeroInfo* look = StaticDB::GetHeroInfo(u16(m_hero->ModelID));
    if (isOwn)
        Text("#LabelSource", "");
    else if (m_hero->UnlockType == ByHero)
        TextId("#LabelSource", FromHero, look ? GetTextInfo(look->NameID) : "");
    else
        TextId("#LabelSource", FromLevel, m_hero->Parma1);
    _showLevel(*view);
    view->TextId("LabelSkillDesc", m_hero->SkillDes);
    if (const T_TDEffectInfo* awakening = StaticDB::GetTDSkillDatas(m_hero->AwakeEffect, 1))
        view->Image("CanvasDesc.ImgSkillIcon", awakening->Icon);
    view->TextId("LabelAwakeDesc", m_hero->AwakeDes);
    // Comes last, when all texts are filled in.
    ShowFromTop(*view);
}

void TowerDefenseHeroListSubFrame::_showLevel(D_Canvas& info) {
    auto* bar = info.Get<D_ProgressEx>("CanvasInfo.LoadingBar");
    const MSG_GCS_HERO_DATA* own = my<Player_TowerDefence>()->GetTDHeroInfo(m_hero->HeroID);
    // A null passes down the chain: a hero who isn't owned has no level, and without a level there
    // is no next one.
    const T_TDHeroLevel* level = own ? StaticDB::GetTDHeroLvDatas(m_hero->LevelGroup, own->exp) : nullptr;
    const T_TDHeroLevel* next = level ? StaticDB::GetTDHeroNextLvDatas(m_hero->LevelGroup, level->Level + 1) : nullptr;
    if (level) info.Text("CanvasInfo.LabelLevel", "Lv %d", level->Level);
    if (!bar) return;
    // The bar counts within the current level. If the level starts at 100, the next at 250 and the
    // hero has 160, it shows 60 of 150. At the top level it is full with 100 of 100, and for a
    // hero who isn't owned it is empty.
    bar->SetMaximum(next ? next->Exp - level->Exp : 100);
    bar->SetContentValue(next ? own->exp - level->Exp : level ? 100 : 0);
}
