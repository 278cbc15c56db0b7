#include "Classes/UI/SeasonTournament/PvpHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"

void PvpHelpFrame::_initUI() {
    if (GetControl("Main.Close")) Click("Main.Close", [this] { Close(false); });  // others have the window's own
}

void PvpHelpFrame::_setText() { TextId("Main.T1", Phrase::GoodToKnow); }

// The text begins at its top each time.
void PvpHelpFrame::_initData() { ScrollText("Main.T2", GetTextInfo(174057)); }
