#include "Classes/Net/NetCenter/EmergencyBossHandler.h"

#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "localdata/UserLocalData.h"

std::vector<TypeResInfoBig> EmergencyBossMember::Rewards() const {
    const std::array<TypeResInfoBig, 3> all = rewards;
    return {all.begin(), all.begin() + std::min<size_t>(rewardCount, all.size())};
}

void RequestRespEmergencyTrigger(u8 trigger) { sendQuestion<6600, 60>(put<16, u8>(trigger)); }
void RequestEmergencyBossInfo(u32 boss, u8 joins) {
    joins ? send<6602, 64>(put<16, u32>(boss), put<20, u8>(joins)) : sendQuestion<6602, 64>(put<16, u32>(boss));
}
void RequestEmergencyBossPublish(u32 boss, u8 channels) {
    send<6605, 21>(put<16, u32>(boss), put<20, u8>(channels), answeredBy<6601, 6603>);
}
void RequestEmergencyBossReward(u32 boss, bool isOwn) {
    send<6606, 28>(put<20, u32>(boss), put<24, u8>(isOwn), answeredBy<6601, 6603>);
}
void RequestEmergencyBossSelect(u32 boss, u8 kind, bool paid) {
    send<6604, 24>(put<16, u32>(boss), put<20, u8>(kind), put<21, u8>(paid), answeredBy<6601>);
}
void RequestEmergencyBossBattle(u32 boss) {
    RequestProtectorLineup(State_EmergencyBoss, UserLocalData::s_pInstance->GetFreeHeroIds(ULD_EMS_BOSS_HERO));
    send<6607, 20>(put<16, u32>(boss));
}
void RequestEmergencyBossAttackHp(u32 boss, u32 left, u32 full) {
    send<6609, 32>(put<16, u32>(boss), put<20, u32>(left), put<24, u32>(full), unanswered);
}

HANDLER(6601, RespRespEmergencyTrigger, MSG_RESP_EMERGENCY_TRIGGER) {
    EmergencyMain::m_pThis->Server_RespRespEmergencyTrigger(*m);
}
HANDLER(6603, RespEmergencyBossInfo, MSG_RESP_EMERGENCY_BOSS_INFO) {
    EmergencyMain::m_pThis->Server_RespEmergencyBossInfo(*m);
}
HANDLER(6608, RespEmergencyBossBattle, MSG_RESP_EMERGENCY_BOSS_BATTLE) {
    my<Player_BossBattles>()->Server_RespEmergencyBossBattle(m);
}
