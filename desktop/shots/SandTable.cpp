// The sand table. Who fights there is made up.
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/SandTable/LDBattleReportFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleReportFrame.h"
#include "desktop/Shots.h"

// Five of the user's own against four monsters.
static void fight() {
    MSG_RESP_SAND_TABLE_BATTLE message{};
    u8* bytes = message.bytes;
    for (const auto& [id, own] : GetMainPlayer()->GetHeroList()) {
        if (!own->info || own->info->UnFight || message.heroCount == 5) continue;
        const T_Positon* cell = shots::need(StaticDB::GetBest3BattlePos(u8(message.heroCount + 1)));
        SandTableHero hero{};
        hero.x = u16(cell->x);
        hero.y = u16(cell->y);
        hero.baseId = own->baseId;
        hero.id = u8(id);
        hero.level = 30;
        hero.skillLevel = 3;
        std::memcpy(bytes + 116 + sizeof hero * message.heroCount++, &hero, sizeof hero);
    }
    for (u16 kind : {11, 21, 31, 41}) {
        const T_Positon* cell = shots::need(StaticDB::GetBest3BattlePos(u8(message.monsterCount + 11)));
        const SandTableMonster monster{u16(cell->x), u16(cell->y), 0, kind, u8(message.monsterCount + 1), 30, 2, 0};
        std::memcpy(bytes + 8 + sizeof monster * message.monsterCount++, &monster, sizeof monster);
    }
    GetDungePlayer()->Server_RespSandTableBattle(&message);
    shots::waitFor([] { return SandTableMonsterBattleFrame::m_pThis->GetStatus() == SandBattle_Fight; });
    shots::play(2);
}

static void report(u8 won) {
    fight();
    MSG_RESP_SAND_TABLE_BATTLE_RESULT result{};
    result.monsters = 2;
    result.won = won;
    result.reward = {71, 2, 2, 0, {{{1, 0, 120}, {3, 0, 35}}}};
    SandTableMonsterBattleReportFrame::m_pThis->Show(result);
}

static void guildWar() {
    GVGReport& report = GVGReport::Shown();
    report = {};
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        if (!hero->info || hero->info->UnFight || report.defenders.size() == 3) continue;
        GVGHero entry{};
        entry.baseId = hero->baseId;
        entry.level = 24;
        entry.isDead = id % 2;
        (report.attackers.size() == 3 ? report.defenders : report.attackers).push_back(entry);
    }
    LDBattleReportFrame::m_pThis->ShowGVGReport();
}

static const Shot s_shots[] = {
    {"SandTableMonsterBattleFrame", fight},
    {"SandTableMonsterBattleReportFrame", [] { report(1); }},
    {"SandTableMonsterBattleReportFrame.lost", [] { report(0); }},
    {"LDBattleReportFrame", guildWar},
    {"LDBattleReportFrame.dream",
     [] {
         MSG_RESP_LOST_DREAM_BATTLE_RESULT result{};
         result.won = 1;
         result.rewards = {120, 80, 3};
         LDBattleReportFrame::m_pThis->Show(result);
     }},
};
