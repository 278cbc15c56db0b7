#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/WeakHandler.h"

class GameObject;

// A place on which heroes are set up before a battle.
struct CellTypeInfo {
    i16 id, x, y, x2, y2, type;  // cells from x to x2 - 1; type: a side of the map
    INode* marker = nullptr;
};

// The battle grounds for battles of heroes alone: the fixed buildings, and the places where heroes begin.
class ArenaScene : public IScene {
  public:
    void Init(int map);
    void ResetAll() override;

    // For the screen that sets up heroes; `place` is null for a touch beside all places.
    engine::WeakHandler<void(int x, int y, const CellTypeInfo* place)> touched;
    int touchMargin = 0;  // in cells

    const CellTypeInfo* GetCellTypeInfo(int x, int y, int margin) const;  // the place at a point of the map; null: none
    const CellTypeInfo* GetCellTypeInfoByCamp(int type, int id) const;
    engine::Point GetCellPosition(int type, int id) const;  // on the screen
    GameObject* GetMainBuilding(int type) const;            // null: the side has none
    void SetHeroBaseVisible(int type, bool visible);
    void PlayMapNode();
    void CameraMoveToRight(float seconds);

  private:
    void MapTouched(int area, int x, int y, INode* node);
    void _addBuilding(XmlRow row);
    void _addPlace(XmlRow row);
    void _look(XmlRow view);

    float m_viewX = 0, m_viewY = 0;
    std::map<int, std::vector<engine::Ptr<INode>>> m_buildings;
    std::vector<CellTypeInfo> m_cells;
};
