// Draws for real, on a surface without a display, and looks at the pixels.
#include "engine/Shader.h"
#include "engine/Targets.h"
#include "tests/support/Canvas.h"

using namespace engine;

namespace {

const char *Red = "ff0000", *Green = "00ff00", *Blue = "0000ff", *White = "ffffff", *Black = "000000";

Ptr<Texture> texture(std::initializer_list<const char*> rows) {
    Ptr<Texture> made = Texture::create(picture(rows));
    // Nearest sampling keeps enlarged pixels flat, so tests can compare exact colours instead of
    // mixtures at the seams.
    made->setNearest(true);
    return made;
}

// A picture of four pixels: red and green above, blue and white below.
Ptr<Texture> quarters() { return texture({"RRGG", "RRGG", "BBWW", "BBWW"}); }

// The default position is the middle of a canvas of 20 by 20.
template <class T>
T* add(Canvas& canvas, T* node, Point position = {10, 10}) {
    node->setPosition(position);
    canvas.scene()->addChild(node);
    return node;
}

struct Quarters {
    std::string upperLeft, upperRight, lowerLeft, lowerRight;
    bool operator==(const Quarters&) const = default;
};
void PrintTo(const Quarters& q, std::ostream* out) {
    *out << q.upperLeft << ' ' << q.upperRight << " / " << q.lowerLeft << ' ' << q.lowerRight;
}

// Reads one pixel in each quarter around the point (x, y), with y growing upwards. The - 1 keeps
// the four symmetrical, since pixel x lies to the right of the line x: around 10, distance 1 reads
// pixels 9 and 10, distance 4 reads 6 and 13.
Quarters quartersAround(Canvas& canvas, int x, int y, int distance = 1) {
    return {canvas.at(x - distance, y + distance - 1), canvas.at(x + distance - 1, y + distance - 1),
            canvas.at(x - distance, y - distance), canvas.at(x + distance - 1, y - distance)};
}

}  // namespace

TEST(Drawing, SpriteTurnsAndMirrors) {
    Canvas canvas(20, 20);
    Sprite* sprite = add(canvas, Sprite::create(quarters()));
    // Equal rotations turn the sprite; 180 on one of them alone mirrors it, with the same result
    // as a flip. One sprite serves all cases, so each case sets all four properties.
    const struct {
        const char* name;
        float rotationX, rotationY;
        bool flipX, flipY;
        Quarters expected;
    } cases[] = {
        {"plain", 0, 0, false, false, {Red, Green, Blue, White}},
        {"clockwise", 90, 90, false, false, {Blue, Red, White, Green}},
        {"mirrored left to right", 0, 180, false, false, {Green, Red, White, Blue}},
        {"mirrored top to bottom", 180, 0, false, false, {Blue, White, Red, Green}},
        {"flip x", 0, 0, true, false, {Green, Red, White, Blue}},
        {"flip y", 0, 0, false, true, {Blue, White, Red, Green}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        sprite->setRotationX(c.rotationX);
        sprite->setRotationY(c.rotationY);
        sprite->setFlipX(c.flipX);
        sprite->setFlipY(c.flipY);
        canvas.draw();
        EXPECT_EQ(quartersAround(canvas, 10, 10), c.expected);
    }
}

TEST(Drawing, RotatedAndTrimmedFrameLooksLikeThePicture) {
    Canvas canvas(20, 20);
    // The picture "RRG/BBW" lies turned clockwise in the sheet.
    Ptr<Texture> sheet = texture({"....", ".BR.", ".BR.", ".WG."});
    // The rectangle gives the size before turning, 3 by 2, though the sheet holds 2 by 3 pixels.
    // The trimmed picture's centre lies (2, -1) from the centre of the full 7 by 8, at (3.5 + 2, 4
    // - 1) = (5.5, 3). So it spans x 4 to 7 and y 2 to 4, and with the sprite's corner at (5, 5)
    // it fills pixels 9 to 11 across and 7 to 8 up.
    SpriteFrame* frame = SpriteFrame::create(sheet, Rect(1, 1, 3, 2), true, {2, -1}, {7, 8});
    Sprite* sprite = add(canvas, Sprite::create(frame));
    sprite->setAnchor({});
    sprite->setPosition(5, 5);
    canvas.draw();
    EXPECT_EQ(sprite->getContentSize(), Size(7, 8));
    const auto row = [&](int y) {
        std::string colors;
        for (int x = 8; x <= 12; ++x) colors += canvas.at(x, y) + " ";
        return colors;
    };
    EXPECT_EQ(row(8), "000000 ff0000 ff0000 00ff00 000000 ");
    EXPECT_EQ(row(7), "000000 0000ff 0000ff ffffff 000000 ");
    EXPECT_EQ(canvas.at(10, 6), Black);
    EXPECT_EQ(canvas.at(10, 9), Black);
}

TEST(Drawing, NineSliceKeepsItsCorners) {
    Canvas canvas(40, 40);
    Ptr<Texture> frame = texture({"RRGBB", "RRGBB", "GGWGG", "BBGRR", "BBGRR"});
    for (bool rotated : {false, true}) {
        SCOPED_TRACE(rotated);
        canvas.scene()->removeAllChildren();
        NineSlice* slices = NineSlice::create();
        // The picture lies turned clockwise in its sheet, so its corners' colours are exchanged.
        ASSERT_TRUE(
            slices->initWithFrame(SpriteFrame::create(frame, Rect(0, 0, 5, 5), rotated, {}, {5, 5}), Rect(2, 2, 1, 1)));
        // Centred at (20, 20), the slices fill pixels 5 to 34 across and 10 to 29 up. The corners
        // stay 2 by 2, so (6, 28) and (33, 11) are the innermost pixels of theirs, while the
        // middle pixel is stretched over 7 to 32 across and 12 to 27 up.
        slices->setContentSize({30, 20});
        add(canvas, slices, {20, 20});
        canvas.draw();
        const char *falling = rotated ? Blue : Red, *rising = rotated ? Red : Blue;
        EXPECT_EQ(quartersAround(canvas, 20, 20, 1), (Quarters{White, White, White, White}));
        EXPECT_EQ((Quarters{canvas.at(6, 28), canvas.at(33, 28), canvas.at(6, 11), canvas.at(33, 11)}),
                  (Quarters{falling, rising, rising, falling}));
        // One pixel further the green edges begin, and (32, 12) already belongs to the white
        // middle.
        EXPECT_EQ((Quarters{canvas.at(7, 29), canvas.at(32, 28), canvas.at(6, 12), canvas.at(32, 12)}),
                  (Quarters{Green, Green, Green, White}));
        EXPECT_EQ(canvas.at(4, 20), Black);
        EXPECT_EQ(canvas.at(35, 20), Black);
    }
}

TEST(Drawing, BlendsPicturesMultipliedByAlpha) {
    Canvas canvas(20, 20);
    add(canvas, ColorRect::create({200, 0, 0}, 255, {20, 20}), {0, 0});
    Image half = picture({"G"});
    half.pixels[3] = 128;
    Sprite* sprite = add(canvas, Sprite::create(Texture::create(half)));
    sprite->setScale(10);
    // The sprite brings green 128 with alpha 128. Plain blending keeps 200 * (1 - 128 / 255) = 100
    // (hex 64) of the red and adds the 128 (80). At opacity 128 the alpha falls to about 64, which
    // leaves red 150 (96) and green 64 (40). Adding keeps red at 200 (c8); erasing reduces the red
    // and adds no green.
    const struct {
        Blend blend;
        u8 opacity;
        const char* expected;
    } cases[] = {
        {{}, 255, "648000"},
        {{}, 128, "964000"},
        {{Blend::One, Blend::One}, 255, "c88000"},
        {{Blend::Zero, Blend::OneMinusSourceAlpha}, 255, "640000"},  // erases
    };
    for (const auto& c : cases) {
        sprite->setBlend(c.blend);
        sprite->setOpacity(c.opacity);
        canvas.draw();
        EXPECT_EQ(canvas.at(10, 10), c.expected);
    }
}

TEST(Drawing, StencilsNestInsideClips) {
    Canvas canvas(40, 40);
    // Shows only where both stencils are, but not where the inverted stencil is, and inside the clip.
    class Clip : public Node {
        void visit(Renderer& renderer, const Affine& parent) override {
            renderer.pushClip(Rect(0, 0, 40, 20));
            Node::visit(renderer, parent);
            // Without this the square drawn last, at (38, 38), would be clipped too.
            renderer.popClip();
        }
    };
    const auto rect = [](float x, float y, float width, float height) {
        Node* node = ColorRect::create({}, 255, {width, height});
        node->setPosition(x, y);
        return node;
    };
    Node* clip = add(canvas, autorelease(new Clip), {0, 0});
    ClippingNode* outer = ClippingNode::create(rect(5, 5, 30, 30));
    ClippingNode* inner = ClippingNode::create(rect(0, 0, 25, 40));
    ClippingNode* hole = ClippingNode::create(rect(10, 10, 5, 5));
    hole->setInverted(true);
    clip->addChild(outer);
    outer->addChild(inner);
    inner->addChild(hole);
    hole->addChild(rect(0, 0, 40, 40));
    canvas.scene()->addChild(rect(38, 38, 2, 2));  // drawn after the clips, which must not change it
    canvas.draw();
    // (7, 7) and (16, 12) pass every condition. (2, 7) is left of the outer stencil, (30, 7) is
    // right of the inner one, which ends at 25, (12, 12) is in the hole from 10 to 15, and (7, 22)
    // is above the clip's edge at 20.
    const struct {
        int x, y;
        const char* expected;
    } cases[] = {{7, 7, White},   {2, 7, Black},  {30, 7, Black}, {12, 12, Black},
                 {16, 12, White}, {7, 22, Black}, {39, 39, White}};
    for (const auto& c : cases) EXPECT_EQ(canvas.at(c.x, c.y), c.expected) << c.x << "," << c.y;
}

TEST(Drawing, StencilIgnoresFaintPixels) {
    Canvas canvas(20, 20);
    Image shape = picture({"WW"});
    // The left pixel gets alpha 10 of 255; scaled by ten it covers pixels 0 to 9 across, where the
    // content must stay hidden.
    shape.pixels[3] = 10;
    Texture* shapeTexture = Texture::create(shape);
    shapeTexture->setNearest(true);
    Sprite* stencil = Sprite::create(shapeTexture);
    stencil->setScale(10);
    ClippingNode* clipping = add(canvas, ClippingNode::create(stencil));
    clipping->addChild(ColorRect::create({}, 255, {20, 20}));
    // The clipping node stands at (10, 10), so this brings the content back over the whole canvas.
    clipping->getChildren()[0]->setPosition(-10, -10);
    canvas.draw();
    EXPECT_EQ(canvas.at(5, 10), Black);
    EXPECT_EQ(canvas.at(15, 10), White);
}

TEST(Drawing, RenderTextureKeepsItsPictureAndIsUpsideDownForOthers) {
    Canvas canvas(40, 20);
    RenderTexture* target = add(canvas, RenderTexture::create(4, 4));
    Sprite* brush = Sprite::create(quarters());
    brush->setPosition(2, 2);
    target->beginWithClear(0, 0, 0, 0);
    target->draw(brush);
    target->end();
    target->begin();  // the second stroke keeps the first one
    // The texture's y runs downwards, so this is the white pixel at the lower right. Drawn at
    // (0.5, 0.5) it fills pixel (0, 0) of the target, which appears at (8, 8) on the canvas.
    brush->setTextureRect(Rect(3, 3, 1, 1));
    brush->setPosition(0.5f, 0.5f);
    target->draw(brush);
    // Read before end(), so the position is the target's own: its upper right is still green from
    // the first stroke.
    EXPECT_EQ(Director::instance()->renderer().readPixel(3, 3), (std::array<u8, 4>{0, 255, 0, 255}));
    target->end();
    Sprite* other = add(canvas, Sprite::create(target->getTexture()), {30, 10});
    canvas.draw();
    EXPECT_EQ(quartersAround(canvas, 10, 10), (Quarters{Red, Green, Blue, White}));
    EXPECT_EQ(canvas.at(8, 8), White);
    EXPECT_EQ(quartersAround(canvas, 30, 10), (Quarters{Blue, White, Red, Green}));
    // A sprite with the target's texture has to be mirrored to look upright; the RenderTexture
    // node itself does not.
    other->setScaleY(-1);
    canvas.draw();
    EXPECT_EQ(quartersAround(canvas, 30, 10), (Quarters{Red, Green, Blue, White}));
}

TEST(Drawing, RenderTextureHoldsClippingNodes) {
    Canvas canvas(20, 20);
    RenderTexture* target = add(canvas, RenderTexture::create(20, 20));
    // Clipping has to work inside a target as well: pixels 0 to 9 across turn green, the rest keep
    // the red of the clear.
    ClippingNode* clipping = ClippingNode::create(ColorRect::create({}, 255, {10, 20}));
    clipping->addChild(ColorRect::create({0, 255, 0}, 255, {20, 20}));
    target->beginWithClear(1, 0, 0, 1);
    target->draw(clipping);
    target->end();
    canvas.draw();
    EXPECT_EQ(canvas.at(5, 10), Green);
    EXPECT_EQ(canvas.at(15, 10), Red);
}

TEST(Drawing, ShadersOfTheirOwn) {
    Canvas canvas(20, 20);
    Sprite* sprite = add(canvas, Sprite::create(texture({"G"})));
    sprite->setScale(10);
    sprite->setShader(ShaderCache::instance()->get(Shader::Gray));
    canvas.draw();
    EXPECT_EQ(canvas.at(10, 10), "969696");

    Shader* cover = Shader::create("", R"(precision mediump float;
        varying vec2 v_texCoord;
        uniform sampler2D u_texture;
        uniform vec3 u_col;
        void main() {
            float alpha = texture2D(u_texture, v_texCoord).a;
            gl_FragColor = vec4(u_col * alpha, alpha);
        })");
    ASSERT_TRUE(cover);
    cover->setUniform("u_col", 1, 0, 1);
    sprite->setShader(cover);
    canvas.draw();
    EXPECT_EQ(canvas.at(10, 10), "ff00ff");
    EXPECT_FALSE(Shader::create("", "no shader"));
}

TEST(Drawing, GreySpritesShareACallWithOthersAndStencilsKnowThem) {
    // Full red becomes 0x4c = 76 and full green 0x96 = 150, so the greys still tell which picture
    // was drawn.
    constexpr const char *GreyRed = "4c4c4c", *GreyGreen = "969696";
    Canvas canvas(40, 20);
    const Ptr<Texture> red = texture({"R"}), green = texture({"G"});
    const auto sprite = [&](Texture* picture, float x, bool isGrey) {
        Sprite* made = Sprite::create(picture);
        made->setScale(10);
        made->setPosition(x, 10);
        if (isGrey) made->setShader(ShaderCache::instance()->get(Shader::Gray));
        return made;
    };
    canvas.scene()->addChild(sprite(red, 5, true));
    canvas.scene()->addChild(sprite(green, 15, false));
    canvas.scene()->addChild(sprite(green, 25, true));
    canvas.scene()->addChild(sprite(red, 35, false));
    canvas.draw();
    // Two textures, grey and plain by turns, must fit in one call: neither change may start a new
    // one.
    EXPECT_EQ(Director::instance()->renderer().drawCalls(), 1);
    const char* colors[] = {GreyRed, Green, GreyGreen, Red};
    for (int i = 0; i < 4; ++i) EXPECT_EQ(canvas.at(10 * i + 5, 10), colors[i]) << i;

    canvas.scene()->removeAllChildren();
    // A grey sprite must work as a stencil too. It covers pixels 0 to 9 across, so the child at 15
    // stays hidden.
    ClippingNode* clipping = add(canvas, ClippingNode::create(sprite(red, 5, true)), {});
    clipping->addChild(sprite(green, 5, true));
    clipping->addChild(sprite(green, 15, true));
    canvas.draw();
    EXPECT_EQ(canvas.at(5, 10), GreyGreen);
    EXPECT_EQ(canvas.at(15, 10), Black);
}

TEST(Drawing, ProgressTimerFillsClockwiseFromTheTop) {
    Canvas canvas(20, 20);
    ProgressTimer* timer = add(canvas, ProgressTimer::create(Sprite::create(quarters())));
    timer->setScale(4);
    // Scaled by 4 the picture is 16 wide, and distance 4 reads near the middle of each quarter. 25
    // percent clockwise from the top fills the upper right quarter, 50 the lower right as well; in
    // reverse, 25 fills the upper left.
    const struct {
        float percentage;
        bool reverse;
        Quarters expected;
    } cases[] = {
        {25, false, {Black, Green, Black, Black}}, {50, false, {Black, Green, Black, White}},
        {100, false, {Red, Green, Blue, White}},   {0, false, {Black, Black, Black, Black}},
        {25, true, {Red, Black, Black, Black}},
    };
    for (const auto& c : cases) {
        timer->setPercentage(c.percentage);
        timer->setReverse(c.reverse);
        canvas.draw();
        EXPECT_EQ(quartersAround(canvas, 10, 10, 4), c.expected) << c.percentage;
    }
}
