#pragma once
#include "engine/Director.h"
#include "engine/Texture.h"

// Makes an OpenGL context for a surface without a display.
void openSurface(int width, int height);
engine::Image seen();  // what the game shows at this moment

// A small surface without a display that really draws: fill the scene, step a frame, and look at the pixels.
class Canvas {
  public:
    Canvas(int width, int height);
    engine::Scene* scene() { return engine::Director::instance()->getRunningScene(); }
    void draw();
    std::string at(int x, int y);        // "rrggbb", y up
    void save(const std::string& path);  // saves what was drawn as a PNG
};

// A picture from letters, one a pixel, row by row from the top: R G B W(hite) K (black); other characters are
// transparent.
engine::Image picture(std::initializer_list<const char*> rows);
