#pragma once
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// The cities of another alliance's members, along a road. A second tap on a city leads to the fight for its fires.
class HolyFireThirdAtkOptFrame : public BaseFrame {
  public:
    static inline Single<HolyFireThirdAtkOptFrame> m_pThis;
    HolyFireThirdAtkOptFrame() : BaseFrame("HolyFireThird_Atk.xml", Frame_Centred | Frame_Refreshes) {}
    void Show(const MsgFlameGuildInfo& alliance);
    void ShowAgain();  // after a battle

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _leave();
    void _tellLoading();
    void _touchRoad(D_Control* road);
    void _decorate();
    void _makeCities();
    void _take(const MSG_RESP_FLAME_GUILD_MEMBER_INFO* part);
    void _fillCity(D_Canvas& city, const MsgFlameGuildMemberInfo& member);
    void _itemClick(D_Canvas* city);  // null: selects none
    void _attack();
    void _updateTime(float seconds);
    void _showState();
    bool _isOwn() const;

    MsgFlameGuildInfo m_alliance{};
    D_Canvas* m_road = nullptr;
    std::vector<D_Canvas*> m_cities;
    std::vector<MsgFlameGuildMemberInfo> m_members;  // by city
    int m_selected = -1;
    float m_untilNext = 0;  // seconds until the next request
};
