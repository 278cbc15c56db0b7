/*
 * Stages an emergency boss and the screens around it. raise tells EmergencyMain of two bosses and
 * returns the user's own, and open shows the main frame and then sends that boss's details through
 * hearOf. The hit points and the open flag passed to open decide which stage of the fight is seen.
 */
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Event/Emergency/EmergencyChat.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencyRewardFrame.h"
#include "Classes/UI/Event/Emergency/EmergencySel.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "desktop/studio/Shots.h"

// The ids tie the trigger, the boss details and the tip together.
constexpr u32 Own = 70001, Joined = 70002;

static void hearOf(u32 id, u32 hp, u8 grade, bool isOpen) {
    MSG_RESP_EMERGENCY_BOSS_INFO info{};
    info.boss = id;
    info.grade = grade;
    info.isOpen = isOpen;
    info.hp = hp;
    info.maxHP = 9000;
    info.memberCount = 3;
    constexpr std::array<const char*, 3> Names{"Traveller", "Fern of Hollow", "Otter of Ford"};
    for (size_t i = 0; i < Names.size(); ++i) {
        EmergencyBossMember& member = info.slots[i];
        // The user comes first; the other two are 9006 and 9007.
        member.user = i ? i64(9005 + i) : GetUserId();
        member.damage = u32(2400 - 700 * i);
        std::array<char, 32> name{};
        // The copy has no bound, so a name must stay below 32 characters with its terminator.
        strcpy(name.data(), Names[i]);
        member.name = name;
        // Rewards are counted once the boss has no hit points left; until then the entry below is
        // filled but its count is 0.
        member.rewardCount = hp ? 0 : 1;
        member.rewards = {TypeResInfoBig{5, 112, 2}};
    }
    EmergencyMain::m_pThis->Server_RespEmergencyBossInfo(info);
}

static EmergencyBossEvent raise() {
    MSG_RESP_EMERGENCY_TRIGGER known{};
    known.owner = GetUserId();
    known.isTold = 1;
    known.count = 2;
    known.slots[0] = {Own, 480, 2, 1, 1, 0};
    known.slots[1] = {Joined, 220, 1, 0, 1, 0};
    EmergencyMain::m_pThis->Server_RespRespEmergencyTrigger(known);
    const auto event = EmergencyMain::m_pThis->GetEvent(Own);
    // Without the event there is nothing to show, so the shot is given up here.
    if (!event) throw shots::Nothing();
    return *event;
}

static void open(u32 hp, bool isOpen) {
    raise();
    // The qualified name calls the version of BaseFrame itself, not one declared further down.
    EmergencyMain::m_pThis->BaseFrame::Show();
    shots::play(0.3f);
    // The details arrive after the frame has opened.
    hearOf(Own, hp, 2, isOpen);
    shots::play(0.5f);
}

static const Shot s_shots[] = {
    {"EmergencyMain", [] { open(9000, false); }},
    {"EmergencyMain.fight", [] { open(4100, true); }},
    {"EmergencyMain.box", [] { open(0, true); }},
    {"EmergencySel", [] { EmergencySel::m_pThis->Show(raise()); }},
    {"EmergencyChat",
     [] {
         EmergencyBossEvent boss = raise();
         // raise returns a copy, so the new grade changes what the chat gets and not the event
         // kept in EmergencyMain.
         boss.grade = 1;
         EmergencyChat::m_pThis->Show(boss);
     }},
    {"EmergencyTip",
     [] {
         raise();
         // The tip is told its boss before it is shown.
         EmergencyTip::m_pThis->SetBoss(Own);
         EmergencyTip::m_pThis->Show();
     }},
    {"EmergencyRewardFrame",
     [] {
         EmergencyRewardFrame::m_pThis->Show(StaticDB::GetEmergencyItem(1, 2));
         shots::play(1);
     }},
};
