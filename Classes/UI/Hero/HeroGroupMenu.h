#pragma once
#include "uitoolkit/D_ListBox_Binder.h"

class BaseFrame;
class Hero;

// A screen that lists the user's heroes lists all of them, or those of a group that he has made. A button names the
// group, and "CanvasMenu" covers the screen while he chooses another one:
//   m_group.Bind(this, "#PreferBtn", "#TeamMenu", [this] { _fillHeroes(); });
//   m_heroes.BindItemDatas(m_group.GetHeroes());
class HeroGroupMenu {
  public:
    void Bind(BaseFrame* screen, const std::string& button, const std::string& list, std::function<void()> changed);
    void Reset();                    // to all heroes, closed
    std::vector<Hero*> GetHeroes();  // who can fight, as the group or their strength orders them
    void OpenSetup() const;          // the screen where groups are made

  private:
    void _open(bool open);
    bool _choose(u8 group);
    std::string _nameOf(u8 group) const;

    BaseFrame* m_screen = nullptr;
    std::string m_button;
    std::function<void()> m_changed;
    u8 m_group = 0;  // 0: all
    D_ListBox_Binder<u8> m_list;
};
