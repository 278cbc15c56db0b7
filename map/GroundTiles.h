// Tiles and marks on the ground under nodes.
#pragma once
#include "engine/Sprite.h"
#include "map/MapInfo.h"

class INode;

// The tiles under the buildings of one area.
class AreaBase {
  public:
    explicit AreaBase(const AreaInfo& area);
    ~AreaBase();
    engine::Node* GetNode() const { return m_ground; }
    void AddBase(INode* node);
    void RemoveBase(INode* node);

  private:
    engine::Sprite* _tile(const std::string& frame) const;
    AreaInfo m_area;
    std::string m_texture, m_sheet;
    engine::Ptr<engine::Node> m_ground;
    std::map<INode*, engine::Sprite*> m_tiles;
};

// The field under a node that is being moved: green where the node may stand, else red. A tile covers two by two cells.
class NodeBase : public engine::SpriteBatch {
  public:
    static NodeBase* create(const std::string& file = "map/MoveBase.png");
    void SetBaseInfo(const AreaInfo& area, int width, int height, bool enabled);
    void SetBaseEnable(bool enabled);

  private:
    void ShowBase();
    int m_cellWidth = 0, m_cellHeight = 0, m_columns = 0, m_rows = 0;
    bool m_enabled = true;
};

// Four arrows at the edges of the cells that a node stands on.
class MoveArrowTip : public engine::Node {
  public:
    static MoveArrowTip* GetMoveArrowTip(int width, int height, int stepX, int stepY);  // a step is half a cell
};

// A sprite that follows the node that is being moved.
class AdditionalBase : public engine::Sprite {
  public:
    void setOffset(engine::Point by) { setPosition(getPosition() + by); }
};
