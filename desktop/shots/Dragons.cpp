/*
 * Brings the dragon event to a fixed state and opens its screens one by one. hear asks for the
 * event and overwrites parts of the player's info, open adds the main frame, and over and use
 * build on open to show a further screen or an item in use. Their arguments are template
 * parameters, so each instance is a plain function that fits into the table.
 */
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPBuyFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPGetFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirGiftFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirItemUseTip.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirItemUseTip2.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRankFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRankRewardFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRewardFrame.h"
#include "desktop/studio/Shots.h"

// Sends a board with all kinds of dragons, some time after the event's beginning.
static void hear(u32 seconds = 88'000) {
    RequestAcTag(2, 177, 0);
    // The request needs time to be answered, as the info is copied right after this.
    shots::play(1);
    // Starting from a copy keeps whatever fields aren't set below.
    MSG_RESP_AC_EVOLUTION_INFO info = my<Player_Evolution>()->GetEvolutionInfo();
    constexpr i8 Board[] = {1, 2, 1, 0, 4, 5, 2, 1, 8, 7, 6, 3, 11, 10, 9, 4};
    std::memcpy(info.board, Board, sizeof Board);
    info.seconds = seconds;
    info.strength = 41;
    info.untilStrength = 12;
    info.score = 241;
    info.best = 312;
    info.points = 640;
    info.normalClaimed = 6;
    info.achievementCount = 5;
    for (u8 i = 0; i < 5; ++i) {
        // Achievements 1 to 3 are already claimed, while 4 and 5 are reached and still to be
        // claimed.
        const EvolutionAchieve entry{u8(i + 1), 0, i < 3 ? Achievement_Claimed : Achievement_Reached, 0};
        std::memcpy(info.bytes + 60 + 4 * i, &entry, sizeof entry);
    }
    my<Player_Evolution>()->Server_RespEvolutionInfo(&info);
    // The item counts follow the reply, so nothing it sets can replace them.
    my<Player_Evolution>()->SetBeastTrapNum(3);
    my<Player_Evolution>()->SetPortalNum(2);
    my<Player_Evolution>()->SetAdGrassNum(4);
    my<Player_Evolution>()->SetMagicLiquidNum(6);
}

static void open(u32 seconds = 88'000) {
    hear(seconds);
    VazeriVizuruvirFrame::m_pThis->Show();
    shots::play(0.5f);
}

// The values after the screen go to its Show as they are: none gives Show(), and a 9 gives
// Show(9).
template <class Screen, auto... Arguments>
static void over() {
    open();
    Screen::m_pThis->Show(Arguments...);
    shots::play(1.5f);
}

template <int Item>
static void use() {
    open();
    // The main frame must be open already, since the item is chosen on it.
    VazeriVizuruvirFrame::m_pThis->UstItemRefresh(Item);
    shots::play(0.3f);
}

static const Shot s_shots[] = {
    {"VazeriVizuruvirFrame", [] { open(); }},
    {"VazeriVizuruvirFrame.end", [] { open(500); }},
    {"VazeriVizuruvirFrame.trap", use<Dragons_Trap>},
    {"VazeriVizuruvirFrame.portal", use<Dragons_Portal>},
    {"VazeriVizuruvirFrame.grass", use<Dragons_Grass>},
    {"VazeriVizuruvirGiftFrame", over<VazeriVizuruvirGiftFrame, true>},
    {"VazeriVizuruvirBPFrame", over<VazeriVizuruvirBPFrame>},
    {"VazeriVizuruvirBPBuyFrame", over<VazeriVizuruvirBPBuyFrame>},
    {"VazeriVizuruvirBPGetFrame",
     [] {
         // The frame is shown empty first, then gets its two lists of items and a little more time
         // to lay them out.
         over<VazeriVizuruvirBPGetFrame>();
         VazeriVizuruvirBPGetFrame::m_pThis->SetItems({{5, 111, 6}, {1, 0, 800}},
                                                      {{10, 0, 45}, {5, 112, 2}, {48, 0, 1}});
         shots::play(0.5f);
     }},
    {"VazeriVizuruvirRankFrame", over<VazeriVizuruvirRankFrame, 0>},
    {"VazeriVizuruvirRankRewardFrame", over<VazeriVizuruvirRankRewardFrame>},
    {"VazeriVizuruvirRewardFrame", over<VazeriVizuruvirRewardFrame, 9>},
    {"VazeriVizuruvirItemUseTip", over<VazeriVizuruvirItemUseTip, int(Dragons_Grass)>},
    {"VazeriVizuruvirItemUseTip2", over<VazeriVizuruvirItemUseTip2, int(Dragons_Liquid)>},
};
