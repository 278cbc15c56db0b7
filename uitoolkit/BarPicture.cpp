/*
 * Loads a bar's picture and cuts from it the strip that matches the bar's value. Set() must come
 * first: it stores the picture's full place in the texture. Show() cuts from that stored place,
 * not from the last strip, so the value can rise again after it has fallen.
 */
#include "uitoolkit/BarPicture.h"

#include "engine/Sprite.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/Picture.h"

using namespace engine;

void BarPicture::Set(D_Control* bar, D_CtrlImgType type, const std::string& name, D_ProgressDir direction) {
    file = name;
    ReplacePicture(sprite, type, file, bar, bar->getContentSize());
    whole = sprite->getTextureRect();
    const SpriteFrame* frame = type == Img_Frame ? SpriteFrameCache::instance()->find(file) : nullptr;
    isTurned = frame && frame->isRotated();
    Place(bar, direction);
}

// The bar grows from the lower left corner. With Progress_FromRight it grows from the middle of the right edge.
void BarPicture::Place(const D_Control* bar, D_ProgressDir direction) {
    if (!sprite) return;
    const bool isFromRight = direction == Progress_FromRight;
    sprite->setAnchor(isFromRight ? Point(1, 0.5f) : Point());
    sprite->setPosition(isFromRight ? Point(bar->_width(), bar->_height() / 2) : Point());
}

void BarPicture::Show(D_ProgressDir direction, float part) {
    if (!sprite || !sprite->getTexture()) return;
    const auto [width, height] = whole.size;
    const Rect parts[] = {{0, (1 - part) * height, width, part * height},
                          {(1 - part) * width, 0, part * width, height},
                          {0, part * height, width, (1 - part) * height},
                          {0, 0, part * width, height}};
    if (size_t(direction) >= std::size(parts)) return;
    const auto [corner, size] = parts[direction];
    // On a turned picture of 100 by 20, the right quarter has its corner at (75, 0) and its size
    // is 25 by 20. On the texture it starts at (20 - 0 - 20, 75) = (0, 75) from the picture's own
    // origin.
    const Point onSheet = isTurned ? Point(height - corner.y - size.height, corner.x) : corner;
    const Rect shown(whole.origin + onSheet, size);
    sprite->setTextureRect(shown);
    if (isTurned) sprite->setTextureRect(shown, true, size);
}
