// Chooses the hero who fights the boss of the Red Challenge.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Campaign/RedChallengeFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Hero/FighterPowers.h"
#include "uitoolkit/D_ScrollViewEx.h"

#define TEAM "HeroTeamCanvs."

// The counts can be fixed texts, because _updateChosen shows exactly one of the two panels: 1/1
// with a hero, 0/1 without.
void RedChallengeFrame::_setText() {
    constexpr int Fighter = 44202;
    Text(TEAM "SelectHeroCanvs.CanvasTip.Label", "%s(1/1)", GetTextInfo(Fighter));
    Text(TEAM "SelectHeroCanvsEmpty.CanvasTip.Label", "%s(0/1)", GetTextInfo(Fighter));
}

std::vector<int> RedChallengeFrame::GetHeroes() const { return m_hero ? std::vector{m_hero} : std::vector<int>{}; }

// Uses the same _fillBoss as the main page, so both show the same health and skills. The choice in
// m_hero is kept when the list is bound again, and _fillHero marks it.
void RedChallengeFrame::_updateTeam() {
    _fillBoss(*Get<D_Canvas>(TEAM "BossCanvs"));
    Text(TEAM "CanvasVS.Label", "%d", Player_GameSystem::m_pThis->GetRC().state.level + 1);
    std::vector<Hero*> heroes;
    HeroFilterByPreference(heroes, Get<D_Canvas>("HeroTeamCanvs"), 0);
    m_heroes.BindItemDatas(std::move(heroes), true);
    _updateChosen();
}

void RedChallengeFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero);
    head->ShowCamp(true);
    head->ShowTalent(true);
    // Grey marks the chosen hero here, not one who is unavailable.
    head->SetGray(hero->id == m_hero);
}

// A second tap on a hero drops the choice.
void RedChallengeFrame::_choose(Hero* hero) {
    // With hero 7 chosen, a tap on 7 gives 0 and a tap on 9 gives 9, so there is never more than
    // one.
    m_hero = hero->id == m_hero ? 0 : hero->id;
    const std::vector<Hero*>& all = m_heroes.GetItems();
    // Refills the existing cells in place instead of binding the list again. An index without a
    // cell is skipped.
    for (int i = 0; i < int(all.size()); ++i)
        if (D_Canvas* cell = m_heroes.GetCellByIndex(i)) _fillHero(*cell, all[size_t(i)]);
    _updateChosen();
}

void RedChallengeFrame::_updateChosen() {
    Hero* hero = GetMainPlayer()->GetHeroById(m_hero);
    // The panels follow the hero that was found, not the id, so the code below has a valid
    // pointer. Without one, the hidden card keeps its old content.
    Visible({{TEAM "SelectHeroCanvs", hero}, {TEAM "SelectHeroCanvsEmpty", !hero}});
    if (!hero) return;
    RedChallenge::ShowFighter(*Get<D_Canvas>(TEAM "SelectHeroCanvs"), *hero->info, hero->level);
    _showSkills(*hero);
}

// The scroll view and the skill row are both optional in the layout: a failed cast gives null, and
// that part is left out.
void RedChallengeFrame::_showSkills(Hero& hero) {
    auto* card = Get<D_Canvas>(TEAM "SelectHeroCanvs");
    if (auto* view = dynamic_cast<D_ScrollViewEx*>(card->GetControl("ScrollView"))) view->ReflashView();  // to its top
    auto* row = dynamic_cast<D_Canvas*>(card->FindControl("CanvasSkills"));
    if (!row) return;
    row->setVisible(true);
    // Unlike the boss, a hero also shows his pet and his own skill.
    ShowPowers({.pet = row->Get<D_PetCanvas>("PetCanvas"),
                .skill = row->Get<D_TalentCanvas>("SkillCanvas.TalentCanvas"),
                .talent = row->Get<D_TalentCanvas>("TalentCanvs.TalentCanvas"),
                .soulArms = row->Get<D_TalentCanvas>("SoulArmsSkillCanvs.TalentCanvas"),
                .runes = {row->Get<D_ItemNewCanvas>("PosyCanvs.ItemNewCanvas"),
                          row->Get<D_ItemNewCanvas>("RunesCanvs.ItemNewCanvas")},
                .levelOnly = true},
               hero);
}

// ---- the battle

void RedChallengeFrame::_start() {
    constexpr int Complete = 115128;
    const Player_GameSystem* mode = Player_GameSystem::m_pThis;
    // Asked again although _challenge did so, because the mode can close while the player is
    // choosing. Attempts are not counted again here. The hero comes last, so a closed mode is
    // reported before a missing choice.
    if (Refuse(!mode->IsRCActive(), Phrase::NotOpenToYou) || Refuse(mode->IsRedChallengeComplete(), Complete) ||
        Refuse(!m_hero, CHeroTeamMgr::NobodyFights))
        return;
    my<Player_ModeBattles>()->AttackRedChallenge();
}
