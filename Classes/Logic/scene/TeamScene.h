#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "engine/WeakHandler.h"
#include "map/GroundTiles.h"

class GameObject;

// Night Watch: the ground that a team defends, with 4 x 4 areas for the buildings of one player each. The areas share
// their borders, so that walls join across them.
class TeamScene : public BaseScene {
  public:
    static constexpr int Across = 4, Areas = Across * Across;
    void Init(int map);
    void ResetAll() override;
    void SetAreaTouched(engine::WeakHandler<void(int area)> called) { m_touched = std::move(called); }

    using BaseScene::AddBuilding;
    bool AddBuilding(int area, Building* building);  // false: there is no room
    void Remove(GameObject* object);
    void SetAreaEnabled(int area, bool enabled);  // enabled: buildings may stand there
    void SetSelectedArea(int area);               // below 0: no area
    int GetAreaCells() const;                     // length of an area's side, without the borders
    INode* GetWall(int area, int x, int y);       // beyond the border: the wall of the next area

  private:
    void MapTouched(int area, int x, int y, INode* node);
    void _join(INode* wall);
    void _joinAround(int area, int x, int y);

    engine::WeakHandler<void(int)> m_touched;
    engine::Ptr<NodeBase> m_marker;
    int m_blockNode = 0;
    std::map<int, engine::Ptr<INode>> m_blocks;  // ground under the enabled areas
};
