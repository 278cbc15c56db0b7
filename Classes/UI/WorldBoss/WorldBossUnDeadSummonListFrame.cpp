/*
 * Shows the ids from the boss info in four list boxes, of which one is visible at a time. A click
 * on a tab passes the tab's tag to _setListType, which picks the ids and the box and binds them.
 * The box then fills its cells through the method that _initUI gave it, and a click on an entry
 * goes to _openCodex. m_type is shared state: _fillRune and _openCodex read it, so it has to be
 * set before a list is bound.
 */
#include "Classes/UI/WorldBoss/WorldBossUnDeadSummonListFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Common/Tabs.h"

constexpr const char* Boxes[] = {"#ListReward", "#ListReward1", "#ListReward2", "#ListReward3"};

void WorldBossUnDeadSummonListFrame::_initUI() {
    using This = WorldBossUnDeadSummonListFrame;
    // In the order of Boxes, because the loop below pairs the two by index.
    constexpr void (This::*Fill[])(D_Canvas&, u16) = {&This::_fillHero, &This::_fillTalent, &This::_fillRune,
                                                      &This::_fillSoulArms};
    _bindTabClick("#TabList", [this](D_Control* tab) { _setListType(tab->getTag()); });
    for (size_t i = 0; i < m_lists.size(); ++i) {
        m_lists[i].Bind(this, Boxes[i], Fill[i]);
        m_lists[i].OnClick(this, &This::_openCodex);
    }
}

void WorldBossUnDeadSummonListFrame::_initData() {
    auto* tabs = Get<D_Canvas>("#TabList");
    _doActionAsTabUI(tabs, TabAt(tabs, 0), true, {});
    _setListType(List_Heroes);
}

void WorldBossUnDeadSummonListFrame::_setListType(int type) {
    const MSG_RESP_WORLDBOSS_INFO& info = WorldBossMgr::m_pThis->GetInfo();
    // In the order of E_List, since the type is the index.
    const std::array<u16, 8> all[] = {info.summonHeroIds, info.summonTalentIds, info.summonRune1Ids,
                                      info.summonRune2Ids, info.summonSoulArmsSkillIds};
    // Both rune types lead to box 2, so List_SoulArms, which is 4, lands in box 3.
    constexpr int BoxOf[] = {0, 1, 2, 2, 3};
    // The type comes from a tab's tag and would otherwise index past the end of both arrays.
    if (type < List_Heroes || type > List_SoulArms) return;
    m_type = type;
    const int box = BoxOf[type];
    for (int i = 0; i < int(std::size(Boxes)); ++i) Visible(Boxes[i], i == box);
    std::vector<u16> ids(all[type].begin(), all[type].end());
    // Runes keep their zeros, which _fillRune draws as unknown runes. The other lists drop them.
    // Heroes and soul arms without a table entry go too, because _openCodex and _fillSoulArms use
    // the entry without a check.
    if (box != 2)
        std::erase_if(ids, [&](u16 id) {
            return !id || (type == List_Heroes && !StaticDB::GetHeroInfo(id)) ||
                   (type == List_SoulArms && !StaticDB::GetSoulArmsSkillInfo(id));
        });
    m_lists[size_t(box)].BindAndSelect(std::move(ids), -1);
}

void WorldBossUnDeadSummonListFrame::_fillHero(D_Canvas& cell, u16 hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(StaticDB::GetHeroInfo(hero));
    head->ShowSkill(true);
    head->ShowCamp2(true);
    head->SetLabelBottom(nullptr);
    head->ShowFateLevel(-1);
}

void WorldBossUnDeadSummonListFrame::_fillTalent(D_Canvas& cell, u16 talent) {
    auto* canvas = cell.Get<D_TalentCanvas>("TalentCanvas");
    canvas->SetTalent(talent, false);
    canvas->ShowTalentLevel(false);
}

void WorldBossUnDeadSummonListFrame::_fillRune(D_Canvas& cell, u16 rune) {
    auto* canvas = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    // 1 for the second list of runes, 0 for the first; the shared box can't tell them apart.
    const int type = m_type == List_MoreRunes;
    rune ? canvas->SetRune(rune, type) : canvas->SetUnknowRune(type, -1);
    canvas->ShowRuneLevel(false);
    canvas->SetClickEnabled(false);
}

void WorldBossUnDeadSummonListFrame::_fillSoulArms(D_Canvas& cell, u16 skill) {
    cell.Image("ImageIcon", StaticDB::GetSoulArmsSkillInfo(skill)->ImageNew);
}

void WorldBossUnDeadSummonListFrame::_openCodex(u16 id) {
    // Indexed by m_type, so the order has to follow E_List. The two rune lists open the same page
    // and differ only in the option, 2 or 3.
    constexpr std::pair<int, int> Pages[] = {{Manual_Heroes, -1},
                                             {Manual_TalentRunes, -1},
                                             {Manual_TalentRunes, 2},
                                             {Manual_TalentRunes, 3},
                                             {Manual_SoulArms, -1}};
    const auto [tab, option] = Pages[m_type];
    // The codex gets a hero's Mark instead of his id; the other lists pass the id itself.
    const int entry = m_type == List_Heroes ? int(StaticDB::GetHeroInfo(id)->Mark) : int(id);
    ManualFrane::m_pThis->Show(tab, entry, true, option);
}
