// World Boss: the event and its screens.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/UI/WorldBoss/WorldBossActivityDonateFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityOneFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityTrickFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityUnDeadFrame.h"
#include "Classes/UI/WorldBoss/WorldBossBattleReportFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"
#include "Classes/UI/WorldBoss/WorldBossHelpFrame.h"
#include "Classes/UI/WorldBoss/WorldBossRankNewFrame.h"
#include "Classes/UI/WorldBoss/WorldBossRewardAlertFrame.h"
#include "Classes/UI/WorldBoss/WorldBossTrickFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSummonFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSummonListFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// Several of the event's pages are shown over this window, so their openers call this first.
// Playing one second runs 30 frames, which lets the hub appear before anything is laid on top of
// it.
static void openHub() {
    WorldBossFrame::m_pThis->Show();
    shots::play(1);
}

// Building a Shot enters its opener in the table in Shots.cpp, so these objects do their work at
// program start and aren't used by name later. The text must be the screen's own name, since that
// is how the screen is looked up.
static const Shot s_hub("WorldBossFrame", openHub);
static const Shot s_trickster("WorldBossActivityTrickFrame", [] {
    openHub();
    WorldBossActivityTrickFrame::m_pThis->Show(true);
    shots::play(1);
});
static const Shot s_donations("WorldBossActivityDonateFrame", [] {
    openHub();
    WorldBossActivityDonateFrame::m_pThis->Show(true);
    shots::play(1);
});
static const Shot s_legion("WorldBossActivityLeaderFrame", [] {
    openHub();
    // GetInfo's answer is copied, changed in two fields and handed back as if the server had sent
    // it, so all other fields keep their present values. It is sent before Show, so that the page
    // finds the legion's state when it opens.
    MSG_RESP_WORLDBOSS_INFO info = WorldBossMgr::m_pThis->GetInfo();
    info.legionState = 1;
    info.legionLeftTime = 1200;
    WorldBossMgr::m_pThis->Server_RespWorldBossInfo(&info);
    WorldBossActivityLeaderFrame::m_pThis->Show(true);
    shots::play(1);
});
static const Shot s_help("WorldBossHelpFrame", [] { WorldBossHelpFrame::m_pThis->Show(WB_Legion); });
static const Shot s_ranks("WorldBossRankNewFrame", [] {
    // The tab asked for is one above WB_Legion's own number. The sum is an int, hence the cast
    // back to the enum.
    WorldBossRankNewFrame::m_pThis->Show(E_WorldBossRankNewFrameTab(WB_Legion + 1));
    shots::play(1);
});
static const Shot s_reward("WorldBossRewardAlertFrame", [] {
    // The alert draws on two messages, and both are sent before Show. The info marks the trick as
    // complete with no time left, and the player's own data gives rank 2 with no reward taken.
    // Both start from copies, so unrelated fields stay as they were.
    MSG_RESP_WORLDBOSS_INFO info = WorldBossMgr::m_pThis->GetInfo();
    info.isComplete[WB_Trick] = 1;
    info.rewardLeftTime = {};
    WorldBossMgr::m_pThis->Server_RespWorldBossInfo(&info);
    MSG_RESP_WORLDBOSS_SELF self = WorldBossMgr::m_pThis->GetSelf();
    self.ranks[WB_Trick] = 2;
    self.rewardGotMask = 0;
    WorldBossMgr::m_pThis->Server_RespWorldBossSelf(&self);
    WorldBossRewardAlertFrame::m_pThis->Show(nullptr, WB_Trick);
});
static const Shot s_report("WorldBossBattleReportFrame", [] {
    // The report belongs to a legion battle, so one is started and runs for 60 frames before the
    // result comes in. The result itself starts zeroed, and just the fields set below differ from
    // that.
    GetDungePlayer()->Server_RespWorldBossLegionStart(1);
    shots::play(2);
    MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT result{};
    result.kind = WBBattle_Legion;
    result.revivals = 2;
    result.damage = 48'250;
    WorldBossBattleReportFrame::m_pThis->ShowWorldBossBattleResult(&result);
    shots::play(1);
});

// Leads the trick window through its stages by handing it answers, without any taps. The first
// answer begins a challenge of three events; the second brings event 1 of the given kind. Kind 0
// stops after the first, which gives the picture of the window before an event.
static void showTrick(u8 kind) {
    openHub();
    MSG_RESP_WORLDBOSS_CHALLENGETRICK begun{};
    begun.eventCount = 3;
    WorldBossTrickFrame::m_pThis->RespMsgChallengeTrick(&begun);
    if (!kind) return shots::play(1);
    MSG_RESP_WORLDBOSS_GETTRICKEVENT event{};
    event.eventNo = 1;
    event.eventKind = kind;
    // The same six values go to each kind of event that is pictured here.
    event.values = {50, 250, 100, 300, 150, 400};
    WorldBossTrickFrame::m_pThis->RespMsgGetTrickEvent(&event);
    // This is 135 frames instead of the usual 30, so the picture shows the window well after the
    // event has arrived.
    shots::play(4.5f);
}
static const Shot s_door("WorldBossTrickFrame", [] { showTrick(0); });
// These names share the part before the dot, so they all open and check the same window. The part
// after it merely keeps their table entries and picture files apart.
static const Shot s_cards("WorldBossTrickFrame.cards", [] { showTrick(Trick_LuckCard); });
static const Shot s_wheel("WorldBossTrickFrame.wheel", [] { showTrick(Trick_PaidChance); });
static const Shot s_skill("WorldBossTrickFrame.skill", [] { showTrick(Trick_HeroMemory); });
static const Shot s_question("WorldBossTrickFrame.question", [] { showTrick(Trick_Question); });

// Gives the player a summoned boss, for the screens that need one. The rest of the player's own
// data is kept, while the boss is replaced as a whole: members left out of the braces don't keep
// old values.
static void callUndead() {
    MSG_RESP_WORLDBOSS_SELF self = WorldBossMgr::m_pThis->GetSelf();
    self.undeadSummoned = 1;
    self.boss = {.heroId = 43,
                 .level = 30,
                 .topLevel = 0,
                 .skillLevel = 5,
                 .talentId = 13,
                 .runeIds = {4303, 4103},
                 .soulArmsId = 6,
                 .soulArmsValues = {},
                 .score = 400};
    WorldBossMgr::m_pThis->Server_RespWorldBossSelf(&self);
}
static const Shot s_undead("WorldBossActivityUnDeadFrame", [] {
    openHub();
    WorldBossActivityUnDeadFrame::m_pThis->Show(true);
    shots::play(1);
});
static const Shot s_call("WorldBossUnDeadSummonFrame", [] {
    WorldBossUnDeadSummonFrame::m_pThis->Show(true);
    // Here the window is open before the boss arrives, so that it can react to the summoning. In
    // chooseHero the order is the other way round, as that window needs the boss from the start.
    callUndead();
    shots::play(3);
});
static const Shot s_candidates("WorldBossUnDeadSummonListFrame", [] {
    openHub();
    WorldBossUnDeadSummonListFrame::m_pThis->Show(true);
    shots::play(1);
});
static void chooseHero() {
    callUndead();
    WorldBossUnDeadSelectHeroFrame::m_pThis->Show(true);
    shots::play(0.5f);
    // The half second before this gives the list time to fill. If there is no first row, need
    // throws, and shots::open then reports that the screen didn't open.
    const auto* heroes = WorldBossUnDeadSelectHeroFrame::m_pThis->Get<D_ListBox>("#ListBoxHeroes");
    shots::tap(shots::need(heroes->Data(0))->Get("CanvasCell1"));
    shots::play(0.5f);
}
static const Shot s_choice("WorldBossUnDeadSelectHeroFrame", chooseHero);
static void fightUndead() {
    chooseHero();
    WorldBossUnDeadSelectHeroFrame::m_pThis->Close(false);
    // This is a reference to the player's own team, so the changes take effect without a setter.
    // Clearing it first keeps heroes of an earlier picture out. The loop then takes the first five
    // heroes in the list's order, or fewer if the player has fewer.
    std::vector<Hero*>& team = my<Player_Battle>()->GetBattleHeroes();
    team.clear();
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (team.size() < 5) team.push_back(hero);
    // The lambda runs at once and returns the address of a static message, which therefore stays
    // valid after the lambda has ended. Boss and position are written anew on each call, since a
    // static is initialised only once.
    WorldBossMgr::m_pThis->Server_RespWorldBossUnDeadBattle([] {
        static MSG_RESP_WORLDBOSS_UNDEAD_BATTLE_BOSS message{};
        message.boss = WorldBossMgr::m_pThis->GetSelf().boss;
        message.x = message.y = 33;
        return &message;
    }());
    // The start takes no argument, so the boss's message has to come before it.
    GetDungePlayer()->Server_RespWorldBossUndeadStart();
    shots::play(1);
    // Without a root the battle window hasn't been built. The throw ends the opener here, before
    // s_vortex calls the window's methods.
    shots::need(WorldBossUndeadBattleFrame::m_pThis->GetRoot());
}
static const Shot s_battle("WorldBossUndeadBattleFrame", [] {
    fightUndead();
    shots::play(2);
});
static const Shot s_vortex("WorldBossUndeadBattleFrame.vortex", [] {
    fightUndead();
    auto* battle = WorldBossUndeadBattleFrame::m_pThis.get();
    battle->CreateVortex(1430, 840);
    shots::play(1);
    // Balls 1 to 6 stand at x 1220 to 1820, odd ones at y 560 and even ones at 1120. Balls 1 and 2
    // keep their first colour; 3 and 5 change to colour 2, 4 and 6 to colour 1.
    for (int ball = 1; ball <= 6; ++ball) {
        battle->CreateEnergyBall(ball, 60, 1100 + 120 * ball, ball % 2 ? 560 : 1120);
        if (ball > 2) battle->ChangeBallColor(ball, 1 + ball % 2);
    }
    shots::play(1);
});

static const Shot s_one("WorldBossActivityOneFrame", [] {
    openHub();
    WorldBossActivityOneFrame::m_pThis->Show(true);
    shots::play(1);
});
static const Shot s_city("WorldBossOneBattleFrame", [] {
    // This screen comes with a game state instead of a Show call. shots::close later sets the
    // state back to the home city.
    GameLogic::m_pThis->SetGameState(State_WorldBossActivity);
    shots::play(2);
});
static const Shot s_picked("WorldBossOneBattleFrame.picked", [] {
    GameLogic::m_pThis->SetGameState(State_WorldBossActivity);
    shots::play(1);
    WorldBossOnePlayer* copy = GetWorldBossOnePlayer();
    // The building list is read after the state has run for a second. Posts are found by asking
    // each building, so no id has to be written here.
    for (const auto& [id, building] : copy->GetBuildingList())
        if (building->IsHeroPost()) copy->PickUpGameObject(building, false);
    shots::play(0.5f);
});

// Only the battle of this event's boss, since the event has no screen yet.
constexpr int EventBoss = 73;
// The part before the dot is GameFrame, so whether this picture opened is judged by the main
// screen and not by the battle.
static const Shot s_themeBoss("GameFrame.themeBoss", [] {
    GetDungePlayer()->CreateBattle_ThemeHoly(EventBoss);
    shots::play(2);
});
