/*
 * Shows how a challenge ended. Show keeps a copy of the server's report, and _initData reads all
 * it draws from that copy: the result code gives the three goals and the text beside the second
 * one, and the reward lists are merged into one row. Leaving closes this form and then ends the
 * battle through the main frame.
 */
#include "Classes/UI/Towers/TowerDefenseChallengeReportFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessTalent.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "battle/EndlessMonster.h"

void TowerDefenseChallengeReportFrame::Show(const MSG_RESP_GCS_BATTLE_REPORT& report) {
    // A report that arrives while one is on screen is dropped, so the shown result can't change.
    // The copy is made before Show(), because _initData reads it.
    if (IsShow()) return;
    m_report = report;
    Show();
}

void TowerDefenseChallengeReportFrame::_initUI() {
    Click("CanvasMain.ButtonExit", &TowerDefenseChallengeReportFrame::_leave);
}

void TowerDefenseChallengeReportFrame::_leave() {
    Close(false);
    TowerDefenseMainFrame::m_pThis->LeaveBattle();
}

// Sums up rewards of the same kind from both lists.
static std::vector<TypeResInfoBig> rewardsOf(const MSG_RESP_GCS_BATTLE_REPORT& report) {
    std::vector<TypeResInfoBig> rewards;
    // Experience is added first, so it leads the row; with none earned it gets no entry.
    if (report.exp) AddReward(rewards, {GoodsKind::TowerExp, 0, report.exp});
    for (const TypeResInfoBig reward : report.rewards3()) AddReward(rewards, reward);
    for (const TypeResInfoBig reward : report.rewards1()) AddReward(rewards, reward);
    return rewards;
}

// The number of monsters on the road that means defeat. A talent raises it.
static int mostOf(const T_TDInstace& instance) {
    constexpr int Room = 20;
    // Level 0 means that the talent isn't learned, and the table isn't asked. With a FailNum of 50
    // and a talent worth 10 the limit is 60.
    const int level = my<Player_TowerDefence>()->GetEndlessTalentLv(Room);
    const T_EndlessTalent* talent = level ? StaticDB::GetEndlessTalent(Room, level) : nullptr;
    return instance.FailNum + (talent ? talent->Parameter : 0);
}

void TowerDefenseChallengeReportFrame::_initData() {
    using Monster = EndlessMonster;
    constexpr int Kept = 182050, Missed = 182053, Crowded = 182054;
    const T_TDInstace* instance = StaticDB::GetTDInstaceInfo(int(m_report.instance));
    const u8 result = m_report.result;
    // The range test relies on the order of the codes in EndlessMonster: a code inserted between
    // Winner_Cleared and Winner_Boss would count as cleared. Winner_LeftBoss is accepted
    // separately.
    const bool isCleared =
        result == Monster::Winner_LeftBoss || (result >= Monster::Winner_Cleared && result <= Monster::Winner_Boss);
    const bool isFree = result == Monster::Winner_BossTime || result == Monster::Winner_Boss;
    const bool isBossGone = result == Monster::Winner_Boss;
    TextId("CanvasMain.LabelTitle", Phrase::ChallengeNumber, instance->Name);
    Visible({{"CanvasMain.ImageWin", isCleared},
             {"CanvasMain.ImageLight", isCleared},
             {"CanvasMain.ImageLost", !isCleared}});
    Grey("CanvasMain.ImageSward", !isCleared);
    Grey("CanvasBase.Image", !isCleared);
    int goal = 0;
    // The order must match CanvasResult1 to CanvasResult3, as goal is raised before each path is
    // built.
    for (const bool isMet : {isCleared, isFree, isBossGone}) {
        const std::string path = FormatText("CanvasMain.CanvasResults.CanvasResult%d.", {++goal});
        Visible(path + "ImageOK", isMet);
        Visible(path + "ImageNot", !isMet);
    }
    const int most = mostOf(*instance);
    const char* second = "CanvasMain.CanvasResults.CanvasResult2.Label";
    // The text follows the result code. Winner_Boss gets the first text, other codes from
    // Winner_LeftBoss up except Winner_Left get the second, and the rest get the third. That one
    // also takes the number of monsters: with a limit of 60 and 63 monsters it receives 60, 63,
    // 60.
    if (isBossGone)
        TextId(second, Kept, most);
    else if (result >= Monster::Winner_LeftBoss && result != Monster::Winner_Left)
        TextId(second, Missed, most);
    else
        TextId(second, Crowded, most, m_report.monsters, most);
    const std::vector<TypeResInfoBig> rewards = rewardsOf(m_report);
    Visible("CanvasMain.CanvasItems", !rewards.empty());
    Rewards("CanvasMain.CanvasItems", rewards, {.gap = 20, .centred = true});
}
