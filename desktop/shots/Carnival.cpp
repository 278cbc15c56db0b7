/*
 * Plays the carnival's kitchen through its own buttons and takes pictures on the way. Opening it
 * asks the server for the activity and waits for its data; play then adds dishes, and serve goes
 * on from there until a guest can be served.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnTipFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Control.h"

static void open() {
    constexpr int Hub = 179;
    RequestAcTag(2, Hub, 0);
    shots::waitFor([] { return Player_MiniGame::m_pThis->GetBPData(Activity_Carnival); });
    MiniGameCarnFrame::m_pThis->Show();
}

// Adds some dishes and chooses one.
static void play() {
    open();
    for (int i = 0; i < 5; ++i) {
        shots::tap(MiniGameCarnFrame::m_pThis->GetControl("#Add"));
        shots::play(0.5f);
    }
    shots::tap(MiniGameCarnFrame::m_pThis->GetControl("#Boxs.A24"));
    shots::play(0.5f);
}

// Finds the first of the three guests whose button can be touched, or null while none is ready.
static const D_Control* readyGuest() {
    for (const char* button : {"#ListA.A0.Btn", "#ListA.A1.Btn", "#ListA.A2.Btn"})
        if (const D_Control* serve = shots::need(MiniGameCarnFrame::m_pThis->GetControl(button));
            serve->IsTouchEnable())
            return serve;
    return nullptr;
}

// Moves dishes about, of which equal ones become one, until a guest's are ready, and serves him.
static void serve() {
    play();
    // Asks again before each tap and stops at the first ready guest. After all 49 boxes, A0 to
    // A48, it gives up, and need then meets a null.
    for (int box = 0; !readyGuest() && box < 49; ++box) {
        shots::tap(MiniGameCarnFrame::m_pThis->GetControl(FormatText("#Boxs.A%d", {box})));
        shots::play(0.4f);
    }
    shots::tap(shots::need(readyGuest()));
}

static const Shot s_shots[] = {
    {"MiniGameCarnFrame", play},
    {"MiniGameCarnFrame.serving", serve, {12, 0.2f}},
    {"MiniGameCarnTipFrame",
     [] {
         play();
         MiniGameCarnTipFrame::m_pThis->Show(9);
     }},
};
