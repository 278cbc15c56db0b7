#pragma once
#include "engine/Geometry.h"
#include "uitoolkit/D_Types.h"

class D_Control;

namespace engine {
class Sprite;
class SpriteFrame;
}  // namespace engine

// The file of a picture, plain or packed; empty when there is none. What is in memory isn't looked for.
std::string PictureFile(const std::string& name);
// The picture that a layout or a screen names: a frame of a loaded sheet, or a file, which may be packed: then its
// longer name takes the place of the given one. A missing file leaves the name empty and one log line.
engine::SpriteFrame* FindPicture(D_CtrlImgType type, std::string& name, const D_Control* owner);
// Puts the picture into its control in place of the old one, stretched over a size from the lower left corner. Without
// a picture the sprite is empty.
void ReplacePicture(engine::Sprite*& sprite, D_CtrlImgType type, std::string& name, D_Control* owner, engine::Size size,
                    int z = 0);
