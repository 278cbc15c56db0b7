#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Sets the team of the championship.
class HeroChampionshipEditFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipEditFrame> m_pThis;
    void Refresh() { Unbuilt("HeroChampionshipEditFrame::Refresh"); }
    void SaveTeam() { Unbuilt("HeroChampionshipEditFrame::SaveTeam"); }
};
