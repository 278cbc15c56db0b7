/*
 * Hands the common ranking frame a layout and the numbers of its two rankings, and overrides both
 * row fillers so that player and alliance rows also get their values.
 */
#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankFrame.h"

// The rankings of the arms race, each with two values.
class MiniGameArmsRaceRankFrame : public MiniGameCommonRankFrame {
  public:
    static inline Single<MiniGameArmsRaceRankFrame> m_pThis;
    static constexpr int Players = 43, Alliances = 44;
    MiniGameArmsRaceRankFrame() : MiniGameCommonRankFrame("MiniGameArmsRaceRankFrame.xml", Players, Alliances) {}

  private:
    void _fillPlayer(D_Canvas& row, const Ranked& place) override;
    void _fillAlliance(D_Canvas& row, const Ranked& place) override;
};
