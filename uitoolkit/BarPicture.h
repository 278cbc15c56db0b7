#pragma once
#include "engine/Geometry.h"
#include "uitoolkit/D_Types.h"

class D_Control;

namespace engine {
class Sprite;
}

// The picture of a bar. The bar's value decides how much of the picture shows.
struct BarPicture {
    engine::Sprite* sprite = nullptr;
    std::string file;
    engine::Rect whole;     // the picture's place in its texture
    bool isTurned = false;  // true if the texture holds the picture turned, with its top on the right

    void Set(D_Control* bar, D_CtrlImgType type, const std::string& name, D_ProgressDir direction);
    void Place(const D_Control* bar, D_ProgressDir direction);
    void Show(D_ProgressDir direction, float part);
};
