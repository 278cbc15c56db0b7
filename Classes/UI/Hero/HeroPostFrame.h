#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Hero/HeroNewFilterListFormBase.h"
#include "Classes/UI/Hero/HeroPostMode.h"

enum E_BtnFuncType : int;

// The base of the windows in which the player posts heroes at a building: the building, with arrows to others of its
// kind, and a list of the heroes who may serve there. A tap posts a hero, a second tap calls him back.
class HeroPostFrame : public HeroNewFilterListFormBase {
  public:
    HeroPostFrame(std::string layout, HeroPost post, E_BtnFuncType button, const char* building = "#CanvasBuilding",
                  const char* heroes = "#CanvasListBox.ListBox")
        : HeroNewFilterListFormBase(std::move(layout), Frame_Centred),
          m_post(post),
          m_button(button),
          m_buildingPath(building),
          m_heroesPath(heroes) {}
    virtual void Show(Building* building, bool animated);
    void Close(bool animated) override;
    D_Canvas* GetFirstFree();  // the first hero in the list who may serve here; null: there is none

  protected:
    using HeroNewFilterListFormBase::Show;
    void _beginUI() override;
    void _beginData() override;
    void _initListBox() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    void Refresh(bool keepOffset) override;

    // ---- overridden by the windows for each kind of building
    virtual bool _isListed(const Hero& hero) = 0;
    virtual bool _isSameKind(const Building& other);  // true: the arrows lead to that building, too
    virtual void _refreshPost() = 0;                  // shows the building, and the heroes who serve there
    virtual void _fillHero(D_Canvas& cell, Hero& hero);
    virtual void _clickHero(Hero& hero);
    virtual void _posting() {}       // a hero was sent
    virtual void _browse(int step);  // goes to another building of its kind
    void _turn(int step, bool keepOffset);

    Hero* _postedHero() const;
    void _release();  // calls the hero back
    void _showBuilding(float scale);

    ShownBuilding m_building{this};
    const HeroPost m_post;

  private:
    static Hero* _find(int id);  // among the heroes of the mode
    int _refusal(Hero& hero) const;
    void _lookAtBuilding();

    const E_BtnFuncType m_button;  // the button in the city that opens this window
    const char *const m_buildingPath, *const m_heroesPath;
};
