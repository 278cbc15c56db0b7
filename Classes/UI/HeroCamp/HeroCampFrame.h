#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct CampStars;
struct T_CampStarLvlInfo;
struct T_HeroCamp;
struct T_HeroCampLvlInfo;
struct T_HeroFateMapInfo;
union MSG_RESP_PROTECTOR_UPGRADE;
enum E_PayAlertType : int;

// The views of the camps; those from CampTab_Info on are the tags of tabs.
enum E_HeroCampFrameTab : int {
    CampTab_None,
    CampTab_Upgrade,  // this view lies over the others
    CampTab_All,
    CampTab_Info,
    CampTab_Heroes,
    CampTab_Stars,
};

// The pages about a protector.
enum E_HeroCampFrame_InfoTab : int { CampInfo_None, CampInfo_Attributes, CampInfo_Repress, CampInfo_Skill };

// Whether the player can pay a price, and what is missing.
enum ERROR_CAMP_UPGRADE : int {
    CampCost_Covered,
    CampCost_MoneyShort = 2,
    CampCost_CrystalShort = 3,
    CampCost_Short = 4
};

// The five camps of the heroes: their protectors, the heroes of their fates, and their stars.
class HeroCampFrame : public BaseFrame2 {
  public:
    static inline Single<HeroCampFrame> m_pThis;
    HeroCampFrame() : BaseFrame2("HeroCampFrame.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame2::Show;
    void ShowCampStar();  // opens the first camp that can have stars
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void ChangeTab(E_HeroCampFrameTab tab);
    void SetCurHeroCampId(int camp);
    void Refresh();

    // ---- protectors
    void _setInfoTab(E_HeroCampFrame_InfoTab tab);
    bool checkUpgrade();
    void DoReqUpgrade(u8 paid);
    void Server_RespProtectorUpgrade(MSG_RESP_PROTECTOR_UPGRADE* message);

    // ---- stars
    void _starSelClick(D_Control* star);
    void DoReqStarActivate(u8 paid);
    void CampStarActivate(int camp, int star, bool levelUp);  // star -1: none

    static ERROR_CAMP_UPGRADE getUpgradeCostStatus(const std::vector<TypeResInfoBig>& costs);
    static TypeResInfoBig PayableCost(TypeResInfoBig cost);  // the cost as it is shown and taken
    static int getCostResNum(const std::vector<TypeResInfoBig>& costs, int kind);

  private:
    void _initUI() override;
    void _initData() override;
    void _updateUI();
    void _updateMain();
    void _fillCamp(D_Canvas& cell, int camp);
    void _refreshListBox();
    void _updateInfo_Left();
    void _goUpgrade();
    void _enableBtn(const std::string& button, ERROR_CAMP_UPGRADE status);
    bool _canPay(const std::vector<TypeResInfoBig>& costs, E_PayAlertType payment,
                 int refusal);  // false: the player was asked to buy more, or told what is missing

    void _updateInfo();
    void _updateUpGrade();
    void _updateHeroList();
    void _updateMapListItem(D_Canvas& row, const T_HeroFateMapInfo& map);

    void _updateCampStar();
    const T_CampStarLvlInfo* _nextStars() const;            // null: all stars are lit
    const std::vector<TypeResInfoBig>* _starCosts() const;  // null: the selected star can't be lit
    void _fillStarCosts();
    void _activateStar();
    void _flyToStars();
    void _playEnd(int effect);
    void _stopEffect();

    u8 _camp() const;
    int _level() const;  // the protector's level
    const CampStars& _stars() const;

    E_HeroCampFrameTab m_curTab = CampTab_None;
    E_HeroCampFrame_InfoTab m_infoTab = CampInfo_None;
    const T_HeroCamp* m_pCurCamp = nullptr;
    bool m_bUpgradeSent = false;
    int m_star = -1;                     // the selected star
    std::pair<float, float> m_heroRows;  // top and bottom of the heroes' rows in the list
    u8 m_listedCamp = 0;                 // the camp whose heroes the list holds
    D_ListBox_Binder<int> m_camps;
};
