/*
 * Lists the heroes offered for chips, each with its price, and starts an exchange. The lists of
 * ids come from the offer groups in the static data, filtered by quality and sorted; the base
 * class then has each cell filled from its id. A tap on a hero explains his first skill, a tap on
 * the button checks room and chips before the confirmation opens. When the chips change, the list
 * is filled anew at the same scroll offset, so that prices and count stay right.
 */
#include "Classes/UI/Hero/ChipExchangeListFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/AlertSimpleChipExchangeFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Hero/ChipExchangeListFilterFrame.h"
#include "Classes/UI/Hero/HeroCard.h"
#include "Classes/UI/Hero/HeroSkillInfoAlertFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

static const HostPage s_page(Manual_Chips, ChipExchangeListFrame::m_pThis);

void ChipExchangeListFrame::_initData() {
    Listen(HeroChipsChanged, [this] { Refresh(true); });
    StepManager::m_pThis->CheckGuideByFormShow(Guide_HeroClips);
}

void ChipExchangeListFrame::_initListBox() {
    m_list.Bind(this, "CanvasMain.ListBoxHeroes", &ChipExchangeListFrame::_fillHero);
}

void ChipExchangeListFrame::Refresh(bool keepOffset) {
    HeroNewFilterListBaseFrame::Refresh(keepOffset);
    // The base refreshes first; the count is written only while the form shows.
    if (IsShow()) Text("#LabelCount", "%d", GetMainPlayer()->GetHeroClip());
}

HeroNewListFilterFrame* ChipExchangeListFrame::_filterForm() const { return ChipExchangeListFilterFrame::m_pThis; }

// ---- the heroes

std::vector<const T_HeroInfo*> ChipExchangeListFrame::_offered(std::initializer_list<u8> kinds) {
    std::vector<const T_HeroInfo*> heroes;
    for (u8 kind : kinds) {
        const T_HeroClipExChangeInfo* group = StaticDB::GetHeroClipExChangeInfo(kind);
        // A group without data is skipped, so the remaining groups still appear.
        if (!group) continue;
        for (const auto& offer : group->offers) {
            const T_HeroInfo* hero = StaticDB::GetHeroInfo(offer.hero);
            if (hero && _matches(hero, {FilterGroup_Quality})) heroes.push_back(hero);
        }
    }
    // False sorts before true, so heroes with UnFight lead; then comes higher quality, then the
    // lower id. An UnFight hero of quality 3 thus stands before a fighter of quality 5.
    std::ranges::stable_sort(heroes, {},
                             [](auto* hero) { return std::tuple(!hero->UnFight, -int(hero->Quality), hero->Id); });
    return heroes;
}

void ChipExchangeListFrame::_prepareDatas(std::vector<u32>& ids) {
    // Group 10 is sorted on its own and stays ahead of the others, while groups 0, 1 and 2 are
    // merged into one order.
    for (const T_HeroInfo* hero : _offered({10})) ids.push_back(hero->Id);
    for (const T_HeroInfo* hero : _offered({0, 1, 2})) ids.push_back(hero->Id);
}

void ChipExchangeListFrame::_fillHero(D_Canvas& cell, u32 id) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(id));
    if (!hero) return;
    FillHeroCard(*cell.Get<D_Canvas>("CanvasBody"), *hero, GetHeroCardIcon(*hero));
    ShowPrice(cell, "ButtonExchange.Canvas.Label", StaticDB::GetHeroClipNum(u16(id)), GetMainPlayer()->GetHeroClip(),
              {{255, 38, 38}});
    CentreRow(cell.Get<D_Canvas>("ButtonExchange.Canvas"), 4);
    cell.Click("CanvasBody", [this, hero] { _explain(*hero); });
    cell.Visible("CanvasBody.ButtonHint");
    cell.Click("CanvasBody.ButtonHint", [this, hero] { _explain(*hero); });
    cell.Click("ButtonExchange", [this, id] { _exchange(u16(id)); });
}

void ChipExchangeListFrame::_explain(const T_HeroInfo& hero) {
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero.Skill1, 1);
    if (!skill) return;
    // Heroes with UnFight get a plain description, the others the skill form. A hero whose first
    // skill has no data at level 1 explains nothing.
    if (hero.UnFight)
        AlertSimpleDescFrame::m_pThis->Show(skill->NameId, int(skill->TextId));
    else
        HeroSkillInfoAlertFrame::m_pThis->ShowSkill(skill->Id, true);
}

// ---- the exchange

void ChipExchangeListFrame::_exchange(u16 hero) {
    constexpr u16 Chips = 5;
    constexpr int TooFew = 34204;
    CItemMgr* items = CItemMgr::m_pThis;
    // Both checks receive this form; which one is asked depends on g_ScreenMarks.heroMethod.
    const bool isFull =
        g_ScreenMarks.heroMethod ? items->CheckHeroPropsIsFull(hero, 1, this) : items->judgeHeroIsFull(1, this);
    const int price = int(StaticDB::GetHeroClipNum(hero));
    // A price of 0 means that there is nothing to buy.
    if (isFull || !price) return;
    if (int(GetMainPlayer()->GetHeroClip()) >= price) return AlertSimpleChipExchangeFrame::m_pThis->Show(hero, true);
    // Asks for the whole price, not the missing part: with 30 chips and a price of 50 it passes
    // 50. The short message appears if no supply alert could be shown.
    if (!Player_Res::AlertSupplyWithItem({{Chips, price}})) ShowMsg(TooFew);
}
