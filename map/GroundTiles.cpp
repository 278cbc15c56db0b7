/*
 * Draws the ground under nodes. The tiles of an area hang from one shared parent, and a table from
 * node to tile finds them again for removal. The field under a moved node is rebuilt from its
 * stored sizes when its colour changes, and the four arrows are placed once, from the node's size.
 */
#include "map/GroundTiles.h"

#include "engine/Format.h"
#include "map/INode.h"

using engine::format;
using engine::Point;
using engine::Rect;
using engine::Sprite;

// ---- under buildings

AreaBase::AreaBase(const AreaInfo& area)
    : m_area(area),
      m_texture(format("map/mapbase/MapBase%d.png", area.baseType)),
      m_sheet(format("map/mapbase/MapBase%d.plist", area.baseType)),
      m_ground(engine::SpriteBatch::create(m_texture)) {
    // Without a batch a plain node takes its place, so the tiles still have a parent.
    if (!m_ground) m_ground = engine::Node::create();
    m_ground->setPosition(area.positionX, area.positionY);
    engine::SpriteFrameCache::instance()->addSheet(m_sheet, m_texture);
}

AreaBase::~AreaBase() { engine::SpriteFrameCache::instance()->removeSheet(m_sheet); }

// The sheet has tiles for one to six double cells, and three more for nodes with a ground of their own.
static std::string tileName(const AreaInfo& area, const NodeInfo& node) {
    const int size = node.outerWidth / 2;
    if (size < 1 || size > 6) return "";
    const bool isSpecial = (node.nodeId >= 101 && node.nodeId <= 219) || (node.nodeId >= 51 && node.nodeId <= 60);
    // A special node 6 wide has size 3 and gets tile 8, named right2, while an ordinary one gets
    // left3. Special nodes wider than 7 use the ordinary tiles.
    const int tile = isSpecial && node.outerWidth <= 7 ? size + 5 : size;
    return tile <= 6 ? format("MapBase%dleft%d.png", area.baseType, tile)
                     : format("MapBase%dright%d.png", area.baseType, tile - 6);
}

Sprite* AreaBase::_tile(const std::string& name) const {
    auto* cache = engine::SpriteFrameCache::instance();
    // The frame cache is shared, and another area with the same base type removes this sheet when
    // it is destroyed, so a frame that isn't found is loaded again.
    if (!cache->find(name)) cache->addSheet(m_sheet, m_texture);
    engine::SpriteFrame* frame = cache->find(name);
    return frame ? Sprite::create(frame) : Sprite::create(m_texture, Rect(0, 0, 1, 1));
}

void AreaBase::AddBase(INode* node) {
    const NodeInfo* info = node->GetNodeInfo();
    const std::string name = info ? tileName(m_area, *info) : "";
    // A node keeps its first tile; one without info or of an unsuitable size gets none.
    if (name.empty() || m_tiles.contains(node)) return;
    Sprite* tile = _tile(name);
    tile->setScale(m_area.baseScale);
    tile->setAnchor({0.5f, 1});
    const Point area(m_area.positionX, m_area.positionY), offset(info->offsetX, info->offsetY);
    // The parent already stands at the area's position, so that is taken off again, as is the
    // offset of the node's picture.
    tile->setPosition(node->getPosition() - offset - area + Point(0, m_area.cellHeight * info->road));
    m_ground->addChild(tile);
    m_tiles[node] = tile;
}

void AreaBase::RemoveBase(INode* node) {
    const auto found = m_tiles.find(node);
    if (found == m_tiles.end()) return;
    m_ground->removeChild(found->second);
    m_tiles.erase(found);
}

// ---- under a node that is being moved

NodeBase* NodeBase::create(const std::string& file) {
    auto* base = engine::autorelease(new NodeBase);
    base->setTexture(engine::TextureCache::instance()->load(file));
    base->setAnchor({0.5f, 1});
    return base;
}

void NodeBase::SetBaseInfo(const AreaInfo& area, int width, int height, bool enabled) {
    m_cellWidth = area.cellWidth;
    m_cellHeight = area.cellHeight;
    m_columns = width / 2;
    m_rows = height / 2;
    m_enabled = enabled;
    ShowBase();
}

void NodeBase::SetBaseEnable(bool enabled) {
    if (enabled == m_enabled) return;
    m_enabled = enabled;
    ShowBase();
}

void NodeBase::ShowBase() {
    constexpr int Gap = 9;  // between the green tile and the red one below it
    removeAllChildren();
    // With cells 20 high, the green picture starts at 0 and the red one at 49, each 42 high.
    const Rect picture(0, m_enabled ? 0 : 2 * m_cellHeight + Gap, 2 * m_cellWidth + 2, 2 * m_cellHeight + 2);
    for (int row = 0; row < m_rows; ++row) {
        for (int column = 0; column < m_columns; ++column) {
            Sprite* tile = Sprite::create(getTexture(), picture);
            // Columns run down to the right and rows down to the left: with cells of 40 by 20,
            // column 1 of row 0 lies at (40, -40) and column 0 of row 1 at (-40, -40).
            tile->setPosition(m_cellWidth * (column - row), -m_cellHeight * (row + column + 1));
            addChild(tile);
        }
    }
}

MoveArrowTip* MoveArrowTip::GetMoveArrowTip(int width, int height, int stepX, int stepY) {
    auto* tip = engine::autorelease(new MoveArrowTip);
    // Each arrow sits at the middle of an edge. For width 4, height 6 and steps of 10 and 5, they
    // stand at (-30, -15), (20, -10), (-40, -40) and (10, -35).
    const int left = stepX * (height / 2), leftDown = stepY * (height / 2);
    const int right = stepX * (width / 2), rightDown = stepY * (width / 2);
    const struct {
        Point anchor, position;
    } arrows[] = {
        {{1, 0}, Point(-left, -leftDown)},
        {{0, 0}, Point(right, -rightDown)},
        {{1, 1}, Point(right - 2 * left, -rightDown - 2 * leftDown)},
        {{0, 1}, Point(2 * right - left, -leftDown - 2 * rightDown)},
    };
    for (int i = 0; i < 4; ++i) {
        Sprite* arrow = Sprite::create(format("map/ArrowTip%d.png", i + 1));
        arrow->setAnchor(arrows[i].anchor);
        arrow->setPosition(arrows[i].position);
        tip->addChild(arrow);
    }
    return tip;
}
