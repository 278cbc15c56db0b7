#pragma once
#include "engine/Geometry.h"
#include "uitoolkit/D_Types.h"

class D_Control;

namespace engine {
class Sprite;
class SpriteFrame;
}  // namespace engine

// The file of a picture, plain or packed; "" if there is none. Textures in memory are found without a look at the disk.
std::string PictureFile(const std::string& name);
// Finds the picture that a layout or a screen names: a frame of a loaded sheet, or a file. If only a packed file
// exists, `name` becomes its name. If the file is missing, `name` becomes empty and a line is logged.
engine::SpriteFrame* FindPicture(D_CtrlImgType type, std::string& name, const D_Control* owner);
// Replaces a control's picture, stretched to a size from the lower left corner. Without a picture the sprite is empty.
void ReplacePicture(engine::Sprite*& sprite, D_CtrlImgType type, std::string& name, D_Control* owner, engine::Size size,
                    int z = 0);
