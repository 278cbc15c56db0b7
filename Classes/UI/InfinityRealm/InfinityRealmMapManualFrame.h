/*
 * Declares a window with two bound lists, where the choice in the first decides what the second
 * holds.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_InfinityEvent;

// The possible finds on each layer of the infinity realm, and their rewards.
class InfinityRealmMapManualFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmMapManualFrame> m_pThis;
    InfinityRealmMapManualFrame() : FormBase2("InfinityRealmMapManualFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(int layer);
    void _refreshItem(const T_InfinityEvent& event);
    void _fillEvent(D_Canvas& row, const T_InfinityEvent* event);
    void _fillReward(D_Canvas& cell, const TypeResInfoBig& reward);

    // Holds pointers to events, not copies, so the events must live as long as the list shows
    // them. The rewards below are held by value.
    D_ListBox_Binder<const T_InfinityEvent*> m_events;
    D_ListBox_Binder<TypeResInfoBig> m_rewards;
};
