/*
 * Opens the world tree's windows, and those of the events that share its place, with progress made
 * up for the picture. Every opener starts with beginTurn, which waits for the server's info and
 * then overwrites part of it. open and openGuardians show the two main windows on that basis, and
 * the table's entries add a further window or the answer to a pour. The order matters: windows
 * shown before beginTurn would start from the player's real progress.
 */
#include "desktop/shots/WorldTree.h"

#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/ThemeActivityFrame.h"
#include "Classes/UI/Event/WorldTree/ThemeActivityRewardFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeAchievementFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeGiftFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeMainFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeRankFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeRankRewardsFrame.h"
#include "desktop/studio/Shots.h"

void shots::beginTurn(T_ThemeActivityMode turn) {
    constexpr int Hub = 149;
    RequestAcTag(2, Hub, 1);
    shots::play(1);
    auto& page = ActivityExWorldTreeSubFrame::m_pThis;  // read here, since a login makes a new page
    // An owner other than 0 is the sign that the info has arrived. A copy made earlier would carry
    // blank values in all fields that aren't set below.
    shots::waitFor([&] { return page->GetWorldTreeInfo().owner != 0; });
    MSG_RESP_AC_WORLDTREE_INFO info = page->GetWorldTreeInfo();
    info.seconds = 2'000;
    info.state = WorldTree_Running;
    info.variant = turn;
    info.currency = 136;
    info.free = 0;
    info.waterings = 12;
    info.hasAchievement = 1;
    info.waves = 5;
    page->Server_RespWorldTreeInfo(&info);
}

static void open() {
    shots::beginTurn(Theme_WorldTree);
    WorldTreeMainFrame::m_pThis->Show();
    shots::play(2);
}

static void openGuardians() {
    shots::beginTurn(Theme_Bosses);
    ThemeActivityFrame::m_pThis->Show();
    shots::play(2);
}

// A Shot holds a plain function pointer without data, so the window is a template argument and
// each window gets a function of its own. It fits windows whose Show takes the turn.
template <class Window>
static void over() {
    open();
    Window::m_pThis->Show(Theme_WorldTree);
    shots::play(2);
}

static const Shot s_shots[] = {
    {"WorldTreeMainFrame", open},
    {"WorldTreeMainFrame.watered",
     [] {
         open();
         MSG_RESP_WORLDTREE_POUR pour{};
         pour.isShown = 1;
         pour.rewardCount = 3;
         // The entries run from {1, 111, 0, 5, 0} to {3, 113, 0, 5, 0}. rewardCount has to match
         // the number filled in.
         for (u8 i = 0; i < 3; ++i) pour.rewards[i] = {u16(i + 1), u16(111 + i), 0, 5, 0};
         WorldTreeMainFrame::m_pThis->Server_RespWorldTreePour(&pour);
         shots::play(1);
     }},
    {"ThemeActivityFrame", openGuardians},
    {"ThemeActivityFrame.struck",
     [] {
         openGuardians();
         MSG_RESP_WORLDTREE_POUR pour{};
         pour.kind = 2;
         pour.boss = 1;
         pour.progress = 11;
         pour.rewardCount = 4;
         // The first entry is the odd one out, {1, 3, 0, 22, 2}; the others run from {2, 111, 0,
         // 5, 0} to {4, 113, 0, 5, 0}.
         for (u8 i = 0; i < 4; ++i)
             pour.rewards[i] = {u16(i + 1), u16(i ? 110 + i : 3), 0, u8(i ? 5 : 22), u8(i ? 0 : 2)};
         // Nothing is played after the answer, so that the row of pictures catches the movement.
         // The photographer plays 0.5 s after opening, then takes three pictures, 6 frames apart.
         ThemeActivityFrame::m_pThis->Server_RespWorldTreePour(&pour);
     },
     {3, 0.2f}},
    {"ThemeActivityRewardFrame",
     [] {
         openGuardians();
         ThemeActivityRewardFrame::m_pThis->Show(0);
         shots::play(1);
     }},
    {"RewardViewFrame.guardian",
     [] {
         openGuardians();
         ThemeActivityRewardFrame::m_pThis->ShowBonus(0);
         shots::play(1);
     }},
    {"EventShopFrame.guardians",
     [] {
         openGuardians();
         EventShopFrame::m_pThis->Show(Shop_Theme);
         shots::play(1);
     }},
    {"WorldTreeAchievementFrame", over<WorldTreeAchievementFrame>},
    {"WorldTreeGiftFrame", over<WorldTreeGiftFrame>},
    {"WorldTreeRankFrame", over<WorldTreeRankFrame>},
    {"WorldTreeRankRewardsFrame",
     [] {
         open();
         WorldTreeRankRewardsFrame::m_pThis->Show(Theme_WorldTree, 0, true);
         shots::play(1);
     }},
    {"EventShopFrame.tree",
     [] {
         open();
         EventShopFrame::m_pThis->Show(Shop_WorldTree);
         shots::play(1);
     }},
};
