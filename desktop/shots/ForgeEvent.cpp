/*
 * Opens the great forge in a prepared state and then the frames reached from it. open has to wait
 * for the event to run before it copies the info, changes it and sends it back as a reply. over
 * adds frames whose Show takes true; the others are opened by functions in the table.
 */
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Forge/ForgeGiftFrame.h"
#include "Classes/UI/Event/Forge/ForgeMainFrame.h"
#include "Classes/UI/Event/Forge/ForgeRankFrame.h"
#include "Classes/UI/Event/Forge/ForgeSelFrame.h"
#include "Classes/UI/Event/Forge/ForgeTaskFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponRecoveryFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponSellFrame.h"
#include "desktop/studio/Shots.h"

// Opens the great forge with some finished weapons, some unfinished ones, and some free places.
static void open() {
    constexpr int Hub = 174;
    RequestAcTag(2, Hub, 1);
    shots::play(1);
    // The info copied below is of use once the event runs, and a second of play may not be enough
    // for that.
    shots::waitFor([] { return ActivityExForgeSubFrame::m_pThis->IsRunning(); });
    MSG_RESP_AC_FORGE_INFO info = ActivityExForgeSubFrame::m_pThis->GetForgeInfo();
    info.seconds = 2'000;
    info.currency = 136;
    info.tokens = 2;
    info.hammers = 3;
    info.hasTask = 1;
    // Places 0 to 2 get zero and the next four get 75, 100, 125 and 150. The second number runs
    // from 1 to 6 and starts again at 1 for place 6. Places after these stay as they were.
    for (u8 place = 0; place < 7; ++place) info.places[place] = {place < 3 ? 0u : 25u * place, u8(1 + place % 6), {}};
    ActivityExForgeSubFrame::m_pThis->Server_RespAcForgeInfo(&info);
    ForgeMainFrame::m_pThis->Show();
    shots::play(1);
}

template <class Page>
static void over() {
    open();
    Page::m_pThis->Show(true);
    shots::play(1.5f);
}

static const Shot s_shots[] = {
    {"ForgeMainFrame", open},
    {"ForgeGiftFrame", over<ForgeGiftFrame>},
    {"ForgeRankFrame", over<ForgeRankFrame>},
    {"ForgeTaskFrame", over<ForgeTaskFrame>},
    {"ForgeWeaponRecoveryFrame", over<ForgeWeaponRecoveryFrame>},
    {"ForgeSelFrame",
     [] {
         open();
         // The function passed is empty, and calling an empty std::function throws, so no choice
         // is made in this shot.
         ForgeSelFrame::m_pThis->Show(std::function<void(int)>());
         shots::play(1);
     }},
    {"ForgeWeaponSellFrame",
     [] {
         open();
         ForgeWeaponSellFrame::m_pThis->Show(4, 3);
         shots::play(1);
     }},
    {"EventShopFrame.forge",
     [] {
         open();
         EventShopFrame::m_pThis->Show(Shop_Forge);
         shots::play(1);
     }},
};
