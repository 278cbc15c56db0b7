#include "Classes/UI/Event/MiniGame/MiniGameCommonRewardRankForm.h"

#include "Classes/Logic/Tools/Tool_Layout.h"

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
    constexpr size_t Most = 5;
    MiniGameCommonRankFrame::_fillPlayer(row, place);
    if (place.user <= 0) return;
    if (m_fill) m_fill(row, place);
    std::vector<TypeResInfoBig> rewards;
    if (m_bring)
        rewards = m_bring(place.rank);
    else if (const auto* band = _bandOf(place.rank))
        rewards = band->rewards;
    if (rewards.size() > Most) rewards.erase(rewards.begin(), rewards.end() - Most);
    row.Rewards("CanvasOwn.CanvasItems", rewards);
    Tool_forceDoLayout(row.Get<D_Canvas>("CanvasOwn.CanvasItems"), 6, {.fromFarEnd = true, .reverse = true});
}
