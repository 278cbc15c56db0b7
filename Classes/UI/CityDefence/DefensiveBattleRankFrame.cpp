/*
 * Shows two rankings on two tabs: the players by furthest battle, loaded page by page, and the
 * fastest players of one chosen battle. The lists start empty, and opening a tab whose list is
 * empty asks for data or builds the list of battles. Answers come in through AppendRankItem, which
 * picks the list by the kind of ranking. The first page of the overall ranking also sets
 * m_furthest, and that decides which battles the second tab lets the player choose.
 */
#include "Classes/UI/CityDefence/DefensiveBattleRankFrame.h"

#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/CityDefence/DefenceTexts.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

void DefensiveBattleRankFrame::_initUI() {
    _bindTabClick("#CanvasTabs", &DefensiveBattleRankFrame::_changeTab);
    m_all.Bind(this, "#Canvas1.ListBoxRank", &DefensiveBattleRankFrame::_fillAll);
    m_all.OnAddIn([](int page) {
        // A negative page is dropped here, because the cast to u8 would turn -1 into page 255.
        if (page >= 0) RequestInstanceRank(Instance_All, 0, u8(page));
    });
    m_fastest.Bind(this, "#Canvas2.ListBoxRank", &DefensiveBattleRankFrame::_fillFastest);
    m_battles.Bind(this, "#Canvas2.ListBoxTab", &DefensiveBattleRankFrame::_fillBattle);
    m_battles.OnClick(this, &DefensiveBattleRankFrame::_chooseBattle);
}

void DefensiveBattleRankFrame::_initData() {
    m_furthest = m_battle = 0;
    // The lists must be empty before the tab is triggered: _changeTab asks for the overall ranking
    // only while m_all has no rows.
    _clear();
    Visible("#CanvasEmpty", false);
    _triggerTabClick("#CanvasTabs.Tab1");
}

void DefensiveBattleRankFrame::_doClose() {
    FormBase2::_doClose();
    _clear();
}

void DefensiveBattleRankFrame::_clear() {
    m_all.BindItemDatasOnAddIn({}, 0);
    m_fastest.BindItemDatas({});
    m_battles.BindItemDatas({});
}

void DefensiveBattleRankFrame::_changeTab(D_Control* tab) {
    // Tag 0 stands for the overall ranking.
    const bool isAll = !tab->getTag();
    // The battles are asked for only once, and the answer has hidden the list if nobody has won the chosen one.
    const bool isEmpty = !isAll && m_battles.Count() && !Get("#Canvas2.ListBoxRank")->isVisible();
    Visible({{"#Canvas1", isAll}, {"#Canvas2", !isAll}, {"#CanvasEmpty", isEmpty}});
    if (!isAll) return _listBattles();
    if (!m_all.Count()) RequestInstanceRank(Instance_All, 0, 0);
}

void DefensiveBattleRankFrame::AppendRankItem(const MSG_RESP_INSTANCE_RANK* page) {
    if (!IsShow() || (page->ranking != Instance_All && page->ranking != Instance_Battle)) return;
    // The overall ranking goes by its total, since a later page without rows does not mean that
    // nobody is ranked. A single battle has one page, so its row count is enough.
    const bool isAll = page->ranking == Instance_All, isEmpty = isAll ? !page->total : !page->count;
    Visible("#CanvasEmpty", isEmpty);
    Visible(isAll ? "#Canvas1.ListBoxRank" : "#Canvas2.ListBoxRank", !isEmpty);
    std::vector<Ranked> rows = RanksOf(*page);
    if (rows.empty()) return;
    if (!isAll) return m_fastest.BindItemDatas(rows);
    // The top row of page 0 holds the furthest battle won. The battle cells may have been drawn
    // with an older value, so they are filled again to move the locks.
    if (!page->page && m_furthest != rows[0].value) {
        m_furthest = rows[0].value;
        for (int i = 0; i < m_battles.Count(); ++i) m_battles.UpdateItemCell(m_battles.GetCellByIndex(i));
    }
    m_all.BindItemDatasOnAddIn(rows, page->page, page->total);
}

// ---- rows

static void fillRow(D_Canvas& row, const Ranked& entry, int index) {
    Tool_FillRankInfo(index + 1, row.Get<D_Image>("ImageRank"), row.Get<D_Label>("LabelRank"));
    auto* avatar = row.Get<D_AvatarCanvas>("AvatarCanvas");
    avatar->SetAvatar(entry.head);
    avatar->SetTouchUserId(entry.user);
    row.Text("LabelName", entry.name);
}

void DefensiveBattleRankFrame::_fillAll(D_Canvas& row, const Ranked& entry, int index) {
    fillRow(row, entry, index);
    // Here value is the battle and secondValue the time; in the ranking of one battle, value is
    // the time.
    row.Text("LabelLv", BattleName(entry.value));
    row.Text("LabelTime", BattleTime(u32(entry.secondValue)));
}

void DefensiveBattleRankFrame::_fillFastest(D_Canvas& row, const Ranked& entry, int index) {
    fillRow(row, entry, index);
    row.Text("LabelLv", BattleName(m_battle));
    row.Text("LabelTime", BattleTime(u32(entry.value), false));
}

// ---- battles

void DefensiveBattleRankFrame::_listBattles() {
    if (m_battles.Count()) return;
    std::vector<int> battles;
    for (int battle = 1; battle <= StaticDB::GetDefensiveBattleSettings().MaxBattleID; ++battle)
        battles.push_back(battle);
    // Battles count from 1 and list indexes from 0: progress 7 selects index 6, which holds battle
    // 7. Progress 0 is raised to index 0.
    const int own = std::max(Player_Defence::m_pThis->GetProgress() - 1, 0);
    m_battles.BindAndSelect(battles, own);
    m_battles.GetListBox()->AdjustViewAtIndex(own);
}

void DefensiveBattleRankFrame::_fillBattle(D_Canvas& cell, int battle) {
    const std::string name = BattleName(battle);
    for (const char* label : {"Label", "CanvasSelected.Label"}) cell.Text(label, name);
    cell.Visible("ImageLock", battle > m_furthest);
}

bool DefensiveBattleRankFrame::_chooseBattle(int battle) {
    if (battle > m_furthest) return false;
    // Kept because the rows of this ranking do not carry their battle; _fillFastest takes the name
    // from here.
    m_battle = battle;
    RequestInstanceRank(Instance_Battle, u16(battle), 0);
    return true;
}
