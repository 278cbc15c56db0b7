/*
 * Checks that small pictures are packed onto shared textures, which lets sprites of different
 * files be drawn in one call, and that packing never mixes them up. The first tests draw sprites
 * on a Canvas and read pixels back. The later ones add pictures directly and compare their sheets
 * and places. A place is taken as long as its picture's Texture lives, so these tests drain
 * autoreleased references before they rely on a place being free.
 */
#include "engine/PictureSheet.h"

#include <random>

#include "engine/Sprite.h"
#include "tests/support/Canvas.h"
#include "tests/support/Package.h"

using namespace engine;

// Scaled by 4, a picture of 2 by 2 covers 8 by 8 pixels around (x, 10).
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
    // 7 and 13 lie just inside the edges at 6 and 14, where smoothing would first mix in a
    // neighbour on the sheet.
    for (const int x : {7, 10, 13}) EXPECT_EQ(canvas.at(x, 13), "ff0000") << x;
    for (const int x : {27, 30, 33}) EXPECT_EQ(canvas.at(x, 7), "00ff00") << x;
}

TEST(PictureSheet, WhatIsReadBesideAPictureIsNoOtherPicture) {
    Package package;
    package.write("red.png", picture({"RR", "RR"}));
    package.write("green.png", picture({"GG", "GG"}));
    Canvas canvas{40, 20};
    for (const auto& [file, x] : {std::pair("red.png", 10), {"green.png", 30}}) {
        Sprite* sprite = show(canvas, file, float(x));
        sprite->setScale(2);
        // Reads 3 pixels beyond the picture on each side. At scale 2 the sprite covers 2 to 18
        // around 10, so the samples at 3 and 16 come from outside the picture and must still have
        // its colour.
        sprite->setTextureRect(Rect(-3, -3, 8, 8));
    }
    canvas.draw();
    for (const int x : {3, 10, 16}) EXPECT_EQ(canvas.at(x, 4), "ff0000") << x;
    for (const int x : {23, 30, 36}) EXPECT_EQ(canvas.at(x, 16), "00ff00") << x;
}

TEST(PictureSheet, PicturesThatStandAloneShareACallWithOthers) {
    Package package;
    const auto write = [&](const char* file, engine::Color color) {
        constexpr int Side = 512;  // too large for a sheet
        Image image{Side, Side, {}};
        for (int i = 0; i < Side * Side; ++i) image.pixels.insert(image.pixels.end(), {color.r, color.g, color.b, 255});
        package.write(file, image);
    };
    write("red.png", {255, 0, 0});
    write("green.png", {0, 255, 0});
    write("blue.png", {0, 0, 255});
    package.write("white.png", picture({"WW", "WW"}));
    Canvas canvas{80, 20};
    const char* files[] = {"red.png", "green.png", "white.png", "blue.png", "red.png"};
    for (int i = 0; i < 5; ++i) {
        Sprite* sprite = show(canvas, files[i], 8 + 16 * i);
        // Brings the large pictures and the 2 pixel one to the same width of 16, so five sprites
        // fill the 80 pixels side by side.
        sprite->setScale(16 / sprite->getContentSize().width);
    }
    canvas.draw();
    // Three textures of their own and one sheet go into a single call, and red is used twice.
    EXPECT_EQ(Director::instance()->renderer().drawCalls(), 1);
    const char* colors[] = {"ff0000", "00ff00", "ffffff", "0000ff", "ff0000"};
    for (int i = 0; i < 5; ++i)
        for (const int x : {1, 8, 14}) EXPECT_EQ(canvas.at(16 * i + x, 10), colors[i]) << i;
}

TEST(PictureSheet, APlaceIsUsedAgainWhenItsPictureIsGone) {
    // Stays alive so that the sheet remains in use while the other picture goes.
    const Ptr<Texture> kept = PictureSheet::add(picture({"RR"}));
    Ptr<Texture> gone = PictureSheet::add(picture({"GG"}));
    const Point place = gone->onSheet({});
    gone = nullptr;
    // Setting the pointer to null is not enough, as an autoreleased reference could still hold the
    // picture and its place.
    drainAutoreleased();
    gone = PictureSheet::add(picture({"BB"}));
    EXPECT_EQ(gone->onSheet({}), place);
    EXPECT_EQ(gone->sheet(), kept->sheet());
    EXPECT_NE(gone->onSheet({}), kept->onSheet({}));
}

// Pictures of all sizes come and go.
TEST(PictureSheet, PicturesNeverShareAPlaceAndEmptyRowsTakeAny) {
    constexpr int Edge = 3, Shown = 80;
    const auto make = [](int width, int height) {
        const Ptr<Texture> made = PictureSheet::add({width, height, std::vector<u8>(size_t(width) * height * 4)});
        // Leaves the returned Ptr as the one holder, so that erasing a picture from shown really
        // frees its place.
        drainAutoreleased();
        return made;
    };
    // The area a picture takes in sheet pixels, with its border of Edge on each side. onSheet()
    // gives fractions of the sheet, hence the factor Side. Half a pixel is taken off all round so
    // that places which merely touch do not count as overlapping.
    const auto placeOf = [](const Texture& picture) {
        const Point corner = picture.onSheet({}) * PictureSheet::Side - Point(Edge, Edge);
        const float width = float(picture.width() + 2 * Edge), height = float(picture.height() + 2 * Edge);
        return Rect(corner.x + 0.5f, corner.y + 0.5f, width - 1, height - 1);  // neighbours may touch each other
    };
    // The seed is fixed, so a failure at step i can be met again.
    std::mt19937 dice(1);
    std::vector<Ptr<Texture>> shown;
    for (int i = 0; i < 3000; ++i) {
        // From the 81st picture on, a random one goes before another comes, which leaves gaps of
        // many sizes to be filled.
        if (shown.size() == Shown) shown.erase(shown.begin() + dice() % Shown);
        const Ptr<Texture> added = make(1 + int(dice() % 200), 1 + int(dice() % 200));
        const Rect place = placeOf(*added);
        ASSERT_GT(std::min(place.minX(), place.minY()), 0) << i;
        ASSERT_LT(std::max(place.maxX(), place.maxY()), PictureSheet::Side) << i;
        for (const Ptr<Texture>& other : shown)
            ASSERT_FALSE(other->sheet() == added->sheet() && placeOf(*other).intersects(place)) << i;
        shown.push_back(added);
    }
    // Frees all places but one. The shapes below are larger than anything added before, so they
    // fit on the same sheet only if emptied rows can take pictures of another height.
    shown.resize(1);
    for (const auto& [width, height] : {std::pair(400, 400), {900, 10}, {10, 400}})
        EXPECT_EQ(make(width, height)->sheet(), shown[0]->sheet()) << width;
}

TEST(PictureSheet, LargePicturesAndBackgroundsStandAlone) {
    const auto fits = [](int width, int height, u8 alpha = 0) {
        return PictureSheet::add({width, height, std::vector<u8>(size_t(width) * height * 4, alpha)}) != nullptr;
    };
    EXPECT_TRUE(fits(480, 480));
    EXPECT_FALSE(fits(512, 512));
    EXPECT_FALSE(fits(1025, 1));
    // The same size is accepted in the test above with transparent pixels, so here it is the full
    // opacity that keeps the picture off the sheet.
    EXPECT_FALSE(fits(400, 400, 255)) << "a piece of a background";
}
