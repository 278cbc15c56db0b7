#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class Hero;
struct T_HeroInfo;
struct T_PetInfo;
struct T_ItemCustomData;

// A page of the window in which a pet is trained. Refresh fills it from the pet: when the page opens, when the window
// shows another pet, and whenever the pet has changed.
class PetPage : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;

  protected:
    Hero* GetPet() const;                 // null: the player doesn't have the pet
    const T_PetInfo* GetPetInfo() const;  // the row of a pet that the player doesn't have
    void _beginData() override;
    // Shows a level of a skill or a talent, in "LabelTitle" and, in a scroll view, "LabelDesc".
    void _fillLevel(std::string_view panel, int level, const std::string& text);
    // Shows the price of a step in "#CanvasItems"; true: the player can pay it.
    bool _fillCosts(const std::vector<T_ItemCustomData>& costs);
};

int GetPetCards(const Hero& pet);  // cards that the player has for the pet's next level
T_ItemCustomData PetCardCost(const Hero& pet, int needed, bool countsItself);
T_ItemCustomData PetItemCost(const struct TypeResInfoBig& cost);
bool CanRaiseAnyPet();                        // true if the player has enough cards for any pet
bool SortPets(const Hero* a, const Hero* b);  // the greatest pets first
