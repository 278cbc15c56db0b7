#include "engine/PictureSheet.h"

#include "engine/Sprite.h"
#include "tests/support/Canvas.h"
#include "tests/support/Package.h"

using namespace engine;

static Sprite* show(Canvas& canvas, const char* file, float x) {
    Sprite* sprite = Sprite::create(file);
    sprite->setPosition(x, 10);
    sprite->setScale(4);
    canvas.scene()->addChild(sprite);
    return sprite;
}

TEST(PictureSheet, SmallPicturesAreDrawnTogetherAndKeepTheirEdges) {
    Package package;
    package.write("red.png", picture({"RR", "RR"}));
    package.write("green.png", picture({"GG", "GG"}));
    Canvas canvas{40, 20};
    show(canvas, "red.png", 10);
    show(canvas, "green.png", 30);
    canvas.draw();
    EXPECT_EQ(Director::instance()->renderer().drawCalls(), 1);
    for (const int x : {7, 10, 13}) EXPECT_EQ(canvas.at(x, 13), "ff0000") << x;
    for (const int x : {27, 30, 33}) EXPECT_EQ(canvas.at(x, 7), "00ff00") << x;
}

TEST(PictureSheet, APlaceIsUsedAgainWhenItsPictureIsGone) {
    const Ptr<Texture> kept = PictureSheet::add(picture({"RR"}));
    Ptr<Texture> gone = PictureSheet::add(picture({"GG"}));
    const Point place = gone->onSheet({});
    gone = nullptr;
    drainAutoreleased();
    gone = PictureSheet::add(picture({"BB"}));
    EXPECT_EQ(gone->onSheet({}), place);
    EXPECT_EQ(gone->sheet(), kept->sheet());
    EXPECT_NE(gone->onSheet({}), kept->onSheet({}));
}

TEST(PictureSheet, LargePicturesAndBackgroundsStandAlone) {
    const auto fits = [](int width, int height, u8 alpha = 0) {
        return PictureSheet::add({width, height, std::vector<u8>(size_t(width) * height * 4, alpha)}) != nullptr;
    };
    EXPECT_TRUE(fits(480, 480));
    EXPECT_FALSE(fits(512, 512));
    EXPECT_FALSE(fits(1025, 1));
    EXPECT_FALSE(fits(400, 400, 255)) << "a piece of a background";
}
