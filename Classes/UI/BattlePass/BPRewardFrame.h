#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct TypeResInfoBig;

// The levels of the season pass, each with its rewards on three tracks, and the rewards after the last level.
class BPRewardFrame : public BaseSubFrame {
  public:
    static inline Single<BPRewardFrame> m_pThis;
    BPRewardFrame() : BaseSubFrame("BPRewardFrame.xml") {}
    void Refresh() override;
    void RefreshDayReward();
    void Update(float);  // shows the next level with a great reward as the player scrolls

  private:
    void _initUI() override;
    void _initData() override;
    void _fillLevel(D_Canvas& column, int level);
    void _fillRewards(D_Canvas& cells, const std::vector<TypeResInfoBig>& rewards, int level);
    void _placeThird(D_Canvas& column, bool isLast);
    void _fillLoop(D_Canvas& column);
    void _showPreview();
    void _claimDay();
    void _claimAll();

    D_ListBox_Binder<int> m_levels;
    float m_offset = 0;
    int m_preview = 10;
};
