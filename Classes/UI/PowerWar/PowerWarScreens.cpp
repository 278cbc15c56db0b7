/*
 * Gives the screens of the war one way to explain the rules, to leave, and to write the remaining
 * time.
 */
#include "Classes/UI/PowerWar/PowerWarScreens.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/PowerWar/PW_MainFrame.h"

void ExplainPowerWar() {
    constexpr int Rules = 192006;
    AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rules, nullptr, true);
}

void LeavePowerWar() {
    // Uses existing, so that leaving doesn't create a map just to close it. Without one, nothing
    // happens.
    if (PW_MainFrame* map = PW_MainFrame::m_pThis.existing()) FrameManager::m_pThis->PopFrame(map, true, true);
}

std::string PowerWarTimeLeft() { return FormatTimeLeft(u32(TimeLeft(Player_PowerWar::m_pThis->GetEndTime()))); }
