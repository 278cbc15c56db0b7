// Asks before levels of the album are activated, and tells what they cost. What lacks of resources can be made up for
// first. While the question stands, it follows the player's purse and bag.
#pragma once
#include "Classes/DBC/StaticDB_SuperPet.h"

class BaseFrame;

class PetAlbumQuestion {
  public:
    void Ask(BaseFrame* owner, int text, bool all);  // all: as many levels as his stars and his purse allow
    void Refresh();

  private:
    std::vector<TypeResInfoBig> _costs() const;
    void _confirm();

    BaseFrame* m_owner = nullptr;  // null: nothing is being asked
    bool m_all = false;
};

// The levels that his stars allow and that come next, the first in any case.
std::vector<const T_PetAlbum*> GetNextPetAlbums(bool all);
int GetPetAlbumLevel();
bool CanActivatePetAlbum();  // he has stars enough for the next level
