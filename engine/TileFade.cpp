/*
 * Fades a node out by swapping it for a grid of tiles cut from a picture of it. start() draws the
 * target into a texture as large as the window, lays the tiles out beside it in its parent and
 * hides it; update() shrinks them in a diagonal wave; stop() removes them. The target needs a
 * parent, and this class doesn't show it again.
 */
#include "engine/Director.h"
#include "engine/Targets.h"

namespace engine {

namespace {

// The target's picture in tiles, which shrink one after the other.
class TileFade : public IntervalAction {
  public:
    TileFade(float seconds, int columns, int rows) : IntervalAction(seconds), m_columns(columns), m_rows(rows) {}

    void start(Node* target) override {
        IntervalAction::start(target);
        const Size window = Director::instance()->getWinSize();
        auto* picture = RenderTexture::create(int(window.width), int(window.height));
        picture->beginWithClear(0, 0, 0, 0);
        picture->draw(target);
        picture->end();

        m_tiles = Node::create();
        const Size tile(window.width / m_columns, window.height / m_rows);
        for (int row = 0; row < m_rows; ++row)
            for (int column = 0; column < m_columns; ++column) {
                const Rect part(column * tile.width, row * tile.height, tile.width, tile.height);
                Sprite* sprite = Sprite::create(picture->getTexture(), part);
                sprite->setPosition(part.midX(), part.midY());
                // The drawn picture is upside down, so each tile is flipped; update() keeps the
                // minus sign.
                sprite->setScaleY(-1);
                m_tiles->addChild(sprite);
            }
        target->getParent()->addChild(m_tiles, target->getZ());
        target->setVisible(false);
    }

    void update(float progress) override {
        constexpr float Width = 0.3f;  // the part of the way on which tiles are shrinking
        const auto& tiles = m_tiles->getChildren();
        for (int i = 0; i < int(tiles.size()); ++i) {
            // Children are in row order, so i gives row and column. With 4 columns and 3 rows the
            // last place is 5 / 6: that tile begins to shrink at progress 0.58 and is gone at
            // 0.88. The first one shrinks from 0 to 0.3.
            const float place = float(i / m_columns + i % m_columns) / (m_columns + m_rows - 1);
            const float size = std::clamp(1 + (place * (1 - Width) - progress) / Width, 0.0f, 1.0f);
            tiles[i]->setScaleX(size);
            tiles[i]->setScaleY(-size);
        }
    }

    void stop() override {
        if (m_tiles) m_tiles->removeFromParent();
        m_tiles = nullptr;
        IntervalAction::stop();
    }

  private:
    int m_columns, m_rows;
    Ptr<Node> m_tiles;
};

}  // namespace

IntervalAction* act::fadeOutTiles(float seconds, int columns, int rows) {
    return autorelease(new TileFade(seconds, columns, rows));
}

}  // namespace engine
