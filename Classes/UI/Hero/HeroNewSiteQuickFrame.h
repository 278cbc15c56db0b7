#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// Posts heroes at all of the player's houses at once: in which order he prefers them, and which pets go with them.
class HeroNewSiteQuickFrame : public FormBase {
  public:
    static inline Single<HeroNewSiteQuickFrame> m_pThis;
    HeroNewSiteQuickFrame() : FormBase("HeroNewSiteQuickFrame.xml", Frame_Centred) {}
    void Show(Hero* hero, bool animated);  // hero: whose pet is shown first, or null

  private:
    // An entry of the lists is a hero's id, or one of these.
    static constexpr int Open = -1, Locked = 0;
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _initHeroIdDatas(bool withOrder);
    void _refresh(bool reload);
    void _fillPlace(D_Canvas& cell, int hero, bool withTalent);

    // ---- the order
    void _refreshSort();
    bool _isSortChanged() const;
    void _updateUserLocalData();
    void _toggle(int hero);

    // ---- the pets
    int _placeOfMaster() const;  // among the houses; -1: none
    void _refreshPets(bool keepOffset);
    void _fillPet(D_Canvas& cell, Hero* pet);
    void _clickPet(Hero* pet);

    D_ListBox_Binder<int> m_heroes, m_sorted, m_masters;
    D_ListBox_Binder<Hero*> m_pets;
    std::vector<int> m_sites, m_order;
    int m_hero = 0;  // the hero whose pet is being chosen
    bool m_showsPets = false;
};
