/*
 * Draws the guide's darkness as one texture of the window's size and cuts the light for a target
 * out of it. Light measures the target on the screen, builds a sprite for the hole or a copy of
 * the target, and hands it to _shade, which draws it into the texture. There is at most one dark
 * node, since _shade removes the former one before it adds another. Init must have made the mask
 * layer, or _shade adds nothing.
 */
#include "Classes/Logic/Game/PlayerGuide.h"

#include "Classes/UI/Guide/GuideStory.h"
#include "engine/Director.h"
#include "engine/Targets.h"
#include "map/INode.h"

using namespace engine;

bool PlayerGuide::Init(Scene* scene) {
    constexpr int Mask = 998, Guide = 999;
    if (!scene) return false;
    scene->addChild(m_maskLayer = Layer::create(), Mask);
    scene->addChild(m_topLayer = Layer::create(), Guide);
    return true;
}

// A node of the map has its middle at its own origin. For others it is half the size: 100 by 40
// gives the local point (50, 20), which is then turned into a place on the screen.
Point MiddleOf(const Node& shown) {
    const Size size = shown.getContentSize();
    const bool hangsAtOrigin = dynamic_cast<const INode*>(&shown);
    return hangsAtOrigin ? shown.toWorld({0, 0}) : shown.toWorld({size.width / 2, size.height / 2});
}

// A picture of what the node shows.
static Sprite* copyOf(Node& node, Size size) {
    constexpr int Edge = 50;
    RenderTexture* texture = RenderTexture::create(int(size.width) + 2 * Edge, int(size.height) + 2 * Edge);
    const Point place = node.getPosition();
    // The node itself is moved for the drawing and put back below. The edge of 50 on each side
    // leaves room for what reaches beyond its size.
    node.setPosition(Edge, Edge);
    texture->beginWithClear(0, 0, 0, 0);
    texture->draw(&node);
    texture->end();
    node.setPosition(place);
    Sprite* copy = Sprite::create(texture->getTexture());
    // A render texture is upside down, so the copy is flipped. Light sets both scales anew and has
    // to repeat the minus sign.
    copy->setScaleY(-1);
    return copy;
}

// A picture that covers the place and is a tenth larger.
static Sprite* holeOf(Size size, bool isRound) {
    constexpr float Long = 2, Large = 300, Margin = 0.1f;
    // 150 by 100 takes "square", 200 by 100 "square1" and 400 by 100 "square2".
    const bool isLong = size.width / size.height >= Long;
    const char* shape = isRound ? "circle" : !isLong ? "square" : size.width > Large ? "square2" : "square1";
    Sprite* hole = Sprite::create("ui/res/guide/focus_" + std::string(shape) + ".png");
    const Size picture = hole->getContentSize();
    float x = size.width / picture.width + Margin, y = size.height / picture.height + Margin;
    // One scale for both axes keeps the circle round. For a target of 200 by 100 and a picture of
    // 100 by 100, that is 1.1 and not 2.1.
    if (isRound) x = y = std::min(x, y);
    hole->setScaleX(x);
    hole->setScaleY(y);
    return hole;
}

// The picture of a hole takes the dark away where it is opaque.
void PlayerGuide::Light(Node& target, int shape, u8 darkness, float rise, float scale) {
    constexpr float OfMapNodes = 1.5f;
    // Removes the former darkness first, so that the early return below leaves the screen bright.
    _shade(0);
    const Size own = target.getContentSize();
    const Affine toWorld = target.nodeToWorld();
    const Point corner = toWorld({0, 0}), opposite = toWorld({own.width, own.height});
    const float grown = dynamic_cast<INode*>(&target) ? OfMapNodes : 1;
    const Size size{std::abs(opposite.x - corner.x) * grown, std::abs(opposite.y - corner.y) * grown};
    if (shape >= GUIDE_FOCUS_NONE || size.width < 1 || size.height < 1) return;

    const bool isCopy = shape == GUIDE_FOCUS_CUTOUT || shape == GUIDE_FOCUS_OVERLAY;
    Sprite* hole = isCopy ? copyOf(target, own) : holeOf(size, shape == GUIDE_FOCUS_CIRCLE);
    if (isCopy) {
        hole->setScaleX(scale * size.width / own.width);
        hole->setScaleY(-scale * size.height / own.height);
    }
    hole->setPosition(MiddleOf(target) + Point(0, rise));
    // What is drawn is multiplied by one minus the hole's alpha. With the default darkness of 102
    // / 255 = 0.4, an opaque pixel leaves 0 and a half opaque one 0.2. An overlay keeps its usual
    // blending and appears on top of the dark instead.
    if (shape != GUIDE_FOCUS_OVERLAY) hole->setBlend({Blend::Zero, Blend::OneMinusSourceAlpha});
    _shade(darkness, hole);
}

void PlayerGuide::_shade(u8 darkness, Node* over) {
    if (m_dark) m_dark->removeFromParent();
    m_dark = nullptr;
    if (!darkness || !m_maskLayer) return;
    const Size window = Director::instance()->getWinSize();
    const int width = int(std::ceil(window.width)), height = int(std::ceil(window.height));
    RenderTexture* dark = RenderTexture::create(width, height);
    dark->beginWithClear(0, 0, 0, float(darkness) / 255);
    if (over) dark->draw(over);
    dark->end();
    dark->setPosition(float(width) / 2, float(height) / 2);
    m_maskLayer->addChild(m_dark = dark);
}
