#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Hero/HeroNewFilterListFormBase.h"
#include "Classes/UI/Hero/HeroPostMode.h"

enum E_BtnFuncType : int;

// The base of the windows in which heroes are posted at a building: the building with arrows to others of its kind, and
// a list of the heroes who may serve there. A tap posts one; tapped again, he leaves.
class HeroPostFrame : public HeroNewFilterListFormBase {
  public:
    HeroPostFrame(std::string layout, HeroPost post, E_BtnFuncType button)
        : HeroNewFilterListFormBase(std::move(layout), Frame_Centred), m_post(post), m_button(button) {}
    virtual void Show(Building* building, bool animated);
    void Close(bool animated) override;

  protected:
    using HeroNewFilterListFormBase::Show;
    void _beginUI() override;
    void _beginData() override;
    void _initListBox() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    void Refresh(bool keepOffset) override;

    // ---- what a window of its own kind supplies
    virtual bool _isListed(const Hero& hero) = 0;
    virtual bool _isSameKind(const Building& other);  // the arrows lead there
    virtual void _refreshPost() = 0;                  // the building, and who serves there
    virtual void _fillHero(D_Canvas& cell, Hero& hero);
    virtual void _clickHero(Hero& hero);
    virtual void _posting() {}  // somebody was sent

    Hero* _postedHero() const;
    void _release();  // he leaves
    void _showBuilding();

    ShownBuilding m_building{this};
    const HeroPost m_post;

  private:
    static Hero* _find(int id);  // among those of the mode
    int _refusal(Hero& hero) const;
    void _browse(int step);
    void _lookAtBuilding();

    const E_BtnFuncType m_button;  // of the city, that leads here
};
