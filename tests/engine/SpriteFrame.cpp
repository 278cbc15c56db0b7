/*
 * Writes small sprite sheets into a package, loads them through the frame cache and looks up the
 * frames by name. One test feeds the same frame in formats 0, 1 and 2 and expects equal geometry;
 * the other follows a frame through use, removal and reloading. Both work on the shared cache, so
 * a frame's fate depends on who still holds a reference.
 */
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "tests/support/Canvas.h"
#include "tests/support/Package.h"

using namespace engine;

// Puts one frame into the XML around it. The metadata argument lands beside the format number,
// which is where a sheet can name its texture.
static std::string sheet(int format, const std::string& name, const std::string& frame, const char* metadata = "") {
    return R"(<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple Computer//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0"><dict><key>frames</key><dict><key>)" +
           name + "</key><dict>" + frame + "</dict></dict><key>metadata</key><dict><key>format</key><integer>" +
           std::to_string(format) + "</integer>" + metadata + "</dict></dict></plist>";
}

TEST(SpriteFrameCache, ReadsAllFormats) {
    Package package;
    package.write("ui/sheet.png", picture({"RGBW"}));
    package.write("ui/0.plist", sheet(0, "zero.png",
                                      "<key>x</key><integer>1</integer><key>y</key><integer>2</integer>"
                                      "<key>width</key><real>30</real><key>height</key><integer>40</integer>"
                                      "<key>offsetX</key><real>-5</real><key>offsetY</key><real>6</real>"
                                      "<key>originalWidth</key><integer>-50</integer>"
                                      "<key>originalHeight</key><integer>60</integer>",
                                      "<key>textureFileName</key><string>sheet.png</string>"));
    // Formats 1 and 2 get the same text, yet the rotated key counts just in format 2, as the
    // isRotated check below shows.
    const char* texts =
        "<key>frame</key><string>{{1,2},{30,40}}</string><key>offset</key><string>{-5,6}</string>"
        "<key>rotated</key><true/><key>sourceSize</key><string>{50, 60}</string>";
    package.write("ui/1.plist", sheet(1, "one.png", texts));
    package.write("ui/sheet.plist", sheet(2, "two.png", texts));
    SpriteFrameCache& cache = *SpriteFrameCache::instance();
    cache.addSheet("ui/0.plist");
    // The texture is found in three ways: named in the metadata, passed as an argument, or derived
    // from the sheet's own name, so ui/sheet.plist leads to ui/sheet.png.
    cache.addSheet("ui/1.plist", "ui/sheet.png");
    cache.addSheet("ui/sheet.plist");
    for (const char* name : {"zero.png", "one.png", "two.png"}) {
        SCOPED_TRACE(name);
        SpriteFrame* frame = cache.find(name);
        ASSERT_TRUE(frame);
        EXPECT_EQ(frame->getTexture(), TextureCache::instance()->load("ui/sheet.png"));
        EXPECT_EQ(frame->getRect(), Rect(1, 2, 30, 40));
        EXPECT_EQ(frame->getOffset(), Point(-5, 6));
        EXPECT_EQ(frame->getOriginalSize(), Size(50, 60));
        EXPECT_EQ(frame->isRotated(), name == std::string("two.png"));
    }
    cache.removeSheet("ui/1.plist");
    EXPECT_FALSE(cache.find("one.png"));
    EXPECT_TRUE(cache.find("zero.png"));
}

TEST(SpriteFrameCache, UnusedFramesComeBackWithTheirSheet) {
    Package package;
    package.write("a.png", picture({"R"}));
    package.write("a.plist", sheet(2, "used.png", "<key>frame</key><string>{{0,0},{1,1}}</string>"));
    SpriteFrameCache& cache = *SpriteFrameCache::instance();
    cache.addSheet("a.plist");
    // Pending autoreleased references would count as uses and blur what removeUnused sees.
    drainAutoreleased();
    Ptr<SpriteFrame> used = cache.find("used.png");
    cache.removeUnused();
    EXPECT_EQ(cache.find("used.png"), used);
    used = nullptr;
    cache.removeUnused();
    EXPECT_FALSE(cache.find("used.png"));
    // The sheet was added before, but its frame is gone, so it has to be read again.
    cache.addSheet("a.plist");
    EXPECT_TRUE(cache.find("used.png"));
    cache.addSheet("missing.plist");
}
