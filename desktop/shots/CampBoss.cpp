// The camps' boss and the red challenge.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/CampDungeon/CampBossFrame.h"
#include "Classes/UI/CampDungeon/CampPopFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "Classes/UI/Campaign/RedChallengeFrame.h"
#include "desktop/studio/Shots.h"
#include "desktop/studio/StagedBattle.h"

// Delivers a season in which only the state varies, so the pictures of the fight and of the podium
// share all other numbers.
static void season(E_BossSeason state) {
    MSG_RESP_CAMP_BOSS_SEASON_INFO season{};
    season.state = state;
    season.seconds = 1100;
    season.boss = 3;
    season.camp = 2;
    season.level = 2;
    season.left = 2;
    season.rank = 17;
    season.campBonus = 120;
    season.heroBonus = 115;
    season.markCount = 3;
    constexpr std::array<u16, 3> Marks{2, 7, 14};
    // The marks are written straight into the message's bytes: three values of two bytes fill
    // bytes 44 to 49. markCount has to agree with their number.
    memcpy(season.bytes + 44, Marks.data(), sizeof Marks);
    Player_Camp::m_pThis->Server_RespCampBossSeasonInfo(&season);
}

// Clears the list before filling it, since heroes enlisted for an earlier picture would otherwise
// be in it twice.
static void enlistAll() {
    my<Player_Battle>()->ClearBattleObj();
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        my<Player_Battle>()->GetBattleHeroes().push_back(hero);
}

// The season and the heroes have to be in place before the battle begins. The same message then
// goes to the camp's player first and to the dungeon's player second.
static void fightBoss() {
    season(BossSeason_Fight);
    enlistAll();
    MSG_RESP_CAMP_BOSS_BATTLE battle{};
    battle.skillLevel = battle.level = 1;
    battle.hero = 573;
    battle.magic = 19;
    battle.x = battle.y = 33;
    // The boss starts wounded, at 4200 of 6000, so his bar is 70 percent full.
    battle.hp = 4200;
    battle.maxHP = 6000;
    battle.attack = 100;
    Player_Camp::m_pThis->Server_RespCampBossBattle(&battle);
    GetDungePlayer()->Server_RespCampBossBattle(&battle);
    shots::play(2);
}

static void challenge(bool isFought) {
    MSG_RESP_RED_CHALLENGE_INFO info{};
    info.seconds = 2400;
    info.theme = 1;
    // Designated fields must follow the order of their declaration, which is why the fillers are
    // named in the middle. This assignment replaces the whole state, so the boss can be filled in
    // only afterwards.
    info.state = {.used = 1,
                  .bought = 0,
                  .refreshes = 1,
                  .level = 3,
                  .isOn = 1,
                  .filler7 = 0,
                  .boss = {},
                  .hp = 5200,
                  .maxHP = 8000};
    // Only isFought differs between the two pictures; the health stays at 5200 of 8000, or 65
    // percent.
    info.state.boss = {.hero = 91,
                       .isFought = isFought,
                       .level = 12,
                       .filler5 = 0,
                       .talent = 11,
                       .posy = 4103,
                       .rune = 4203,
                       .soulArmsSkill = 1,
                       .filler14 = 0};
    Player_GameSystem::m_pThis->Server_RespRedChallengeInfo(&info);
}

static const Shot s_shots[] = {
    {"CampBossFrame",
     [] {
         // The frame is opened first and has half a second to settle, so the season reaches it
         // while it is on the screen. The ranking below does it the other way round and has the
         // season before it opens.
         CampBossFrame::m_pThis->Show();
         shots::play(0.5f);
         season(BossSeason_Fight);
     }},
    {"CampBossFrame.podium",
     [] {
         CampBossFrame::m_pThis->Show();
         shots::play(0.5f);
         season(BossSeason_Podium);
     }},
    {"CampPopFrame", [] { CampPopFrame::m_pThis->Show(CampPop_Buy, 0); }},
    {"CampPopFrame.held", [] { CampPopFrame::m_pThis->Show(CampPop_Sell, 19); }},
    {"CampRankNewFrame.boss",
     [] {
         season(BossSeason_Fight);
         CampRankNewFrame::m_pThis->Show(CampRank_Boss, false);
         shots::play(2);
     }},
    {"CampBattleFrame.boss", fightBoss},
    {"CampBattleFrame.emergency",
     [] {
         // No season is needed here, but the heroes are: the battle's message brings only the
         // boss.
         enlistAll();
         MSG_RESP_EMERGENCY_BOSS_BATTLE message{};
         message.opponent = 1;
         GuildBossHero boss{};
         boss.id = 1;
         boss.baseId = 73;
         boss.level = 20;
         boss.x = boss.y = 33;
         message.boss = boss;
         GetDungePlayer()->Server_RespEmergencyBossBattle(&message);
         shots::play(2);
     }},
    {"CampBattleReportFrame.boss",
     [] {
         MSG_RESP_CAMP_BOSS_BATTLE_RESULT result{};
         result.isWon = 1;
         result.count = 2;
         constexpr TypeResInfo Rewards[] = {{1, 0, 4000}, {4, 0, 30}};
         // Two rewards from byte 24 on, matching the count of 2; a higher count would read records
         // that were never written.
         memcpy(result.bytes + 24, Rewards, sizeof Rewards);
         CampBattleReportFrame::m_pThis->ShowBossBattleResult(&result);
     }},
    {"CampBattleReportFrame.undead",
     [] {
         MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT result{};
         result.revivals = result.kills = 3;
         result.score = 4200;
         result.isHeroDead = 1;
         // One hero is passed for both sides, so the picture needs only a single hero, and need
         // makes sure that there is one.
         Hero* hero = shots::need(my<Player_Hero>()->GetFirstHero());
         CampBattleReportFrame::m_pThis->ShowUnDeadBattleResult(&result, hero, hero);
     }},
    {"CampBattleReportFrame.emergency",
     [] {
         staged::city();
         // Show gets nothing but the result, so the opponent's name and the kind of battle are set
         // in the game beforehand.
         GetDungePlayer()->SetName("The Wickless");
         GameLogic::m_pThis->SetGameState(State_EmergencyBoss);
         MSG_RESP_FINISHBATTLE result{};
         result.result = 100;
         CampBattleReportFrame::m_pThis->Show(&result);
     }},
    {"RedChallengeFrame", [] { challenge(true), RedChallengeFrame::m_pThis->Show(); }},
    {"RedChallengeFrame.team",
     [] {
         // The boss is sent as not yet fought here, unlike in the picture before.
         challenge(false);
         RedChallengeFrame::m_pThis->Show();
         shots::tap(RedChallengeFrame::m_pThis->GetControl("MainCanvs.CanvasInfo.CanvasButtons.Challenge"));
         // The next tap goes to a control of the team's canvas, which the first tap brings up, so
         // some time has to pass between them.
         shots::play(0.5f);
         shots::tap(RedChallengeFrame::m_pThis->GetControl("HeroTeamCanvs.CanvsBottom.HeroListBox"));
     }},
};
