#pragma once
#include "Classes/UI/Common/FormBase.h"

struct BuildingLevel;
struct T_PayData;
struct T_ShopData;

// Buildings for the alliance's Domain. A card's front tells how many there are and may be, and why no other can be
// built now; its back explains the building.
class CD_BuildingShopFrame : public FormBase {
  public:
    static inline Single<CD_BuildingShopFrame> m_pThis;
    CD_BuildingShopFrame() : FormBase("cd_buildingshop.xml", Frame_Centred) {}
    void Refresh();
    void RefreshBuildNum();  // tells CD_MainFrame how many kinds can be built

  private:
    enum E_Tab { Tab_Attack = 101, Tab_City = 102 };  // types of the shop's table
    struct Goods {
        u16 building;
        const T_PayData* data;
    };
    void _initUI() override;
    void _initData() override;
    void changeTab(E_Tab tab);
    void updateList();
    void updateListItem(D_Canvas& card, const Goods& goods);
    std::optional<std::string> _refusal(u16 building) const;  // none: the building can be built
    void _subListClick(u16 building);

    E_Tab m_tab = Tab_Attack;
};
