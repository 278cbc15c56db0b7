/*
 * Registers this page for number 182 and lets its go button open GroupConsumptionMainFrame.
 */
#include "Classes/UI/Activity/ActivityExGroupSubFrame.h"

#include "Classes/UI/Payment/GroupConsumptionMainFrame.h"

static const ActivityExBaseSubFrame::For s_page(182, ActivityExGroupSubFrame::m_pThis);

void ActivityExGroupSubFrame::_onClickButtonGo() { GroupConsumptionMainFrame::m_pThis->Show(); }
