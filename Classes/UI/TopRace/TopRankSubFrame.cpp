/*
 * Registers the race's page with a news mark that lasts until its celebrity has been worshipped,
 * and opens the full ranking from the rank button.
 */
#include "Classes/UI/TopRace/TopRankSubFrame.h"

#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "Classes/UI/TopRace/TopRankFrame.h"

static const HostPage s_page(Rank_TopRace, TopRankSubFrame::m_pThis,
                             {.hasNews = [] { return !Player_Rank::m_pThis->IsWorshipped(Celebrity_TopRace); }});

void TopRankSubFrame::_onClickRank() { TopRankFrame::m_pThis->Show(); }
