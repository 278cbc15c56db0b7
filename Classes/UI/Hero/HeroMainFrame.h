#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

class BaseSubFrame;
class D_ListBox;
class Hero;
struct T_HeroInfo;
struct T_HeroSkinInfo;

// The pages beside the hero, each with a button of its own. The values below Refresh_Equip are the buttons' tags.
enum E_MianRefreshType : int {
    Refresh_Same = -1,
    Refresh_Property = 0,
    Refresh_Artifact = 1,
    Refresh_SoulArms = 2,
    Refresh_Skill = 3,
    Refresh_Talent = 4,
    Refresh_Pet = 5,
    Refresh_Rune = 6,
    Refresh_Equip = 7,
    Refresh_SkinTab = 8,
    Refresh_FateTab = 9,
};

// The views that replace buttons and page. The values are the tabs' tags and places.
enum E_MianTabType : int {
    MainTab_Basics = 0,
    MainTab_Skin = 1,
    MainTab_Fate = 2,
    MainTab_Codex = 3,
    MainTab_Divinity = 4,
};

// The screen about a hero: one of the player's, or one that he may not have. Its pages are HostPages of an
// E_MianRefreshType or an E_MianTabType, mostly HeroPages.
class HeroMainFrame : public BaseFrame2 {
  public:
    static inline Single<HeroMainFrame> m_pThis;
    HeroMainFrame() : BaseFrame2("HeroMainFrame.xml", Frame_Centred | Frame_Mutex | Frame_ShownOnTop) {}
    Hero* GetHero() const { return m_hero; }  // null: the player doesn't have the shown hero
    const T_HeroInfo* GetHeroInfo() const { return m_info; }
    const T_HeroSkinInfo* GetSkin() const { return m_skin; }  // shown first; null: the look that the hero wears

    virtual void Show(Hero* hero, E_MianRefreshType type, E_MianTabType tab);
    virtual void Show(const T_HeroInfo* info, E_MianRefreshType type, E_MianTabType tab);
    void Refreshselect(Hero* hero, E_MianRefreshType type, E_MianTabType tab);
    void SetMainTab(E_MianTabType tab);
    void BasicsBtnClick(D_Control* button);
    int GetSelEquipType();
    int GetHeroMarkId() const;
    void SetIsPlaying(bool playing) { SetEffectPlaying(playing); }
    void SetHeroInfo(const T_HeroInfo* info);
    void SetHero(Hero* hero) { m_hero = hero; }  // raises event 4304
    bool HasTabs();                              // false when the codex leads through its own list

    // ---- opened from the codex, whose arrows lead through its own list
    using Browser = std::function<const T_HeroInfo*(D_Control* button, const T_HeroInfo* shown)>;
    using SkinBrowser = std::function<const T_HeroSkinInfo*(D_Control* button, const T_HeroSkinInfo* shown)>;
    void ShowFromFateHeroes(int mark);
    void ShowFromManualSkin(const T_HeroSkinInfo* skin, const SkinBrowser& browser, bool defaultLook);
    void ShowFromManualHero(const T_HeroInfo* info, const Browser& browser);

    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    using BaseFrame2::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh(bool keep);

    // ---- pages and tabs
    void _show(Hero* hero, const T_HeroInfo* info, E_MianRefreshType type, E_MianTabType tab);
    void _fill();
    void _resetFrame();
    void _selectBtn(E_MianRefreshType type);
    void _showBaseSubFrame(E_MianRefreshType type);
    void _showUpgrades();
    void _tabClick(D_Control* tab);
    bool _checkMainTab(E_MianTabType tab);
    void _setMainTab(E_MianTabType tab);
    void _markTab(E_MianTabType tab);
    void _closeTab();
    void _takeInfo();

    // ---- the next hero
    void _onClickButtonOtherHero(D_Control* button);
    void _browse(int step);
    void _enableArrows(bool enable);
    void _leaveUnfitPage();

    // ---- the hero's name, stars and strength
    void _refreshHeroInfo();
    void _refreshHeroImage(const std::string& path);
    void _refreshHeroLvInfo();
    void _refreshButtons();
    void _placeButtons();
    void _refreshCanvasUpgrades();
    void _refreshSelBtn();
    void _clearBtnSelectImg();
    void _initHeroLock();
    void _onClickBtnLock();
    void _refreshHorPosInfo();
    void _positionClickEvt(D_Control* icon);
    void _refreshEquipInfo();
    void _equipBtnClick(D_Control* slot);
    void _takeAllOff();
    void _putOnBest();
    void _showStory();
    void _playSoulArmsSubEffect(u16 kind);

    template <class F>
    void _bind(const char* path, F click);  // for buttons that rest while an effect plays

    Hero* m_hero = nullptr;
    const T_HeroInfo* m_info = nullptr;
    const T_HeroSkinInfo* m_skin = nullptr;
    E_MianRefreshType m_refreshType = Refresh_Skill;
    E_MianTabType m_tab = MainTab_Basics;
    BaseSubFrame *m_page = nullptr, *m_tabPage = nullptr;
    D_Control *m_button = nullptr, *m_equipSlot = nullptr;  // the selected ones
    Browser m_browser;
    SkinBrowser m_skinBrowser;
    std::array<float, Refresh_Rune + 1> m_places{};  // of the pages' buttons, from left to right
};
