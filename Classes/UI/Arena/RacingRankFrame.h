#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of the Racing Ladder, and of its players with the player's rank of nobility. While the ladder rests, only
// the player is shown.
class RacingRankFrame : public FormBase {
  public:
    static inline Single<RacingRankFrame> m_pThis;
    RacingRankFrame() : FormBase("RacingRankFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _choose(int tab);
    bool _mayTurn();
    void _showState();
    void _fillLadder(D_Canvas& row, const Ranked& player);
    void _fillNobility(D_Canvas& row, const Ranked& player);

    enum E_List : u8 { List_Awaited, List_Filled, List_Empty };
    std::array<RankingBoard, 2> m_boards;
    std::array<E_List, 2> m_lists{};  // what the server has sent since the screen was opened
    int m_tab = 0;
};
