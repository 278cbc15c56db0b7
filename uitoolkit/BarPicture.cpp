#include "uitoolkit/BarPicture.h"

#include "engine/Sprite.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/Picture.h"

using namespace engine;

void BarPicture::Set(D_Control* bar, D_CtrlImgType type, const std::string& name, D_ProgressDir direction) {
    file = name;
    ReplacePicture(sprite, type, file, bar, bar->getContentSize());
    whole = sprite->getTextureRect();
    Place(bar, direction);
}

// It grows from the lower left corner or, from the right, from the middle of the right edge.
void BarPicture::Place(const D_Control* bar, D_ProgressDir direction) {
    if (!sprite) return;
    const bool isFromRight = direction == Progress_FromRight;
    sprite->setAnchor(isFromRight ? Point(1, 0.5f) : Point());
    sprite->setPosition(isFromRight ? Point(bar->_width(), bar->_height() / 2) : Point());
}

void BarPicture::Show(D_ProgressDir direction, float part) {
    if (!sprite || !sprite->getTexture()) return;
    const auto [x, y] = whole.origin;
    const auto [width, height] = whole.size;
    const Rect parts[] = {{x, y + (1 - part) * height, width, part * height},
                          {x + (1 - part) * width, y, part * width, height},
                          {x, y + part * height, width, (1 - part) * height},
                          {x, y, part * width, height}};
    if (size_t(direction) < std::size(parts)) sprite->setTextureRect(parts[direction]);
}
