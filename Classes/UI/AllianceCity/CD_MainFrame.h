#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ButtonRow.h"
#include "Classes/UI/Common/RunningNumber.h"

class Building;

// The buttons below a building of the alliance's Domain. The values are their tags.
enum E_CD_BtnFuncType : int {
    CD_Info = 1,
    CD_Upgrade = 2,
    CD_SpeedUp = 3,
    CD_SelectWalls = 4,
    CD_RotateWalls = 5,
    CD_Hall = 6,
    CD_Blessings = 7,
    CD_Battles = 8,
    CD_Welfare = 9,
    CD_Heroes = 10,
    CD_Recruit = 11,
    CD_HeroSite = 12,
    CD_Shop = 13,
};

// The screen over the alliance's Domain: the alliance, its treasury, the way home, and the buttons of the selected
// building.
class CD_MainFrame : public BaseFrame {
  public:
    static inline Single<CD_MainFrame> m_pThis;
    CD_MainFrame() : BaseFrame("cd_main.xml") {}
    void Show() override;
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void Update(float seconds);  // once a second
    void Refresh();
    void SetShopNum(int kinds);  // number of kinds of buildings that can be built now

    // ---- the selected building
    void ResetControl();
    void RefreshTipBtn(bool animate);

  private:
    void _initUI() override;
    void _initData() override;
    void _updateConsortiaInfo();
    void UpdateConSelfWealth(int wealth);
    void OnCMD_ReflashTipRoom();
    void _updateDomainBuffSurplusTime();

    void _bindButtons();
    void _showBuildingTipBtn(Building* building, bool animate);
    void _hideTipBtn(bool animate);
    std::vector<E_CD_BtnFuncType> _listFunctions(Building* building);
    bool _dressUpgrade(Building* building);
    void _dressSpeedUp(Building* building);
    void _updateBuildingSpeedTime();
    void _doFunction(E_CD_BtnFuncType function);
    void _upgradeWalls();

    int m_banner = -1;  // the banner that is shown
    int m_shownWealth = 0;
    RunningNumber m_wealth;
    ButtonRow m_row;
    std::map<E_CD_BtnFuncType, D_Canvas*> m_buttons;
};
