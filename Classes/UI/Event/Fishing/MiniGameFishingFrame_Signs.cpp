/*
 * Shows the player how the dive stands: the gauge with its depth, tips for rare fish out of view,
 * the darkness around the hook and beams of light in the background. The methods read the
 * positions of the world, the hook and the background and the sign of m_speed, and steer nothing
 * themselves. Darkness and light depend on each other, as no new beam starts while m_dark is
 * visible.
 */
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

// ---- the depth

void MiniGameFishingFrame::_refreshProgress() {
    auto* gauge = Get<D_ProgressEx>("CanvasUI.CanvasProgress.Progress");
    D_Control* marker = Get("CanvasUI.CanvasProgress.Canvas");
    // The hook brakes beyond m_deepest, so the depth is capped for the gauge. m_deepest must be
    // above 0, as the marker's place is divided by it.
    const float most = float(m_deepest), depth = std::min(-m_world->getPositionX(), most);
    const float metre = m_pixels * 100;
    // Metres are cut on the way but rounded at the bottom, where whole pixels may have lost a
    // little: 666 pixels at 33.333 a metre are 19.98, shown as 20.
    const int metres = depth + 0.5f < most ? int(depth / metre) : int(most / metre + 0.5f);
    gauge->SetContentValue(int(depth));
    marker->setPositionX(depth / most * float(gauge->_width()));
    // m_metres starts at -1, so the first call writes the label even at depth 0.
    if (std::exchange(m_metres, metres) == metres) return;
    Text("CanvasUI.CanvasProgress.Canvas.Label", "%dm", metres);
    m_best = std::max(m_best, metres);
}

// ---- the tip for a rare fish beyond the edge ahead

void MiniGameFishingFrame::_updateTips() {
    m_tip->setVisible(false);
    m_tipGo->setVisible(false);
    if (!m_start.hasTips || !m_speed) return;
    const bool isDown = m_speed < 0;
    // The edge ahead in the world's coordinates. With a view of 1200 and the world at -2000 it is
    // 3200 on the way down, so at 100 pixels a metre a fish at 3700 is 5 metres away.
    const float edge = (isDown ? float(m_front->_width()) : 0) - m_world->getPositionX(), metre = m_pixels * 100;
    const int edgeRow = (int(edge) - m_surface) / m_interval;
    const Swimmer* nearest = nullptr;
    float way = 0;
    for (const auto& [row, fish] : m_fishes) {
        // This limit is separate from RareStars, which decides which fish shine.
        if (fish.element->Star < m_rareStars) continue;
        const float place = fish.canvas->getPositionX() + float(fish.canvas->_width()) / 2;
        const float metres = (isDown ? place - edge : edge - place) / metre;
        const bool isPassed = isDown ? row <= edgeRow && metres < 1 : row > edgeRow;
        if (isPassed || (nearest && metres >= way)) continue;
        nearest = &fish;
        way = metres;
    }
    // A nearest fish less than a metre beyond the edge shows no tip, even if another one follows
    // farther on.
    if (nearest && way >= 1) _showTip(isDown ? *m_tipGo : *m_tip, way, *nearest);
}

void MiniGameFishingFrame::_showTip(D_Canvas& tip, float metres, const Swimmer& fish) {
    tip.setVisible(true);
    tip.setPositionY(fish.height);
    tip.Image("ImageBg", "ui/res/fishing/box%d.png", fish.element->Star);
    tip.Text("Label", "%dm", int(metres));
}

// ---- between two depths it is dark around the hook

void MiniGameFishingFrame::_updateCanvasDark() {
    // Walks through the states of E_Dark in order. Going down, it darkens past LightStart and
    // clears past LightEnd; going up, the reverse. A fading darkness counts as visible until
    // hide() runs, so the next fall waits for the end of a lift.
    constexpr float Seconds = 1;
    if (m_start.hasLight) return;
    const float depth = m_hook->getPositionX() - m_world->getPositionX();
    const float start = float(_convertCM2PX(m_sea->LightStart)), end = float(_convertCM2PX(m_sea->LightEnd));
    const auto fall = [&](E_Dark next) {
        m_darkness = next;
        m_dark->stopAllActions();
        m_dark->setVisible(true);
        m_dark->setOpacity(0);
        m_dark->runAction(act::fadeIn(Seconds));
    };
    const auto lift = [&](E_Dark next) {
        m_darkness = next;
        m_dark->stopAllActions();
        m_dark->runAction(act::sequence({act::fadeOut(Seconds), act::hide()}));
    };
    const bool isDark = m_dark->isVisible();
    if (m_darkness == Dark_Before && !isDark && depth > start)
        fall(Dark_Down);
    else if (m_darkness == Dark_Down && isDark && depth > end)
        lift(Dark_Below);
    else if (m_darkness == Dark_Below && !isDark && depth < end)
        fall(Dark_Up);
    else if (m_darkness == Dark_Up && isDark && depth < start)
        lift(Dark_After);
    const Rect hook = _hookRect();
    m_dark->setPosition(hook.midX() - float(m_dark->_width()) / 2, hook.midY() - float(m_dark->_height()) / 2);
}

// ---- now and then a beam of light falls into the background

void MiniGameFishingFrame::_playLightEffect() {
    const int width = m_front->_width();
    // Draws a distance from least to 3 widths of the view.
    const auto far = [=](int least) { return float(randomBetweenInt(3 * width, least * width)); };
    if (m_dark->isVisible()) return;
    const float edge = -m_background->getPositionX();
    if (!m_nextLight) m_nextLight = far(2);
    if (!m_speed) {
        // The next beam lay ahead on the way down. For the way back it must lie on the other side.
        m_nextLight = edge - far(1);
        return;
    }
    const bool isDown = m_speed < 0;
    const float place = isDown ? float(width) + edge + m_backgroundRatio * GetFixedSize(300)
                               : edge - m_backgroundRatio * GetFixedSize(100);
    if (isDown ? *m_nextLight >= place : *m_nextLight <= place) return;
    m_nextLight = isDown ? place + far(1) : place - far(2);
    // A slower background keeps the beam longer: a ratio of 0.5 gives 6 seconds. The lower limit
    // of 0.1 caps it at 30 and avoids a division by 0.
    const float seconds = 3 / std::max(m_backgroundRatio, 0.1f);
    m_light->stopAllActions();
    m_light->setPositionX(place);
    m_light->setScale(1);
    m_light->setOpacity(255);
    m_light->setVisible(true);
    m_light->runAction(act::sequence({act::together({act::scaleTo(seconds, 3), act::fadeOut(seconds)}), act::hide()}));
}
