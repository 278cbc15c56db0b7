#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The book of the sleeper's garden: each page is a picture of nine pieces, and pays once enough pieces are found.
class DreamLandAtlasFrame : public FormBase2 {
  public:
    static inline Single<DreamLandAtlasFrame> m_pThis;
    DreamLandAtlasFrame() : FormBase2("DreamLandAtlasFrame.xml", Frame_Centred) {}

  private:
    struct Progress {
        int held, needed;
        u32 pieces;  // a bit for each piece that was found
        bool isClaimed;
        bool IsClaimable() const { return !isClaimed && held >= needed; }
        bool operator==(const Progress&) const = default;
    };
    static Progress _getCurPuzzleNumByPageIndex(int page);  // pages count from 0
    static std::vector<Progress> _allProgress();
    void _initUI() override;
    void _initData() override;
    void _refreshView();
    void _setCellData(D_Canvas& cell, int page);
    void _choose(int page);
    void _refreshListViewRewardItems();
    void _refreshPuzzlesVisible();
    void _fillReward(D_Canvas& cell, const TypeResInfoBig& reward);

    D_ListBox_Binder<int> m_pages;
    D_ListBox_Binder<TypeResInfoBig> m_rewards;
    std::vector<Progress> m_shown;
    int m_page = 0;
};
