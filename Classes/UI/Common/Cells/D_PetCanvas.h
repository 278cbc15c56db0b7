#pragma once
#include "uitoolkit/D_Custom.h"

class Hero;
struct T_HeroInfo;

// A pet's head in the frame of its kind, with level and stars.
class D_PetCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetPet(const Hero* pet, bool showLevel);  // with its stars; null: an empty place
    void SetPet(const T_HeroInfo* info, bool showLevel);
    void SetPet(u16 pet, bool showLevel);
    void SetUnknown();

  private:
    void SetStarInfo(int stars, bool show);
    void _showLevel(bool show, int level);
};
