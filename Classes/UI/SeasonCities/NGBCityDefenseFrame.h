#pragma once
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses which member defends which building of the alliance's cities: a tap on the member, then one on the building.
class NGBCityDefenseFrame : public FormBase {
  public:
    static inline Single<NGBCityDefenseFrame> m_pThis;
    NGBCityDefenseFrame() : FormBase("NGBCityDefenseFrame.xml", Frame_Centred | Frame_Mutex) {}
    bool KeyBackClick() override;  // asks whether to save, as the close button does

  private:
    static constexpr int Cities = 4;
    void _initUI() override;
    void _initData() override;
    void _take(const MSG_RESP_NGB_MEMBER_INFO* part);
    void _fillMember(D_Canvas& cell, const NGBMemberInfo& member);
    void _fillFort(D_Canvas& cell, const T_NGBFort& fort);
    bool _clickMember(D_Canvas& cell, const NGBMemberInfo& member, int index);
    bool _clickFort(D_Canvas& cell, const T_NGBFort& fort);
    void _fastChoiceMember();
    void _fastChoiceClear();
    void _askToLeave();
    void _saveMember();
    void _refresh();
    int _placeOf(i64 user) const;  // the building that the member defends; 0: none

    D_ListBox_Binder<NGBMemberInfo> m_members;
    std::array<D_ListBox_Binder<T_NGBFort>, Cities> m_cities;
    std::vector<NGBMemberInfo> m_incoming;
    std::map<int, i64> m_places;  // defenders by building
    int m_selected = -1;          // index in the list of members
};
