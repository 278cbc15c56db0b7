/*
 * Carries the offer and the two heroes' ids from the answered question to the festival frame's
 * request.
 */
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"

static const AlertTypes s_alerts({
    {Alert_FestivalExchange,
     {.text = 2209,
      .ok = [](auto& a) { FestivalFrame::m_pThis->DoRequestFestivalExchange(u16(a[0]), a[1], a[2]); },
      .end = End_ShowCaller}},
});
