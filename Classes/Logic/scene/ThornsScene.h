#pragma once
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"

// The world of the War of Nations. Fog may lie on it; whoever holds a place lifts the fog around it.
class ThornsScene : public BattlePalacesBaseScene {
  public:
    ThornsScene();
    void InitMap(const char*) { Init(); }

    void CreateALLFogOfWar();
    void RemoveFogOfWarByFloorId(int floor);
    std::vector<int> GetIllumeMistlCell(int floor) const;  // cells in the light of the floor's building
    size_t GetFogCount() const { return m_fog.size(); }

  protected:
    int _cityOf(int floor) const override;
    engine::Point _pointOf(WorldGrid::Cell cell) const override;
    WorldGrid::Cell _cellAt(engine::Point point) const override;
    int _touchedFloor(int floor) const override;
    int _sideOf(const GVGMapMarch& march) const override;
    void _adjust(engine::Sprite& picture, int floor) const override;
    std::string _signOf(int floor) const override;
    void _clear() override;

  private:
    std::map<int, engine::Sprite*> m_fog;
    std::set<int> m_lit;
};
