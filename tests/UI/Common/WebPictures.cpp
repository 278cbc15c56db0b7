// Pictures from the web: whatever lies at an address, the game goes on, and only pictures are kept.
#include "Classes/UI/Common/WebPictures.h"

#include "engine/Log.h"
#include "tests/support/HttpServer.h"
#include "tests/support/Package.h"

namespace {

// The server sends whatever body holds when a request comes in, so a test sets body before it
// calls shows(). Members are built in the order they stand in: folder refers into package, so it
// has to follow it.
struct WebPicturesTest : testing::Test {
    WebPicturesTest() {
        folder.write("picture.png", engine::Image{4, 3, std::vector<u8>(48, 200)});
        picture = folder.read("picture.png");
    }
    // Draws the picture, and then another one, which comes last.
    bool shows(const std::string& url) {
        pictures->Show(image, url);
        // The address is new at each call, so this picture has to be fetched. Its arrival tells
        // that the first one has had its turn, even if that was refused and nothing else would
        // show it. The wait relies on last having no name until then.
        pictures->Show(last, server.url() + "/last" + std::to_string(++m_shown));
        EXPECT_TRUE(deliverUntil([&] { return last->GetImageName() != ""; }));
        return image->GetImageName() == pictures->PathOf(url);
    }
    int fetches(const std::string& name) { return int(std::ranges::count(server.requests(), "/" + name)); }

    Package package;
    const WritableFolder& folder = package.writable;
    std::string picture, body;
    HttpServer server{[this](const std::string& target, const std::string&) {
        return HttpServer::ok(target.starts_with("/last") ? picture : body);
    }};
    engine::Ptr<WebPictures> pictures = engine::Ptr<WebPictures>::take(new WebPictures("Shelf"));
    engine::Ptr<D_Image> image = engine::Ptr<D_Image>::take(new D_Image(10, 10));
    engine::Ptr<D_Image> last = engine::Ptr<D_Image>::take(new D_Image(10, 10));

  private:
    int m_shown = 0;
};

}  // namespace

TEST_F(WebPicturesTest, OnlyPicturesAreKept) {
    std::string vast = picture;
    // A PNG keeps its width and height as two big-endian 32-bit numbers from byte 16 on. At 4
    // bytes a point this size would take 576 million bytes, though the file stays tiny.
    vast.replace(16, 8, std::string("\0\0\x2e\xe0\0\0\x2e\xe0", 8));  // 12000 by 12000 points
    folder.write("picture.jpg", engine::Image{4, 3, std::vector<u8>(48, 200)});
    const std::string jpeg = folder.read("picture.jpg");
    std::string passes;
    // FF DA is the marker that starts a scan in a JPEG.
    for (int i = 0; i < 200; ++i) passes += "\xff\xda";
    // In the PNG without its end, the first 33 bytes are the signature and the header chunk. A
    // text chunk of 15 bytes follows, and then neither picture data nor an end chunk.
    const std::tuple<const char*, std::string, std::string, bool> cases[] = {
        {"a picture", "a.png", picture, true},
        {"a signed address", "b.png?Signature=" + std::string(400, 'x'), picture, true},
        {"a name that just isn't too long", std::string(200, 'c'), picture, true},
        {"a name that files hardly can have", std::string(250, 'd'), picture, true},
        {"a page of the network's", "e.png", "<html>Sign on first</html>", false},
        {"a picture that would take all memory", "f.png", vast, false},
        {"a drawing that can have any size", "g.svg", "<svg width='90000' height='90000'></svg>", false},
        {"a JPEG in so many passes that it takes minutes", "i.jpg", jpeg + passes, false},
        {"a PNG without its end", "j.png", picture.substr(0, 33) + std::string("\0\0\0\3tEXta\0b\0\0\0\0", 15), false},
        {"a part of a picture", "h.png", picture.substr(0, picture.size() - 20), false},
    };
    for (const auto& [what, name, answer, isKept] : cases) {
        SCOPED_TRACE(what);
        body = answer;
        EXPECT_EQ(shows(server.url() + "/" + name), isKept);
        // The address now yields a good picture. What was refused must not have left anything that
        // keeps it from being fetched and shown.
        body = picture;
        EXPECT_TRUE(shows(server.url() + "/" + name));
        EXPECT_EQ(fetches(name), isKept ? 1 : 2) << "what was kept isn't fetched again";
    }
    // These names can't stand for a file in the folder, so there is no path for them.
    for (const char* name : {"", ".", ".."}) EXPECT_EQ(pictures->PathOf(server.url() + "/" + name), "");
}

TEST_F(WebPicturesTest, AGifIsRefusedOnceAndTheLogSaysSo) {
    // Being static, the counter can be used by a lambda that captures nothing.
    static int said = 0;
    engine::captureLog([](const char* line) { said += strstr(line, "GIF") != nullptr; });
    // The length is given because the data contains zero bytes. The text is split before the D,
    // which would otherwise be read as another digit of \x02.
    body = std::string(
        "GIF89a\x01\0\x01\0\x80\0\0\xff\0\0\0\0\0,\0\0\0\0\x01\0\x01\0\0\x02\x02"
        "D\x01\0;",
        35);
    const std::string url = server.url() + "/a.gif";
    // Unlike a broken picture, a GIF is remembered as refused: three calls lead to one request and
    // one line in the log.
    for (int i = 0; i < 3; ++i) {
        shows(url);
        EXPECT_FALSE(pictures->IsHere(url));
    }
    engine::captureLog(nullptr);
    EXPECT_EQ(fetches("a.gif"), 1);
    EXPECT_EQ(said, 1);
}

TEST_F(WebPicturesTest, WhatAnEarlierVersionKeptIsChecked) {
    body = picture;
    // The shelf already exists when this page is put where the picture would be kept, so the check
    // has to come when the picture is asked for.
    folder.write("Shelf/a.png", "<html>Sign on first</html>");
    EXPECT_TRUE(shows(server.url() + "/a.png"));
    EXPECT_EQ(folder.read("Shelf/a.png"), picture);
}
