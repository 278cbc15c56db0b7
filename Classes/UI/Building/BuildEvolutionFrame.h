#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Common/FormBase.h"

class D_ListBox;

// Turns a building into another kind.
class BuildEvolutionFrame : public FormBase {
  public:
    static inline Single<BuildEvolutionFrame> m_pThis;
    BuildEvolutionFrame() : FormBase("buildingEvolution.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(Building* building);
    void ShowFrame() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _showPage(bool details);
    void _appendItem(u16 baseId, int level);
    void _showPrices();
    void _infoClickEvt(u16 baseId);
    void _appendProperty(int text, int value);
    void _okClickEvt(u16 baseId);

    ShownBuilding m_building{this};
    std::map<i32, i32> m_options;  // levels by kind; the building's own kind is among them
};
