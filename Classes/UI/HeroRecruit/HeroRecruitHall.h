#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/HeroRecruit/HeroDraws.h"

class D_ListBox;
struct PoolTab;

// What the halls of recruitment share: the pools as tabs, the form in which heroes come, and the box that lets them
// come without ado.
class HeroRecruitHall : public BaseFrame {
  public:
    using BaseFrame::BaseFrame;
    static E_HeroFrameRecruitNewTab GetTab() { return s_tab; }  // the pool that was chosen last
    static bool HasAltar();                                     // if not, the player is told
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    // ---- "#CheckCanvas", on all recruitment screens
    static void BindSkipCheck(D_Paths& screen);
    static void ShowSkipCheck(D_Paths& screen);

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual std::vector<E_HeroFrameRecruitNewTab> _pools() const;  // that have a tab while they are open
    virtual void _changeTab(E_HeroFrameRecruitNewTab tab) = 0;
    virtual void _updateTabSub() {}  // what the chosen one offers
    virtual void _preview() = 0;     // what the pool holds
    void _updateTab();
    E_HeroFrameRecruitNewTab _openTab() const;  // the chosen one, or the first when that has closed
    void _leaveClosedPool();

    static inline E_HeroFrameRecruitNewTab s_tab = Recruit_Credit;

  private:
    void _bindTab(D_ListBox& list, int row, E_HeroFrameRecruitNewTab tab);
    void _updateStorageMode();
    void _chooseMethod(u8 method);

    std::vector<const PoolTab*> m_tabs;
};
