/*
 * Fits a message label to its dialog: with a check box below it sits higher and is less tall, and
 * a visible text is laid out again for the new size.
 */
#include "Classes/UI/Common/PlaceMessage.h"

#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

void PlaceMessage(D_Label* message, bool aboveCheck) {
    if (!message) return;
    const float scale = D_UI::m_pThis->GetFixedScale(), width = float(message->_width());
    message->setPositionY((aboveCheck ? 175 : 102) * scale);
    message->setContentSize({width, (aboveCheck ? 205 : 275) * scale});
    if (message->isVisible()) message->ReflashFont();
}
