/*
 * Shows the monsters of one team on the Sand Table and starts the attack on them. ShowTeam stores
 * the team's number before it opens the window, because filling the window looks up the monsters
 * and the price by it. The attack first needs a team of heroes and then enough SP, and it leads
 * either to the battle or to the purchase of SP.
 */
#include "Classes/UI/SandTable/SandTableMonsterFrame.h"

#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Hero/HeroFigure.h"
#include "map/INode.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void SandTableMonsterFrame::ShowTeam(int team) {
    m_team = team;
    FormBase::Show(true);
}

void SandTableMonsterFrame::TeamGone(int team) {
    if (team == m_team) Close(true);
}

void SandTableMonsterFrame::_initUI() {
    Click("BtnCanvas.BtnAttack", &SandTableMonsterFrame::_attack);
    Click("BtnCanvas.BtnCancel", [this] { Close(false); });
    HideLeftovers({"HeroTeamCanvas.Bkg"});
    Get("HeroTeamCanvas")->setScale(1.3f);
    ForEach("HeroTeamCanvas.CellCanvas.Cell%d", 0, 8, [](D_Canvas& cell, int) {
        cell.HideLeftovers({"SelectImg", "TouchArea.ImgBack", "TouchArea.Label"});
        if (D_Control* area = cell.GetControl("TouchArea")) area->SetTouchEnable(false);
    });
}

// The label hangs on the figure and would be scaled along with it, so the scales of the place and
// of the figure's parent are divided out again. At a place scale of 0.5 and a parent scale of 1, a
// place 200 wide gives a label 100 wide, enlarged twice. The figure must have its parent by now.
static void showLevel(const D_Control& place, INode& figure, int level) {
    const float scale = place.getScaleX();  // that of the figure alone
    auto* label = engine::autorelease(new D_Label(int(float(place._width()) * scale), 55));
    label->SetBmpFont("font_1.fnt", false);
    label->SetFontSize(30);
    label->SetColor({254, 246, 182});
    label->SetText(FormatText("Lv %d", {level}));
    figure.AddTip(label);
    label->setScale(label->getScale() / scale / figure.getParent()->getScale());
}

void SandTableMonsterFrame::_setText() {
    TextId("BtnCanvas.BtnCancel.Label", 67);
    TextId("BtnCanvas.BtnAttack.Label", 1207);
}

void SandTableMonsterFrame::_initData() {
    StaticDB_ST::MonsterTeam monsters;
    StaticDB_ST::GetSTMonsterTeam(m_team, monsters);
    ForEach("HeroTeamCanvas.CellCanvas.Cell%d", 0, 8, [&](D_Canvas& cell, int n) {
        const ST_MONSTER& monster = monsters[size_t(n)];
        D_Control* place = cell.Get("ImgHero");
        place->setTag(0);  // made anew, with its level
        INode* figure = ShowHeroFigure(place, u16(monster.id), 0);
        place->setVisible(figure);
        if (figure) showLevel(*place, *figure, monster.level);
    });
    const int cost = StaticDB_ST::GetKillSTMosterSPCost(m_team);
    Price("BtnCanvas.BtnAttack.CostCanvas.NumLabel", cost, GetPuzzlePlayer()->GetSP());
}

void SandTableMonsterFrame::_attack() {
    if (Refuse(!CHeroTeamMgr::m_pThis->GetEnableHeroTeamId(), CHeroTeamMgr::NobodyFights)) return;
    // Having exactly the cost is enough: at a cost of 10, 10 SP attack and 9 lead to the purchase.
    const bool isTired = GetPuzzlePlayer()->GetSP() < StaticDB_ST::GetKillSTMosterSPCost(m_team);
    Close(!isTired);
    if (isTired) return GetPuzzlePlayer()->BuySp();
    my<Player_ModeBattles>()->AttackSandTableMonster(CHeroTeamMgr::m_pThis->GetEnableHeroTeamId());
}
