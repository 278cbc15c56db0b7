#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// The base of windows in which the player picks heroes for a battle or a defence. A mode sets the number of places and
// says where the first choice comes from, how it is kept, and what the button does.
class HeroTeamSettingBaseForm : public FormBase2 {
  public:
    using FormBase2::FormBase2;
    using FormBase2::Show;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool KeyBackClick() override;  // keeps the choice as the close button does

  protected:
    void _beginUI() override;
    void _beginData() override;
    void _closeClickEvt(D_Control* control) override;

    // ---- what a mode supplies
    virtual void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) = 0;
    virtual void _onClickButtonBattle(D_Control* button) = 0;
    virtual void _saveHeroes() = 0;
    virtual bool _onModifyListBoxHeroesEx(D_Canvas&, Hero*, int) { return false; }  // true: the cell is done
    virtual bool _onClickListBoxHeroesEx(D_Canvas&, Hero*, int) { return false; }   // true: so is the tap
    virtual bool _isValidHero(Hero*) { return true; }
    virtual bool _isFree(Hero*) { return true; }  // otherwise he is listed, and grey
    bool _isSelectedChanged();
    virtual void _refreshCanvasProtector(const std::vector<Hero*>& heroes);  // who watches over the chosen ones

    virtual void _fillSelected(D_Canvas& cell, Hero* hero);  // null: a free place
    virtual bool _clickSelected(Hero* hero);
    virtual void _refresh(bool keepOffset);
    virtual void _refreshListBoxSelected(bool keepOffset);
    virtual void _refreshListBoxHeroes(bool keepOffset);
    void _pickAnew();                                                             // another team, as it is stored
    void _prepareDatas(std::vector<Hero*>& heroes, const std::vector<i32>* ids);  // of the choice, with these put in
    void _setButtonBattleText(int text) { TextId("#ButtonBattle.Label", text); }
    void _forgetBattle() { m_battle = {}; }
    bool _leadsToBattle() const { return bool(m_battle); }

    std::map<u32, Hero*> m_chosen, m_before;
    u32 m_group = 0;  // of the player's; 0: all heroes
    int m_places = 10;
    bool m_onePerMark = true;    // forms of one hero don't stand side by side
    bool m_initialized = false;  // the stored choice has been read
    bool m_compares = false;     // the button rests until something has changed

  private:
    void _fight();
    void _auto();
    void _openMenu(bool open);
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero, int index);
    bool _clickHero(D_Canvas& cell, Hero* hero, int index);
    void _fillGroup(D_Canvas& cell, u8 group);
    bool _clickGroup(u8 group);
    std::string _groupName(u32 group);
    bool _hasMark(u16 mark) const;

    D_ListBox_Binder<Hero*> m_heroes, m_selected;
    D_ListBox_Binder<u8> m_menu;
    std::function<void()> m_battle;  // that waits for this line-up: the button leads on to it
};
