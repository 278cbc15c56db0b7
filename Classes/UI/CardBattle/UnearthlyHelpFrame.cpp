/*
 * Fills the rules window with a title, two labels and a scrolling text, all taken from fixed text
 * IDs; it keeps no state.
 */
#include "Classes/UI/CardBattle/UnearthlyHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"

void UnearthlyHelpFrame::_initUI() {
    Click("Main.Close", [this] { Close(false); });
}

void UnearthlyHelpFrame::_setText() {
    TextId("Main.T1", Phrase::GoodToKnow);
    TextId("Main.D.L1", 165027);
    TextId("Main.D.L2", 165026);
}

void UnearthlyHelpFrame::_initData() {
    constexpr int Rules = 165007;
    ScrollText("Main.T2", GetTextInfo(Rules));
}
