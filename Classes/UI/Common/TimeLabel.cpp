#include "Classes/UI/Common/TimeLabel.h"

#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr int Ticking = 0x71C4;  // the action's tag

void ShowTimeLeft(D_Label* label, i64 end, std::function<void()> over) {
    if (!label) return;
    StopTimeLeft(label);
    label->SetText(FormatTimeWith2Unit(u32(TimeLeft(end)), false));
    if (!TimeLeft(end)) return;
    Action* next = act::sequence({act::delay(1), act::call([=] {
                                      ShowTimeLeft(label, end, over);
                                      if (over && !TimeLeft(end)) over();
                                  })});
    next->setTag(Ticking);
    label->runAction(next);
}

void ShowPlayTimeLeft(D_Label* label, i64 end, std::function<void()> over) {
    ShowTimeLeft(label, PlayUntil(end), [=] { TimeLeft(end) ? ShowPlayTimeLeft(label, end, over) : over(); });
}

void StopTimeLeft(D_Label* label) { label->stopActionByTag(Ticking); }
