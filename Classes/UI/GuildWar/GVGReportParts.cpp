/*
 * Works out what a battle report means for the player and draws its heroes. TiredBy gives the loss
 * per hero, and ShowReportHero subtracts such a loss from the recorded strength before drawing.
 */
#include "Classes/UI/GuildWar/GVGReportParts.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_ProgressEx.h"

static StaticDB_GVG* tables() { return Player_GVG::m_pThis->GetDB(GVG_Present); }

bool HasWon(const GVGBattleReport& report) {
    return report.result == (report.hasDefended ? GVGResult_DefenderWon : GVGResult_AttackerWon);
}

int TiredBy(const GVGBattleReport& report, bool isDefender) {
    const GVGReportSide& side = isDefender ? report.defender : report.attacker;
    // Results beyond GVGResult_DefenderWon cost no strength, and an empty side would divide by
    // zero below.
    if (report.result > GVGResult_DefenderWon || !side.count) return 0;
    const bool won = isDefender == (report.result == GVGResult_DefenderWon);
    // The table's strength is shared among the side's heroes in whole numbers: 10 among 3 takes 3
    // from each.
    return (won ? tables()->GetHeroStrengthW(isDefender) : tables()->GetHeroStrengthL(isDefender)) / side.count;
}

std::string AgeOf(i32 seconds) {
    // An age of zero or less is shown as one second.
    return FormatText(GetTextInfo(Phrase::Ago), {FormateTimeTrim(std::max(seconds, 1), 1)});
}

void ShowReportHero(D_Canvas& cell, const GVGBattleReportHero& hero, int lost, const char* level) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(u16(hero.baseId));
    if (!info) return;
    // Strength stops at 0: 5 left with 8 lost gives 0, which greys the portrait.
    const int most = tables()->GetStrength(), left = std::max(hero.strength - lost, 0);
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(info);
    head->ShowCamp(true);
    head->SetLabelBottom(FormatText(level, {hero.level}).c_str());
    head->SetGray(!left);
    cell.Visible("ProgressHp");
    cell.Get<D_ProgressEx>("ProgressHp")->SetMaximum(most);
    cell.Get<D_ProgressEx>("ProgressHp")->SetContentValue(left);
    cell.Text("LabelName", "%d/%d", left, most);
}
