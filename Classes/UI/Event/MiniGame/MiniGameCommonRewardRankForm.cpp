/*
 * Opens a ranking of players by its number and adds to each held row what the game's callback
 * draws and the rewards of the rank.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonRewardRankForm.h"

#include "Classes/UI/Arena/CommonRewardRankForm.h"

void MiniGameCommonRewardRankForm::Show(E_ACTIVITY_TYPEID activity, int ranking, bool animated) {
    const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(activity);
    if (!functions) return;
    Show(activity, animated);  // opens the last ranking, whose answer comes too late to be shown
    m_fill = nullptr;
    m_bring = nullptr;
    Visible("#ButtonReward", !functions->ranks.empty());
    _openPlayers(ranking);
}

void MiniGameCommonRewardRankForm::_fillPlayer(D_Canvas& row, const Ranked& place) {
    MiniGameCommonRankFrame::_fillPlayer(row, place);
    // Free ranks get neither the callback nor prizes.
    if (place.user <= 0) return;
    if (m_fill) m_fill(row, place);
    if (m_bring) return CommonRewardRankForm::ShowPrizes(row, m_bring(place.rank));
    // A rank outside the bands gets an empty list, so ShowPrizes runs for it too.
    const auto* band = _bandOf(place.rank);
    CommonRewardRankForm::ShowPrizes(row, band ? band->rewards : std::vector<TypeResInfoBig>{});
}
