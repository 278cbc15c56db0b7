/*
 * Registers the page under 182 during static initialization; its button opens the group's main
 * frame.
 */
#include "Classes/UI/Event/GroupConsumption/ActivityExGroupSubFrame.h"

#include "Classes/UI/Event/GroupConsumption/GroupConsumptionMainFrame.h"

static const ActivityExBaseSubFrame::For s_page(182, ActivityExGroupSubFrame::m_pThis);

void ActivityExGroupSubFrame::_onClickButtonGo() { GroupConsumptionMainFrame::m_pThis->Show(); }
