/*
 * Builds a map's ground and swaps it while nodes stand on it. SetMap reads areas and ground from
 * the map's XML and takes one of three ways: whole pictures are shown at once, while a grid of
 * pieces or a diamond of tiles is only prepared, for LoadMap to place in batches. The resulting
 * size sets the scrolled content, the smallest zoom and the depth of upper nodes. When a map
 * changes, _clearGround must run before SetMap replaces the records it works from; afterwards the
 * nodes get their bases again.
 */
#include <climits>

#include "Classes/Logic/Tools/FormatText.h"
#include "engine/Director.h"
#include "engine/Format.h"
#include "map/GroundTiles.h"
#include "map/MapManager.h"
#include "map/NormalMap.h"

using engine::Node;
using engine::Point;
using engine::Rect;
using engine::Size;
using engine::Sprite;

enum E_GroundKind { Ground_Pictures = 0, Ground_Pieces = 1, Ground_Tiles = 2 };
// Z orders within m_ground: extras lie under the pieces, the areas' bases over them.
static constexpr int PieceZ = -3, ExtraZ = -4, AreaZ = -2;
static constexpr int CoverTag = 101, BackgroundTag = 102;

static Size window() { return engine::Director::instance()->getWinSize(); }

// `place` is where the picture's lower left corner goes.
static Sprite* pictureAt(const std::string& file, Point place) {
    Sprite* picture = Sprite::create(file);
    picture->setAnchor({});
    picture->setPosition(place);
    return picture;
}

// Keeps the map from being zoomed out beyond the window's edges.
static void coverWindow(engine::ScrollView& view, int width, int height) {
    // The larger ratio wins, so that neither side leaves a gap: a map of 1920 by 960 in a window
    // of 960 by 640 gives max(0.5, 0.67), so 0.67.
    if (width > 0 && height > 0) view.setMinScale(std::max(window().width / width, window().height / height));
}

void NormalMap::SetMap(const MapInfo& info, bool loadAll) {
    m_entryId = info.id;
    const XmlRow file = MapManager::GetInstance()->GetMapXml(info.id), images = file.child("Images");
    m_record = info;
    // Areas come from the map file, not from `info`. They are read before the ground because
    // _prepareTiles needs area 0.
    m_record.areas.clear();
    for (XmlRow row : file.child("Areas")) {
        const AreaInfo area = Read<AreaInfo>(row);
        m_record.areas[area.id] = area;
    }

    // Makes LoadMap start again at the first piece. Picture maps don't call _readView, so without
    // the reset they would keep the touch times of the map before.
    m_pieces = {};
    m_hold = {};
    if (info.type == Ground_Pictures) _showPictures(images);
    if (info.type == Ground_Pieces) _preparePieces(images);
    if (info.type == Ground_Tiles) _prepareTiles(file);
    if (loadAll) LoadMap(INT_MAX);

    // Depth grows by m_width for each unit down the map, to about width times height at the lower
    // edge.
    m_upperDepth = m_width * m_height + 100;
    m_nodes->reorderChild(m_upperShadows, m_upperDepth);
    m_nodes->setContentSize(Size(m_width, m_height));
    m_scrollView->setContentSize(Size(m_width, m_height));
    // _readView has done this for pieces and tiles, but the size of a picture map is known only
    // now.
    coverWindow(*m_scrollView, m_width, m_height);
    ShowArea();
    _showFixedPictures(images);
    scrollViewDidZoom(m_scrollView);
}

// ---- the three kinds of ground

void NormalMap::_showPictures(XmlRow images) {
    // The size isn't read here: the map reaches as far as the right and upper edges of its
    // pictures.
    m_width = m_height = 0;
    for (XmlRow row : images) {
        Sprite* picture = pictureAt(row("FileName"), Point(i32(row("x")), i32(row("y"))));
        m_ground->addChild(picture, PieceZ, -1);
        const Rect box = picture->boundingBox();
        m_width = std::max(m_width, static_cast<int>(box.maxX()));
        m_height = std::max(m_height, static_cast<int>(box.maxY()));
    }
}

// `factor` scales the file's zoom values. The size is read first because coverWindow needs it, and
// the limits are set before InitScale zooms the view.
void NormalMap::_readView(XmlRow images, float factor) {
    m_width = images("MapWidth");
    m_height = images("MapHeigth");
    m_hold.rest = images("ContinueTouchLive");
    m_hold.interval = images("ContinueTouchInterval");
    m_hold.faster = images("DoubleTouchInterval");
    m_scrollView->zoomCeiling = float(images("MaxZoom")) * factor;
    m_scrollView->setMaxScale(float(images("MaxScale")) * factor);
    coverWindow(*m_scrollView, m_width, m_height);
    if (images.has("InitScale")) SetZoomScale(float(images("InitScale")) * factor, 0);
}

static std::string orElse(const std::string& name, const std::string& other) { return name.empty() ? other : name; }

void NormalMap::_preparePieces(XmlRow images) {
    const float sceneWidth = images("SceneWidth");
    // A SceneWidth of 480 in a window 960 wide doubles the zoom values; a SceneWidth of 0 leaves
    // them alone.
    _readView(images, sceneWidth > 0 ? window().width / sceneWidth : 1);
    m_pieces.file = orElse(m_record.backgroundName, images("FileName"));
    m_pieces.columns = images("width");
    m_pieces.count = std::max(0, m_pieces.columns * i32(images("height")));
    m_pieces.scale = {images("ScaleX"), images("ScaleY")};
    m_pieces.size = {i32(images("BlockWidth")) * m_pieces.scale.x, i32(images("BlockHeight")) * m_pieces.scale.y};
    m_ground->setContentSize(Size(m_width, m_height));
}

// Rows count from the top. With a map 1000 high and pieces 300 high, rows start at y 700, 400 and
// 100; a fourth would start at -200 and is raised to 0, where it overlaps the third.
void NormalMap::_placePiece(int index) {
    const int row = index / m_pieces.columns, column = index % m_pieces.columns;
    const Size size = m_pieces.size;
    const Point place(column * size.width, std::max(0.f, m_height - size.height * (row + 1)));
    Sprite* piece = pictureAt(FormatText(m_pieces.file, {row, column}), place);
    piece->setScaleX(m_pieces.scale.x);
    piece->setScaleY(m_pieces.scale.y);
    m_ground->addChild(piece, PieceZ, -1);
    m_groundPieces.push_back({piece, Rect(place, size)});
    // LoadMap may run after the view was last updated, so a new piece is matched to it at once.
    piece->setVisible(Rect(place, size).intersects(m_view));
}

// The middle row has one tile for two columns of area 0, and the diamond has widest * widest
// tiles. Extras are numbered after the tiles, which is how LoadMap tells them apart.
void NormalMap::_prepareTiles(XmlRow file) {
    const XmlRow images = file.child("Images");
    _readView(images, float(images("SceneWidth")) / window().width);
    // Overrides what _readView has just set, so it has to come after it.
    m_hold.faster = 0;
    for (XmlRow row : file.child("Others"))
        m_pieces.extras.push_back(
            {Point(i32(row("x")), i32(row("y"))), {row("ScaleX"), row("ScaleY")}, row("FileName")});
    const AreaInfo& area = GetAreaInfo(0);
    m_pieces.file = orElse(m_record.backgroundName, images("FileName"));
    m_pieces.size = {images("BlockWidth"), images("BlockHeight")};
    m_pieces.variants = std::max<i32>(images("BlockCount"), 1);
    m_pieces.widest = area.cellsX / 2;
    m_pieces.count = m_pieces.widest * m_pieces.widest + static_cast<int>(m_pieces.extras.size());
    m_pieces.tiles = engine::SpriteBatch::create(m_pieces.file);
    // Without a batch the tiles still count: _placeTile skips them, and the extras keep their
    // indices.
    if (!m_pieces.tiles) return;
    m_pieces.tiles->setPosition(area.positionX, area.positionY);
    m_ground->addChild(m_pieces.tiles, PieceZ, -1);
}

// Tiles are placed row by row from the top of the diamond, which widens by a tile a row up to its middle.
void NormalMap::_placeTile(int index) {
    if (!m_pieces.tiles) return;
    const int widest = m_pieces.widest;
    int row = 0;
    const auto length = [&] { return row < widest ? row + 1 : 2 * widest - 1 - row; };
    // Takes whole rows off the index. With widest 3 the rows have 1, 2, 3, 2 and 1 tiles: index 4
    // loses 1 and 2, which leaves tile 1 of row 2, at x 0 and one cell height above the batch's
    // origin.
    for (; index >= length(); ++row) index -= length();
    const AreaInfo& area = GetAreaInfo(0);
    const Rect picture(Point(m_pieces.size.width * (rand() % m_pieces.variants), 0), m_pieces.size);
    Sprite* tile = Sprite::create(m_pieces.tiles->getTexture(), picture);
    tile->setAnchor({0.5f, 1});
    tile->setPosition((2 * index - (length() - 1)) * area.cellWidth, (widest - row) * area.cellHeight);
    m_pieces.tiles->addChild(tile);
}

void NormalMap::_placeExtra(const Ground::Extra& extra) {
    Sprite* picture = pictureAt(extra.file, extra.place);
    // An extra hangs from its upper left corner, unlike the other pictures.
    picture->setAnchor({0, 1});
    picture->setScaleX(extra.scale.x);
    picture->setScaleY(extra.scale.y);
    m_ground->addChild(picture, ExtraZ, -2);
}

// m_pieces.next carries over between calls, so loading can be spread out. A count beyond the end
// places what is left; picture maps have no pieces to place.
void NormalMap::LoadMap(int count) {
    const int tiles = m_pieces.widest * m_pieces.widest;
    for (; count > 0 && m_pieces.next < m_pieces.count; --count) {
        const int index = m_pieces.next++;
        if (m_record.type == Ground_Pieces)
            _placePiece(index);
        else if (index < tiles)
            _placeTile(index);
        else
            _placeExtra(m_pieces.extras[index - tiles]);
    }
}

// ---- pictures around the map

void NormalMap::ShowMengBan(int number) {
    if (number < 1) return;
    Sprite* cover = pictureAt(engine::format("map/MengBan%d.png", number), {});
    const Size size = cover->getContentSize();
    if (size.width == 0 || size.height == 0) return;
    // Each direction has its own scale, so the cover fits the window exactly.
    cover->setScaleX(window().width / size.width);
    cover->setScaleY(window().height / size.height);
    addChild(cover, 1, CoverTag);
}

void NormalMap::_showFixedPictures(XmlRow images) {
    if (images.has("MengBanId")) ShowMengBan(images("MengBanId"));
    if (!images.has("background")) return;
    Sprite* background = pictureAt(images("background"), {});
    const Size size = background->getContentSize();
    if (size.width == 0 || size.height == 0) return;
    // One scale keeps the picture's shape, and the larger ratio fills the window: 480 by 400 in
    // 960 by 640 is scaled by 2, not 1.6.
    background->setScale(std::max(window().width / size.width, window().height / size.height));
    addChild(background, -1, BackgroundTag);
}

void NormalMap::ShowArea() {
    for (auto& [id, area] : m_record.areas) {
        // _clearGround finds the node to remove through this pointer.
        area.base = std::make_shared<AreaBase>(area);
        m_ground->addChild(area.base->GetNode(), AreaZ, -1);
    }
}

// ---- changing the map under the nodes

void NormalMap::_clearGround() {
    for (const auto& [piece, place] : std::exchange(m_groundPieces, {})) m_ground->removeChild(piece);
    for (auto& [id, area] : m_record.areas)
        if (area.base) m_ground->removeChild(area.base->GetNode());
    removeChildByTag(CoverTag);
    removeChildByTag(BackgroundTag);
}

// Runs after SetMap: the members describe the new map, the parameters the old one.
void NormalMap::_shiftNodes(Point by, const Size& oldSize, int oldUpperDepth) {
    // ReorderNode may change the order of the children, so the loop walks over a copy.
    for (Node* child : std::vector(m_nodes->getChildren())) {
        if (child == m_upperShadows) continue;
        INode* node = static_cast<INode*>(child);
        node->setPosition(node->getPosition() + by);
        for (Point& next : node->path)
            if (next.x > 0) next = next + by;  // other points stand for jumps
        // The depth of upper nodes holds no height, so they just move to the matching new value.
        if (node->depth == 2 * oldUpperDepth)
            node->depth = 2 * m_upperDepth;
        else if (node->depth == oldUpperDepth)
            node->depth = m_upperDepth;
        else if (node->depth > 100 && oldSize.width > 0) {
            // The old depth tells the node's height on the old map; the new depth follows from that height.
            const float oldX = node->getPositionX() - by.x;
            // On an old map of 1000 by 800, x 200 and depth 500200 give 800 - 500000 / 1000, so y
            // 300 before the shift.
            const float y = oldSize.height - (node->depth - oldX) / oldSize.width + by.y;
            node->depth = depthAt(node->getPositionX(), y);
        }
        ReorderNode(node, node->depth + 100);
    }
}

// Nodes keep their place relative to area 0. Its old position, the old size and the old upper
// depth have to be saved before SetMap overwrites them.
void NormalMap::ChangeMap(const MapInfo& info, bool loadAll) {
    if (info.id == m_record.id) return;
    const auto anchor = [this] { return Point(GetAreaInfo(0).positionX, GetAreaInfo(0).positionY); };
    const Point oldAnchor = anchor();
    const Size oldSize(m_width, m_height);
    const int oldUpperDepth = m_upperDepth;
    _clearGround();
    SetMap(info, loadAll);
    m_scrollView->setZoomScale(GetZoomScale());  // the new map may be smaller
    scrollViewDidScroll(m_scrollView);
    RemoveAreaBase();
    _shiftNodes(anchor() - oldAnchor, oldSize, oldUpperDepth);
    for (Node* child : std::vector(m_nodes->getChildren()))
        if (child != m_upperShadows) AddNodeBase(static_cast<INode*>(child));
}

void NormalMap::UpdateMapBackground(const std::string& name) {
    m_record.backgroundName = name;
    _clearGround();
    // SetMap writes to m_record while it still reads `info`, so it gets a copy. An empty name
    // brings back the one from the map file.
    SetMap(MapInfo(m_record), true);
    for (Node* child : std::vector(m_nodes->getChildren()))
        if (child != m_upperShadows) AddNodeBase(static_cast<INode*>(child));
}
