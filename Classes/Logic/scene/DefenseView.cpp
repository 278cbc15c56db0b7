/*
 * Covers a zone of the ground with tiles of two by two cells and fades it in and out. create picks
 * the texture and lays the tiles, with a border on sides where the zone ends. SetFadeOutCallback
 * then starts a fade that update carries on frame by frame: up to full, back to nothing, then the
 * callback.
 */
#include "Classes/Logic/scene/DefenseView.h"

#include "map/MapInfo.h"

using engine::Point;
using engine::Rect;

DefenseView* DefenseView::create(E_Kind kind, const std::vector<u8>& grid, const AreaInfo& area) {
    auto* view = engine::autorelease(new DefenseView);
    view->setTexture(engine::TextureCache::instance()->load(kind == View_Own ? "map/FillAreaWhite.png.pvr.ccz"
                                                                             : "map/FillAreaRed.png.pvr.ccz"));
    if (view->getTexture()) view->_addCells(grid, area);
    return view;
}

// The texture has nine pictures below each other: without a border, with a border on one of the four sides, and with
// one of the four corners.
static int pictureFor(const std::vector<int>& openSides) {
    if (openSides.empty()) return 0;
    if (openSides.size() == 1) return 1 + openSides[0];
    // Sides are collected in rising order, so the corner of sides 0 and 3 is the one left for
    // picture 7.
    const auto corner = std::pair(openSides[0], openSides[1]);
    return corner == std::pair(0, 1) ? 5 : corner == std::pair(1, 2) ? 8 : corner == std::pair(2, 3) ? 6 : 7;
}

void DefenseView::_addCells(const std::vector<u8>& grid, const AreaInfo& area) {
    constexpr int MostOfZone = 100;
    static constexpr std::pair<int, int> Sides[] = {{-2, 0}, {0, -2}, {2, 0}, {0, 2}};
    const int columns = area.cellsX, rows = area.cellsY;
    const auto value = [&](int x, int y) {
        return x >= 0 && y >= 0 && x < columns && y < rows ? int(grid[y * columns + x]) : 0;
    };
    const float oblong = (columns - rows) / 2.f;
    const int stride = 2 * area.cellHeight + 10;
    for (int y = 0; y < rows; y += 2) {
        for (int x = 0; x < columns; x += 2) {
            if (value(x, y) < 1 || value(x, y) > MostOfZone) continue;
            // A neighbour over MostOfZone gets no tile but still counts as filled, so no border is
            // drawn towards it.
            std::vector<int> open;
            for (int side = 0; side < 4 && open.size() < 2; ++side)
                if (!value(x + Sides[side].first, y + Sides[side].second)) open.push_back(side);
            // With a cellHeight of 20 the stride is 50, so picture 5 starts at 248 and is 44 high.
            const Rect picture(0, pictureFor(open) * stride - 2, 2 * area.cellWidth + 4, 2 * area.cellHeight + 4);
            engine::Sprite* tile = engine::Sprite::create(getTexture(), picture);
            tile->setPosition(area.halfCellWidth() * (x - y + oblong),
                              area.halfCellHeight() * (columns - x - y - oblong) - area.cellHeight + 1);
            addChild(tile);
        }
    }
}

void DefenseView::SetFadeOutCallback(float seconds, engine::Handler<void()> faded, int startAlpha) {
    m_alpha = startAlpha;
    // With 2 seconds the speed is 127.5: from 0 the zone takes 2 seconds to rise and 2 to fall.
    m_speed = 255 / seconds;
    m_faded = faded;
}

void DefenseView::update(float dt) {
    if (m_speed == 0) return;
    m_alpha = std::clamp(m_alpha + m_speed * dt, 0.f, 255.f);
    if (m_alpha == 255 && m_speed > 0) m_speed = -m_speed;
    for (engine::Node* tile : getChildren()) tile->setOpacity(u8(m_alpha));
    if (m_alpha > 0) return;
    // Set before the callback, so that the callback can start a new fade.
    m_speed = 0;
    if (m_faded) m_faded();
}
