/*
 * Shows how a battle ended, either from a message or from a guild war report. Show copies the
 * message into m_result, while ShowGVGReport leaves the data in GVGReport::Shown(). Both set
 * m_mode before opening, and it decides who won, how the lists are filled, whether rewards appear
 * and what leaving does. _initData fills both lists before it checks them for being empty, and
 * plays the ending last.
 */
#include "Classes/UI/SandTable/LDBattleReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Curtain = "WinEffectCanvas", *Resources = "RewardCanvas.ResourceCanvas",
                     *Left = "CanvasLeft.ListBoxBattle", *Right = "CanvasRight.ListBoxBattle";

void LDBattleReportFrame::Show(const MSG_RESP_LOST_DREAM_BATTLE_RESULT& result) {
    m_result = result;
    m_mode = Mode_LostDream;
    FormBase::Show(true);
}

void LDBattleReportFrame::ShowGVGReport() {
    m_mode = Mode_GuildWar;
    FormBase::Show(true);
}

void LDBattleReportFrame::_initUI() { Click("ExitBtn", &LDBattleReportFrame::_leave); }

void LDBattleReportFrame::_setText() {
    TextId("CanvasLeft.LabelTitle", 1505);
    TextId("CanvasRight.LabelTitle", 1506);
    TextId("RewardCanvas.LegacyCanvas.LabelTitle", 1802);
}

void LDBattleReportFrame::_initData() {
    constexpr int Victory = 71;
    // The two sources say the opposite: one marks a defeat, the other a victory. In a message any
    // value but 1 counts as lost.
    const bool hasWon = m_mode == Mode_GuildWar ? !GVGReport::Shown().isLost : m_result.won == 1;
    Visible({{"CanvasContent", false},
             {Resources, false},
             {"RewardCanvas.LegacyCanvas", false},
             {"ExitBtn", true},
             {Curtain, true}});
    // Sets the plain text first, and _showRewards replaces it after a victory in the lost dream.
    _setExitButton(Exit_Leave);
    _updateBattleHero();
    for (const char* side : {"CanvasLeft", "CanvasRight"})
        if (D_Control* none = GetControl(std::string(side) + ".LabelNone"))
            none->setVisible(!Get<D_ListBox>(std::string(side) + ".ListBoxBattle")->Count());
    if (hasWon && m_mode == Mode_LostDream) _showRewards();
    BattleScreen::PlayEnding(*Get(Curtain), hasWon, Victory);
}

void LDBattleReportFrame::_setExitButton(E_ExitButton kind) {
    // Indexed by E_ExitButton, so Exit_Rewards takes 40098 and a further kind needs a further
    // entry.
    constexpr int Texts[] = {67, 40098, 1};
    TextId("ExitBtn.Label", Texts[kind]);
}

void LDBattleReportFrame::_showRewards() {
    // Kinds and amounts share their index: Reward_1 shows kind 8 with rewards[1].
    constexpr u16 Kinds[] = {7, 8, 56};
    Visible(Resources);
    _setExitButton(Exit_Rewards);
    const std::array<u32, 3> rewards = m_result.rewards;
    ForEach("RewardCanvas.ResourceCanvas.Reward_%d", 0, 2, [&](D_Canvas& cell, int n) {
        cell.Image("ImagePro", GetResIco(Kinds[n]));
        cell.Text("LabelNum", "%d", i64(rewards[size_t(n)]));
    });
}

// ---- both sides

static void fill(D_ListBox& list, const std::vector<GVGHero>& heroes) {
    list.RemoveAll();
    for (const GVGHero& hero : heroes) {
        D_Canvas* row = list.Append();
        const T_HeroInfo* info = StaticDB::GetHeroInfo(hero.baseId);
        // The row exists already, so an unknown hero leaves a blank one and the list still counts
        // him.
        if (!info) continue;
        auto* head = row->Get<D_HeroNewCanvas>("HeroNewCanvas");
        head->SetHeroInfo(info);
        head->SetLabelBottom(FormatText(GetTextInfo(Phrase::ShortLevel), {int(hero.level)}).c_str());
        row->Visible("ImgDead", hero.isDead == 1);
    }
}

void LDBattleReportFrame::_updateBattleHero() {
    auto *left = Get<D_ListBox>(Left), *right = Get<D_ListBox>(Right);
    if (m_mode == Mode_GuildWar) {
        const GVGReport& report = GVGReport::Shown();
        // The user's side stands on the left. If he defends, the attackers go to the right.
        fill(*(report.userDefends ? right : left), report.attackers);
        return fill(*(report.userDefends ? left : right), report.defenders);
    }
    // Here only the numbers of fighters are used, so a leftCount of 3 gives three rows that stay
    // as the list creates them.
    for (const auto& [list, count] : {std::pair(left, m_result.leftCount), {right, m_result.rightCount}}) {
        list->RemoveAll();
        for (int i = 0; i < count; ++i) list->Append();
    }
}

void LDBattleReportFrame::_leave() {
    Close(false);
    // The lost dream just closes. For a guild war the battle's frame closes and the battle ends
    // before the state is popped.
    if (m_mode != Mode_GuildWar) return;
    if (auto* battle = SandTableMonsterBattleFrame::m_pThis.Shown()) battle->Close(true);
    SceneBattleInterface::Instance()->EndBattle();
    GameStateMgr::m_pThis->PopGameState(State_GuildWarReport);
}

void LDBattleReportFrame::_doClose() {
    // Stops what still plays on the curtain before the frame goes.
    Get(Curtain)->StopUIEffect();
    FormBase::_doClose();
}
