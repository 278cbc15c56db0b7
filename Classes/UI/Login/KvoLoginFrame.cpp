/*
 * Notes the time at each opening, so that IsTimeToClose holds only after two seconds on screen.
 */
#include "Classes/UI/Login/KvoLoginFrame.h"

void KvoLoginFrame::Show() {
    m_shownAt = engine::Director::instance()->now();
    BaseFrame::Show();
}

bool KvoLoginFrame::IsTimeToClose() const {
    constexpr double Least = 2000;  // milliseconds
    return IsShow() && engine::Director::instance()->now() - m_shownAt >= Least;
}
