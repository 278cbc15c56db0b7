// Asks before levels of the pets' album are activated, and tells the price. Missing resources can be bought first.
// While the question is open, it follows the player's resources and items.
#pragma once
#include "Classes/DBC/StaticDB_SuperPet.h"

class BaseFrame;

class PetAlbumQuestion {
  public:
    void Ask(BaseFrame* owner, int text, bool all);  // all: as many levels as the player's stars and resources allow
    void Refresh();

  private:
    std::vector<TypeResInfoBig> _costs() const;
    void _confirm();

    BaseFrame* m_owner = nullptr;  // null: no question is open
    bool m_all = false;
};

// The next levels that the player's stars allow, and at least the first of them.
std::vector<const T_PetAlbum*> GetNextPetAlbums(bool all);
int GetPetAlbumLevel();
bool CanActivatePetAlbum();  // true if the player has enough stars for the next level
