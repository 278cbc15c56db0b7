/*
 * Brings the mine cave to a fixed stand and shows its windows. open asks for the event, waits
 * until its page is open, changes a copy of the page's record and passes it back through the
 * page's handler. The other shots start with open, since their windows build on that record. dig
 * then sends the result of a dig through the same page.
 */
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"
#include "Classes/UI/Event/MineCave/MineCaveFrame.h"
#include "Classes/UI/Event/MineCave/MineCavePayFrame.h"
#include "Classes/UI/Event/MineCave/MineCaveRewardFrame.h"
#include "desktop/studio/Shots.h"

static void open() {
    constexpr int Hub = 172;
    auto& page = ActivityExMineCaveSubFrame::m_pThis;  // read here, since a login makes a new page
    RequestAcTag(2, Hub, 0);
    shots::waitFor([&] { return page->IsOpen(); });
    MSG_RESP_AC_TAG_MINECAVE_INFO info = page->GetMineCaveInfo();
    info.seconds = 2'000;
    info.isFree = 0;
    info.tools = 7;
    info.progress = 18;
    // The goal is taken from the record's own list, its second entry, so it matches the goals the
    // server sent.
    info.goal = info.goals[1].goal;
    page->Server_RespMineCaveInfo(&info);
    MineCaveFrame::m_pThis->Show();
    shots::play(1);
}

// Digs ten times, which brings all prizes at once.
static void dig() {
    open();
    MSG_RESP_AC_MINECAVE_DIG dig{};
    dig.digs = 10;
    dig.tools = 14;
    // The 18 from open and ten digs make 28, still short of the goal of 30.
    dig.progress = 28;
    dig.goal = 30;
    dig.rewardCount = 6;
    // The six prizes repeat three items: 111, 112, 113 and again from 111. The loop has to fill as
    // many entries as rewardCount announces.
    for (u8 i = 0; i < 6; ++i) dig.rewards[i] = {2, u16(111 + i % 3), 0, 5, 0};
    dig.boxes = {1, 1, 1};
    ActivityExMineCaveSubFrame::m_pThis->Server_RespMineCaveDig(&dig);
}

template <int Tab>
static void lookAt() {
    open();
    MineCaveRewardFrame::m_pThis->Show(Tab, true);
    shots::play(1);
}

static const Shot s_shots[] = {
    {"MineCaveFrame", open},
    {"MineCaveFrame.dug", dig, {12, 0.35f}},
    {"MineCaveRewardFrame", lookAt<0>},
    {"MineCaveRewardFrame.rock", lookAt<1>},
    {"MineCaveRewardFrame.goals", lookAt<2>},
    {"MineCavePayFrame",
     [] {
         open();
         MineCavePayFrame::m_pThis->Show(true);
         shots::play(1);
     }},
};
