#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/WeakHandler.h"
#include "xml/XmlRow.h"

namespace engine {
class SpriteBatch;
}  // namespace engine

// A floor in a stage of the Ramparts.
struct TowerDefenceMap {
    enum E_Type : i32 { HeroFloor = 2 };
    i32 id = xml("id", -1), type = xml("type", -1);
    i32 pos_x = xml("pos_x", -1), pos_y = xml("pos_y", -1);  // column and row
    std::string image = xml("image");
};

// The ground of the Ramparts: floors on a grid of cells, some of them for heroes. Before a wave arrows show the
// monsters' road. Cells are numbered row after row from 1; columns and rows begin with 1, too.
class TDBaseScene : public IScene {
  public:
    static constexpr int MapFloor = 1000, HeroFloor = 2000;

    void Init(int map, int stage);
    void ResetAll() override;
    // Called when a floor is touched, with its kind and place
    void SetMapTouchCallback(engine::WeakHandler<void(int kind, int column, int row, INode*)> called) {
        m_touched = std::move(called);
    }
    void MapTouched(int, int x, int y, INode*);
    engine::Sprite* GetMiddleHeorFloor() const;  // null: the stage has no floor for heroes

    void CreateFloorList();
    void CreatePosEffect();  // marks where roads begin and end
    void DrawPath(int road);
    void ClearPath(int road) { m_roads.erase(road); }

    void AddTimeNode(engine::Node* node, int cell);  // the node stays there until it is removed
    void RemoveTimeNode(engine::Node* node);

    engine::Point GetFloorPoint(int cell) const;
    engine::Point GetPathPoint(int column, int row) const;

  private:
    struct Cell {
        int column, row;
        bool operator==(const Cell&) const = default;
    };
    struct Look {  // as the map's file has it
        float scale = 1, roleScale = 1, pedestalScale = 1;
        i32 numX = 0, numY = 0;  // half of the size that can be touched, in cells
        i32 other1X = 0, other1Y = 0, other2X = 0, other2Y = 0;
        float delay = 0, speed = 0;
    };
    struct Floor {
        TowerDefenceMap info;
        engine::Sprite* sprite;
    };
    using Floors = std::map<int, Floor>;  // by id

    void _readMap(XmlRow file);
    void _readFloors();
    void _createFloor(Floor& floor);
    Cell _GetMapXY(int cell) const;
    engine::Point _pointOf(Cell cell) const { return GetPathPoint(cell.column, cell.row); }
    void _mark(engine::Point at, int node, float scale, std::vector<engine::Point>& marked);
    void _runArrows(int road);
    void _arrow(int road, size_t step);
    int _GetPosDirection(Cell from, Cell to, size_t step) const;

    int m_id = 0, m_stage = -1;
    Look m_look;
    std::map<std::string, engine::Point> m_offsets;  // offsets of floors, by picture
    engine::Ptr<engine::Node> m_area;
    engine::SpriteBatch* m_arrows = nullptr;
    std::map<std::string, engine::SpriteBatch*> m_batches;  // by picture
    Floors m_heroFloors, m_mapFloors;
    std::map<int, std::vector<Cell>> m_roads;  // roads that are shown
    engine::WeakHandler<void(int, int, int, INode*)> m_touched;
};
