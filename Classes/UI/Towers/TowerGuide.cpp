/*
 * Shows guide steps that appear once, and keeps in the local user data which ones are done. A step
 * is a pointer to a member of the saved record, so the same code reads and writes any of them.
 */
#include "Classes/UI/Towers/TowerGuide.h"

#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Guide/GuideHand.h"
#include "localdata/UserLocalData.h"
#include "map/INode.h"
#include "uitoolkit/D_Label.h"

bool TowerGuide::IsDone(Step step) { return UserLocalData::s_pInstance->GetNewTDGuide().*step; }

void TowerGuide::SetDone(Step step) {
    if (IsDone(step)) return;
    UserLocalData::s_pInstance->GetNewTDGuide().*step = 1;
    UserLocalData::s_pInstance->bChanged[ULD_NEW_TD_GUIDE] = true;
    UserLocalData::s_pInstance->FlushData(ULD_NEW_TD_GUIDE);
}

void TowerGuide::Point(BaseFrame& screen, D_Control* button, int text, Step step) {
    constexpr float Margins = 120;
    if (m_screen || !button || IsDone(step)) return;
    // Recorded when it appears, not when it closes, so an interrupted step doesn't return. A step
    // asked for while another is shown isn't recorded and can still come later.
    SetDone(step);
    m_screen = &screen;
    screen.Visible("#GuideCanvas");
    screen.TextId("#GuideCanvas.LabelGuide", text);
    if (D_Control* bubble = screen.Get("#GuideCanvas.ImgGuide")) {
        // Measured after the text is set: a text 80 high gives a bubble of 200.
        const float height = screen.Get<D_Label>("#GuideCanvas.LabelGuide")->getFontContentSize().height;
        bubble->setContentSize({bubble->getContentSize().width, height + Margins});
    }
    const engine::Point middle(float(button->_width() / 2), float(button->_height() / 2));
    m_hand = GuideHand(button->toWorld(middle)).Show(*button, middle);
}

void TowerGuide::Close() {
    if (!m_screen) return;
    if (m_hand) m_hand->removeFromParent();
    m_hand = nullptr;
    std::exchange(m_screen, nullptr)->Visible("#GuideCanvas", false);
}
