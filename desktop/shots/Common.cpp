/*
 * Registers pictures of small helpers shown over other screens: help texts, a tip at a given
 * point, and messages.
 */
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/InfoHelpFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/PropertyTip.h"
#include "desktop/studio/Shots.h"

static const Shot s_info("InfoHelpFrame", [] { InfoHelpFrame::m_pThis->Show(nullptr, Help_SpellRoom); });
static const Shot s_event("EventHelpFrame", [] { EventHelpFrame::m_pThis->Show(nullptr, EventHelp_HeroTrial); });
static const Shot s_tip("PropertyTip", [] { PropertyTip::m_pThis->ShowByStr({400, 300}, "Attack"); });
static const Shot s_message("MsgInfoFrame", [] {
    MsgInfoFrame::m_pThis->ShowBulletin("The gates of the city open for the festival of lanterns tonight.", 1, 0);
    // Gives the bulletin time to run; without this, both messages would start at the same moment.
    shots::play(9);
    MsgInfoFrame::m_pThis->ShowMsg("Your bag is full.");
});
