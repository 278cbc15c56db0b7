#pragma once
#include "engine/Texture.h"

namespace engine {

// The size that a PNG or JPEG names in its first blocks, without pixels. Other files have the size 0.
Image readPictureHeader(std::string_view data);

}  // namespace engine
