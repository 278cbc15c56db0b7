/*
 * Shows a picture through a ProgressTimer child that SetImage creates and ClearImage removes.
 * Without a picture the percentage reads 0, and calls that set or animate it do nothing. ShowCD
 * and RunCDTime turn the timer's reverse mode on and SetProgressValue turns it off; the two that
 * animate stop the running action first.
 */
#include "uitoolkit/D_TimerImage.h"

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "uitoolkit/Picture.h"

using namespace engine;

D_TimerImage::D_TimerImage(int width, int height, int timerType)
    : D_Control(Kind_TimerImage, width, height), m_timerType(timerType) {
    Node::setCascadeOpacity(true);
}

D_Control* D_TimerImage::Clone() {
    auto* copy = autorelease(new D_TimerImage(_width(), _height(), m_timerType));
    if (m_type != Img_None) copy->SetImage(m_type, m_name);
    // Comes after SetImage, as without a timer the value would be lost.
    copy->setPercentage(getPercentage());
    copy->AttributeClone(this);
    return copy;
}

void D_TimerImage::SetImage(D_CtrlImgType type, const std::string& name) {
    // An empty name keeps the present picture; ClearImage is the way to remove it.
    if (name.empty()) return;
    ClearImage();
    m_type = type;
    m_name = name;
    m_timer = ProgressTimer::create(Sprite::create(FindPicture(type, m_name, this)));
    m_timer->setAnchor({});
    // A picture without width or height isn't scaled, which avoids a division by zero.
    if (const Size picture = m_timer->getContentSize(); picture.width && picture.height) {
        m_timer->setScaleX(_width() / picture.width);
        m_timer->setScaleY(_height() / picture.height);
    }
    addChild(m_timer);
}

void D_TimerImage::ClearImage() {
    removeChild(std::exchange(m_timer, nullptr));
    m_type = Img_None;
}

void D_TimerImage::setPercentage(float percent) {
    if (m_timer) m_timer->setPercentage(percent);
}

float D_TimerImage::getPercentage() const { return m_timer ? m_timer->getPercentage() : 0; }

void D_TimerImage::ShowCD(float percent) {
    if (m_timer) m_timer->setReverse(true);
    setPercentage(percent);
}

void D_TimerImage::RunCDTime(float seconds, D_Handler done) {
    if (!m_timer) return;
    m_timer->setReverse(true);
    m_timer->stopAllActions();
    m_timer->runAction(act::sequence({act::progressFromTo(seconds, 100, 0), act::call([this, done] {
                                          if (done) done(this);
                                      })}));
}

// Each full turn ends at 100, and the next turn starts at 0.
void D_TimerImage::SetProgressValue(int percent, float seconds) {
    if (!m_timer) return;
    m_timer->setReverse(false);
    m_timer->stopAllActions();
    const float way = percent - getPercentage();
    if (seconds <= 0 || way == 0) return setPercentage(percent);
    if (percent < 100) {
        m_timer->runAction(act::progressTo(seconds, percent));
        return;
    }
    // From 50 to 250 in 4 s the way is 200, so a point takes 0.02 s: 1 s to reach 100, 2 s for a
    // full turn and 1 s for the last 50.
    const float perPoint = seconds / way;
    std::vector<IntervalAction*> turns = {act::progressTo((100 - getPercentage()) * perPoint, 100)};
    int rest = percent - 100;
    for (; rest >= 100; rest -= 100) turns.push_back(act::progressTo(100 * perPoint, 100));
    if (rest) turns.push_back(act::progressTo(rest * perPoint, rest));
    m_timer->runAction(act::sequence(turns));
}
