#include "Classes/UI/Common/TimeLabel.h"

#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "engine/Node.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr int Ticking = 0x71C4;  // the clock's tag

static void showTime(D_Label* label, i64 end) { label->SetText(FormatTimeWith2Unit(u32(TimeLeft(end)), false)); }

// As a node on the label the clock is right in the moment when a hidden window comes back, not a second later.
class LabelClock : public Node {
  public:
    LabelClock(D_Label* label, i64 end, std::function<void()> over)
        : m_label(label), m_end(end), m_over(std::move(over)) {}
    void onEnter() override {
        Node::onEnter();
        showTime(m_label, m_end);
        schedule({this, &LabelClock::_tick}, 1);
    }

  private:
    void _tick(float) {
        showTime(m_label, m_end);
        if (TimeLeft(m_end)) return;
        removeFromParent();
        if (m_over) m_over();
    }

    D_Label* m_label;
    i64 m_end;
    std::function<void()> m_over;
};

void ShowTimeLeft(D_Label* label, i64 end, std::function<void()> over) {
    if (!label) return;
    StopTimeLeft(label);
    showTime(label, end);
    if (TimeLeft(end)) label->addChild(autorelease(new LabelClock(label, end, std::move(over))), 0, Ticking);
}

void StopTimeLeft(D_Label* label) { label->removeChildByTag(Ticking); }
