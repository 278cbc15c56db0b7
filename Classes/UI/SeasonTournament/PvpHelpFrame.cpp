#include "Classes/UI/SeasonTournament/PvpHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"

void PvpHelpFrame::_setText() {
    TextId("Main.T1", 113047);
    ScrollText("Main.T2", GetTextInfo(174057));
}
