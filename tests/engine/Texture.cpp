/*
 * Loads pictures through the texture cache and reads image data directly, checking ownership,
 * lookup and decoding. Textures are shared by the cache, frames and sprites, and the cache lets go
 * of those that nobody else holds. The ownership tests therefore count references and drain the
 * autoreleased ones before they judge what is unused. The image tests go by content, expecting a
 * failed read or a mere size query to leave no pixels.
 */
#include "engine/Texture.h"

#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/PictureHeader.h"
#include "engine/Sprite.h"
#include "tests/support/Canvas.h"
#include "tests/support/Package.h"

using namespace engine;

TEST(Texture, OwnersAreCountedExactly) {
    Package package;
    package.write("a/b.png.pvr.ccz", picture({"RG"}));
    TextureCache& cache = *TextureCache::instance();
    Texture* texture = cache.load("a/b.png.pvr.ccz");
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->getContentSize(), Size(2, 1));
    EXPECT_EQ(cache.load("a/b.png.pvr.ccz"), texture);
    drainAutoreleased();
    // What remains is the cache's own reference.
    EXPECT_EQ(texture->references(), 1);

    Ptr<SpriteFrame> first = SpriteFrame::create(texture, Rect(0, 0, 1, 1));
    Ptr<SpriteFrame> second = SpriteFrame::create(texture, Rect(1, 0, 1, 1));
    // The cache and two frames make three; the sprite below adds a fourth, and changing to a frame
    // of the same texture must leave it at four.
    EXPECT_EQ(texture->references(), 3);
    Ptr<Sprite> sprite = Sprite::create(first);
    EXPECT_EQ(texture->references(), 4);
    sprite->setFrame(second);
    Director::instance()->runWithScene(Scene::create());
    Director::instance()->getRunningScene()->addChild(sprite);
    // Drawing a frame must not leave references behind.
    Director::instance()->frame(0);
    EXPECT_EQ(texture->references(), 4);

    cache.removeUnused();
    EXPECT_EQ(cache.size(), 1u);
    // The scene holds the sprite too, so dropping the pointer alone would keep the texture in use.
    sprite->removeFromParent();
    sprite = nullptr;
    first = second = nullptr;
    EXPECT_EQ(texture->references(), 1);
    cache.removeUnused();
    EXPECT_EQ(cache.size(), 0u);
    EXPECT_FALSE(cache.load("a/missing.png"));
}

// A data package that comes later may hold pictures with the same names.
TEST(Texture, NamesAreLookedUpAgainWhenTheFoldersChange) {
    Package package;
    package.write("a.png", picture({"R"}));
    package.write("front/a.png", picture({"RG"}));
    TextureCache& cache = *TextureCache::instance();
    // Keeping the old texture alive shows that it is passed over because its name now leads to
    // another file, not because it was freed.
    const Ptr<Texture> old = cache.load("a.png");
    EXPECT_EQ(cache.held("a.png"), old);
    Files::instance()->addSearchPath(package.path() + "front");
    EXPECT_FALSE(cache.held("a.png"));
    const Texture* newer = cache.load("a.png");
    EXPECT_EQ(newer->getContentSize(), Size(2, 1));
    EXPECT_EQ(cache.held("a.png"), newer);
    drainAutoreleased();
    cache.removeUnused();
    EXPECT_FALSE(cache.held("a.png"));
    // Files is shared, so a path left behind would change lookups in later tests.
    Files::instance()->removeSearchPath(package.path() + "front");
}

TEST(Texture, ImageFormatsAreToldByTheirContent) {
    // The length is given because the data holds zero bytes. The literal is split before the D,
    // which would otherwise be read as part of the hex escape.
    const std::string gif(
        "GIF89a\x01\0\x01\0\x80\0\0\xff\0\0\0\0\0,\0\0\0\0\x01\0\x01\0\0\x02\x02"
        "D\x01\0;",
        35);
    const std::string bmp(
        "BM\x3a\0\0\0\0\0\0\0\x36\0\0\0\x28\0\0\0\x01\0\0\0\x01\0\0\0\x01\0\x18\0\0\0\0\0\x04\0\0\0"
        "\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\xff\0",
        58);
    const std::vector<u8> red = {255, 0, 0, 255};
    for (const std::string& data : {gif, bmp}) {
        Image image;
        EXPECT_TRUE(image.read(data.data(), data.size()));
        EXPECT_EQ(image.pixels, red);
    }
    Image image = picture({"R"});
    // The image held a picture before; a failed read must clear it rather than leave stale pixels.
    EXPECT_FALSE(image.read("no picture", 10));
    EXPECT_TRUE(image.pixels.empty());
}

// What the decoder passes over must not hide the true size.
TEST(Texture, AJpegsSizeIsFoundAsTheDecoderFindsIt) {
    const std::string frame = std::string("\xff\xc0\0\x0b\x08\0\x30\0\x20", 9) + std::string(20, '\0');
    // Fill bytes and markers without a length may stand before the frame, and the search has to
    // step over them.
    for (const std::string before : {"", "\xff", "\xff\xff\xff", "\xff\x01", "\xff\xd0\xff\xd7"}) {
        const Image header = readPictureHeader("\xff\xd8" + before + frame);
        EXPECT_EQ(std::pair(header.width, header.height), std::pair(32, 48)) << before.size();
    }
    // The zero is appended as a string of its own, since a literal would end there. Width 0 means
    // that no size was found.
    EXPECT_EQ(readPictureHeader("\xff\xd8\xff" + std::string(1, '\0') + frame).width, 0);
}

TEST(Texture, ASizeIsReadWithoutThePixels) {
    Package package;
    for (const char* name : {"a.png", "a.jpg"}) {
        package.write(name, picture({"RG", "GR", "RR"}));
        Image image;
        EXPECT_TRUE(image.readSize(name));
        EXPECT_EQ(std::pair(image.width, image.height), std::pair(2, 3)) << name;
        EXPECT_TRUE(image.pixels.empty()) << name;
    }
}
