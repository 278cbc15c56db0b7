#pragma once
#include "uitoolkit/D_Types.h"

class D_Control;

namespace engine {
class SpriteFrame;
}

// The picture that a layout or a screen names: a frame of a loaded sheet, or a file, which may be packed: then its
// longer name takes the place of the given one. A missing file leaves the name empty and one log line.
engine::SpriteFrame* FindPicture(D_CtrlImgType type, std::string& name, const D_Control* owner);

// Says once for each layout and control what is wrong there.
void ReportControl(const D_Control* control, const std::string& fault);
