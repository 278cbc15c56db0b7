/*
 * Holds the buffs and boss spells that the alliance lends, and reports their use through the same
 * request as battle losses, with kinds 3 and 4. The server's answer fills the buffs, and
 * ResetBossMagics fills the spells before UsingBossMagic can find them. In the guide no use is
 * reported.
 */
#include "Classes/Logic/Battle/Player_AllianceAid.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"

static const AtLogin s_clear([] { Player_AllianceAid::m_pThis.Release(); });

void Player_AllianceAid::Server_RespDomainBattleBuffer(MSG_RESP_DOMAIN_BATTLE_BUFFER* message) {
    m_buffs.clear();
    for (i32 buff : message->buffs()) m_buffs.push_back(buff);
    if (auto* battle = BattleFrame::m_pThis.existing()) battle->RespDomainBattleBuffer();
}

void Player_AllianceAid::UsingBuff(int buff) {
    constexpr int Loss = 3, Nothing = -1;
    // A buff that isn't in the list is ignored. Using one leaves the list unchanged.
    if (std::ranges::count(m_buffs, buff) && !StepManager::m_pThis->IsGuide()) RequesBattleLosing(Loss, buff, Nothing);
}

std::map<u16, u8> Player_AllianceAid::ResetBossMagics() {
    constexpr u8 Level = 1;
    std::map<u16, u8> levels;
    for (i32 magic : StaticDB::GetConsortiaMagics()) {
        m_magics[magic] = 1;
        levels[u16(magic)] = Level;
    }
    return levels;
}

void Player_AllianceAid::UsingBossMagic(int magic) {
    constexpr int Loss = 4, Nothing = -1;
    const auto found = m_magics.find(magic);
    if (found == m_magics.end()) return;
    // The subtraction is done in int, so 0 - 1 gives -1 and is raised to 0. In u16 it would wrap
    // to 65535.
    found->second = u16(std::max(found->second - 1, 0));
    if (!StepManager::m_pThis->IsGuide()) RequesBattleLosing(Loss, magic, Nothing);
}
