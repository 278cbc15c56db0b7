/*
 * Registers the power page among the rankings' tabs while the program starts, with news as long as
 * the power celebrity is not worshipped, and opens the full ranking from it.
 */
#include "Classes/UI/Profile/PowerRankSubFrame.h"

#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Profile/PowerRankFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"

static const HostPage s_page(Rank_Power, PowerRankSubFrame::m_pThis,
                             {.hasNews = [] { return !Player_Rank::m_pThis->IsWorshipped(Celebrity_Power); }});

void PowerRankSubFrame::_onClickRank() { PowerRankFrame::m_pThis->Show(true); }
