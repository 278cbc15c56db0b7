/*
 * Fills a form with the two sides of a match and a row for each of its battle reports. Show opens
 * the form first, then writes both panels and the rows. A row's button keeps its own report id, so
 * a click needs nothing from the match any more.
 */
#include "Classes/UI/SeasonTournament/PvpReportViewFrame.h"

#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"

void PvpReportViewFrame::_setText() { TextId("Main.T", 1512); }

void PvpReportViewFrame::Show(const MsgPVPPlayer& first, const MsgPVPPlayer& second, const MsgPVPReport& match) {
    constexpr int Battle = 174075;
    Show(true);
    for (const auto& [panel, player] : {std::pair("#A1", &first), {"#A2", &second}}) {
        SeasonScreen::ShowPlayer(*Get<D_Canvas>(panel), "Img", "L_1", player);
        Get<D_Canvas>(panel)->Text("L_2", "%d", int(player->power));
    }
    for (size_t i = 0; i < match.reports.size(); ++i) {
        const int report = int(match.reports[i]);
        // The first side opens battle one and the second side battle two; only the third depends
        // on match.opener. With opener equal to sideA, the first side's pictures run r_1, r_2,
        // r_1.
        const bool firstWon = match.winners[i] == match.sideA,
                   firstOpens = !i || (i == 2 && match.opener == match.sideA);
        const std::string path = FormatText("Main.D%d", {int(i + 1)});
        Visible(path, report);  // there is no third battle if a side has won the first two
        auto* row = Get<D_Canvas>(path);
        row->TextId("Btn.Label", Battle, int(i + 1));
        row->Click("Btn", [report] { Player_Season::m_pThis->DoRequestPvpBattleReport(report); });
        row->Image("Img1", firstWon ? "ui/res/pvp/r_win.png" : "ui/res/pvp/r_lost.png");
        row->Image("Img2", firstWon ? "ui/res/pvp/r_lost.png" : "ui/res/pvp/r_win.png");
        row->Image("AImg1", firstOpens ? "ui/res/pvp/r_1.png" : "ui/res/pvp/r_2.png");
        row->Image("AImg2", firstOpens ? "ui/res/pvp/r_2.png" : "ui/res/pvp/r_1.png");
    }
}
