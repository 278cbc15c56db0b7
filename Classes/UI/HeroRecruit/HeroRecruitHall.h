#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/HeroRecruit/HeroDraws.h"

class D_ListBox;
struct PoolTab;

// Base of the screens where heroes are called: tabs for the pools, the choice between heroes and cards, and the box
// that skips the reveal.
class HeroRecruitHall : public BaseFrame {
  public:
    using BaseFrame::BaseFrame;
    static E_HeroFrameRecruitNewTab GetTab() { return s_tab; }  // the pool that was chosen last
    static bool HasAltar();                                     // if the altar is missing, the player is told
    static bool IsOpen(E_HeroFrameRecruitNewTab pool);
    static void EndNews();  // of the altar, when a hall is left; they stay while the player has coins for a draw
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    // ---- what the older hall has, too
    static constexpr const char* SkipCheck = "#CheckCanvas.CheckBtn";  // the box that skips the reveal
    static void BindSkipCheck(D_Paths& screen, const char* box = SkipCheck);
    static void ShowSkipCheck(D_Paths& screen, const char* box = SkipCheck);
    static void KeepMethod(u8 method);  // 0: heroes come as heroes, 1: as cards

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual void _changeTab(E_HeroFrameRecruitNewTab tab) = 0;
    virtual void _updateTabSub() {}  // shows the offers of the chosen pool
    virtual void _preview() = 0;     // opens the list of the pool's content
    void _updateTab();
    E_HeroFrameRecruitNewTab _openTab() const;  // the chosen pool, or the first one if the chosen one has closed
    void _leaveClosedPool();

    static inline E_HeroFrameRecruitNewTab s_tab = Recruit_Credit;

  private:
    void _bindTab(D_ListBox& list, int row, E_HeroFrameRecruitNewTab tab);
    void _updateStorageMode();
    void _chooseMethod(u8 method);

    std::vector<const PoolTab*> m_tabs;
};
