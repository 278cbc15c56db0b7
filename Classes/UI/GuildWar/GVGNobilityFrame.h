#pragma once
#include "Classes/Logic/Player/NobilityTalents.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The ranks of nobility in the wars, with talents of their own: the present bonuses, and the price of the next talents.
class GVGNobilityFrame : public FormBase {
  public:
    static inline Single<GVGNobilityFrame> m_pThis;
    GVGNobilityFrame() : FormBase("GVGNobilityNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void UpdateNobility();
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    struct Held {
        T_NobilityTalentType type;
        i32 value, next;  // next: after the planned talents are bought
        bool operator==(const Held&) const = default;
    };
    void _initUI() override;
    void _setText() override;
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
    bool m_isStale = false;  // the player's goods have changed while another screen lay above
    D_ListBox_Binder<Held> m_held;
    D_ListBox_Binder<TypeResInfoBig> m_costs;  // for prices of many parts
    D_ListBox_Binder<const T_NobilityInfo*> m_ranks;
};
