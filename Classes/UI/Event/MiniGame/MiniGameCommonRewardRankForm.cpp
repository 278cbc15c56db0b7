#include "Classes/UI/Event/MiniGame/MiniGameCommonRewardRankForm.h"

#include "Classes/UI/Arena/CommonRewardRankForm.h"

void MiniGameCommonRewardRankForm::Show(E_ACTIVITY_TYPEID activity, int ranking, bool animated) {
    const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(activity);
    if (!functions) return;
    m_fill = nullptr;
    m_bring = nullptr;
    _setRanking(ranking);
    Show(activity, animated);
    Visible("#ButtonReward", !functions->ranks.empty());
}

void MiniGameCommonRewardRankForm::_fillPlayer(D_Canvas& row, const Ranked& place) {
    MiniGameCommonRankFrame::_fillPlayer(row, place);
    if (place.user <= 0) return;
    if (m_fill) m_fill(row, place);
    if (m_bring) return CommonRewardRankForm::ShowPrizes(row, m_bring(place.rank));
    const auto* band = _bandOf(place.rank);
    CommonRewardRankForm::ShowPrizes(row, band ? band->rewards : std::vector<TypeResInfoBig>{});
}
