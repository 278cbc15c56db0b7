/*
 * Asks for an exact number of chips from relics of one quality and reports them as a map from
 * relic to count; callers come in through the Show with a callback, as the inherited one is made
 * private.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_HeroHoly_Data;

// Chooses relics whose chips pay for the star of another relic.
class HolyChipSelFrame : public FormBase {
  public:
    static inline Single<HolyChipSelFrame> m_pThis;
    using Chosen = std::map<int, int>;  // chips by relic
    HolyChipSelFrame() : FormBase("HolyChipSel.xml", Frame_Centred | Frame_Still) {}
    void Show(u8 quality, int needed, const T_HeroHoly_Data* raised, std::function<void(const Chosen&)> choose);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _fillRelic(D_Canvas& cell, int relic);
    void _change(int relic, int by);
    void _keep(D_Control* button);
    void _chooseAll();
    void _refresh();
    int _sum() const;
    int _spare(int relic) const;

    D_ListBox_Binder<int> m_list;
    u8 m_quality = 0;
    int m_needed = 0;
    // Passed to GetSpareChips for each relic. The pointer is kept, so the relic must stay in place
    // while the screen is in use.
    const T_HeroHoly_Data* m_raised = nullptr;
    Chosen m_chosen;
    std::function<void(const Chosen&)> m_choose;
};
