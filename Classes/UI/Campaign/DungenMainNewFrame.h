#pragma once
#include "Classes/Logic/Battle/Player_ChallengeDungen.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_DungenGroup;

enum E_DungenTab : int { DungenTab_Normal, DungenTab_Hard, DungenTab_Harder, DungenTab_Hardest, DungenTab_Challenges };

// The campaign: the chapters of each difficulty with the player's stars, and the challenges of the day.
class DungenMainNewFrame : public BaseFrame2 {
  public:
    static inline Single<DungenMainNewFrame> m_pThis;
    static DungenMainNewFrame* Instance() { return m_pThis; }
    DungenMainNewFrame() : BaseFrame2("DungenMainNewFrame.xml") {}
    void Show() override;  // opens the tab with the next battle
    void ShowDungen(E_DungenTab tab);
    void Refresh(bool keepPosition);
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _updateTime();
    void _refreshFund();

    // ---- chapters
    void _onClickTab(D_Control* tab);
    void _refreshChapters(bool keepPosition);
    void _fillChapter(D_Canvas& cell, const T_DungenGroup* chapter);
    void _clickChapter(D_Canvas& cell, const T_DungenGroup* chapter);
    void _claimStars(D_Control* box);

    // ---- challenges
    void _refreshRandom(bool force);
    void _fillRandom(D_Canvas& cell, const ChallengeDugenInfo& challenge, bool isClosed);
    void _previewRewards(u32 challenge, bool fragments);

    static constexpr int None = -1;
    D_ListBox_Binder<const T_DungenGroup*> m_chapters;
    int m_tab = None;
    int m_shownClosed = None;  // whether the challenges are shown as closed for the night; None: not yet
};
