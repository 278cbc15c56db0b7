#include "Classes/UI/CardBattle/UnearthlyHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"

void UnearthlyHelpFrame::_initUI() {
    Click("Main.Close", [this] { Close(false); });
}

void UnearthlyHelpFrame::_initData() {
    constexpr int Rules = 165007;
    ScrollText("Main.T2", GetTextInfo(Rules));
}
