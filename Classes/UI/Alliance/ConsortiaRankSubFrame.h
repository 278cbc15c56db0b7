/*
 * Declares the page with the three leading alliances. It shares no data with the full ranking:
 * each of the two screens fills its own ConsortiaRanks.
 */
#pragma once
#include "Classes/UI/Alliance/ConsortiaRanks.h"
#include "Classes/UI/Common/BaseSubFrame.h"

// The page of the rankings with the three strongest alliances.
class ConsortiaRankSubFrame : public BaseSubFrame {
  public:
    static inline Single<ConsortiaRankSubFrame> m_pThis;
    ConsortiaRankSubFrame() : BaseSubFrame("ConsortiaRankSubFrame.xml") {}
    void Close(bool animated) override;
    void onRespConsortiaRank(const MSG_RESP_RANKCONSORTIA* page);
    // Draws nothing, but without these battles _open finds no alliance.
    void onRespConsortiaRankEx(const MSG_RESP_RANKCONSORTIA_EX* battles) { m_known.Keep(*battles); }
    void onMsgConsortiaInfoChange();

  private:
    void _initUI() override;
    void _initData() override;
    void _enter(D_Canvas& place, int n);
    void _open(int alliance);

    ConsortiaRanks m_known;
};
