#pragma once
#include "engine/Geometry.h"
#include "uitoolkit/D_Types.h"

class D_Control;

namespace engine {
class Sprite;
}

// The picture of a bar, of which as much shows as its value says.
struct BarPicture {
    engine::Sprite* sprite = nullptr;
    std::string file;
    engine::Rect whole;     // in its texture
    bool isTurned = false;  // there, so that its top is on the right

    void Set(D_Control* bar, D_CtrlImgType type, const std::string& name, D_ProgressDir direction);
    void Place(const D_Control* bar, D_ProgressDir direction);
    void Show(D_ProgressDir direction, float part);
};
