#pragma once
#include "Classes/DBC/StaticDB_Upgrade.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/ReadingSide.h"

// Growth: plans for players who have fallen behind. Each has a tab, with its heroes and a page for its other gifts.
class NewHelicopterPlanFrame : public FormBase {
  public:
    static inline Single<NewHelicopterPlanFrame> m_pThis;
    NewHelicopterPlanFrame() : FormBase("NewHelicopterPlanFrame.xml", Frame_Centred | Frame_Mutex) {
        m_closesAnimated = false;
    }
    using FormBase::Show;
    void Refresh();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _selTab(int plan);
    void _showHeroes(const T_UpgradeType* heroes);
    void _showPrice();
    void _selPage(size_t page);
    void _showInfo(const T_UpgradeType& section);
    void _showMap(const std::string& picture);  // "": hides the picture
    void _view(int section);
    void _buy();
    const T_UpgradeInfo& _plan() const { return StaticDB::GetUpgradeInfos()[size_t(m_plan)]; }

    std::vector<engine::Point> m_tabPlaces;  // the plans on offer have the first ones
    ReadingSide m_readingSide;
    std::vector<const T_UpgradeType*> m_pages;
    int m_plan = 0;
    size_t m_page = 0;
};
