/*
 * Passes both stack moves on to BaseFrame's own helpers and returns their answer.
 */
#include "Classes/UI/Common/BaseFrame2.h"

bool BaseFrame2::FallToBottom(BaseFrame* above, BaseFrame* pushed) { return _hideBelow(above, pushed); }
bool BaseFrame2::RiseToTop(BaseFrame* above, BaseFrame* popped) { return _showAgain(above, popped, true); }
