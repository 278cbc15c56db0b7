/*
 * Shows the world tree event in its enemies theme, at rest, just after a strike, and with its shop
 * open. A strike is a pour reply handed straight to the open frame.
 */
#include "Classes/Net/NetCenter/WorldTreeHandler.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/WorldTree/EnemyActivityFrame.h"
#include "desktop/shots/WorldTree.h"
#include "desktop/studio/Shots.h"

static void open() {
    shots::beginTurn(Theme_Enemies);
    EnemyActivityFrame::m_pThis->Show();
    shots::play(5);
}

// The kind is a template parameter so that the table can hold the function itself.
template <u8 Kind>
static void strike() {
    open();
    MSG_RESP_WORLDTREE_POUR pour{};
    pour.kind = Kind;
    pour.progress = 4;
    pour.rewardCount = 3;
    // The three rewards count up from 1 and from 111 and must match rewardCount.
    for (u8 i = 0; i < 3; ++i) pour.rewards[i] = {u16(i + 1), u16(111 + i), 0, 5, 0};
    EnemyActivityFrame::m_pThis->Server_RespWorldTreePour(&pour);
    shots::play(0.6f);
}

static const Shot s_shots[] = {
    {"EnemyActivityFrame", open},
    {"EnemyActivityFrame.struck", strike<1>, {4, 0.3f}},
    {"EnemyActivityFrame.allStruck", strike<2>, {4, 0.4f}},
    {"EventShopFrame.enemies",
     [] {
         open();
         EventShopFrame::m_pThis->Show(Shop_Enemies);
         shots::play(1);
     }},
};
