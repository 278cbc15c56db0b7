/*
 * Sets up the scenes for pictures of the alliance screens. Most of them bring the player into an
 * alliance or out of it, show a screen and wait for the server's answers. Where the server
 * wouldn't give the wanted sight, a scene changes the player's own alliance record or hands a
 * made-up message to the window. The table at the end joins each name to its scene.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Alliance/AllianceWelfareRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Alliance/ConsortiaLogFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewCreateFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewDiscountFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewDiscountMlistFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewDonateFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewFlagsFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewHonorFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMemberFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewRecommendFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewRecruitFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewSearchFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskAutoFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTechFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewVoteFrame.h"
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"
#include "Classes/UI/Alliance/ConsortiaRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaResearchFrame.h"
#include "Classes/UI/Alliance/ConsortiaWelfareHouseFrame.h"
#include "Classes/UI/Alliance/ConsortiaWelfareRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaWelfareRedRecordFrame.h"
#include "Classes/UI/Alliance/MyConsortiaRenameFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "desktop/studio/ListOf.h"
#include "desktop/studio/Shots.h"
#include "localdata/UserLocalData.h"

// A reference to the record itself, so a change is seen by the windows that read it, while the
// server isn't told.
static MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }

// Waits for the answers to the last requests.
static void hear() {
    if (shots::beside) return shots::play(0.3f);  // in tests the server answers at each frame
    constexpr int Frames = 60;
    // The counter lives in the function object and starts at zero for each wait; the 61st check is
    // the first to return true.
    shots::waitFor([frames = 0]() mutable { return ++frames > Frames; });
}

// Only shows the player without an alliance: after really leaving he couldn't join again for a while.
static void leave() {
    // Asks and waits before the change, since an answer that came later could put the alliance
    // back.
    RequestConsortiaMySelf();
    hear();
    own().consortiaId = MSG_RESP_CONSORTIAMYSELF::None;
}

// For screens whose Show takes no argument; `window` does the same for those whose Show is given
// true. Each instance is a plain function without parameters, as the table wants it.
template <class Screen>
static void member() {
    shots::joinAlliance();
    Screen::m_pThis->Show();
    hear();
}
template <class Screen>
static void window() {
    shots::joinAlliance();
    Screen::m_pThis->Show(true);
    hear();
}
// The tab is part of the template, so find<1> and find<2> can stand in the table without a lambda.
// The player leaves first, because these pages are for those who look for an alliance.
template <int Tab>
static void find() {
    leave();
    ConsortiaNewRecommendFrame::m_pThis->Show(Tab, false);
    hear();
}
// Enters a battle with the boss and then lays a made-up report over it, so the battle needn't be
// fought to its end.
static void endBossBattle() {
    member<ConsortiaBossFrame>();
    const auto& heroes = GetMainPlayer()->GetHeroList();
    // Without a hero nobody can be sent into battle, so the scene is given up here.
    if (heroes.empty()) throw shots::Nothing();
    // The line-up becomes a single hero, the first of the list, whatever was chosen before.
    UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO) = {int(heroes.begin()->first)};
    my<Player_ModeBattles>()->EnterConsortiaBoss();
    // The battle opens some time after the request, and the report has to come on top of it.
    shots::waitFor([] { return BattleFrame::m_pThis.Shown() != nullptr; });
    shots::need(BattleFrame::m_pThis.Shown());
    // All fields start at zero and only the rewards are filled in, so the report shows no other
    // results.
    MSG_RESP_FINISHBATTLE result{};
    const auto& rewards = shots::need(StaticDB::GetConsortiaBossInfoById(own().boss.boss))->R2;
    for (size_t i = 0; i < rewards.size(); ++i) result.bossRewards(i, rewards[i]);
    BattleReportFrame::m_pThis->Show(&result, false);
    shots::play(1);
}
// Makes the player a leader in this program's record only, for screens that offer more to a
// leader. He must have joined before, since the record of a player without an alliance would be of
// no use to them.
static void asLeader() {
    shots::joinAlliance();
    own().post = Post_Leader;
    own().eraseStock = 12;
}

// Sample results for ConsortiaNewHonorFrame. C++ wants the fields named in the order of their
// declaration, so a new one has to go in its right place.
static const ConsortiaLastBattleInfo Battles{.league = 3,
                                             .wins3 = 12,
                                             .unnamed8 = {},
                                             .place3 = 4,
                                             .wins2 = 7,
                                             .place2 = 2,
                                             .place5 = 0,
                                             .wins5 = 0,
                                             .gradePoints = 340,
                                             .grade = 3,
                                             .place6 = 11,
                                             .wins6 = 5};

// Serves three pictures, which differ only by the page. Chests and red packets are both filled in
// whatever the page is, so the lists don't depend on what the server has. The house is opened
// first, because the lists are handed to the open window.
static void openHouse(E_ConsortiaWelfareHouseFrameTab page) {
    shots::joinAlliance();
    ConsortiaWelfareHouseFrame* house = ConsortiaWelfareHouseFrame::m_pThis;
    house->ShowType(page);
    // A list of 24 chests made from three samples that differ in their numbers; the fields set
    // below belong to the list as a whole.
    auto chests = listOf<MSG_RESP_DOMAIN_GUILDCHEST, GuildChest>(24, {{40'000, 3, 2}, {45, 1, 1}, {9'000, 2, 3}});
    chests.level = 2;
    chests.activity = 180;
    chests.percent = 90;
    chests.ownActivity = 35;
    house->ShowBoxList(&chests);
    // 16 packets from three samples, each with another sender and other numbers.
    auto packets = listOf<MSG_RESP_DOMAIN_REDPACKET, RedPacket>(
        16, {{5'000, 1, 1, 3, {"Mira"}, 0, {}}, {300, 2, 2, 10, {"Old Pell"}, 0, {}}, {40, 3, 1, 0, {"Brook"}, 0, {}}});
    packets.isLast = 1;
    house->ShowRedPacketList(&packets);
    hear();
    // Called by hand after the wait, so the page has taken up the lists before the picture.
    house->Update(0);
}

// The part behind a dot tells pictures of one screen apart: ConsortiaNewRecommendFrame is taken on
// tab 1, and ConsortiaNewRecommendFrame.ranking is the same screen on tab 2.
static const Shot s_shots[] = {
    {"ConsortiaNewMainFrame", member<ConsortiaNewMainFrame>},
    {"ConsortiaNewViewFrame",
     [] {
         // Looks at an alliance from outside, as a player who belongs to none.
         leave();
         ConsortiaNewViewFrame::m_pThis->Show(9);
         // The window may come up only later, so the wait for answers starts once it is shown.
         shots::waitFor([] { return ConsortiaNewViewFrame::m_pThis->IsShow(); });
         hear();
     }},
    {"ConsortiaNewMemberFrame",
     [] {
         shots::joinAlliance();
         ConsortiaNewMemberFrame::m_pThis->Show(-1, false);
         hear();
     }},
    {"ConsortiaNewHonorFrame", [] { ConsortiaNewHonorFrame::m_pThis->Show(Battles, false); }},
    {"ConsortiaNewRecommendFrame", find<1>},
    {"ConsortiaNewRecommendFrame.ranking", find<2>},
    {"ConsortiaNewSearchFrame",
     [] {
         leave();
         ConsortiaNewSearchFrame::m_pThis->Show(false);
         // Sends the search for "e" directly, as nobody types into the field here; otherwise the
         // list would lack its results.
         RequestRankConsortia(0, 3, "e");
         hear();
     }},
    {"ConsortiaNewCreateFrame",
     [] {
         // Without an alliance this screen is for founding one. The next scene shows the same
         // screen to a leader, for whom it holds the settings.
         leave();
         ConsortiaNewCreateFrame::m_pThis->Show(false);
     }},
    {"ConsortiaNewCreateFrame.settings",
     [] {
         asLeader();
         ConsortiaNewCreateFrame::m_pThis->Show(false);
     }},
    {"ConsortiaNewFlagsFrame", [] { ConsortiaNewFlagsFrame::m_pThis->Show(2, false); }},
    {"MyConsortiaRenameFrame",
     [] {
         // A new name is the leader's business, so the player is made one first.
         asLeader();
         MyConsortiaRenameFrame::m_pThis->Show(nullptr);
         hear();
     }},
    {"ConsortiaLogFrame",
     [] {
         shots::joinAlliance();
         ConsortiaLogFrame::m_pThis->Show(1);
         hear();
     }},
    {"ConsortiaNewDonateFrame",
     [] {
         shots::joinAlliance();
         ConsortiaNewDonateFrame::m_pThis->Show(1, false);
     }},
    {"ConsortiaNewVoteFrame", window<ConsortiaNewVoteFrame>},
    {"ConsortiaNewRecruitFrame", window<ConsortiaNewRecruitFrame>},
    {"ConsortiaRankFrame", window<ConsortiaRankFrame>},
    {"ConsortiaRankSubFrame",
     [] {
         shots::joinAlliance();
         // This page belongs to the entrance of the rankings, so it is opened from there and not
         // by a Show of its own.
         RankEntranceFrame::m_pThis->Show(Rank_Alliance);
         hear();
     }},
    {"ConsortiaNewDiscountFrame", member<ConsortiaNewDiscountFrame>},
    {"ConsortiaNewDiscountMlistFrame", window<ConsortiaNewDiscountMlistFrame>},
    {"ConsortiaNewTechFrame", window<ConsortiaNewTechFrame>},
    {"ConsortiaNewTechFrame.own",
     [] {
         shots::joinAlliance();
         // The same screen as the picture before, but opened by ShowPerson instead of Show.
         ConsortiaNewTechFrame::m_pThis->ShowPerson(false);
         hear();
     }},
    {"ConsortiaBossFrame", member<ConsortiaBossFrame>},
    {"ConsortiaBossFrame.skill",
     [] {
         member<ConsortiaBossFrame>();
         // RefreshAlert works on the boss screen, which must therefore be open already.
         ConsortiaBossFrame::m_pThis->RefreshAlert(BossAlert_Skill, BossSkill_Talent);
     }},
    {"ConsortiaBossFrame.reward",
     [] {
         member<ConsortiaBossFrame>();
         // Set after the answers were heard, which could overwrite it, and before RefreshAlert
         // builds its window from it.
         own().boss.earned = 3;
         ConsortiaBossFrame::m_pThis->RefreshAlert(BossAlert_Reward, BossSkill_None);
     }},
    {"BattleReportFrame.boss", endBossBattle},
    {"AllianceWelfareFrame",
     [] {
         shots::joinAlliance();
         AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Activity, false);
         hear();
     }},
    {"AllianceWelfareFrame.salary",
     [] {
         shots::joinAlliance();
         AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Salary, false);
         hear();
     }},
    {"AllianceWelfareRankFrame", window<AllianceWelfareRankFrame>},
    {"ConsortiaWelfareHouseFrame", [] { openHouse(WelfareHouse_Chests); }},
    {"ConsortiaWelfareHouseFrame.packets", [] { openHouse(WelfareHouse_RedPackets); }},
    {"ConsortiaWelfareHouseFrame.salary", [] { openHouse(WelfareHouse_Salary); }},
    {"ConsortiaWelfareHelpFrame", [] { ConsortiaWelfareHelpFrame::m_pThis->Show(nullptr, WelfareHouse_Chests); }},
    {"ConsortiaWelfareRankFrame",
     [] {
         shots::joinAlliance();
         ConsortiaWelfareRankFrame::m_pThis->Show(nullptr);
         hear();
     }},
    {"ConsortiaWelfareRedRecordFrame",
     [] {
         // Needs no alliance: the window is opened first, and then gets a made-up list through the
         // function for the server's answer.
         ConsortiaWelfareRedRecordFrame::m_pThis->Show(nullptr);
         auto shares = listOf<MSG_RESP_DOMAIN_REDPACKET_RECORD, RedPacketShare>(
             16, {{30, {"Mira"}}, {12, {"Old Pell"}}, {44, {"Brook"}}});
         ConsortiaWelfareRedRecordFrame::m_pThis->RespDomainRedPacketRecord(&shares);
     }},
    {"ConsortiaResearchFrame", window<ConsortiaResearchFrame>},
    {"ConsortiaPetListFrame", window<ConsortiaPetListFrame>},
    {"ConsortiaNewTaskFrame", window<ConsortiaNewTaskFrame>},
    {"ConsortiaNewTaskAutoFrame",
     [] {
         // The 3 is filled into the text by FormatText. The window gets its contents as arguments,
         // so the scene neither joins an alliance nor waits.
         ConsortiaNewTaskAutoFrame::m_pThis->Show(FormatText(GetTextInfo(115158), {3}), 115156,
                                                  {{1, 0, 600}, {10, 0, 5}}, 115157, {{5, 112, 3}, {5, 182, 4}});
     }},
};
