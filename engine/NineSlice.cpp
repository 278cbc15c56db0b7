/*
 * Draws a picture at any size without distorting its corners, by cutting it into nine child
 * sprites. The init functions all lead to initWithFrame(), which cuts the frame along the insets
 * and stores the slices row by row from the upper left. Each change of the content size goes
 * through layOut(), which moves and scales the slices to fill the new size.
 */
#include "engine/Sprite.h"

namespace engine {

NineSlice::NineSlice() {
    setAnchor({0.5f, 0.5f});
    setCascadeColor(true);
    setCascadeOpacity(true);
}

NineSlice* NineSlice::create() { return autorelease(new NineSlice); }

NineSlice* NineSlice::create(const std::string& file, Rect capInsets) {
    NineSlice* slices = create();
    // The result is ignored: if the picture is missing, the caller still gets a node, which has no
    // slices.
    slices->initWithFile(file, capInsets);
    return slices;
}

NineSlice* NineSlice::createWithFrameName(const std::string& name, Rect capInsets) {
    NineSlice* slices = create();
    slices->initWithFrameName(name, capInsets);
    return slices;
}

bool NineSlice::initWithFile(const std::string& file, Rect capInsets) {
    Texture* texture = TextureCache::instance()->load(file);
    return texture && initWithFrame(SpriteFrame::create(texture, Rect({}, texture->getContentSize())), capInsets);
}

bool NineSlice::initWithFrameName(const std::string& name, Rect capInsets) {
    return initWithFrame(SpriteFrameCache::instance()->find(name), capInsets);
}

// The edges of the columns or rows. If the insets leave no middle to stretch, three equal parts are used.
static std::array<float, 4> edges(float length, float from, float to) {
    // With length 30, insets from 12 to 18 give 0, 12, 18, 30. Insets from 0 to 0 give 0, 10, 20,
    // 30.
    if (from < 0 || to > length || from >= to) return {0, length / 3, length * 2 / 3, length};
    return {0, from, to, length};
}

bool NineSlice::initWithFrame(SpriteFrame* frame, Rect insets) {
    if (!frame) return false;
    for (Sprite* slice : m_slices) removeChild(slice);
    const Rect picture = frame->getRect();
    const Size size = picture.size;
    const auto columns = edges(size.width, insets.minX(), insets.maxX());
    const auto rows = edges(size.height, insets.minY(), insets.maxY());
    for (int i = 0; i < 9; ++i) {
        const float x = columns[i % 3], y = rows[i / 3];
        const Size part(columns[i % 3 + 1] - x, rows[i / 3 + 1] - y);
        // A rotated frame lies turned by a quarter in its texture. In a frame of 60 x 30 cut into
        // thirds, the upper left part of 20 x 10 is found at (30 - 0 - 10, 0) = (20, 0).
        const Point place = frame->isRotated() ? Point(size.height - y - part.height, x) : Point(x, y);
        m_slices[i] = Sprite::create(frame->getTexture());
        m_slices[i]->setTextureRect(Rect(picture.origin + place, part), frame->isRotated(), part);
        m_slices[i]->setAnchor({});
        addChild(m_slices[i]);
    }
    m_originalSize = size;
    setContentSize(size);
    return true;
}

void NineSlice::setContentSize(Size size) {
    Node::setContentSize(size);
    layOut();
}

// Where the three parts of a length end. If the length is shorter than both caps, the caps shrink.
static std::array<float, 4> split(float length, float firstCap, float lastCap) {
    // Caps of 20 and 40 in a length of 30 shrink by half, which gives 0, 10, 10, 30 and no middle.
    // The lower bound of 1 avoids a division by zero.
    const float shrink = std::min(1.f, length / std::max(firstCap + lastCap, 1.f));
    return {0, firstCap * shrink, length - lastCap * shrink, length};
}

void NineSlice::layOut() {
    // The size may be set before there is a picture.
    if (!m_slices[0]) return;
    const Size size = getContentSize(), upperLeft = m_slices[0]->getContentSize(),
               lowerRight = m_slices[8]->getContentSize();
    const auto x = split(size.width, upperLeft.width, lowerRight.width);
    const auto y = split(size.height, lowerRight.height, upperLeft.height);
    for (int i = 0; i < 9; ++i) {
        // Slices count rows from the top, but y grows upwards: slice 7 is in column 1 and row 0,
        // the lowest.
        const int column = i % 3, row = 2 - i / 3;
        const Size part = m_slices[i]->getContentSize();
        m_slices[i]->setPosition(x[column], y[row]);
        // A middle part 10 wide that has to fill 50 is scaled by 5. An empty part gets 0 instead
        // of a division by zero.
        m_slices[i]->setScaleX(part.width > 0 ? (x[column + 1] - x[column]) / part.width : 0);
        m_slices[i]->setScaleY(part.height > 0 ? (y[row + 1] - y[row]) / part.height : 0);
    }
}

}  // namespace engine
