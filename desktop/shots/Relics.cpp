/*
 * Poses the relic screens: the relic tab, the pages for raising a relic, the lottery and the small
 * windows around them. Made relics are packed into a server message and given to Player_Holy, and
 * the screens then read them from there. The tab has to be open and its first reward window closed
 * before the made relics go in and the tab is refreshed. The raising pages build on that state,
 * while the lottery frame gets its made answer directly.
 */
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Relics/HolyAddInfoFrame.h"
#include "Classes/UI/Relics/HolyBuyScrollFrame.h"
#include "Classes/UI/Relics/HolyCardFrame.h"
#include "Classes/UI/Relics/HolyChipSelFrame.h"
#include "Classes/UI/Relics/HolyFrame.h"
#include "Classes/UI/Relics/HolyInfoPopFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"
#include "Classes/UI/Relics/HolyUpFrame.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "desktop/studio/Shots.h"

// Gives the player some relics of each kind.
static void own() {
    // The records differ on purpose, so that the tab has relics at several stages. The one that
    // starts with 2 has the highest numbers and serves the finished star page.
    constexpr HolyRecord Relics[] = {{1, 4, 2, 3, {}, 60}, {2, 10, 5, 5, {}, 90}, {3, 1, 0, 0, {}, 12},
                                     {4, 2, 1, 1, {}, 45}, {5, 0, 0, 0, {}, 30},  {6, 0, 0, 0, {}, 17}};
    MSG_RESP_HOLY_INFO message{};
    message.count = u8(std::size(Relics));
    // The records lie one after another from byte 24 of the message, copied as raw bytes. The
    // count comes from the same array, so a new record needs no other change as long as the
    // message has room.
    std::memcpy(message.bytes + 24, Relics, sizeof Relics);
    Player_Holy::m_pThis->Server_RespHolyInfo(&message);
}

static void openTab() {
    HeroEntranceFrame::m_pThis->Show(Entrance_Relics, Train_Heroes);
    shots::play(1);  // the relics that were found show first
    RewardViewFrame::m_pThis->Close(false);
    // The made relics go in after the second of play, so an answer that came meanwhile can't
    // replace them. The tab is already drawn by then and needs the refresh to show them.
    own();
    HolyFrame::m_pThis->Refresh(true);
}

// Opens one page of the raising frame for a relic. The tab comes first because it also hands over
// the made relics, without which the page would lack its data.
template <E_HolyUpFrame Page>
static void raise(int relic) {
    openTab();
    HolyUpFrame::m_pThis->Show(relic, Page);
}

static void reveal() {
    HolyLotteryFrame::m_pThis->Show();
    constexpr TypeResInfoBig Rewards[] = {{22, 3, 5},   {23, 1, 1}, {5, 3387, 3}, {22, 2, 6},   {22, 4, 8},
                                          {5, 3390, 1}, {22, 8, 5}, {22, 5, 8},   {5, 3389, 2}, {22, 7, 6}};
    MSG_RESP_DRAW_LOTTERY message{};
    // Ten rewards give a count of 10, and they are packed from byte 8. The frame is shown before
    // it gets them, and three seconds let the reveal run.
    message.count = u8(std::size(Rewards));
    message.withAds = 1;
    std::memcpy(message.bytes + 8, Rewards, sizeof Rewards);
    HolyLotteryFrame::m_pThis->Server_RespRefreshHolyLotteryInfo(&message);
    shots::play(3);
}

static const Shot s_shots[] = {
    {"HolyFrame", openTab},
    {"HolyFrame.awake", [] { openTab(), HolyFrame::m_pThis->SelNext(true); }},
    {"HolyUpFrame", [] { raise<HolyUp_Level>(1); }},
    {"HolyUpFrame.star", [] { raise<HolyUp_Star>(1); }},
    {"HolyUpFrame.done", [] { raise<HolyUp_Star>(2); }},
    {"HolyUpFrame.exchange", [] { raise<HolyUp_Exchange>(1); }},
    {"HolyChipSelFrame",
     [] {
         raise<HolyUp_Star>(1);
         // Relic 1 is among the made ones that raise has just handed over, so its data can be
         // looked up. The callback does nothing, as no choice is made here.
         HolyChipSelFrame::m_pThis->Show(2, 10, shots::need(Player_Holy::m_pThis->GetHeroHolyData(1)), [](auto&) {});
     }},
    {"HolyAddInfoFrame",
     [] {
         own();
         HolyAddInfoFrame::m_pThis->Show(false);
     }},
    {"HolyInfoPopFrame",
     [] {
         HolyInfoPopFrame::m_pThis->Show({23, 3, 1}, true);
     }},
    {"HolyInfoPopFrame.chips",
     [] {
         HolyInfoPopFrame::m_pThis->Show({22, 2, 1}, true);
     }},
    {"HolyBuyScrollFrame", [] { HolyBuyScrollFrame::m_pThis->Show(false); }},
    {"HolyLotteryFrame", [] { HolyLotteryFrame::m_pThis->Show(); }},
    {"HolyLotteryFrame.ten", reveal},
    {"HolyRewardInfoFrame", [] { HolyRewardInfoFrame::m_pThis->Show(HolyLottery_Scrolls); }},
    {"HolyCardFrame",
     [] {
         HolyCardFrame::m_pThis->Show(false);
         // The cards come from the server, so the shot waits until the list has something in it.
         shots::waitFor([] { return !Player_Holy::m_pThis->GetHolyCardInfo().empty(); });
     }},
};
