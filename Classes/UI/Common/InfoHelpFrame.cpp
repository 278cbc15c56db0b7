/*
 * Opens a help window whose title and text depend on the help type, and brings the caller back
 * when it closes. Show stores caller and type before it opens the window, since _initData picks
 * the texts by m_type.
 */
#include "Classes/UI/Common/InfoHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"

namespace {

struct Texts {
    int title, content;
};
constexpr Texts ByType[] = {
    {113047, 34761}, {34598, 122009},  {34598, 34951}, {34598, 0},      {125627, 125622}, {34598, 125658},
    {1706, 115114},  {1706, 36555},    {1706, 113105}, {34598, 129002}, {1706, 115111},   {34598, 133002},
    {1706, 133161},  {113047, 125717}, {1706, 39012},  {34598, 140004}, {34598, 1521},    {34598, 125791},
    {1706, 160403},  {1706, 60608},    {1706, 117800},
};
constexpr Texts Unknown = {34598, 0};

}  // namespace

void InfoHelpFrame::Show(FormBase* caller, T_InfoHelpType type) {
    m_caller = caller;
    m_type = type;
    Show(true);
}

void InfoHelpFrame::_initData() {
    // With 21 entries, -1 and 21 both fall back to Unknown: title 34598 and an empty text.
    const bool isKnown = m_type >= 0 && size_t(m_type) < std::size(ByType);
    const Texts texts = isKnown ? ByType[m_type] : Unknown;
    TextId("TitleLabel", texts.title);
    int content = texts.content;
    // The festival's entry holds 0, as its text is asked for at each opening.
    if (m_type == Help_Festival) content = FestivalFrame::m_pThis->GetHelpTextId();
    ScrollText("InfoCanvas.LabelContent", content ? GetTextInfo(content) : "");
}

// m_caller is emptied first, so a later opening without a caller can't bring back an old screen.
void InfoHelpFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    FormBase* caller = std::exchange(m_caller, nullptr);
    Close(!caller);
    if (caller) caller->ShowFrame();
}
