#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/UI/Common/BaseFrameTip.h"

// The base of The Stairs and The Forbidden Stairs: the floor to fight next, its rewards, and the line-ups.
class CampTowerFrame : public BaseFrameTip {
  public:
    explicit CampTowerFrame(E_CampTower tower) : BaseFrameTip("CampDungeonFrame.xml"), m_tower(tower) {}
    void Show() override;  // tells the player if the tower isn't open yet
    void Close(bool animated) override;
    static bool IsOpen(E_CampTower tower);
    void Refresh();
    void RefreshHeroTeamNum();

  private:
    void _initUI() override;
    void _initData() override;
    void _updateFloorInfo();
    void _fillRewards(const char* row, const std::vector<RewardResInfo>& rewards);
    void _help();

    const E_CampTower m_tower;
};

class CampDungeonFrame : public CampTowerFrame {
  public:
    static inline Single<CampDungeonFrame> m_pThis;
    CampDungeonFrame() : CampTowerFrame(CampTower_Plain) {}
};

class CampForbiddenAreaDungeonFrame : public CampTowerFrame {
  public:
    static inline Single<CampForbiddenAreaDungeonFrame> m_pThis;
    CampForbiddenAreaDungeonFrame() : CampTowerFrame(CampTower_Forbidden) {}
};
