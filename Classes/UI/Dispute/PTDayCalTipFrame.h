#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "Classes/UI/Dispute/PTRankData.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The result of a match of the territorial dispute. It follows the match's ranking.
class PTDayCalTipFrame : public BaseFrame2 {
  public:
    static inline Single<PTDayCalTipFrame> m_pThis;
    PTDayCalTipFrame() : BaseFrame2("PTDayCalTipFrame.xml") {}
    void Show(int place);  // place: the player's
    void Close(bool animated) override;
    bool KeyBackClick() override;
    void RespRankInfo(const MSG_RESP_RANKINFO& page);

  private:
    using BaseFrame2::Show;
    void _initUI() override;
    void _fill(D_Canvas& row, const T_PTRankData& data, int index);
    void _leave();

    D_ListBox_Binder<T_PTRankData> m_list;
    std::vector<T_PTRankData> m_rows;
    std::vector<i64> m_players;  // players, by colour
};
