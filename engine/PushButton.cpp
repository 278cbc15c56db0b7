#include "engine/PushButton.h"

#include "engine/Log.h"

namespace engine {

PushButton* PushButton::create(const std::string&, float) { return autorelease(new PushButton); }
void PushButton::setBackground(NineSlice*, int) { Unbuilt("PushButton::setBackground"); }
void PushButton::setTitle(const std::string&, int) { Unbuilt("PushButton::setTitle"); }
void PushButton::setTitleColor(Color, int) { Unbuilt("PushButton::setTitleColor"); }
void PushButton::setTitleSize(float, int) { Unbuilt("PushButton::setTitleSize"); }
std::string PushButton::getTitle() const { return Unbuilt("PushButton::getTitle"); }
void PushButton::setPreferredSize(Size) { Unbuilt("PushButton::setPreferredSize"); }
void PushButton::setEnabled(bool) { Unbuilt("PushButton::setEnabled"); }
void PushButton::registerWithTouchDispatcher() { Unbuilt("PushButton::registerWithTouchDispatcher"); }
bool PushButton::onTouchBegan(Touch*) { return Unbuilt("PushButton::onTouchBegan"); }
void PushButton::onTouchMoved(Touch*) { Unbuilt("PushButton::onTouchMoved"); }
void PushButton::onTouchEnded(Touch*) { Unbuilt("PushButton::onTouchEnded"); }
void PushButton::onTouchCancelled(Touch*) { Unbuilt("PushButton::onTouchCancelled"); }
void PushButton::show() { Unbuilt("PushButton::show"); }
PushButton::State PushButton::state() const { return Normal; }

}  // namespace engine
