#pragma once
#include "uitoolkit/D_ListBox_Binder.h"

class BaseFrame;
class Hero;

// The menu that narrows a screen's list of heroes to a group of the player's. A button names the group, and
// the menu, or a "CanvasMenu" that covers the screen, is open while he chooses another group:
//   m_group.Bind(this, "#PreferBtn", "#TeamMenu", [this] { _fillHeroes(); });
//   m_heroes.BindItemDatas(m_group.GetHeroes());
class HeroGroupMenu {
  public:
    void Bind(BaseFrame* screen, const std::string& button, const std::string& list, std::function<void()> changed);
    void Reset();  // chooses all heroes, and closes the menu
    void Close() { _open(false); }
    std::vector<Hero*> GetHeroes();  // heroes who can fight, in the group's order or by strength
    void OpenSetup() const;          // opens the screen where groups are made

  private:
    void _open(bool open);
    bool _choose(u8 group);
    std::string _nameOf(u8 group) const;

    BaseFrame* m_screen = nullptr;
    std::string m_button, m_menu;
    std::function<void()> m_changed;
    u8 m_group = 0;  // 0: all heroes
    D_ListBox_Binder<u8> m_list;
};
