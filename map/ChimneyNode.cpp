/*
 * Lets smoke rise from a node. _Play makes the batch and one still puff, update moves the puffs in
 * m_puffs and calls _pop at each interval. A puff that has faded is hidden, not removed, so that
 * _pop can use its sprite again. m_batch is null while nothing plays, and update then does
 * nothing.
 */
#include "map/ChimneyNode.h"

#include "map/EffectTool.h"

void ChimneyNode::_prepare(engine::Sprite* puff) const {
    // One range serves both axes: 5 gives 0 to 4. The test keeps a range of 0 away from the
    // remainder.
    const auto place = [this] { return m_smoke->randomDx > 0 ? rand() % m_smoke->randomDx : 0; };
    puff->setScale(m_smoke->beginScale);
    puff->setOpacity(u8(m_smoke->beginAlpha));
    puff->setPosition(place(), place());
    puff->setVisible(true);
}

void ChimneyNode::_Play(int status, float, bool, float) {
    constexpr int OverTheOthers = INT32_MAX;
    stop();
    m_smoke = nodeInfo ? nodeInfo->kind<SmokeInfo>(status) : nullptr;
    m_batch = m_smoke ? engine::SpriteBatch::create(m_smoke->smokeFileName, 20) : nullptr;
    if (!m_batch) return;
    statusId = status;
    engine::Sprite* first = engine::Sprite::create(m_batch->getTexture());
    _prepare(first);
    // This puff is not in m_puffs, so it keeps its place and opacity until stop().
    addChild(first, OverTheOthers);
    addChild(m_batch);
    m_popTimer = 0;
    scheduleUpdate();
}

// The node lost its updates when it left the scene with its map.
void ChimneyNode::onEnter() {
    INode::onEnter();
    scheduleUpdate();
}

void ChimneyNode::stop() {
    unscheduleUpdate();
    removeAllChildren();
    // The sprites went with the batch, so the pointers to them have to go too.
    m_puffs.clear();
    m_batch = nullptr;
    statusId = -1;
}

void ChimneyNode::_pop() {
    const auto isGone = [](const Puff& puff) { return !puff.sprite->isVisible(); };
    // With leftX -10 and rightX 30, a RandomSide() of -1 gives -10, 0 gives 10 and 1 gives 30.
    const float side = m_smoke->leftX + (m_smoke->rightX - m_smoke->leftX) * (RandomSide() + 1) / 2;
    auto puff = std::ranges::find_if(m_puffs, isGone);
    if (puff == m_puffs.end()) {
        engine::Sprite* sprite = engine::Sprite::create(m_batch->getTexture());
        m_batch->addChild(sprite, -int(m_puffs.size()));
        // The drift is set only here; a sprite that is used again keeps its first one.
        puff = m_puffs.insert(m_puffs.end(), {sprite, side / m_smoke->whiteSmokeDuration});
    }
    _prepare(puff->sprite);
}

void ChimneyNode::update(float dt) {
    if (!m_batch || m_smoke->whiteSmokeDuration <= 0) return;
    const float part = dt / m_smoke->whiteSmokeDuration;
    // From alpha 200 to 0 in 2 seconds, a dt of 0.1 makes part 0.05 and fade -10.
    const float fade = (m_smoke->endAlpha - m_smoke->beginAlpha) * part;
    for (const auto& [sprite, drift] : m_puffs) {
        const float alpha = sprite->getOpacity() + fade;
        sprite->setVisible(sprite->isVisible() && alpha > m_smoke->endAlpha);
        if (!sprite->isVisible()) continue;
        sprite->setOpacity(u8(std::clamp(alpha, 0.f, 255.f)));
        sprite->setScale(sprite->getScale() + (m_smoke->endScale - m_smoke->beginScale) * part);
        sprite->setPosition(sprite->getPosition() + engine::Point(drift * dt, m_smoke->whiteSmokeMoveLen * part));
    }
    m_popTimer += dt;
    if (m_popTimer < m_smoke->popInterval) return;
    m_popTimer = 0;
    for (int i = 0; i < m_smoke->smokeNum; ++i) _pop();
}
