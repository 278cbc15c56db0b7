#pragma once
#include "Classes/Net/NetCenter/PowerWarHandler.h"
#include "Classes/UI/Common/FormBase2.h"

class D_Canvas;

// The scores of both sides in the war of the camps, and the best three players of each.
class PW_RankFrame : public FormBase2 {
  public:
    static inline Single<PW_RankFrame> m_pThis;
    PW_RankFrame() : FormBase2("PW_RankFrame.xml", Frame_Centred) { m_closesAnimated = false; }
    void Server_RespPWRank(const MSG_RESP_POWERWAR_RANK& ranks);

  private:
    void _initData() override;
    void _fillSide(D_Canvas& list, const PowerWarBest& side);
};
