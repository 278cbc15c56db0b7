/*
 * Fits the shared palace scene to one particular world by giving it that world's settings and
 * overriding its geometry, city and side lookups.
 */
#pragma once
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"

// The world of the War of Alliances.
class BattlePalacesMap : public BattlePalacesBaseScene {
  public:
    BattlePalacesMap();
    void Init();

  protected:
    int _cityOf(int floor) const override;
    engine::Point _pointOf(WorldGrid::Cell cell) const override;
    WorldGrid::Cell _cellAt(engine::Point point) const override;
    int _sideOf(const GVGMapMarch& march) const override;
};
