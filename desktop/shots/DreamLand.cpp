/*
 * Opens the dream land event with a prepared board and atlas, then the screens that belong to it.
 * enter sets the data, open adds the main frame, and over puts another frame on top. Frames whose
 * Show takes something other than true have their own functions in the table.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/DreamLand/DreamLandAtlasFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandIdentifyFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandMainFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandRankFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandRewardFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "desktop/studio/Shots.h"

// Opens the event with a half dug up board and a half full atlas.
static void enter() {
    constexpr int Hub = 181;
    RequestAcTag(2, Hub, 1);
    shots::play(1);
    // The fields not set here keep the values they had in the player's info.
    MSG_RESP_AC_DREAMLAND_INFO info = Player_MiniGame::m_pThis->GetDreamLandInfo();
    info.seconds = 200'000;
    info.nextPlay = 50;
    info.plays = {31};
    // Bits 0, 1 and 3 are set, which leaves a gap at bit 2.
    info.checks = 0b1011;
    info.currency = 45;
    info.purchaseCount = 1;
    info.purchases[0] = {1, 10};
    constexpr u8 Dug[] = {0,  1,  31, 32, 33, 0,  2,  1,  34, 35, 36, 0, 0,  3, 1,
                          41, 42, 0,  21, 22, 51, 52, 53, 0,  23, 0,  0, 11, 1, 1};
    // The length comes from the list itself, so the thirty cells can be changed without touching
    // the loop.
    for (size_t i = 0; i < std::size(Dug); ++i) info.cells[i].content = Dug[i];
    info.pageCount = 2;
    // The first page has all nine low bits set, the second has bits 0, 2, 4 and 6. Their number
    // must agree with pageCount above.
    const DreamLandPage pages[] = {{0x1ff, 0, 1, {}}, {0x55, 0, 2, {}}};
    std::memcpy(info.bytes + 252, pages, sizeof pages);
    Player_MiniGame::m_pThis->Server_RespMiniGameDreamLandInfo(&info);
}

static void open() {
    enter();
    DreamLandMainFrame::m_pThis->Show();
    shots::play(1);
}

template <class Screen>
static void over() {
    open();
    Screen::m_pThis->Show(true);
    shots::play(1);
}

static const Shot s_shots[] = {
    {"DreamLandMainFrame", open},
    {"DreamLandAtlasFrame", over<DreamLandAtlasFrame>},
    {"EventShopFrame",
     [] {
         open();
         EventShopFrame::m_pThis->Show(Shop_DreamLand);
         shots::play(1);
     }},
    {"DreamLandRankFrame", over<DreamLandRankFrame>},
    {"DreamLandRewardFrame",
     [] {
         open();
         DreamLandRewardFrame::m_pThis->Show();
         shots::play(1);
     }},
    {"DreamLandIdentifyFrame",
     [] {
         open();
         DreamLandIdentifyFrame::m_pThis->Show(Dream_Wide);
         // Each tap waits for a second of play, so that the step before it can finish; the last
         // play shows what the third tap leads to.
         for (int i = 0; i < 3; ++i) {
             shots::play(1);
             shots::tap(DreamLandIdentifyFrame::m_pThis->GetControl("CanvasClick"));
         }
         shots::play(1);
     }},
};
