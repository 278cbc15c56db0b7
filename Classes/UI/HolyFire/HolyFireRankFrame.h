#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The rankings of the Holy Fire, by fires won: members of all alliances, and the alliances themselves.
class HolyFireRankFrame : public FormBase {
  public:
    static inline Single<HolyFireRankFrame> m_pThis;
    HolyFireRankFrame() : FormBase("HolyFireRank.xml", Frame_Centred | Frame_Mutex) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _choose(bool alliances);
    void _fill(D_Canvas& row, const Ranked& place);
    void _placeFlames(D_Canvas& row) const;
    void _updateTime();

    bool m_alliances = false;
    bool m_hasAlliances = false;  // their ranking has been shown since the screen opened
    RankingBoard m_board;
};
