#pragma once
#include "Classes/Logic/scene/DefenseView.h"
#include "Classes/Logic/scene/IScene.h"

class Building;

// A city or a battlefield: buildings, units that walk between them, and the zone around buildings that keeps troops
// out.
class BaseScene : public IScene {
  public:
    void ResetAll() override;
    virtual void Reshow() {}                      // when the map is shown again
    virtual void AddBuilding(Building*, bool) {}  // the building stands there for the whole scene

    // ---- walkers, by the id of their node
    virtual INode* CreateNPC(int nodeId, engine::Point position);
    void DeleteNPC(INode* node) { m_map->RemoveNode(node); }
    engine::Point GetNodeEnterPoint(INode* building);
    engine::Point GetNodeEnterPointByData(NodeData* data);

    // ---- marks
    void SetSelectedStatus(INode* node, bool selected);
    void PlaySelectedAction(INode* node);
    void TargetTo(INode* node);
    void AddPointAction(int nodeId, int x, int y, float scale);  // x below 0: in the middle of the map
    void RemovePoint();

    // ---- buildings
    void UdataBuildingCapacity(Building* building);  // updates the picture that shows how full the building is
    void SetAdvancedStatus(INode* building, int count, int status1, int status2, int status3);

    // ---- the defence grid: a byte for each cell
    void InitDefenseInfo();
    void ClearDefenseInfo() { std::fill(m_grid.begin(), m_grid.end(), u8(0)); }
    const std::vector<u8>& GetDefenseInfo() const { return m_grid; }
    u8 GetCellValue(int x, int y) const;
    void AddDefenseInfo(INode* node, Building* building) { _setDefenseInfo(node, building, true); }
    void RemoveDefenseInfo(INode* node, Building* building) { _setDefenseInfo(node, building, false); }
    void RemoveBase(INode* node) override;
    void ShowDefenseView(float seconds, bool own);
    void HideDefenseView(float seconds, bool own);

    // ---- walls, which join their neighbours
    void PlayWallStatus(INode* wall, int status);
    void AddSpecialWall(INode* wall);
    void RemoveSpecialWall(INode* wall);
    bool IsSpecialWall(INode* wall) const;
    void OnFrame(float dt) override;

  protected:
    void _settleSelected();                                   // ends the bounce of the selected node
    void _forgetSelectedPlace() { m_selectedPlace.reset(); }  // after the selected node was moved
    bool _removeFromMap(INode* node);
    bool _removeFromParent(INode* node);
    engine::Weak<INode> m_selected;

  private:
    void _setDefenseInfo(INode* node, Building* building, bool adds);
    u8* _cell(int x, int y);
    bool _isWallCell(int x, int y) const;
    INode* _wallAt(int x, int y);
    void ResetBuildStatus(INode* wall);
    void ResetNextWall(INode* wall, bool added);
    void _joinNext(int x, int y, bool added, int corner, int both, int alone);
    void WallActionUpdate(float dt);
    bool _targetShown(INode* mark);
    void _defenseViewFaded() { m_map->RemoveAreaBase(); }

    engine::Ptr<INode> m_point;
    std::optional<engine::Point> m_selectedPlace;  // where the selected node goes back to after its bounce
    float m_selectedScale = 1;
    std::map<INode*, INode*> m_targetMarks;  // by mark: the node under it
    std::vector<u8> m_grid;
    engine::Ptr<DefenseView> m_battleView;
    std::vector<INode*> m_specialWalls;  // ordered from the top of the screen down
    float m_wallTimer = 0;
    size_t m_wallCursor = 0;
};
