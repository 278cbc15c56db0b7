#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "xml/XmlRow.h"

namespace engine {
class Sprite;
class SpriteBatch;
}  // namespace engine

// The colours of the players who share a map, by the order of their ids.
enum E_TDM_COLOR : u8 { TDM_Red, TDM_Yellow, TDM_Green, TDM_Blue, TDM_Violet, TDM_Colors, TDM_NoColor = 9 };

// The map of the Territorial dispute: a diamond of cells, each in its owner's colour. Cells deep within a player's land
// are fenced in. Cells are numbered from 1, row by row.
class TerritorialDisputeMainScene : public IScene {
  public:
    static constexpr int Map = 63, Size = 12;
    void Init();
    void ResetAll() override;
    void RemoveBase(INode* node) override;

    void AddCellColor(int cell, E_TDM_COLOR color);
    void DelCellColor(int cell);
    void ClearAllCellColor();  // also removes the fenced zones
    void CreateProtectedZone(E_TDM_COLOR color, const std::vector<int>& cells);
    void DeleteProtectedZone(E_TDM_COLOR color);
    void DeleteALLProtectedZone();

    int GetFloorID(float x, float y);       // -1: none
    engine::Point GetFloorPoint(int cell);  // from the grid's centre

  private:
    struct Edge {  // where the fence on a side of a cell stands
        float x, y, rotation;
    };
    struct Look {
        float scale = xml("LandSC", 1), x = xml("LandX"), y = xml("LandY"), fenceScale = xml("BLMSC", 1);
        std::array<Edge, 4> edges{{{xml("BLM1_X"), xml("BLM1_Y"), xml("BLM1_R")},
                                   {xml("BLM2_X"), xml("BLM2_Y"), xml("BLM2_R")},
                                   {xml("BLM3_X"), xml("BLM3_Y"), xml("BLM3_R")},
                                   {xml("BLM4_X"), xml("BLM4_Y"), xml("BLM4_R")}}};
    };
    using Sprites = std::map<int, engine::Sprite*>;  // by cell; their sprite batch owns them

    void MapTouched(int area, int x, int y, INode* node);
    AreaInfo& _land() { return m_map->GetAreaInfo(1); }
    void _place(engine::Sprite* sprite, int cell, engine::Point shift);
    void _tile(Sprites& tiles, int cell, const std::string& frame);
    void _fence(E_TDM_COLOR color, size_t side, int cell);

    Look m_look;
    engine::Ptr<engine::Node> m_base;
    engine::SpriteBatch* m_tileSheet = nullptr;
    std::array<engine::SpriteBatch*, TDM_Colors> m_fenceSheets{};
    Sprites m_tiles, m_zoneTiles;
    std::map<int, std::array<engine::Sprite*, 4>> m_fences;  // by cell, one for each side; null: none
    std::array<std::vector<int>, TDM_Colors> m_zones;
    INode* m_marker = nullptr;  // on the touched cell; the base class owns it
};
