// The Sand Table, with invented fighters.
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/Battle/Player_ModeEntries.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Net/NetCenter/GVGReportHandler.h"
#include "Classes/UI/SandTable/LDBattleReportFrame.h"
#include "Classes/UI/SandTable/STAlertFrame.h"
#include "Classes/UI/SandTable/STL_EventInfoFrame.h"
#include "Classes/UI/SandTable/STMainInfoFrame.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "Classes/UI/SandTable/ST_EventShopFrame.h"
#include "Classes/UI/SandTable/ST_StreasureChestFrame.h"
#include "Classes/UI/SandTable/ST_UpFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleReportFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// Five heroes of the player against four monsters.
static void fight() {
    // The message is built by hand and handed over as if the server had sent it. Monsters are
    // packed from byte 8 and heroes from byte 116, so the monsters must end before byte 116.
    MSG_RESP_SAND_TABLE_BATTLE message{};
    u8* bytes = message.bytes;
    for (const auto& [id, own] : GetMainPlayer()->GetHeroList()) {
        // Leaves out heroes without info and those who can't fight. Once five are in, the loop
        // runs on but adds no one.
        if (!own->info || own->info->UnFight || message.heroCount == 5) continue;
        // Places are numbered from 1 for heroes and from 11 for monsters. The five heroes stand on
        // 1 to 5 and the four monsters on 11 to 14.
        const T_Positon* cell = shots::need(StaticDB::GetBest3BattlePos(u8(message.heroCount + 1)));
        SandTableHero hero{};
        hero.x = u16(cell->x);
        hero.y = u16(cell->y);
        hero.baseId = own->baseId;
        hero.id = u8(id);
        hero.level = 30;
        hero.skillLevel = 3;
        // The count is used for the offset and then raised: the first hero lands at byte 116, the
        // second one record further. At the end it equals the number of heroes written.
        std::memcpy(bytes + 116 + sizeof hero * message.heroCount++, &hero, sizeof hero);
    }
    for (u16 kind : {11, 21, 31, 41}) {
        const T_Positon* cell = shots::need(StaticDB::GetBest3BattlePos(u8(message.monsterCount + 11)));
        // The monsters get the numbers 1 to 4 from the count, which is raised only in the copy
        // below.
        const SandTableMonster monster{u16(cell->x), u16(cell->y), 0, kind, u8(message.monsterCount + 1), 30, 2, 0};
        std::memcpy(bytes + 8 + sizeof monster * message.monsterCount++, &monster, sizeof monster);
    }
    GetDungePlayer()->Server_RespSandTableBattle(&message);
    // The battle has to load and enter its fighting state before time is counted, or the two
    // seconds might show no fight at all.
    shots::waitFor([] { return SandTableMonsterBattleFrame::m_pThis->GetStatus() == SandBattle_Fight; });
    shots::play(2);
}

// Runs the battle first, so that the report opens over it. The argument is 1 for a win and 0 for a
// defeat.
static void report(u8 won) {
    fight();
    MSG_RESP_SAND_TABLE_BATTLE_RESULT result{};
    result.monsters = 2;
    result.won = won;
    // The third number is the length of the list that follows: 2 here, and 1 in the
    // STAlertFrame.reward shot.
    result.reward = {71, 2, 2, 0, {{{1, 0, 120}, {3, 0, 35}}}};
    SandTableMonsterBattleReportFrame::m_pThis->Show(result);
}

static void guildWar() {
    GVGReport& report = GVGReport::Shown();
    // The report is shared and the frame reads it from there. It is emptied first, or fighters
    // from an earlier run would fill the sides.
    report = {};
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        // The first three heroes fit to fight become attackers and the next three defenders. With
        // five heroes the sides are three and two.
        if (!hero->info || hero->info->UnFight || report.defenders.size() == 3) continue;
        GVGHero entry{};
        entry.baseId = hero->baseId;
        entry.level = 24;
        // Odd ids are shown as dead: hero 7 has fallen and hero 8 stands.
        entry.isDead = id % 2;
        (report.attackers.size() == 3 ? report.defenders : report.attackers).push_back(entry);
    }
    LDBattleReportFrame::m_pThis->ShowGVGReport();
}

// ---- the map

static void map() {
    // The real power is kept before it is overwritten and comes back right after the mode is
    // entered. Nothing may leave the function in between, or the made value would stay.
    const u32 power = GetMainPlayer()->GetBattlePower();
    GetMainPlayer()->SetBattlePower(1000);  // the battle power that the mode asks for
    my<Player_ModeEntries>()->GoToPuzzle();
    GetMainPlayer()->SetBattlePower(power);  // later pictures show battles, which count it as the server does
    // The helpers below hand made messages to the puzzle player, so the map has to be ready to
    // carry messages out before they go on.
    shots::waitFor([] { return GetPuzzlePlayer()->CanMsgExcute(); });
    shots::play(2);  // the map takes up once a second what came while it was being built
    if (auto* chest = ST_StreasureChestFrame::m_pThis.Shown()) chest->Close(false);  // it turned up meanwhile
}

// Enters the map afresh and picks one cell. A second call, as in the well shot, goes through the
// whole entry again.
static void choose(int plot) {
    map();
    GetPuzzlePlayer()->PickUpMapCell(plot);
    shots::play(1);
}

static void chest() {
    map();
    MSG_RESP_UPDATECHESTINFO message{};
    message.chest.plot = 2;
    message.chest.state = ChestInfo::Closed;
    message.chest.prices = {100, 200, 400};
    message.chest.seconds = 300;
    message.chest.slots[0] = {0, 1, 71, 2};
    // The chest goes to the puzzle player first and the frame opens afterwards, so it finds the
    // made prices and time.
    GetPuzzlePlayer()->Server_RespUpdateChestInfo(&message);
    ST_StreasureChestFrame::m_pThis->Show(true);
}

static void shop() {
    map();
    MSG_RESP_UPDATERANDOMSHOPINFO message{};
    for (u16 item : {71, 72, 73, 86, 1, 2}) {
        // The count is raised first, so ids run from 1 to 6 and each item lies at its id minus
        // one.
        const u16 id = u16(++message.count);
        // Prices rise with the id, from 80 for the first to 480 for the sixth. The third item
        // alone has its flag set, and the fifth gets 6 in place of 5 in the fourth field, so that
        // field runs 1, 2, 3, 4, 6, 6.
        message.goods[size_t(id) - 1] = {id, item, id, u16(id == 5 ? 6 : id), id * 80u, u8(id == 3), {}};
    }
    message.seconds = 400;
    GetPuzzlePlayer()->Server_RespUpdateShopInfo(&message);
    ST_EventShopFrame::m_pThis->Show(true);
}

static void boss(u32 id) {
    map();
    MSG_RESP_UPDATESANDTABLEBOSSINFO message{};
    message.seconds = 900;
    message.boss = id;
    message.maxHP = 24'000;
    // Leaves the boss 65 percent of its health, as 15600 is 0.65 of 24000.
    message.hp = 15'600;
    message.points = 4;
    // Ids above 1000 also get three skills, and the slots must match them. Boss 1 goes without,
    // while boss 1001 of the newer frame has them.
    if (id > 1000) message.slots = 3, message.skills = {1, 2, 3};
    GetPuzzlePlayer()->Server_RespUpdateBossInfo(&message);
    // Takes no argument, so it depends on the boss message that the puzzle player has just been
    // given.
    OpenSandTableBoss();
}

static const Shot s_shots[] = {
    {"STMainFrame", [] { choose(4); }},
    {"STMainFrame.well", [] { choose(0), choose(6); }},
    {"STMainInfoFrame", [] { choose(1), STMainInfoFrame::m_pThis->ShowField(1, false); }},
    {"STL_EventInfoFrame", [] { choose(3), STL_EventInfoFrame::m_pThis->Show(3); }},
    {"SandTableMonsterFrame", [] { map(), SandTableMonsterFrame::m_pThis->ShowTeam(4); }},
    {"ST_StreasureChestFrame", chest},
    {"ST_StreasureChestFrame.item",
     [] {
         chest();
         // The frame was opened a moment ago, and the half second lets it settle before an item is
         // tapped.
         shots::play(0.5f);
         shots::tap(ST_StreasureChestFrame::m_pThis->GetControl("OneCanvas.CanvasItem"));
     }},
    {"ST_EventShopFrame", shop},
    {"ST_EventShopFrame.goods",
     [] {
         shop();
         shots::play(0.5f);
         auto* list = ST_EventShopFrame::m_pThis->Get<D_ListBox>("ShopCanvas.MainCanvas.SubListBox");
         shots::tap(shots::need(list->Data(0))->GetControl("ItemCanvas_1"));
         shots::play(0.5f);
     }},
    {"ST_UpFrame", [] { map(), ST_UpFrame::m_pThis->Show(true); }},
    {"ST_BossFrame", [] { boss(1); }},
    {"ST_BossFrame.friends",
     [] {
         boss(1);
         // Three teams, of which the second alone has heroes. The zeros between 3, 4 and 6 are
         // empty places.
         const CHeroTeamMgr::Team teams[] = {{}, {3, 0, 4, 0, 6}, {}};
         CHeroTeamMgr::m_pThis->UpdateTeam(Team_SandTableHome, teams, false);
         // Teams are counted from 1 here, so 2 is the filled one above. The wait below holds the
         // tap back until a team is enabled.
         CHeroTeamMgr::m_pThis->RequestActiveHeroTeam(2, UpdateTeam_Silent);
         shots::waitFor([] { return CHeroTeamMgr::m_pThis->GetEnableHeroTeamId() > 0; });
         shots::play(0.5f);
         shots::tap(ST_BossFrame::m_pThis->GetControl("Main.CanvasMain.CanvasEnter"));
     }},
    {"ST_BossNewFrame", [] { boss(1001); }},
    {"STAlertFrame",
     [] {
         map();
         MSG_RESP_SP_INFO message{};
         message.exp = 700;
         message.stamina = 60;
         // Nothing calls Show in this shot: the alert comes from the handling of the answer
         // itself. The buff shot works the same way.
         GetPuzzlePlayer()->Server_RespSandTableInfo(&message);
     }},
    {"STAlertFrame.buff",
     [] {
         map();
         MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER message{};
         message.flags = message.Buff;
         message.value = 1;
         GetPuzzlePlayer()->Server_RespEventTrigger(&message);
     }},
    {"STAlertFrame.reward",
     [] {
         map();
         MSG_RESP_SAND_TABLE_BATTLE_RESULT result{};
         result.reward = {71, 2, 1, 0, {{{1, 0, 120}}}};
         STAlertFrame::m_pThis->ShowBossReward(result);
     }},
    {"SandTableMonsterBattleFrame", fight},
    {"SandTableMonsterBattleReportFrame", [] { report(1); }},
    {"SandTableMonsterBattleReportFrame.lost", [] { report(0); }},
    {"LDBattleReportFrame", guildWar},
    {"LDBattleReportFrame.dream",
     [] {
         MSG_RESP_LOST_DREAM_BATTLE_RESULT result{};
         result.won = 1;
         result.rewards = {120, 80, 3};
         // The same frame also serves the guild report. Here it takes its result as an argument,
         // while guildWar leaves the data in the shared report.
         LDBattleReportFrame::m_pThis->Show(result);
     }},
};
