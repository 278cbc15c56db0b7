#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_TDInstace;

// The challenges of the Towers of the pass: their monsters, and the rewards for the first victory and for each day.
class TowerDefenseChallengeFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseChallengeFrame> m_pThis;
    TowerDefenseChallengeFrame() : FormBase2("TowerDefenseChallengeFrame.xml", Frame_Centred) {}
    void Show(bool animated) override;  // not animated: keeps the list's position
    void Refresh();
    void RefreshButtonDaily();

  private:
    void _initUI() override;
    void _fillCell(D_Canvas& cell, const T_TDInstace* instance);
    bool _clickCell(D_Canvas& cell, const T_TDInstace* instance);
    void _showMonsters(const T_TDInstace& instance);
    void _showAwards(const T_TDInstace& instance);
    const T_TDInstace* _chosen() const;  // null: no challenge is chosen
    void _openDaily();

    D_ListBox_Binder<const T_TDInstace*> m_challenges;
};
