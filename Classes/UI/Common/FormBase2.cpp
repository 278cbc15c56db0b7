#include "Classes/UI/Common/FormBase2.h"

bool FormBase2::FallToBottom(BaseFrame* above, BaseFrame* pushed) { return _hideBelow(above, pushed); }
bool FormBase2::RiseToTop(BaseFrame* above, BaseFrame* popped) { return _showAgain(above, popped, false); }
