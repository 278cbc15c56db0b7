#pragma once
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/UI/SeasonCities/NGBFrame.h"

class D_Canvas;
class D_ScrollView;

// A building on the map of a city.
struct NGB_Fort {
    D_Canvas* canvas;
    const T_NGBBuildInfo* info;
    i32 type;  // E_NGBBuildingType
    NGBBuildingInfo state{};
    bool isLocked = true;  // other buildings have to fall first
    bool Stands() const { return state.damage < info->BuildingHP; }
};

// A city in the season battle. The player can attack the buildings of the other alliance's cities.
class NGBCityMapFrame : public NGBFrame {
  public:
    static inline Single<NGBCityMapFrame> m_pThis;
    NGBCityMapFrame() : NGBFrame("NGBCityMapFrame.xml") {}
    void Show(int city, bool isOwn);
    void ShowAgain();  // reopens the city after a battle, with the screens below it
    void RefreshMain(const MSG_RESP_NGB_ENTER_CITY& city);

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _open();
    void _beginData() override;
    void _refresh() override;
    void _update() override;
    void _request();
    void _layGround();
    void _loadFort();
    void _fill(NGB_Fort& fort, const NGBBuildingInfo& state);
    void _fortClick(const NGB_Fort& fort);
    void _refreshBuff();

    int m_city = 1, m_untilNext = 0;  // m_untilNext: seconds
    bool m_isOwn = false;
    D_ScrollView* m_view = nullptr;   // in layouts whose map zooms
    std::map<int, NGB_Fort> m_forts;  // by building
};
