/*
 * Lets the player pick one of his own heroes from a filtered list and lend him to the alliance.
 * The choice lives in m_chosen, which the marks in the list, the large head and the OK button
 * share. Once the Holy Fire data names a lent hero, he replaces the choice and further clicks are
 * refused. The OK button doesn't lend by itself but opens a confirmation.
 */
#include "Classes/UI/HolyFire/HolyFireNewHelpFightFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"

constexpr int IsLent = 36280;

static u32 lent() { return Player_HolyFire::m_pThis->GetInfo().lentHero; }

void HolyFireNewHelpFightFrame::_initUI() {
    Click("CanvasMain.CanvasInfo.ButtonOK", &HolyFireNewHelpFightFrame::_onClickButtonOK);
}

void HolyFireNewHelpFightFrame::_beginData() {
    // Set before the base class starts, so that cells filled from then on can mark a hero who is
    // already lent.
    m_chosen = lent();
    HeroNewFilterListFormBase::_beginData();
    _showChosen();
    Listen(HolyFireChanged, [this] {
        // A change that has nothing to do with lending must not wipe out the player's choice, so 0
        // is not taken over.
        if (lent()) m_chosen = lent();
        _showChosen();
        Refresh(true);
    });
}

void HolyFireNewHelpFightFrame::_initListBox() {
    m_list.OnClick(this, &HolyFireNewHelpFightFrame::_choose);
    m_list.Bind(this, "#ListBoxHeroes", &HolyFireNewHelpFightFrame::_fill);
}

void HolyFireNewHelpFightFrame::_prepareDatas(std::vector<u32>& ids) {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight && _matches(hero, {FilterGroup_Quality, FilterGroup_Camp}))
            heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    for (const Hero* hero : heroes) ids.push_back(u32(hero->id));
}

void HolyFireNewHelpFightFrame::_fill(D_Canvas& cell, u32 id) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(GetMainPlayer()->GetHeroById(int(id)));
    head->ShowTalent(true);
    if (D_Control* mark = cell.GetControl("CanvasSelected")) mark->setVisible(id == m_chosen);
}

bool HolyFireNewHelpFightFrame::_choose(u32 hero) {
    PlayClickSound();
    if (Refuse(lent(), IsLent)) return false;
    m_chosen = hero;
    _showChosen();
    Refresh(true);
    return false;
}

void HolyFireNewHelpFightFrame::_showChosen() {
    // The id may belong to nobody, or to a hero the player no longer has. The large head is hidden
    // in both cases.
    Hero* hero = m_chosen ? GetMainPlayer()->GetHeroById(int(m_chosen)) : nullptr;
    Visible("#HeroNewCanvas", hero);
    if (!hero) return;
    auto* head = Get<D_HeroNewCanvas>("#HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(true);
}

void HolyFireNewHelpFightFrame::_onClickButtonOK() {
    constexpr int NobodyChosen = 36292;
    const bool isListed = std::ranges::count(m_list.GetItems(), m_chosen);  // a filter may hide him
    // The message about a hero already lent takes precedence. With nobody chosen, 0 isn't in the
    // list and the second message appears.
    if (Refuse(lent(), IsLent) || Refuse(!isListed || !GetMainPlayer()->GetHeroById(int(m_chosen)), NobodyChosen))
        return;
    AlertPopFrame::m_pThis->Show(Pop_HelpFight, {int(m_chosen)}, this, {});
}
