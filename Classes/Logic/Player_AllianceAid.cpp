/*
 * Keeps the buff ids that the server sent last and spends them in battle. Each reply replaces the
 * whole list, and a battle screen that already exists is then told of it.
 */
#include "Classes/Logic/Player_AllianceAid.h"

#include "Classes/Logic/StepManager.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"

void Player_AllianceAid::Server_RespDomainBattleBuffer(MSG_RESP_DOMAIN_BATTLE_BUFFER* message) {
    m_buffs.clear();
    for (i32 buff : message->buffs()) m_buffs.push_back(buff);
    if (auto* battle = BattleFrame::m_pThis.existing()) battle->RespDomainBattleBuffer();
}

void Player_AllianceAid::UsingBuff(int buff) {
    constexpr int Loss = 3, Nothing = -1;
    // An id outside the list, or any id while the guide runs, is ignored without a request. The
    // list stays as it is until the next reply.
    if (std::ranges::count(m_buffs, buff) && !StepManager::m_pThis->IsGuide()) RequesBattleLosing(Loss, buff, Nothing);
}
