/*
 * Registers the way into the night alarm: it runs while the function is open and a boss is listed,
 * counting down to the first departure.
 */
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"

static const Entrance s_emergency(
    Function_Emergency,
    {.screen = "EmergencyMain",
     .enter = [] { EmergencyMain::m_pThis->Show(-1); },
     .main = {.runs = [] { return IsFunctionOpen(Function_Emergency) && EmergencyMain::m_pThis->GetEventCount(); },
              .left = [] { return u32(TimeLeft(EmergencyMain::m_pThis->GetBeginEventEnd())); }}});
