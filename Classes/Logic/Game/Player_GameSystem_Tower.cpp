// Ramparts: what its screens ask about a stage.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Ramparts/TDBattleReportFrame.h"
#include "Classes/UI/Ramparts/TowerDefenceFrame.h"
#include "localdata/PushConfig.h"

using Node = T_TowerDefenceNodeInfo;

// The screens of the Ramparts close at midnight, because they show yesterday.
static const EachDay s_newDay([] {
    // Existing gives null for a screen that wasn't used yet, so none is built just to be closed.
    for (const char* name : {"TowerDefenceFrame", "TowerDefenceRankFrame"})
        if (BaseFrame* screen = Screens::Existing(name); screen && screen->IsShow()) screen->Close(true);
});

// Null while the screen isn't shown, so callers test it before use.
static TowerDefenceFrame* screen() { return TowerDefenceFrame::m_pThis.Shown(); }

// Stores the season first, because _showTDStages at the end judges by these fields. Each state
// other than 0 withdraws the notice of the season's begin.
void Player_GameSystem::Server_RespTDInfo(const MSG_RESP_TD_INFO* message) {
    constexpr int Begins = 38939;
    m_tdStages = message->stages;
    m_tdTime = float(message->time);
    m_tdState = message->state;
    if (m_tdState)
        PushConfig::UpdatePushConfigPush(Push_TowerDefence, false);
    else
        PushMessage(Push_TowerDefence, Begins, true);
    _showTDStages();
}

// After the season's end the screen stays open for rewards and rankings.
void Player_GameSystem::_showTDStages() {
    if (!screen()) return;
    const bool isRanked = std::ranges::any_of(m_tdStages, [](const auto& stage) { return stage.rank; });
    // Closes only when the season is over, no stage has a rank and no reward waits. With state 1
    // and a single stage of rank 12 it stays open and is drawn anew.
    m_tdState && !isRanked && !IsHaveTDReward() ? screen()->Close(true) : screen()->InitMainCanvas();
}

bool Player_GameSystem::IsHaveTDReward() const {
    // A reward that was taken is stored as -1 and so doesn't count here.
    return std::ranges::any_of(m_tdStages,
                               [](const auto& stage) { return stage.reward > 0 || stage.secondReward > 0; });
}

void Player_GameSystem::Server_RespTDCardReward(const MSG_RESP_TD_CARD_REWARD* message) {
    constexpr int Taken = -1;
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    ShowMsg(Phrase::RewardIsYours);
    // The stage comes from the message and is used as an index, so it is checked first.
    if (message->stage >= m_tdStages.size()) return;
    // The mark must be set before _showTDStages: if this was the last reward of an unranked player
    // after the season, that call closes the screen.
    TowerDefenceStage& stage = m_tdStages[message->stage];
    (message->isSecond ? stage.secondReward : stage.reward) = Taken;
    if (screen()) screen()->ShowReceiveReward(message->item, message->soul);
    _showTDStages();
}

void Player_GameSystem::Server_RespTDUpdate(const MSG_RESP_TD_UPDATE* message) {
    // An unknown stage is ignored, though the screen is still drawn anew. Unlike _showTDStages,
    // this doesn't close it.
    if (message->stage < m_tdStages.size()) m_tdStages[message->stage] = message->info;
    if (screen()) screen()->InitMainCanvas();
}

// After a silent connection the result may be repeated when the player is already at home.
void Player_GameSystem::Server_RespTDBattleResult(const MSG_RESP_TD_BATTLE_RESULT* message) {
    if (GameLogic::m_pThis->GetState() != State_TowerDefence) return;
    TDBattleReportFrame::m_pThis->Show(message);
}

std::string Player_GameSystem::GetTDStatusTime() const {
    constexpr u8 Rewards = 1;
    // Rounded up, so that 0.4 seconds still show as 1 and the text doesn't reach zero before the
    // countdown does. GetTDTime cuts the fraction off instead.
    return m_tdTime > 0 && m_tdState <= Rewards ? FormateTime(u32(std::ceil(m_tdTime)), Time_Seconds, true) : "";
}

// Both coordinates must match exactly. A level without sites gives 0, as an empty place does.
int Player_GameSystem::GetTDBuildID(int level, int x, int y) {
    if (const T_TowerDefence::Nodes* sites = StaticDB::GetTowerDefenceInfos(level, Node::Sites))
        for (const auto& [id, site] : *sites)
            if (site.PosX == x && site.PosY == y) return id;
    return 0;
}

int Player_GameSystem::GetTDMonsterRound(int level) {
    // Each node of this sort is one wave, so their number is the number of rounds; an unknown
    // level has 0.
    const T_TowerDefence::Nodes* waves = StaticDB::GetTowerDefenceInfos(level, Node::Waves);
    return waves ? int(waves->size()) : 0;
}

// The screen has room for six kinds.
std::vector<int> Player_GameSystem::GetTDMonsterKind(int level) {
    constexpr size_t Room = 6;
    const T_TowerDefence* stage = StaticDB::GetTowerDefence(level);
    if (!stage) return {};
    // The set sorts the kinds and drops repeated ones: 3, 1, 3, 2 becomes 1, 2, 3.
    const std::set<int> kinds(stage->MonsterTypeTip.begin(), stage->MonsterTypeTip.end());
    std::vector<int> all(kinds.begin(), kinds.end());
    if (all.size() > Room) all.erase(all.begin());
    return all;
}
