/*
 * Lets tests draw without a display and look at the result. One surface serves all canvases; each
 * new canvas sets its size and starts with an empty scene. After draw(), at() reads single pixels
 * from the renderer, while picture() builds small images from letters, for use as input or for
 * comparison.
 */
#include "tests/support/Canvas.h"

#include "desktop/Surface.h"
#include "desktop/studio/Shots.h"
#include "engine/Gl.h"

using namespace engine;

// Never closed: the leak checker can't look into a graphics driver that is unloaded.
static Surface& surface() {
    static auto* surface = new Surface;
    return *surface;
}

void openSurface(int width, int height) {
    gl::offscreen = true;
    EXPECT_TRUE(surface().open(width, height, true));
}

Image seen() { return shots::picture(); }

Canvas::Canvas(int width, int height) {
    openSurface(width, height);
    Director::instance()->setSurface(Size(width, height), true);
    Director::instance()->runWithScene(Scene::create());
}

// Taking the picture is what draws, so the image itself is dropped.
void Canvas::draw() { seen(); }

void Canvas::save(const std::string& path) { EXPECT_TRUE(seen().write(path)); }

std::string Canvas::at(int x, int y) {
    const auto pixel = Director::instance()->renderer().readPixel(x, y);
    // Six digits and the closing zero fit into eight bytes. The alpha value is left out, so red
    // reads as "ff0000".
    char text[8];
    snprintf(text, sizeof text, "%02x%02x%02x", pixel[0], pixel[1], pixel[2]);
    return text;
}

Image picture(std::initializer_list<const char*> rows) {
    static const std::map<char, std::array<u8, 4>> Colors = {{'R', {255, 0, 0, 255}},
                                                             {'G', {0, 255, 0, 255}},
                                                             {'B', {0, 0, 255, 255}},
                                                             {'W', {255, 255, 255, 255}},
                                                             {'K', {0, 0, 0, 255}}};
    Image image;
    // The first row sets the width, so there must be at least one row and all must be equally
    // long. {"RG", "B."} gives 2 by 2 pixels in 16 bytes, the last four of them zero.
    image.width = static_cast<int>(strlen(*rows.begin()));
    image.height = static_cast<int>(rows.size());
    for (const char* row : rows)
        for (; *row; ++row) {
            const auto color = Colors.find(*row);
            const std::array<u8, 4> pixel = color == Colors.end() ? std::array<u8, 4>() : color->second;
            image.pixels.insert(image.pixels.end(), pixel.begin(), pixel.end());
        }
    return image;
}
