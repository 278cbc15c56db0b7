#pragma once
#include "Classes/UI/Common/FormBase.h"

class Building;
struct T_BuildInfo;
struct T_BuildLvlInfo;

// A building of the alliance's Domain: its effect, or the gains of its next level and the price for the treasury.
class CD_BuildingFrame : public FormBase {
  public:
    static inline Single<CD_BuildingFrame> m_pThis;
    CD_BuildingFrame() : FormBase("AllianceBuildFrame.xml", Frame_Centred) {}
    void Show(Building* building, bool upgradeView);
    void Reflash(u16 building);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    Building* _building() const;  // null: the building is gone
    void _showPicture(const Building& building);
    void _showProperties(const Building& building, const T_BuildLvlInfo& now, const T_BuildLvlInfo* next);
    void _showUpgrade(const Building& building, const T_BuildLvlInfo& next);
    void _showBuildings(const Building& building, const T_BuildLvlInfo& now, const T_BuildLvlInfo* next);
    void _updateLockBuildingList(const char* list, const std::map<u16, int>& counts);
    void _clickUpgradeEvt();

    int m_building = 0;
    bool m_upgradeView = false;
};
