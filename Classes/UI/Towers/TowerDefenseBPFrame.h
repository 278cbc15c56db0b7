#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_EndlessBp;

// The season pass of the Towers of the pass: the levels with their rewards on two tracks, and the rewards after the
// last level.
class TowerDefenseBPFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseBPFrame> m_pThis;
    TowerDefenseBPFrame() : FormBase2("TowerDefenseBPFrame.xml", Frame_Centred) {}
    void Refresh();
    // true if the player had this hero when the list was last filled
    bool CheckHero(int hero) const { return m_heroes.contains(hero); }

  private:
    void _initUI() override;
    void _initData() override;
    void _fillLevel(D_Canvas& column, int level);
    void _fillRewards(D_Canvas& cells, const T_EndlessBp& level, bool canBeClaimed);
    void _placePaid(D_Canvas& cells, bool isSingle);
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
    int m_preview = 10;   // the level
    bool m_isNew = true;  // at first the list glides to the player's level
};
