#include "Classes/UI/SeasonTournament/PvpHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"

void PvpHelpFrame::_setText() {
    TextId("Main.T1", Phrase::GoodToKnow);
    ScrollText("Main.T2", GetTextInfo(174057));
}
