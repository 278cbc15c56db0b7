#include "Classes/UI/Common/FormBase2.h"

// A window that is closing goes on with that; any other is only hidden.
bool FormBase2::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    return m_closing ? FormBase::FallToBottom(above, pushed) : _hideBelow(above, pushed);
}
bool FormBase2::RiseToTop(BaseFrame* above, BaseFrame* popped) { return _showAgain(above, popped, false); }
