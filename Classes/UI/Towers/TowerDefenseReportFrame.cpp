/*
 * Presents the server's report of a finished battle, with outcome, rewards and the heroes'
 * experience, and then leads to the next level or another try. Show keeps the report in m_report,
 * from which _initData and _leave work. The fighters and their cards are read from the main
 * screen's battle panel, so they must be drawn before _leave calls LeaveBattle, which stops that
 * battle.
 */
#include "Classes/UI/Towers/TowerDefenseReportFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

static T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }

void TowerDefenseReportFrame::Show(const MSG_RESP_GCS_BATTLE_REPORT& report) {
    // A second report is ignored while one is open, so the first stays in m_report until the
    // player leaves.
    if (IsShow()) return;
    m_report = report;
    Show();
}

void TowerDefenseReportFrame::_initUI() {
    for (const char* button : {"#BtnClose", "#BtnClose2"}) Click(button, [this] { _leave(false); });
    Click("#BtnNext", [this] { _leave(true); });
    HideLeftovers({"#CanvasFirst"});
}

static bool isWon(const MSG_RESP_GCS_BATTLE_REPORT& report) { return report.result == 1; }

// A victory on the newest level opens the next one.
void TowerDefenseReportFrame::_initData() {
    constexpr int Level = 165017, Next = 44222, Again = 125623;
    const bool won = isWon(m_report);
    const int level = int(m_report.instance);
    // A defeat can always be tried again. A victory goes on only from the newest level, and only
    // if a next one exists: with info().level at 7, winning 7 leads to 8, while winning 3 offers
    // just the closing button.
    const bool goesOn = !won || (StaticDB::GetTDInstaceInfo(level + 1) && level >= info().level);
    // Must follow goesOn, which would otherwise compare 7 with 8 and come out false. Raising the
    // player's level here lets the main screen list the new level on return.
    if (won && level == info().level) ++info().level;
    Visible({{"#ImgLamp", won}, {"#BtnClose2", !goesOn}, {"#BtnList", goesOn}});
    Grey("#ImgSword", !won);
    Grey("#imgBg", !won);
    ShowOutcome(*this, "#%sResult", won);
    TextId("#BtnNext.Label", won ? Next : Again);
    Text("#LabelConsume", "x%d", StaticDB::GetTDSettings().Cost);
    TextId("#LabelLv", Level, level);
    _showHeroes();

    std::vector<T_ItemCustomData> rewards;
    if (m_report.exp) rewards.push_back({.id = 1, .count = m_report.exp, .kind = ItemCell_TDExp});
    for (const TypeResInfoBig reward : m_report.rewards1())
        rewards.push_back(D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(reward));
    for (const TypeResInfoBig reward : m_report.rewards2())
        rewards.push_back(D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(reward));
    auto* list = Get<D_ListBox>("#CanvasReward.ListRewards");
    list->Build(int(rewards.size()));
    for (int i = 0; i < int(rewards.size()); ++i) {
        auto* cell = list->Data(i)->Get<D_ItemNewCanvas>("CanvasCell");
        rewards[size_t(i)].ownedCount = -1;  // hides the player's own amount, which only prices show
        cell->SetMatchItem(rewards[size_t(i)]);
        cell->SetClickEnabled(true);
    }
}

void TowerDefenseReportFrame::_showHeroes() {
    constexpr int Slots = 6, Full = 100;
    const TowerBattlePanel& battle = TowerDefenseMainFrame::m_pThis->battle;
    const std::vector<TowerBattlePanel::Fighter>& fighters = battle.GetFighters();
    ForEach("#CanvasHero%d", 0, Slots - 1, [&](D_Canvas& cell, int place) {
        // With fewer than six fighters the remaining places have none, and their cells are hidden.
        const auto* fighter = place < int(fighters.size()) ? &fighters[size_t(place)] : nullptr;
        const T_TDHero* hero = fighter ? StaticDB::GetTDHeroDatas(fighter->hero) : nullptr;
        cell.setVisible(hero);
        if (!hero) return;
        const KqEffectCard stars = GetTowerStars(battle.GetCards(), fighter->hero);
        ShowTowerHero(cell, *hero);
        cell.Get<D_ItemNewCanvas>("HeroNode")->SetHero(u16(GetTowerModel(*hero, stars, true)));
        ShowTowerStars(cell, "StarList.a%d", 1, stars);

        const MSG_GCS_HERO_DATA* own = my<Player_TowerDefence>()->GetTDHeroInfo(fighter->hero);
        // A hero without an entry of his own counts from 0. Level and bar are drawn from the sum
        // with this battle's gain.
        const int exp = (own ? own->exp : 0) + m_report.heroExp;
        const T_TDHeroLevel* level = StaticDB::GetTDHeroLvDatas(hero->LevelGroup, exp);
        const T_TDHeroLevel* next =
            level ? StaticDB::GetTDHeroNextLvDatas(hero->LevelGroup, level->Level + 1) : nullptr;
        cell.Text("LabelLavel", "Lv %d", level ? level->Level : 1);
        cell.Visible("LabelAdd", next);
        cell.Text("LabelAdd", "+%d", m_report.heroExp);
        auto* bar = cell.Get<D_ProgressEx>("ProgressExe");
        // The bar measures progress within the level: if it starts at 100, the next at 250 and the
        // hero has 160, it shows 60 of 150. At the last level there is no next row, so it shows
        // 100 of 100.
        bar->SetMaximum(next ? next->Exp - level->Exp : Full);
        bar->SetContentValue(next ? exp - level->Exp : Full);
    });
}

// goesOn: opens the line-up for the next level, or after a defeat for this one
void TowerDefenseReportFrame::_leave(bool goesOn) {
    // The victory adds 1 as a number: after level 7 this is 8 when won, and 7 when lost.
    const int next = int(m_report.instance) + isWon(m_report);
    Close(false);
    TowerDefenseMainFrame* screen = TowerDefenseMainFrame::m_pThis;
    // Returns to the main page first, which resets the chosen level, so OpenFormation has to come
    // after it. With too little strength the player stays on the main page.
    screen->LeaveBattle();
    if (goesOn && !Refuse(info().strength < StaticDB::GetTDSettings().Cost, Phrase::TooLittleLeft))
        screen->OpenFormation(next);
}
