#include "Classes/UI/SandTable/SandTableMonsterFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Hero/TeamFirst.h"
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
    });
}

// Below his feet
static void showLevel(D_Control& place, int level) {
    const float scale = place.getScaleX();  // that of the figure alone
    auto* label = engine::autorelease(new D_Label(int(float(place._width()) * scale), 55));
    label->SetBmpFont("font_1.fnt", false);
    label->SetFontSize(30);
    label->SetColor({254, 246, 182});
    label->SetText(FormatText("Lv %d", {level}));
    label->setIgnoreAnchor(false);
    label->setAnchor({0.5f, 0});
    label->setPosition(place._width() / 2, 0);
    label->setScale(1 / scale);
    place.addChild(label, -1);
}

void SandTableMonsterFrame::_setText() {
    SetTitle(GetTextInfo(16));
    TextId("BtnCanvas.BtnCancel.Label", 67);
    TextId("BtnCanvas.BtnAttack.Label", 1207);
}

void SandTableMonsterFrame::_initData() {
    constexpr float Size = 0.55f;
    StaticDB_ST::MonsterTeam monsters;
    StaticDB_ST::GetSTMonsterTeam(m_team, monsters);
    ForEach("HeroTeamCanvas.CellCanvas.Cell%d", 0, 8, [&](D_Canvas& cell, int n) {
        const ST_MONSTER& monster = monsters[size_t(n)];
        D_Control* place = cell.Get("ImgHero");
        place->setVisible(monster.id);
        INode* figure = monster.id ? ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(monster.id, false) : nullptr;
        if (!figure) return;
        ActionPlayer::GetInstance()->PlayAction(figure, Action_Stand, Dir_Down, 0, true);
        figure->PlayWithoutMap();
        ShowNode(place, figure, Size);
        showLevel(*place, monster.level);
    });
    const int cost = StaticDB_ST::GetKillSTMosterSPCost(m_team);
    Price("BtnCanvas.BtnAttack.CostCanvas.NumLabel", cost, GetPuzzlePlayer()->GetSP());
}

void SandTableMonsterFrame::_attack() {
    if (HomeTeamFirst([] { SandTableMonsterFrame::m_pThis->_attack(); })) return;
    const bool isTired = GetPuzzlePlayer()->GetSP() < StaticDB_ST::GetKillSTMosterSPCost(m_team);
    Close(false);
    if (isTired) return GetPuzzlePlayer()->BuySp();
    my<Player_ModeBattles>()->AttackSandTableMonster(CHeroTeamMgr::m_pThis->GetEnableHeroTeamId());
}
