// City Defence, and the Hero Trial.
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleRankFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleReportFrame.h"
#include "Classes/UI/CityDefence/HeroBattleWatchFrame.h"
#include "Classes/UI/Hero/HeroBattleShowHeroFrame.h"
#include "Classes/UI/Hero/HeroNewBattleFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "desktop/studio/Shots.h"

// Plays the server's answer: a zeroed message is filled in and given to the handler for such
// answers. 12'000 seconds are 3 h 20 min. Only the progress differs between the pictures: 12, 7 or
// 1.
static void defence(u16 progress) {
    MSG_RESP_INSTANCE_INFO info{};
    info.seconds = 12'000;
    info.attempts = 2;
    info.progress = progress;
    Player_Defence::m_pThis->Server_RespInstanceInfo(&info);
}

// Works like defence(), for the Hero Trial. 3000 seconds are 50 minutes, and the refresh after 900
// seconds comes in 15. Two invaders are filled in, numbered 0 and 1.
static void trial(u16 passed) {
    MSG_RESP_HERO_INVADE_INFO info{};
    info.attempts = 4;
    info.seconds = 3000;
    info.passed = passed;
    info.refreshSeconds = 900;
    info.invaders = {{{0, {0, 1, 0}, {13, 23, 33}}, {1, {0, 0, 0}, {43, 53, 63}}}};
    Player_HeroTrial::m_pThis->Server_RespHeroBattleInfo(&info);
}

// Both outcomes get the same four rows, so the two pictures differ only through isHeld.
static void report(bool isHeld) {
    DefensiveBattleReportFrame::m_pThis->Show(isHeld, {{0, 2400}, {1, 1800}, {2, 900}, {3, 4}});
}

// The result picks the picture. With 2 the battle is left running; with 1 (won) or 0 (lost) the
// fight isn't awaited, and the answers about result and reward are made up here and handed to the
// frame.
static void meet(u8 result) {
    trial(3);
    Player_HeroTrial::m_pThis->BeginBattle(13, 3);
    my<Player_ModeBattles>()->CreateDefensiveBattle(Player_ModeBattles::Defence_Heroes);
    HeroBattleWatchFrame* watch = HeroBattleWatchFrame::m_pThis;
    // A value above 1 is no result to send, so the function ends here, with the battle just begun.
    if (result > 1) return shots::play(0.5f);
    // Nothing here calls Show on this frame; it must have been opened by the battle before its
    // status can be changed.
    shots::need(watch->GetRoot());
    // Put into the waiting state by hand, since the answer that follows belongs to that state and
    // the battle hasn't ended by itself.
    watch->ChangeStatus(Defence_AwaitResult);
    MSG_RESP_HERO_INVADE_RESULT end{};
    end.result = result;
    watch->RespHeroBattleResult(&end);
    // Sent after a lost battle as well as after a won one.
    MSG_RESP_HERO_INVADE_REWARD reward{};
    reward.amount = 1200;
    reward.extraKind = 8;
    reward.extraHero = 13;
    reward.extraCount = 2;
    watch->RespHeroBattleReward(&reward);
    // First waits until the canvas is visible, then plays on, so that the time is counted from its
    // appearance.
    shots::waitFor([=] { return watch->Get("ResultCanvas")->isVisible(); });
    shots::play(2);
}

static const Shot s_shots[] = {
    {"BattleEntraceFrame.seasons",
     [] {
         BattleEntraceFrame::m_pThis->Show(EntraceTab_Seasons, false);
         shots::play(0.5f);
     }},
    {"DefensiveBattleNewFrame",
     [] {
         defence(12);
         DefensiveBattleNewFrame::m_pThis->Show();
         shots::play(1);
     }},
    {"DefensiveBattleRankFrame",
     [] {
         DefensiveBattleRankFrame::m_pThis->Show(false);
         shots::play(1);
     }},
    {"DefensiveBattleRankFrame.each",
     [] {
         defence(7);
         DefensiveBattleRankFrame::m_pThis->Show(false);
         shots::play(1);
         // The other table is reached by tapping its tab, once the frame has had time to open.
         shots::tap(DefensiveBattleRankFrame::m_pThis->GetControl("#CanvasTabs.Tab2"));
         shots::play(1);
     }},
    {"DefensiveBattleReportFrame", [] { report(true), shots::play(1); }},
    {"DefensiveBattleReportFrame.lost", [] { report(false), shots::play(1); }},
    {"DefendsiveBattleWatchFrame",
     [] {
         defence(1);
         my<Player_ModeBattles>()->AttackDefensiveBattle(1);
         // The time played afterwards counts from the start of the fighting, however long the
         // loading takes.
         shots::waitFor([] { return DefendsiveBattleWatchFrame::m_pThis->IsFighting(); });
         shots::play(2);
     }},
    {"DefendsiveBattleWatchFrame.card",
     [] {
         my<Player_ModeBattles>()->AttackDefensiveBattle(1);
         shots::play(3);
         DefendsiveBattleWatchFrame* watch = DefendsiveBattleWatchFrame::m_pThis;
         // The battle is cut short after a while, and the frame is moved on to awaiting the reward
         // by hand, so that the made-up answer below finds it in that state.
         SceneBattleProcessor::Instance()->EndBattle();
         shots::need(watch->GetRoot());
         watch->ChangeStatus(Defence_AwaitReward);
         MSG_RESP_INSTANCE_REWARD reward{};
         reward.kind = 1;
         reward.amount = 420;
         watch->RespInstanceReward(&reward);
         shots::waitFor([watch] { return shots::need(watch->GetControl("CanvasBox.CanvasReward"))->isVisible(); });
         shots::play(0.5f);
     }},
    {"HeroNewBattleFrame", [] { trial(3), HeroNewBattleFrame::m_pThis->Show(), shots::play(0.5f); }},
    {"HeroNewBattleFrame.levels",
     [] {
         // The trial's data must arrive before Show, which takes none.
         trial(3);
         HeroNewBattleFrame::m_pThis->Show();
         shots::tap(HeroNewBattleFrame::m_pThis->GetControl("#CanvasCells.CanvasCell1"));
         shots::play(0.5f);
     }},
    {"HeroBattleShowHeroFrame", [] { HeroBattleShowHeroFrame::m_pThis->Show(nullptr, false); }},
    {"HeroBattleWatchFrame", [] { meet(2); }},
    {"HeroBattleWatchFrame.won", [] { meet(1); }},
    {"HeroBattleWatchFrame.lost", [] { meet(0); }},
};
