/*
 * Shows the heroes of a player's teams, with one list box for each team. Show clears the lists and
 * asks for the line-up; when NGBTeamsCame fires, the heroes are copied, sorted into teams and
 * bound to the lists, whose cells _fill draws. The lists hold pointers into m_heroes, so that copy
 * has to outlive what they show.
 */
#include "Classes/UI/SeasonCities/NGBTeamInfoFrame.h"

#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_ListBox.h"

static std::string listOf(size_t team) {
    return FormatText("CanvasMain.Canvas%d.ListBoxTeam%d", {int(team) + 1, int(team) + 1});
}

void NGBTeamInfoFrame::_initUI() {
    for (size_t team = 0; team < Teams; ++team) {
        m_teams[team].Bind(this, listOf(team), &NGBTeamInfoFrame::_fill);
        m_teams[team].OnClick(this, &NGBTeamInfoFrame::_click);
    }
}

void NGBTeamInfoFrame::_initData() { Listen(NGBTeamsCame, &NGBTeamInfoFrame::_refreshListBoxTeams); }

void NGBTeamInfoFrame::Show(i64 user, const std::string& name) {
    m_user = user;
    Show(true);
    Text("CanvasMain.LabelName", std::string_view(name));
    for (auto& team : m_teams) {
        team.GetListBox()->setVisible(false);
        team.BindItemDatas({});
    }
    RequestNGBBattleLineInfo(user);
}

void NGBTeamInfoFrame::_refreshListBoxTeams() {
    constexpr size_t Cells = 6;
    const std::vector<MSG_BATTLE_HERO_INFO>* heroes = my<Player_NGB>()->GetVecNGBBattleLineInfo(m_user);
    if (!heroes) return;
    // Emptied before m_heroes is replaced, as the old items point into it.
    for (auto& team : m_teams) team.BindItemDatas({});
    m_heroes = *heroes;
    std::array<std::vector<const MSG_BATTLE_HERO_INFO*>, Teams> teams;
    // The team is in the second four bits of place: 0x23 gives team 2, which goes to index 1. Team
    // 0 and numbers above Teams are skipped.
    for (const MSG_BATTLE_HERO_INFO& hero : m_heroes)
        if (const size_t team = hero.place >> 4 & 15u; team >= 1 && team <= Teams) teams[team - 1].push_back(&hero);
    for (size_t team = 0; team < Teams; ++team) {
        // Adds null pointers up to six cells, for which _fill hides the head; a longer team isn't
        // cut.
        teams[team].resize(std::max(teams[team].size(), Cells));
        m_teams[team].GetListBox()->setVisible(true);
        m_teams[team].BindItemDatas(teams[team]);
    }
}

void NGBTeamInfoFrame::_fill(D_Canvas& cell, const MSG_BATTLE_HERO_INFO* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    Hero* shown = hero ? BattleHeroToHero(*hero) : nullptr;
    head->setVisible(shown);
    cell.SetTouchEnable(shown);
    if (!shown) return;
    head->SetHero(shown);
    head->ShowTalent(true);
    head->GetHeroData().hero = nullptr;  // the cell only draws the hero, who is deleted below
    // The pet goes first, because its pointer is read from the hero.
    GameObjectManager::m_pThis->DestoryObject(shown->pet);
    GameObjectManager::m_pThis->DestoryObject(shown);
}

void NGBTeamInfoFrame::_click(const MSG_BATTLE_HERO_INFO* hero) {
    if (hero) ChatHeroInfoFrame::m_pThis->Show(*hero);
}
