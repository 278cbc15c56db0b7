#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_EndlessBp;

// The pass of the newer tower defence: the levels with their rewards on two tracks, and what comes after the last one.
class TowerDefenseBPFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseBPFrame> m_pThis;
    TowerDefenseBPFrame() : FormBase2("TowerDefenseBPFrame.xml", Frame_Centred) {}
    void Refresh();
    bool CheckHero(int hero) const { return m_heroes.contains(hero); }  // he was the user's when this was last filled

  private:
    void _initUI() override;
    void _initData() override;
    void _fillLevel(D_Canvas& column, int level);
    void _fillRewards(D_Canvas& cells, const T_EndlessBp& level, bool canBeClaimed);
    void _fillLoop(D_Canvas& cells);
    void _showTop();
    void _showNews();
    void _showPreview();
    void _followList();
    void _showTime();
    void _claim();
    void _buyLevels();

    D_ListBox_Binder<int> m_levels;
    std::set<int> m_heroes;
    float m_offset = -1;
    int m_preview = 0;
};
