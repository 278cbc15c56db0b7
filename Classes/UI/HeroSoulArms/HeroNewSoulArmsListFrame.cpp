/*
 * Lists the soul arms with their heroes and lets the player activate one or open its window.
 * _prepareDatas filters and ranks the ids, _fillCell draws a cell for an id, and
 * _onClickItemButton acts on it. The ranking and the button's label both come from _calcSortOrder,
 * so a new state has to be handled in both places. Nothing is cached about the player's soul arms
 * here; events and the return from the soul arm window refresh the list instead.
 */
#include "Classes/UI/HeroSoulArms/HeroNewSoulArmsListFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_SoulArmsCanvas.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroSoulArms/HeroNewSoulArmsListFilterFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"

static const HostPage s_page(Entrance_SoulArms, HeroNewSoulArmsListFrame::m_pThis);

// The awakened form of the hero to whom the soul arm belongs; null: unknown.
static const T_HeroInfo* heroOf(const SoulArmsBaseInfo& arms) {
    // The first entry of OpenNeed is the mark of the hero, the same value that ownHeroOf compares
    // with the player's heroes.
    return arms.OpenNeed.empty() ? nullptr : StaticDB::GetAwakeHeroInfo(arms.OpenNeed.front());
}

// The player's own awakened hero to whom the soul arm belongs; null: he has none.
static Hero* ownHeroOf(const SoulArmsBaseInfo& arms, const std::function<bool(const Hero&)>& suits = {}) {
    // Several heroes may share a mark, and the first that matches wins. A caller who needs a
    // particular one among them passes `suits`.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && hero->info->Awake && !arms.OpenNeed.empty() && hero->info->Mark == arms.OpenNeed.front() &&
            (!suits || suits(*hero)))
            return hero;
    return nullptr;
}

void HeroNewSoulArmsListFrame::_initListBox() {
    m_list.Bind(this, "CanvasMain.ListBoxHeroes", &HeroNewSoulArmsListFrame::_fillCell);
}

void HeroNewSoulArmsListFrame::_initData() {
    Listen(HeroEffectTold, [this](u16 effect) {
        if (effect == Effect_SoulArmsActivated) Refresh(true);
    });
    Listen({HeroAnswered, SessionResumed}, [this] { Refresh(true); });  // the answer may be lost
}

HeroNewListFilterFrame* HeroNewSoulArmsListFrame::_filterForm() const {
    return HeroNewSoulArmsListFilterFrame::m_pThis;
}

bool HeroNewSoulArmsListFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = HeroNewFilterListBaseFrame::RiseToTop(above, popped);
    // The player may have raised the soul arm in the window that has just closed, which changes
    // its state and so its place in the list.
    if (popped == HeroSoulArmsFrame::m_pThis) Refresh(true);
    return rises;
}

// ---- the list

HeroNewSoulArmsListFrame::State HeroNewSoulArmsListFrame::_calcSortOrder(const SoulArmsBaseInfo& arms) {
    const SoulArmsInfoNode* held = GetMainPlayer()->GetSoulArm(arms.ID);
    // This test comes first, so even a soul arm the player owns goes to the end of the list while
    // he has no awakened hero for it.
    if (!ownHeroOf(arms)) return State_NoHero;
    if (!held) return State_Activate;
    // Has to precede the breach test, which could also hold at the end of the first stage: until
    // `plus` is set, the soul arm needs to advance.
    if (held->level == Rules::LevelsOfASoulStage && !held->plus) return State_Advance;
    if (held->level == StaticDB::GetSoulArmsMaxLvl()) return State_Highest;
    // With stages of 20 levels and a breach number of 2, level 40 waits for a breach, while level
    // 39 can simply be raised.
    return held->level == Player_SoulArms::GetBreachNum(held) * Rules::LevelsOfASoulStage ? State_Breach : State_Level;
}

void HeroNewSoulArmsListFrame::_prepareDatas(std::vector<u32>& ids) {
    // The filter's site entry serves here as the switch for the player's own soul arms.
    constexpr E_HeroListFilter OwnAlone = Filter_Site;
    using Rank = std::tuple<State, u16, u16>;
    std::vector<Rank> ranks;
    for (const auto& [id, arms] : StaticDB::GetSoulArmsBaseInfos()) {
        const T_HeroInfo* hero = heroOf(arms);
        // Soul arms without a known hero must stay out, because _fillCell follows the pointer from
        // heroOf without a check.
        if (!hero || (_isFilterEnabled(OwnAlone) && !GetMainPlayer()->GetSoulArm(id))) continue;
        if (_matches(hero, {{Filter_Red, Filter_Purple}, FilterGroup_Camp}))
            ranks.emplace_back(_calcSortOrder(arms), arms.Order, id);
    }
    // Tuples compare from left to right: first the state, then the table's order, and the id where
    // both are equal.
    std::ranges::sort(ranks);
    for (const Rank& rank : ranks) ids.push_back(std::get<2>(rank));
}

void HeroNewSoulArmsListFrame::_fillCell(D_Canvas& cell, u32 id) {
    constexpr int Advance = 34546, Open = 59;
    const SoulArmsBaseInfo& arms = *StaticDB::GetSoulArmsBaseInfo(u16(id));
    const T_HeroInfo& hero = *heroOf(arms);
    const bool isPurple = hero.Quality == Quality_Purple;
    cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(&hero);
    cell.Get<D_SoulArmsCanvas>("SoulArmsCanvas")->SetSoulArms(&arms, true);
    cell.TextId("LabelHeroName", hero.NameID);
    cell.TextId("LabelName", arms.NameId);
    cell.Image("ImageFlag", isPurple ? "ui/res/HeroNew/hq_banner01.png" : "ui/res/HeroNew/hq_banner03.png");
    cell.Image("ImageBg", isPurple ? "ui/res/HeroNew/hq_banner02.png" : "ui/res/HeroNew/hq_banner04.png");

    const State state = _calcSortOrder(arms);
    const bool isOpen = state == State_Highest || state == State_Level;
    cell.TextId("ButtonSubmit.Label", isOpen                   ? Open
                                      : state == State_Advance ? Advance
                                      : state == State_Breach  ? Phrase::Breach
                                                               : Phrase::Activate);
    cell.Image("ButtonSubmit.Image", isOpen ? "ui/res/btn/btn_blue.png" : "ui/res/btn/btn_nor.png");
    // The button stays enabled even in a grey cell, so that a click can tell the player that he
    // lacks the hero.
    cell.Enable("ButtonSubmit", true);
    cell.Click("ButtonSubmit", [this, id] { _onClickItemButton(u16(id)); });
    cell.SetGray(state == State_NoHero);
}

void HeroNewSoulArmsListFrame::_onClickItemButton(u16 id) {
    constexpr int NoHero = 117753;
    const SoulArmsBaseInfo* arms = StaticDB::GetSoulArmsBaseInfo(id);
    if (!arms || Refuse(!Player_SoulArms::m_pThis->IsSoulArmsHallBuilding(), Phrase::NoArmoury)) return;
    if (Refuse(!ownHeroOf(*arms), NoHero)) return;
    // An activation only sends the request; the list changes when the effect or the hero's answer
    // arrives.
    if (!GetMainPlayer()->GetSoulArm(id)) return RequestActivateSoulArms(id);
    // The window shows the soul arm its hero carries, so it needs the hero who wears this one and
    // not just the first with the right mark.
    const auto carries = [id](const Hero& hero) { return hero.soulArms && hero.soulArms->id == id; };
    if (Hero* hero = ownHeroOf(*arms, carries)) HeroSoulArmsFrame::m_pThis->Show(hero, SoulArms_LevelTab, true);
}
