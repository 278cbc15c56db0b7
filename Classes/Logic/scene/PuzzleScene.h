#pragma once
#include "Classes/Logic/scene/IScene.h"

class GameObject;

// The Sand Table's map: pieces of ground, the buildings on them, and the way that the hero will take. New pieces come
// up one after the other.
class PuzzleScene : public IScene {
  public:
    void Init(int map);
    void ResetAll() override;
    void OnFrame(float seconds) override { m_showsAt = std::max(m_showsAt - seconds, 0.f); }

    engine::Point GetCellPosition(int plot) const;
    // In front of what stands on the plot
    engine::Point GetHeroPosition(int plot) const { return GetCellPosition(plot) - engine::Point(0, 8); }
    int GetCellIdByMapPosition(float x, float y) const;  // -1: outside the board

    // ---- the ground; image: up to three pieces, with three digits each
    void AddPuzzle(int plot, int image, bool isGrey, bool appears);
    void SetPuzzleStatus(int plot, bool isGrey);
    void GoTo(int plot);  // moves the view as soon as the last new piece is there; later additions wait for the view
    void WhenShown(std::function<void()> done);  // calls `done` at once if no pieces are coming up

    // ---- buildings and figures on the ground
    void AddBuilding(int plot, INode* node, GameObject* owner, bool isGrey, int layer = 1, bool appears = false);
    void RemoveBuilding(GameObject* owner);
    void SetBuildingStatus(GameObject* owner, bool isGrey);
    void PlayUpdateAction(int plot);

    // ---- the way
    void DrawPath(int from, const std::vector<int>& plots);
    void ClearPath(int plot);  // removes the part of the way that ends at the plot
    void ClearAllPath();

    engine::Node* GetPuzzle(int image, int node, int level);  // a picture of a plot for screens

  private:
    struct Piece {
        engine::Rect area;
        engine::Point offset;
    };
    void MapTouched(int area, int x, int y, INode* node);
    std::vector<engine::Sprite*> _pieces(int image);
    void _appear(engine::Node* node, int effect);
    void _setGrey(const INode* node, bool isGrey);
    int _stateEffect(const INode* node) const;  // of a building on coloured or grey ground
    void _playState(INode* node);
    bool _onUpdatePlayEnd(INode* node) { return m_map->RemoveNode(node); }

    std::string m_file;                // the file of all pieces
    float m_scale = 1;                 // the scale of the pieces
    std::map<int, Piece> m_shapes;     // by number
    engine::Point m_center;            // of plot 0
    int m_plotSize = 0;                // in cells of the map
    engine::Color m_grey{};            // the colour of plots that can't be reached
    bool m_appears = true;             // false: whatever is new is there at once
    float m_delay = 0, m_showsAt = 0;  // m_delay: seconds between two pieces; m_showsAt: when the last piece is there
    struct {
        int piece = 0, otherPieces = 0, building = 0, greyBuilding = 0;
    } m_effects;                      // of what is new; 0: pieces rise, and buildings are there at once
    std::set<const INode*> m_onGrey;  // buildings and figures on grey ground
    engine::Ptr<engine::Node> m_ground;
    std::multimap<int, engine::Sprite*> m_sprites;  // by plot
    std::vector<INode*> m_path;                     // marks of the way, from the hero on
};
