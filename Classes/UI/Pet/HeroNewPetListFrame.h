#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// All pets. The player's own come first.
class HeroNewPetListFrame : public BaseSubFrame {
  public:
    static inline Single<HeroNewPetListFrame> m_pThis;
    HeroNewPetListFrame() : BaseSubFrame("HeroNewPetListFrame.xml", Frame_Centred) {}
    void Refresh(bool keepOffset) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void GuideItemCanvasHero(D_Control* canvas);

  private:
    enum E_Action : int { Action_None, Action_Level, Action_Skill, Action_Star };
    void _initUI() override;
    void _initData() override;
    void _fillPet(D_Canvas& cell, u32 id, int index);
    void _fillOwned(D_Canvas& body, Hero& pet);
    E_Action _fillAction(D_Canvas& button, Hero* pet);
    void _act(D_Control* button);
    void _open(D_Control* body);
    Hero* _petOf(const D_Control* control) const;  // null: the player doesn't have this pet

    D_ListBox_Binder<u32> m_pets;
    int m_ownedCount = 0;
};

// The ids of pets, one for each family. `owned` gets the number of those that the player has.
std::vector<u32> ListPets(int& owned, bool greatOnes);
