/*
 * Builds a node from a picture with a floor plate drawn behind it and tints both together. Both
 * create methods go through _create, which puts the plate at half the picture's height; the one
 * for a whole file then moves it.
 */
#include "map/PuzzleFloorSprite.h"

PuzzleFloorSprite* PuzzleFloorSprite::_create(engine::Sprite* picture) {
    auto* node = engine::autorelease(new PuzzleFloorSprite);
    node->m_picture = picture;
    node->m_floor = engine::Sprite::create("ui/res/Lostdream/floor0.png");
    node->m_floor->setPositionY(picture->getContentSize().height / 2);
    node->setContentSize(picture->getContentSize());
    node->addChild(picture);
    node->addChild(node->m_floor, -1);
    return node;
}

PuzzleFloorSprite* PuzzleFloorSprite::create(const std::string& file) {
    constexpr float Overlap = 12;
    PuzzleFloorSprite* node = _create(engine::Sprite::create(file));
    node->m_floor->setAnchor({0.5f, 1});
    // The plate hangs by its top edge: for a picture 100 high that edge is at 50 - 12 = 38.
    node->m_floor->setPositionY(node->m_floor->getPositionY() - Overlap);
    return node;
}

PuzzleFloorSprite* PuzzleFloorSprite::create(const std::string& file, engine::Rect rect) {
    return _create(engine::Sprite::create(file, rect));
}

void PuzzleFloorSprite::setImgColor(engine::Color color) {
    m_picture->setColor(color);
    m_floor->setColor(color);
}
