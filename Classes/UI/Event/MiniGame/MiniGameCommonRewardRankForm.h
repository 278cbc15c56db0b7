#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankFrame.h"

// A mini-game's ranking of players, with the reward of each rank. The game adds what its players did:
//   MiniGameCommonRewardRankForm::m_pThis->Show(Activity_Bat, 47, true);
//   MiniGameCommonRewardRankForm::m_pThis->SetFillCallback([](D_Canvas& row, const Ranked& place) { ... });
class MiniGameCommonRewardRankForm : public MiniGameCommonRankFrame {
  public:
    static inline Single<MiniGameCommonRewardRankForm> m_pThis;
    static constexpr int Bats = 47;  // what the first show opens with
    MiniGameCommonRewardRankForm() : MiniGameCommonRankFrame("MiniGameCommonRewardRankForm.xml", Bats) {}
    using Fill = std::function<void(D_Canvas& row, const Ranked& place)>;
    using Bring = std::function<std::vector<TypeResInfoBig>(int rank)>;
    using MiniGameCommonRankFrame::Show;
    void Show(E_ACTIVITY_TYPEID activity, int ranking, bool animated);
    // Both callbacks last until the next Show.
    void SetFillCallback(Fill fill) { m_fill = std::move(fill); }
    void SetGetItemCallback(Bring bring) { m_bring = std::move(bring); }  // a rank's rewards, unless as in the tables

  private:
    void _fillPlayer(D_Canvas& row, const Ranked& place) override;

    Fill m_fill;
    Bring m_bring;
};
