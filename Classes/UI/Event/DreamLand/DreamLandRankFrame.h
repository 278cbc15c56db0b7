/*
 * Declares a ranking frame that a derived frame can reuse with its own layout, event and ranking
 * number, which stay fixed after construction.
 */
#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// An event's ranking whose pages can be searched, with the reward of each rank.
class DreamLandRankFrame : public FormBase2 {
  public:
    static inline Single<DreamLandRankFrame> m_pThis;
    DreamLandRankFrame() : DreamLandRankFrame("DreamLandRankFrame.xml", Activity_DreamLand, 46) {}

  protected:
    DreamLandRankFrame(std::string layout, E_ACTIVITY_TYPEID activity, int ranking)
        : FormBase2(std::move(layout), Frame_Centred), m_activity(activity), m_ranking(ranking) {}
    void _initUI() override;
    void _initData() override;
    // Reads the garden's points whatever m_activity is, so a frame for another event has to
    // override it.
    virtual i64 _ownPoints() const;

  private:
    void _fill(D_Canvas& row, const Ranked& place);

    const E_ACTIVITY_TYPEID m_activity;
    const int m_ranking;
    RankingBoard m_board;
};
