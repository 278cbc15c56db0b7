#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/RunningNumber.h"
#include "Classes/UI/Shop/ShopConfig.h"
#include "map/INode.h"

class D_Canvas;
class D_ListBox;
class PlayerBase;
enum E_UpdatePlayerType : int;

// The shop of the home city: classes on the left, their types as tabs, and the goods. Even while it is closed, it
// counts the buildings that can be built now.
class ShopFrame : public BaseFrame {
  public:
    static inline Single<ShopFrame> m_pThis;
    ShopFrame() : BaseFrame("NewShop.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(E_SHOPTYPE type);
    // closed: called after the player has closed the shop
    void setReturnCallback(std::function<void()> closed) { m_closed = std::move(closed); }

    // ---- content
    bool LoadConfig() { return !ShopConfig::Get().types.empty(); }
    const T_ShopData* GetShopData(u8 type) const;
    const T_SceneSkinData* GetSceneSkinData(int skin) const;
    void RefreshAll();  // after a change of the offers

    // ---- buildings
    void RefreshBuildNum(bool quiet);  // quiet: doesn't tell other screens how many buildings can be built
    bool CheckBuildingNumLimit(int id, int next, std::string& reason);
    // true if other buildings need more of this one
    bool IsRelatedBuilding(int id) const { return m_related.contains(id); }
    void ShowBuilding(int id) { ShowBuildingGuide(id, false); }
    void ShowBuildingGuide(int id, bool arrow);
    bool IsBuildingAt(int tab, int id) const;  // tab: its place among those that are shown

    // ---- called by the player's data
    void UpdatePlayerInfoData(E_UpdatePlayerType kind, bool animate);
    void Update(float seconds);  // counts down the time of rented looks of the city
    void RespBuyShopItemEx(u16);
    void RefreshOnPlacementContentStatus();
    void TapjoyFunc();

  private:
    void _beginUI() override;
    void _initUI() override;
    void _setText() override;

    // ---- classes and tabs
    const T_PayDataClassify* _class() const;
    int _countIn(const T_PayDataClassify& group) const;
    void _refreshCounts();
    void _refresClassifyhList();
    void _refresChildClassifyhList();
    void _refreshShopSubData();
    void _classItemClick(D_Control* item);
    void _childItemClick(D_Control* item);
    void _closeShop();
    void _refreshAmounts();
    void _setNotSceneView(bool show);  // shows or hides the usual currencies, which the looks of the city don't use
    void _runAmount(const char* path, RunningNumber& number, int (*amount)());
    void _removeGuide();

    // ---- goods
    struct Building {
        int id, index;  // index in the configuration
        const T_PayData* goods;
    };
    void _show_Building();
    void _show_Resources();
    void _show_Protect();
    void _initGoods(D_Canvas& item, const T_PayData& goods, int index);
    void _addCashGood(D_Canvas& item);
    void _refreshGoods();  // keeps the list's position
    void _buyGoods(int index);
    void _show_Scene();
    void _initSceneItem(D_Canvas& item, const T_SceneSkinData& skin);
    void _showGlass();
    bool _isBuildable(int id);
    bool _isBefore(const Building& one, const Building& other);
    void _fillRows(int from, int to);
    void _initBuildItem(D_Canvas& item, const Building& building);
    bool _showAvailability(D_Canvas& card, const Building& building);  // false: the building can't be built now
    static void _dressCards(D_Canvas& item);                           // item: what all cards are copies of
    static void _placePrice(D_Canvas& card);                           // centres the price with its sign
    static void _greyCard(D_Canvas& item, bool isGrey);
    void _subListClick(D_Control* item);
    void _listInfoClick(D_Canvas* item, int id);
    bool _refuses(int id);  // true: the building can't be built, and the player was told why
    void _build(int id);

    int m_shopType = Shop_Buildings;
    i16 m_classId = 1;
    int m_childIndex = 0;
    std::function<void()> m_closed;
    std::map<int, int> m_newCountMap;   // number of buildings that can be built now, by type
    std::vector<Building> m_buildings;  // buildings of the present type, in the list's order
    std::set<int> m_related;
    engine::Ptr<INode> m_guideNode;
    RunningNumber m_money, m_crystal;
};
