#pragma once
#include "Classes/Logic/scene/IScene.h"

class GameObject;

// The sand table's map: pieces of ground, what is built on them, and the way that the hero will take. New pieces come
// up one after the other.
class PuzzleScene : public IScene {
  public:
    void Init(int map);
    void ResetAll() override;

    engine::Point GetCellPosition(int plot) const;
    // Before what stands there
    engine::Point GetHeroPosition(int plot) const { return GetCellPosition(plot) - engine::Point(0, 8); }
    int GetCellIdByMapPosition(float x, float y) const;  // -1: beside the board

    // ---- the ground: image: up to three pieces, of three digits each
    void AddPuzzle(int plot, int image, bool isGrey, bool appears);
    void SetPuzzleStatus(int plot, bool isGrey);
    void GoTo(int plot);  // the view, as soon as the last new piece is there; what is added then waits for it
    void WhenShown(std::function<void()> done);  // at once if nothing is coming up

    // ---- what stands on it
    void AddBuilding(int plot, INode* node, GameObject* owner, bool isGrey, int layer = 1);
    void RemoveBuilding(GameObject* owner);
    void SetBuildingStatus(GameObject* owner, bool isGrey);
    void PlayUpdateAction(int plot);

    // ---- the way
    void DrawPath(int from, const std::vector<int>& plots);
    void ClearPath(engine::Point passed);  // up to there
    void ClearAllPath();

    engine::Node* GetPuzzle(int image, int node, int level);  // a plot, for screens

  private:
    struct Piece {
        engine::Rect area;
        engine::Point offset;
    };
    void MapTouched(int area, int x, int y, INode* node);
    std::vector<engine::Sprite*> _pieces(int image);
    void _appear(engine::Node* node);
    bool _onUpdatePlayEnd(INode* node) { return m_map->RemoveNode(node); }

    std::string m_file;                // with all pieces
    float m_scale = 1;                 // of them
    std::map<int, Piece> m_shapes;     // by number
    engine::Point m_center;            // of plot 0
    int m_plotSize = 0;                // in cells of the map
    engine::Color m_grey{};            // of what can't be reached
    float m_delay = 0, m_showsAt = 0;  // seconds between two pieces; the clock's time when the last one is there
    engine::Ptr<engine::Node> m_ground;
    std::multimap<int, engine::Sprite*> m_sprites;  // by plot
    std::vector<INode*> m_path;                     // its marks, from the hero on
};
