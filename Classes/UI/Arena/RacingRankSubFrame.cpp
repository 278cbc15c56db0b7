/*
 * Ties the page to its ranking during static initialisation, with news reported until the
 * celebrity has been worshipped, and opens the full ranking on a click.
 */
#include "Classes/UI/Arena/RacingRankSubFrame.h"

#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/UI/Arena/RacingRankFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"

static const HostPage s_page(Rank_Racing, RacingRankSubFrame::m_pThis,
                             {.hasNews = [] { return !Player_Rank::m_pThis->IsWorshipped(Celebrity_Racing); }});

void RacingRankSubFrame::_onClickRank() { RacingRankFrame::m_pThis->Show(true); }
