#pragma once
#include "Classes/Logic/scene/IScene.h"

class GameObject;

// The Sand Table's map: pieces of ground, the buildings on them, and the way that the hero will take. New pieces come
// up one after the other.
class PuzzleScene : public IScene {
  public:
    void Init(int map);
    void ResetAll() override;
    void OnFrame(float seconds) override;

    engine::Point GetCellPosition(int plot) const;
    int GetCellIdByMapPosition(float x, float y) const;  // -1: outside the board
    void LookAt(int plot, float seconds);

    // ---- the ground; image: up to three pieces, with three digits each
    void AddPuzzle(int plot, int image, bool isGrey, bool appears);
    void SetPuzzleStatus(int plot, bool isGrey);
    void WhenShown(std::function<void()> done);             // calls `done` at once if nothing is coming up
    void After(float seconds, std::function<void()> done);  // time stands still while the map isn't shown

    // ---- buildings and figures on the ground
    void AddBuilding(int plot, INode* node, GameObject* owner, bool isGrey, int layer = 1, bool appears = false);
    void RemoveBuilding(GameObject* owner);
    void SetBuildingStatus(GameObject* owner, bool isGrey);
    void PlayUpdateAction(int plot);

    // ---- the way
    void DrawPath(int from, const std::vector<int>& plots);
    void ClearAllPath();

    engine::Node* GetPuzzle(int image, int node, int level);  // a picture of a plot for screens

  private:
    struct Piece {
        engine::Rect area;
        engine::Point offset;
    };
    void MapTouched(int area, int x, int y, INode* node);
    std::vector<engine::Sprite*> _pieces(int image);
    void _clearPath(engine::Point hero);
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
    float m_delay = 0, m_showsAt = 0;  // m_delay: seconds between two pieces; m_showsAt: when the next piece may come
    struct {
        int piece = 0, otherPieces = 0, building = 0, greyBuilding = 0;
    } m_effects;  // of what is new; 0: it is just there
    struct Later {
        float left;  // seconds
        std::function<void()> run;
    };
    std::vector<Later> m_later;
    std::set<const INode*> m_onGrey;  // buildings and figures on grey ground
    engine::Ptr<engine::Node> m_ground;
    std::multimap<int, engine::Sprite*> m_sprites;  // by plot
    std::vector<INode*> m_path;                     // marks of the way, from the hero on
};
