#pragma once
#include "Classes/UI/Hero/EntranceFrame.h"

// The rankings' tabs; the values are the ids of their names.
enum RankEntranceTab : int { Rank_Power = 36162, Rank_Racing = 10011, Rank_TopRace = 127001, Rank_Alliance = 36163 };

// The rankings. Each is a page that registers itself in its own file:
//   static const HostPage s_page(Rank_Racing, RacingRankSubFrame::m_pThis, {.hasNews = canWorship});
class RankEntranceFrame : public EntranceFrame {
  public:
    static inline Single<RankEntranceFrame> m_pThis;
    RankEntranceFrame() : EntranceFrame(Frame_Centred) {}
    void Show() override { Show(Rank_Power); }
    virtual void Show(RankEntranceTab tab);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    RankEntranceTab m_tab = Rank_Power;
};
