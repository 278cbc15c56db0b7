#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// The base of windows in which the player chooses heroes for a battle or a defence. A mode sets the number of places
// and says where the first choice comes from, how the choice is kept, and what the button does.
class HeroTeamSettingBaseForm : public FormBase2 {
  public:
    using FormBase2::FormBase2;
    using FormBase2::Show;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool KeyBackClick() override;  // keeps the choice, like the close button

  protected:
    void _beginUI() override;
    void _beginData() override;
    void _closeClickEvt(D_Control* control) override;

    // ---- overridden by the modes
    virtual void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) = 0;
    virtual void _onClickButtonBattle(D_Control* button) = 0;
    virtual void _saveHeroes() = 0;
    virtual bool _onModifyListBoxHeroesEx(D_Canvas&, Hero*, int) { return false; }  // true: the cell needs nothing more
    virtual bool _onClickListBoxHeroesEx(D_Canvas&, Hero*, int) { return false; }   // true: the tap needs nothing more
    virtual bool _isValidHero(Hero*) { return true; }
    virtual bool _isFree(Hero*) { return true; }  // false: the hero is listed, but grey
    bool _isSelectedChanged();
    void _placeAuto();
    virtual void _refreshCanvasProtector(const std::vector<Hero*>& heroes);  // shows the protector of the chosen heroes

    virtual void _fillSelected(D_Canvas& cell, Hero* hero);  // null: a free place
    virtual bool _clickSelected(Hero* hero);
    virtual void _refresh(bool keepOffset);
    virtual void _refreshListBoxSelected(bool keepOffset);
    virtual void _refreshListBoxHeroes(bool keepOffset);
    void _pickAnew();  // reads the stored choice again, for another team
    void _prepareDatas(std::vector<Hero*>& heroes, const std::vector<i32>* ids);  // the chosen heroes, or `ids`
    void _setButtonBattleText(int text) { TextId("#ButtonBattle.Label", text); }

    std::map<u32, Hero*> m_chosen, m_before;
    u32 m_group = 0;  // one of the player's groups; 0: all heroes
    int m_places = 10;
    bool m_onePerMark = true;    // two forms of the same hero can't be chosen together
    bool m_initialized = false;  // the stored choice has been read
    bool m_compares = false;     // the button is grey until the choice has changed

  private:
    void _auto();
    void _openMenu(bool open);
    void _updateHero(D_Canvas& cell, Hero* hero, int index);
    bool _clickHero(D_Canvas& cell, Hero* hero, int index);
    void _fillGroup(D_Canvas& cell, u8 group);
    bool _clickGroup(u8 group);
    std::string _groupName(u32 group);
    bool _hasMark(u16 mark) const;
    D_ListBox_Binder<Hero*>& _selectedList();
    void _placeSelected();

    D_ListBox_Binder<Hero*> m_heroes, m_selected, m_fewSelected;
    D_ListBox_Binder<u8> m_menu;
};
