#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Hero/HeroListFilter.h"
#include "localdata/LocalRecords.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct PreferData;

inline constexpr NC::Event<> HeroGroupsChanged{4994};

// The player's groups of preferred heroes: a tap puts a hero into the group or takes him out. Each change
// is kept at once.
class HeroNewPreferenceFrame : public FormBase2, public HeroListFilter {
  public:
    static inline Single<HeroNewPreferenceFrame> m_pThis;
    HeroNewPreferenceFrame() : FormBase2("HeroNewPreferenceFrame.xml", Frame_Centred | Frame_Mutex) {}
    virtual void Show(int group, bool animated);  // group 0 or 1: the first group
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;

    // ---- groups
    PreferData* _group();
    void _select(int group);
    void _addGroup();
    void _rename();
    void _delete();
    void _openMenu(bool open);
    void _fillMenu(D_Canvas& cell, u8 group);
    bool _clickMenu(u8 group);
    void _tellChange();
    void _saveHeroPreferences();

    // ---- the heroes in the group, and all other heroes
    void _refresh(bool keepOffset);
    void _refreshSlots();
    void _refreshHeroes(bool keepOffset);
    void _fillSlot(D_Canvas& cell, Hero* hero);
    bool _clickSlot(Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(D_Canvas& cell, Hero* hero);
    void _takeFilter(u32 filter);
    bool _isMember(const Hero* hero);

    D_ListBox_Binder<Hero*> m_heroes, m_slots;
    D_ListBox_Binder<u8> m_menu;
    std::vector<HeroPreferInfo> m_before;  // what was stored as the window opened
};
