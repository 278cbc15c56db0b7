#pragma once
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class Building;
class Hero;

// The layout of a city that defends the holy fire.
class HolyFireSecondVistFrame : public BaseFrame {
  public:
    static inline Single<HolyFireSecondVistFrame> m_pThis;
    // Of a member's layout: his buildings, and the map they stand on.
    std::vector<BuildInfoEntry> GetBuildInfoById(i64) { return Unbuilt("HolyFireSecondVistFrame::GetBuildInfoById"); }
    int GetUserSkinID(i64) { return Unbuilt("HolyFireSecondVistFrame::GetUserSkinID"); }
    void CopyUpdate() { Unbuilt("HolyFireSecondVistFrame::CopyUpdate"); }
    std::vector<Hero*> GetHeroes() { return Unbuilt("HolyFireSecondVistFrame::GetHeroes"); }  // and those of allies
    // 0: he can; from 1 on the reasons why he can't.
    int IsCanFightHero(Hero*, int, int, int) { return Unbuilt("HolyFireSecondVistFrame::IsCanFightHero"); }
    int IsCanFightAllyHero(Hero*, int, int, int) { return Unbuilt("HolyFireSecondVistFrame::IsCanFightAllyHero"); }
    void RequBindHeroInBuild(Building*, int) { Unbuilt("HolyFireSecondVistFrame::RequBindHeroInBuild"); }
    void RefreshFrame(int) { Unbuilt("HolyFireSecondVistFrame::RefreshFrame"); }
};
