/*
 * Sends the requests around the emergency boss and passes the answers on: its trigger and state to
 * the EmergencyMain screen, the battle to Player_BossBattles. 6601 and 6603 also serve as answers
 * to publishing and claiming rewards.
 */
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"

#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "localdata/UserLocalData.h"

std::vector<TypeResInfoBig> EmergencyBossMember::Rewards() const {
    const std::array<TypeResInfoBig, 3> all = rewards;
    // The count comes with the record and is capped at the array's size: 2 gives two rewards, 5
    // gives three, 0 an empty list.
    return {all.begin(), all.begin() + std::min<size_t>(rewardCount, all.size())};
}

void RequestRespEmergencyTrigger(u8 trigger) { sendQuestion(MSG_REQUEST_RESPEMERGENCYTRIGGER{.trigger = trigger}); }
void RequestEmergencyBossInfo(u32 boss, u8 joins) {
    // The same message looks at a boss or joins it; looking goes out as a question, joining is
    // queued.
    send(MSG_REQUEST_EMERGENCYBOSSINFO{.boss = boss, .joins = joins}, {}, joins ? Way::Queued : Way::Question);
}
void RequestEmergencyBossPublish(u32 boss, u8 channels) {
    send(MSG_REQUEST_EMERGENCYBOSSPUBLISH{.boss = boss, .channels = channels}, answeredBy<6601, 6603>);
}
void RequestEmergencyBossReward(u32 boss, bool isOwn) {
    send(MSG_REQUEST_EMERGENCYBOSSREWARD{.boss = boss, .isOwn = isOwn}, answeredBy<6601, 6603>);
}
void RequestEmergencyBossSelect(u32 boss, u8 kind, bool paid) {
    send(MSG_REQUEST_EMERGENCYBOSSSELECT{.boss = boss, .kind = kind, .paid = paid}, answeredBy<6601>);
}
void RequestEmergencyBossBattle(u32 boss) {
    // The line-up is sent ahead of the battle request, which itself names only the boss and no
    // heroes.
    RequestProtectorLineup(State_EmergencyBoss, UserLocalData::s_pInstance->GetFreeHeroIds(ULD_EMS_BOSS_HERO));
    send(MSG_REQUEST_EMERGENCYBOSSBATTLE{.boss = boss});
}
void RequestEmergencyBossAttackHp(u32 boss, u32 left, u32 full) {
    // Sent as unanswered, so no reply is expected for a report of the boss's health.
    send(MSG_REQUEST_EMERGENCYBOSSATTACKHP{.boss = boss, .left = left, .full = full}, unanswered);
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
