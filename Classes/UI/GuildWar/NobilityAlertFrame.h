/*
 * Keeps the kind of nobility together with the plan and the costs reckoned from it.
 */
#pragma once
#include "Classes/Logic/Player/NobilityTalents.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Asks whether to buy the next talents of nobility, and tells their price.
class NobilityAlertFrame : public BaseFrame {
  public:
    static inline Single<NobilityAlertFrame> m_pThis;
    NobilityAlertFrame() : BaseFrame("NobilityAlertNew.xml", Frame_Centred) {}
    void ShowNobility(E_NobilityType nobility);
    // Call it when resources change; while the frame is hidden it does nothing.
    void RefreshResState();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillCost(D_Canvas& cell, const TypeResInfoBig& cost);
    void _confirm();

    E_NobilityType m_nobility = Nobility_Ordinary;
    // Replaced by each RefreshResState, and read by _confirm.
    TalentPlan m_plan;
    D_ListBox_Binder<TypeResInfoBig> m_costs;
};
