/*
 * Clears and counts down the timed modes, and answers which privileges the season pass brings.
 */
#include "Classes/Logic/Game/Player_GameSystem.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"

void Player_GameSystem::Clear() {
    m_tdStages = {};
    m_tdTime = 0;
    m_tdLevel = 0;
    m_tdState = 0;
    _clearRC();
}

void Player_GameSystem::Update(float seconds) {
    // Testing for a positive time first makes the end count once: 0.5 - 1 becomes 0, and no
    // further request follows until an answer sets a new time.
    if (m_tdTime > 0 && (m_tdTime -= seconds) <= 0) {
        m_tdTime = 0;
        m_tdState = 0;
        RequestTDInfo();
    }
    _updateRCTimer(seconds);
}

// ---- the season pass

bool Player_GameSystem::IsBattlePassVIP() const {
    return Player_BattlePass::m_pThis->HasBattlePass() || Player_BattlePass::m_pThis->HasSuperBattlePass();
}

// Only the gold track has these privileges.
int Player_GameSystem::GetBPVIPPrivilegeData(int privilege) const {
    const auto& [exp, builders, haste] = StaticDB::GetBPSettings().goldPrivileges;
    // The super pass alone makes IsBattlePassVIP true, but brings nothing here.
    if (!Player_BattlePass::m_pThis->HasBattlePass()) return 0;
    return privilege == 0 ? builders : privilege == 1 ? haste : 0;
}
