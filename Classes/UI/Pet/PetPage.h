#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class Hero;
struct T_HeroInfo;
struct T_PetInfo;
struct T_ItemCustomData;

// A page of the window in which a pet is trained. Refresh fills it from the pet: when it opens, when the window goes on
// to another one, and whenever something about the pet has changed.
class PetPage : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;

  protected:
    Hero* GetPet() const;                 // null: only its row is shown
    const T_PetInfo* GetPetInfo() const;  // of one that the player doesn't have
    void _beginData() override;
    // "LabelTitle" and, in a scroll view, "LabelDesc": one level of a skill or a talent
    void _fillLevel(std::string_view panel, int level, const std::string& text);
    // What a step takes, in "#CanvasItems"; true: he has all of it
    bool _fillCosts(const std::vector<T_ItemCustomData>& costs);
};

int GetPetCards(const Hero& pet);  // held for its next level
T_ItemCustomData PetCardCost(const Hero& pet, int needed, bool countsItself);
T_ItemCustomData PetItemCost(const struct TypeResInfoBig& cost);
bool CanRaiseAnyPet();                        // he holds cards enough
bool SortPets(const Hero* a, const Hero* b);  // the greatest first
