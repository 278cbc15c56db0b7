#include "Classes/UI/Common/FormBase2.h"

// One that shrinks is on its way out.
bool FormBase2::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    return m_closing ? FormBase::FallToBottom(above, pushed) : _hideBelow(above, pushed);
}
bool FormBase2::RiseToTop(BaseFrame* above, BaseFrame* popped) { return _showAgain(above, popped, false); }
