#pragma once
#include "Classes/Logic/Forts/GraphRegion.h"
#include "Classes/UI/Common/BaseFrameTip.h"

class D_Image;
class D_ScrollView;
class Ty_UI_Fort;
class Ty_UI_FortLine;
class Ty_UI_Troop;

// The map of the War for the Forts. A touch on a fort opens a menu of the player's possible orders.
class TerritoryFrame : public BaseFrameTip {
  public:
    static inline Single<TerritoryFrame> m_pThis;
    TerritoryFrame();
    ~TerritoryFrame() override;
    void Show() override;
    void ShowFrame() override;
    void Close(bool animated) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override { return _hideBelow(above, pushed); }
    bool KeyBackClick() override;

    void Update(float seconds);  // once a second
    void RefreshScoreProgress();
    void CameraMoveToMyCamp();
    void SyncUIReservePath(int lineup);
    void RespTerritoryMove(int lineup) { _updateOneTroopInfo(lineup); }
    void RespTerritoryUpdateLineup(int lineup) { _updateOneTroopInfo(lineup); }
    void RespTerritoryRally(int fort, bool on);
    void RespTerritoryUpdateFort(u8 fort);
    void RespFortInfoChange(u8 fort);
    Ty_UI_Fort* GetFort(int fort) const;  // this and the next two return null if there is none
    Ty_UI_FortLine* GetFortLine(int a, int b) const;
    Ty_UI_Troop* GetTroop(int lineup) const;

    // Controls of the layout that are copied for each fort, line-up and point.
    static D_Canvas* GetTemplate(size_t look);
    static D_Canvas* GetTroopTemplate();
    static D_Image* GetPointTemplate();

  private:
    enum Operator_Tag { Operator_Rally = 3, Operator_Watch = 4, Operators };
    enum Operator_Error { Error_None, Error_Barred, Error_NoWay };
    struct Order {
        bool isHidden = false;
        Operator_Error error = Error_None;
        std::vector<u8> path{};  // the way from the line-up's present fort
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _buildMap();
    void _animate(float seconds);  // each frame
    void _updateOneTroopInfo(int lineup);
    void _updateRegionLineInfo();
    void _checkForts();
    void _showTime();
    void _showCheckTime();
    void _showMainBtns(bool show);

    // ---- the menu of a fort
    void _fortClick(u8 fort);
    Order _orderFor(int lineup);
    void _showOperatorBtn(const std::vector<std::pair<int, engine::Point>>& buttons);
    void _hideOperatorBtn();
    void _mapClickDown(D_Control*) { _hideOperatorBtn(); }
    void _optClick(int button);
    void _optTeamMenu(int lineup);

    D_ScrollView* m_view = nullptr;
    D_Canvas* m_menu = nullptr;
    std::array<D_Canvas*, Operators> m_buttons{};
    std::array<engine::Point, Operators> m_places{};  // centres of the menu's buttons
    std::map<int, std::unique_ptr<Ty_UI_Fort>> m_forts;
    std::vector<std::unique_ptr<Ty_UI_FortLine>> m_lines;
    std::vector<std::unique_ptr<Ty_UI_Troop>> m_troops;
    kqwalk::GraphRegion m_region;
    int m_mapNumber = -1;  // number of the map that is drawn
    u8 m_selected = 0;     // the selected fort
    float m_checkTime = 0;
    int m_untilInfo = 10, m_topScore = 0;
};
