#pragma once
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Pet/PetAlbumQuestion.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The bonuses that the player gets from his pets: the album of their stars, the bonds between them, and the contract.
class HeroNewPetAdditionFrame : public FormBase2 {
  public:
    static inline Single<HeroNewPetAdditionFrame> m_pThis;
    HeroNewPetAdditionFrame() : FormBase2("HeroNewPetAdditionFrame.xml", Frame_Centred) {}
    enum E_Tab : int { Tab_Album = 1, Tab_Bonds = 2, Tab_Contract = 3 };
    virtual void Show(E_Tab tab);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _openTab(int tab);
    void _showRows(const char* view, D_HeroPropertyListBox& list, const std::vector<T_HeroProperty>& rows);

    // ---- the album
    void _refreshAlbum();
    void _refreshPets();
    void _fillPet(D_Canvas& cell, u32 id, int index);

    // ---- bonds
    void _fillBond(D_Canvas& cell, u16 id);
    void _showTip(D_Control* icon);
    void _hideTip(D_Control* icon);

    // ---- the contract
    void _refreshContract(bool effect);
    void _fillItems(const std::vector<TypeResInfoBig>& items);
    void _resetPropertyList();

    D_ListBox_Binder<u16> m_bonds;
    D_ListBox_Binder<u32> m_pets;
    int m_ownedCount = 0;  // the number of listed pets that the player has
    int m_curTab = 0;
    PetAlbumQuestion m_question;
};
