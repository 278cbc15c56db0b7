#pragma once
#include "engine/Texture.h"

namespace engine {

// The size that a PNG, JPEG or BMP names in its first blocks, without pixels. Other files have the size 0.
Image readPictureHeader(std::string_view data);
bool isCutOff(std::string_view data);  // a PNG without its end, which the decoder would look for without end

}  // namespace engine
