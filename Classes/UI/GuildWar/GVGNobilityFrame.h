#pragma once
#include "Classes/Logic/Player/NobilityTalents.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The ranks of nobility in the wars, with talents of their own: what they bring, and what the next ones cost.
class GVGNobilityFrame : public FormBase {
  public:
    static inline Single<GVGNobilityFrame> m_pThis;
    GVGNobilityFrame() : FormBase("GVGNobilityNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void UpdateNobility();
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    struct Held {
        T_NobilityTalentType type;
        i32 value, next;  // next: once the planned ones are bought
        bool operator==(const Held&) const = default;
    };
    void _initUI() override;
    void _initData() override;
    void _openTalents(bool open);
    void _showRank(const T_NobilityInfo* rank);
    void _browse(int by);
    void _refreshPlan();
    void _showCosts();
    void _showHeld();
    void _showTalents();
    void _fillHeld(D_Canvas& cell, const Held& held, int index);
    void _fillRank(D_Canvas& cell, const T_NobilityInfo* rank);
    void _buy();
    void _priceChanged();

    const T_NobilityInfo* m_shown = nullptr;
    TalentPlan m_plan;
    bool m_isStale = false;  // what the user has changed while another screen lay above
    D_ListBox_Binder<Held> m_held;
    D_ListBox_Binder<TypeResInfoBig> m_costs;  // where there are many
    D_ListBox_Binder<const T_NobilityInfo*> m_ranks;
};
