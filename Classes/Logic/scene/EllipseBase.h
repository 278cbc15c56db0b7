#pragma once
#include "map/GroundTiles.h"

class Building;
class PlayerBase;

// Shows on the ground how far a building reaches.
class EllipseBase : public AdditionalBase {
  public:
    static EllipseBase* GetEllipseBase(Building* building, PlayerBase* owner);  // null when the building has no range

  private:
    void _add(const char* picture, float scale);
};
