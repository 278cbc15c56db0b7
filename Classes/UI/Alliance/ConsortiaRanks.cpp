/*
 * Receives the two ranking messages, passes them to the screens by kind of list, and implements
 * the store in which those screens join both by alliance id. Search results go to the search
 * screen alone.
 */
#include "Classes/UI/Alliance/ConsortiaRanks.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Alliance/ConsortiaNewRecommendFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewSearchFrame.h"
#include "Classes/UI/Alliance/ConsortiaRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaRankSubFrame.h"

HANDLER(2242, RespRankConsortia, MSG_RESP_RANKCONSORTIA) {
    if (m->listKind == List_Search) return ConsortiaNewSearchFrame::m_pThis->Server_RespRankConsortia(m);
    if (m->listKind != List_Ranking && m->listKind != List_Ranking2) return;
    // Both screens may be open at once, so each is asked separately and gets the message only
    // while shown.
    if (auto* podium = ConsortiaRankSubFrame::m_pThis.Shown()) podium->onRespConsortiaRank(m);
    if (auto* ranking = ConsortiaRankFrame::m_pThis.Shown()) ranking->AppendItemConsortia(m);
    ConsortiaNewRecommendFrame::m_pThis->Server_RespRankConsortia(m);
}

HANDLER(2312, RespRankConsortiaEx, MSG_RESP_RANKCONSORTIA_EX) {
    if (m->listKind == List_Search) return ConsortiaNewSearchFrame::m_pThis->Server_RespRankConsortiaEx(m);
    if (m->listKind != List_Ranking && m->listKind != List_Ranking2) return;
    if (auto* podium = ConsortiaRankSubFrame::m_pThis.Shown()) podium->onRespConsortiaRankEx(m);
    if (auto* ranking = ConsortiaRankFrame::m_pThis.Shown()) ranking->AppendItemConsortiaEx(m);
}

void ConsortiaRanks::Keep(const MSG_RESP_RANKCONSORTIA& page) {
    // Pages add up in the map, and a newer entry for the same alliance replaces the older one.
    for (const MSG_RESP_RANKCONSORTIA_TEMP alliance : page.entries()) m_alliances[alliance.consortiaId] = alliance;
}

void ConsortiaRanks::Keep(const MSG_RESP_RANKCONSORTIA_EX& battles) {
    for (const auto [alliance, lastBattle] : battles.entries()) m_lastBattles[alliance] = lastBattle;
}

const MSG_RESP_RANKCONSORTIA_TEMP* ConsortiaRanks::Find(int alliance) const {
    const auto found = m_alliances.find(alliance);
    // Both maps must know the alliance. This is what allows a caller to use GetLastBattle
    // afterwards, whose at() would throw for an unknown id.
    return found != m_alliances.end() && m_lastBattles.contains(alliance) ? &found->second : nullptr;
}
