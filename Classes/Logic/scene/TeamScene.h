#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "map/GroundTiles.h"

class GameObject;

// The ground that a team defends: 4 x 4 areas, a player's buildings on each. The areas share their borders, so that
// walls join across them.
class TeamScene : public BaseScene {
  public:
    static constexpr int Across = 4, Areas = Across * Across;
    void Init(int map);
    void ResetAll() override;
    void SetAreaTouched(engine::Handler<void(int area)> called) { m_touched = called; }

    using BaseScene::AddBuilding;
    bool AddBuilding(int area, Building* building);  // false: no room
    void Remove(GameObject* object);
    void SetAreaEnabled(int area, bool enabled);  // whether somebody may stand there
    void SetSelectedArea(int area);               // below 0: none
    int GetAreaCells() const;                     // to build on, from side to side
    INode* GetWall(int area, int x, int y);       // beyond the border: the neighbour's

  private:
    void MapTouched(int area, int x, int y, INode* node);
    void _join(INode* wall);
    void _joinAround(int area, int x, int y);

    engine::Handler<void(int)> m_touched;
    engine::Ptr<NodeBase> m_marker;
    int m_blockNode = 0;
    std::map<int, engine::Ptr<INode>> m_blocks;  // under the enabled areas
};
