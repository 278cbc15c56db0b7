#pragma once
#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingHornFrame.h"

class D_ScrollViewEx;
enum E_ACTIVITY_TYPEID : int;
union MSG_RESP_AC_DIVE_FISH_REWARD;

// The book of caught fish: each new kind pays, a complete page pays, and so do the stars of all kinds together.
class MiniGameFishingKindFrame : public FormBase2 {
  public:
    static inline Single<MiniGameFishingKindFrame> m_pThis;
    MiniGameFishingKindFrame() : FormBase2("MiniGameFishingKindFrame.xml", Frame_Centred) {}
    void Server_RespMiniGameFishReward(MSG_RESP_AC_DIVE_FISH_REWARD* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(E_ACTIVITY_TYPEID activity);
    void _setFrameTab(E_FishType type);
    void _refreshComplete(D_Canvas& panel, int caught, int all);
    void _fillKind(D_Canvas& card, const T_FishingHorn& kind);
    bool _clickKind(D_Canvas& card, const T_FishingHorn& kind, int index);
    void _refreshPro();
    void _placeBoxes(D_ScrollViewEx& strip, const std::vector<const T_MiniGame_FishingStar*>& boxes, int first);
    void _fillBox(D_Canvas& cell, const T_MiniGame_FishingStar* box);
    void _boxClick(const T_MiniGame_FishingStar& box);

    int _page() const { return m_hasTwoPages && m_tab == Fish_Sundries; }

    E_FishType m_tab = Fish_Fish;
    bool m_hasTwoPages = false;                  // false: one page serves both tabs
    D_ListBox_Binder<T_FishingHorn> m_kinds[2];  // marked: the kind's reward can be claimed
    D_ListBox_Binder<const T_MiniGame_FishingStar*> m_boxes;
};
