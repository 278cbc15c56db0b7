/*
 * Supplies the base frame with the rank bands of Activity_DreamLand from the static tables, as a
 * copy, or with an empty list if the event has no table.
 */
#pragma once
#include "Classes/UI/Event/MiniGame/EventRankRewardFrame.h"

// The rewards for the ranks of the sleeper's garden.
class DreamLandRewardFrame : public EventRankRewardFrame {
  public:
    static inline Single<DreamLandRewardFrame> m_pThis;
    DreamLandRewardFrame() : EventRankRewardFrame("DreamLandRewardFrame.xml") {}

  private:
    std::vector<Band> _ranks() const override {
        const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(Activity_DreamLand);
        return functions ? functions->ranks : std::vector<Band>{};
    }
};
