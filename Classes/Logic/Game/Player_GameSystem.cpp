#include "Classes/Logic/Game/Player_GameSystem.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "localdata/PushConfig.h"

void Player_GameSystem::Clear() {
    m_tdStages = {};
    m_tdTime = 0;
    m_tdLevel = 0;
    m_isTDOver = false;
    _clearRC();
}

void Player_GameSystem::Update(float seconds) {
    if (m_tdTime > 0 && (m_tdTime -= seconds) <= 0) {
        m_tdTime = 0;
        m_isTDOver = false;
        RequestTDInfo();
    }
    _updateRCTimer(seconds);
}

void Player_GameSystem::Server_RespTDInfo(const MSG_RESP_TD_INFO* message) {
    constexpr int Begins = 38939;
    m_tdStages = message->stages;
    m_tdTime = float(message->time);
    m_isTDOver = message->isOver;
    if (m_isTDOver)
        PushConfig::UpdatePushConfigPush(Push_TowerDefence, false);
    else
        PushMessage(Push_TowerDefence, Begins, true);
}

bool Player_GameSystem::IsHaveTDReward() const {
    return std::ranges::any_of(m_tdStages,
                               [](const auto& stage) { return stage.reward > 0 || stage.secondReward > 0; });
}

void Player_GameSystem::Server_RespTDCardReward(const MSG_RESP_TD_CARD_REWARD* message) {
    constexpr int Received = 1839, Taken = -1;
    if (message->result) return;
    ShowMsg(Received);
    if (message->stage >= m_tdStages.size()) return;
    TowerDefenceStage& stage = m_tdStages[message->stage];
    (message->isSecond ? stage.secondReward : stage.reward) = Taken;
}

void Player_GameSystem::Server_RespTDUpdate(const MSG_RESP_TD_UPDATE* message) {
    if (message->stage < m_tdStages.size()) m_tdStages[message->stage] = message->info;
}

// ---- the battle pass

bool Player_GameSystem::IsBattlePassVIP() const {
    return Player_BattlePass::m_pThis->HasBattlePass() || Player_BattlePass::m_pThis->HasSuperBattlePass();
}

// The gold track's alone.
int Player_GameSystem::GetBPVIPPrivilegeData(int privilege) const {
    const auto& [exp, builders, haste] = StaticDB::GetBPSettings().goldPrivileges;
    if (!Player_BattlePass::m_pThis->HasBattlePass()) return 0;
    return privilege == 0 ? builders : privilege == 1 ? haste : 0;
}
