#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/PageHost.h"

class Hero;

// The pages. All but the last stand in the order of their tabs.
enum E_HeroSoulArms_Tab : int {
    SoulArms_LevelTab,
    SoulArms_RefineTab,
    SoulArms_SoulTab,
    SoulArms_ResTab,
    SoulArms_QuickTab,  // has no tab: the page of levels leads here
};

// The soul arm that a hero carries: its levels, its refined attributes, its soul, and what the player can feed to it.
class HeroSoulArmsFrame : public FormBase2 {
  public:
    static inline Single<HeroSoulArmsFrame> m_pThis;
    HeroSoulArmsFrame() : FormBase2("HeroSoulArmsFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* hero, E_HeroSoulArms_Tab tab, bool animated);
    virtual void ShowResOnly(bool animated);  // opens the page of points alone, without a hero
    void SwitchTab(E_HeroSoulArms_Tab tab);
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    Hero* GetHero() const;  // null: no hero is shown, or the hero has left the player since
    void SetHero(Hero* hero) { m_hero = hero; }

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;
    void _initData() override;
    void _refresh(bool keep);
    void _showCurSubFrame(bool keep);
    void _markTab();
    void _onClickTab(D_Control* button);
    D_Canvas* _tabs() { return Get<D_Canvas>("FormBaseMainBg.CanvasTabs"); }

    Hero* m_hero = nullptr;
    E_HeroSoulArms_Tab m_tab = SoulArms_LevelTab;
    PageHost m_page;
};
