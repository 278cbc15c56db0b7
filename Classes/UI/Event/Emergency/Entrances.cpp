#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"

constexpr int Emergency = 46;

static const Entrance s_emergency(
    Emergency, {.screen = "EmergencyMain",
                .enter = [] { EmergencyMain::m_pThis->Show(-1); },
                .main = {.runs = [] { return IsFunctionOpen(Emergency) && EmergencyMain::m_pThis->GetEventCount(); },
                         .left = [] { return u32(TimeLeft(EmergencyMain::m_pThis->GetBeginEventEnd())); }}});
