/*
 * Stores the ids of a title and a text, then opens the window, where _initData shows both.
 */
#include "Classes/UI/Towers/TowerDefenseTipFrame.h"

#include "Classes/DBC/GetTextInfo.h"

void TowerDefenseTipFrame::Show(int title, int text) {
    if (IsShow()) return;
    m_title = title;
    m_text = text;
    Show(true);
}

void TowerDefenseTipFrame::_initData() {
    TextId("#LabelName", m_title);
    ScrollText("#LabelTip", GetTextInfo(m_text));
}
