#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The rankings of the season battle: the alliances of each division, and the best members, with their rewards.
class NGBRankMainFrame : public FormBase {
  public:
    static inline Single<NGBRankMainFrame> m_pThis;
    NGBRankMainFrame() : FormBase("NGBRankMainFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;

  private:
    void _initUI() override;
    void _initData() override;
    void _setListType(bool persons);
    void _setTouchType(int division);
    void _fillPerson(D_Canvas& row, const Ranked& place);
    void _fillAlliance(D_Canvas& row, const Ranked& place);

    RankingBoard m_persons, m_alliances;
    int m_division = 0;  // the shown one; 0: none yet
    bool m_hasPersons = false;
};
