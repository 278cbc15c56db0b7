#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/HeroRecruit/HeroDraws.h"

class D_ListBox;
struct PoolTab;

// How a hall's layout names what all halls have.
struct HallLook {
    const char* close = "MainCanvas.CloseBtn";
    const char* option = "#OptCanvas.OptImg%d";  // 1: heroes come as heroes, 2: as cards
    const char* preview = "#BtnRewrd";
    const char* video = "#CenterNodes.CanvasAds.BtnAds";
    const char* skipCheck = "#CheckCanvas.CheckBtn";
    bool isPlain = false;  // no music or effects of its own, and nobody on the backdrop
};

// Base of the screens where heroes are called: tabs for the pools, the choice between heroes and cards, heroes for a
// video, and the box that skips the reveal.
class HeroRecruitHall : public BaseFrame {
  public:
    HeroRecruitHall(const char* layout, int traits, const HallLook& look = {})
        : BaseFrame(layout, traits), m_look(look) {}
    static E_HeroFrameRecruitNewTab GetTab() { return s_tab; }  // the pool that was chosen last
    static bool HasAltar();                                     // if the altar is missing, the player is told
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void InitTabAndMenu();  // after other pools have opened, or one has closed

    // ---- what other screens have, too
    static void BindSkipCheck(D_Paths& screen, const char* box = HallLook().skipCheck);
    static void ShowSkipCheck(D_Paths& screen, const char* box = HallLook().skipCheck);
    static void KeepMethod(u8 method);  // 0: heroes come as heroes, 1: as cards

  protected:
    static constexpr int HeroVideo = 5;

    void _beginUI() override;
    void _beginData() override;
    virtual void _goBack() { Close(false); }
    virtual bool _offers(E_HeroFrameRecruitNewTab pool) const;     // true: the pool has a tab
    virtual void _fillTab(D_Canvas&, E_HeroFrameRecruitNewTab) {}  // what only this hall's tabs have
    virtual void _changeTab(E_HeroFrameRecruitNewTab tab) = 0;
    virtual void _updateTabSub() {}  // shows the offers of the chosen pool
    virtual void _preview() = 0;     // opens the list of the pool's content
    void _updateTab();
    void _leaveClosedPool();
    void _refreshAdsState();

    static inline E_HeroFrameRecruitNewTab s_tab = Recruit_Credit;
    static bool _isTimed() { return s_tab == Recruit_Infinite || s_tab == Recruit_Limited; }
    static float _timeLeft();  // until the chosen pool closes, if it is timed

  private:
    void _bindTab(D_ListBox& list, int row, E_HeroFrameRecruitNewTab tab);
    std::string _option(u8 method) const;
    void _updateStorageMode();
    void _chooseMethod(u8 method);
    void _adsBtnFunc();

    const HallLook m_look;
    std::vector<const PoolTab*> m_tabs;
};
