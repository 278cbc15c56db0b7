#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "xml/XmlRow.h"

namespace engine {
class SpriteBatch;
}  // namespace engine

// The field of the Towers of the pass: a closed road, and sites for heroes beside it. While no battle runs, the
// player's heroes patrol: monsters walk the road and are shot, without any consequences.
//
// Cells are numbered row after row from 1; columns and rows begin with 1, too. A floor covers three by three cells.
class NewTDBaseScene : public IScene {
  public:
    ~NewTDBaseScene() override;
    void InitMap(int layout);  // can be called again for another layout
    void ResetAll() override;
    void OnFrame(float dt) override;

    // ---- cells and places
    int GetMapCellID(int column, int row) const { return m_width * (row - 1) + column; }
    engine::Point GetMapXY(int cell) const;                            // column and row
    engine::Point GetPathPoint(int column, int row) const;             // on the map
    engine::Point GetFloorPoint(int cell) const;                       // on the map
    engine::Point GetFloorWorldCoordinate(int column, int row) const;  // on the screen
    int GetMapCellIDByXY(int x, int y) const;                          // 0: the point isn't on the field

    // ---- marks
    void CreateArrows();
    void ClearAllEffect();
    void ResetFloorEffect();  // removes the mark from the touched site
    void PlayAOEMagicEffect(u8 kind);
    void MapTouched(int area, int x, int y, INode*);

    // ---- heroes, and their patrol. Null: the node can't be made.
    void SetOnHookSwitch(bool isOn);
    bool IsOnHookSwitch() const { return m_isOnHook; }
    INode* SetHero(int hero, int cell);
    void RemoveHero(int cell);
    void RemoveAllHero();
    INode* CreateMonster(int monster);
    static void Resize(INode* figure, float scale);  // figures have a scale of their own on the field
    int CountMonsters() const { return int(m_monsters.size()); }

  private:
    struct Cell {
        i32 column, row;
    };
    struct Guard {
        INode* node;
        int cell, range;
        float interval, wait = 0;  // seconds
        INode* target = nullptr;
    };
    struct Walker {
        engine::Ptr<INode> node;
        size_t next;  // the next of the road's corners
        int hitsLeft;
    };
    struct Shot {
        engine::Ptr<INode> node;
        int cell;  // the cell of the hero who shoots
        INode* target;
    };

    // ---- the field
    void _readMap(XmlRow file);
    void _readRoad();
    void _createFloors();
    engine::Sprite* _floor(int cell, const char* name, float raised);
    void _decorate(XmlRow file);
    engine::Point _areaPoint(int column, int row) const;  // from the field's middle
    void _add(INode* node, int layer);
    INode* _play(int node, engine::Point at, int layer);
    void _remove(std::vector<engine::Ptr<INode>>& nodes);

    // ---- the patrol
    void _patrol(float seconds);
    void _walkOn(Walker& monster);
    Walker* _monster(const INode* node);
    bool _isInRange(const Guard& guard, const Walker& monster) const;
    void _attack(Guard& guard, Walker& monster);
    void _shoot(int cell);
    bool _land(INode* shot);
    void _hit(INode* hero, INode* target);
    bool _endEffect(INode* effect);
    void _removeMonster(INode* node);

    int m_layout = 0, m_width = 0;
    float m_floorScale = 1, m_roleScale = 1;
    Cell m_touchable{}, m_roleOffset{};      // m_touchable: half extents; m_roleOffset: pixels
    std::array<engine::Point, 2> m_offsets;  // of the road's beginning, and of arrows
    engine::Ptr<engine::Node> m_area;
    engine::SpriteBatch* m_tiles = nullptr;
    std::vector<int> m_road;                 // corners of the road
    std::map<int, engine::Sprite*> m_sites;  // by cell
    std::vector<engine::Ptr<INode>> m_arrows, m_marks, m_spells, m_decoration, m_effects;

    bool m_isOnHook = false;
    float m_time = 0;               // seconds since the patrol's last step
    std::map<int, Guard> m_guards;  // this map and the next one: by cell
    std::map<int, engine::Ptr<INode>> m_glows;
    std::vector<Walker> m_monsters;
    std::vector<Shot> m_shots;
};
