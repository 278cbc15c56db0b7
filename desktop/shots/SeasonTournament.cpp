// Season Battles, with the server's data.
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/SeasonTournament/PvpGroupViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"
#include "Classes/UI/SeasonTournament/PvpHistoryFrame.h"
#include "Classes/UI/SeasonTournament/PvpMainFrame.h"
#include "Classes/UI/SeasonTournament/PvpPrivilegeFrame.h"
#include "Classes/UI/SeasonTournament/PvpQuizFrame.h"
#include "Classes/UI/SeasonTournament/PvpQuizGiftBagFrame.h"
#include "Classes/UI/SeasonTournament/PvpRankFrame.h"
#include "Classes/UI/SeasonTournament/PvpReportViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpRomViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpSeasonFrame.h"
#include "Classes/UI/SeasonTournament/PvpTeamViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpVsFrame.h"
#include "desktop/studio/Shots.h"

// Returns a reference, so a wait that calls it again and again sees the new info once the answer
// is in.
static const MSG_RESP_PVP_SEASON_INFO& info() { return Player_Season::m_pThis->GetInfo(); }

static void hub() {
    RequestPvpSeasonInfo(0);
    // A stage of 0 means that no season info has come. The main frame is opened only after that.
    shots::waitFor([] { return info().stage; });
    PvpMainFrame::m_pThis->Show();
    // Shown gives the frame only if it is really open, so a hub that failed to open doesn't go on
    // as a picture.
    shots::need(PvpMainFrame::m_pThis.Shown());
    shots::play(1.5f);
}

// A made player whose power grows with the position: 12700 at position 1 and 23200 at 16.
static MsgPVPPlayer player(const char* name, u8 position) {
    MsgPVPPlayer one{};
    one.power = 12000u + 700u * position;
    one.position = position;
    one.isKnown = 1;
    one.head = {11, 0};
    // The copy writes no closing zero. It stops one short of the field, and since the struct
    // starts out zeroed, the last byte ends even the longest name.
    std::string(name).copy(one.name, sizeof one.name - 1);
    return one;
}

// A group after its last match: the left player always wins.
static MSG_RESP_PVP_GROUP_INFO bracket() {
    MSG_RESP_PVP_GROUP_INFO all{};
    constexpr const char* Names[] = {"Wick", "Bramble", "Tallow", "Moth", "Cinder", "Fern", "Pebble", "Otter"};
    // Eight names serve sixteen positions, so each comes twice: Wick stands at 1 and at 9.
    for (u8 i = 0; i < 16; ++i) all.players[i] = player(Names[i % 8], u8(i + 1));
    for (u8 i = 0; i < 15; ++i) {
        // The fifteen matches lie in rounds of 8, 4, 2 and 1. The step is how many positions one
        // match covers in its round, and first is the index where that round begins.
        const u8 step = i < 8 ? 2 : i < 12 ? 4 : i < 14 ? 8 : 16, first = i < 8 ? 0 : i < 12 ? 8 : i < 14 ? 12 : 14;
        // Match 9 is the second of its round, with step 4 and first 8: the winner is 1 * 4 + 1 = 5
        // and the loser 5 + 2 = 7. Both won in the round before. The final, match 14, has step 16
        // and sets 1 against 9.
        const u8 winner = u8((i - first) * step + 1), loser = u8(winner + step / 2);
        all.matches[i] = {{1, 2, 0}, {winner, winner, 0}, winner, loser, winner, winner, 0};
    }
    return all;
}

static const Shot s_shots[] = {
    {"BattleEntraceFrame.duels",
     [] {
         BattleEntraceFrame::m_pThis->Show(EntraceTab_Duels, false);
         shots::play(1.5f);
     }},
    {"PvpMainFrame", hub},
    {"PvpMainFrame.phases",
     [] {
         hub();
         PvpMainFrame::m_pThis->ShowSession(1);
         shots::play(1.5f);
     }},
    {"PvpHeroTeamFrame",
     [] {
         hub();
         PvpHeroTeamFrame::m_pThis->Show(1);
         shots::play(1);
     }},
    {"PvpGroupViewFrame",
     [] {
         hub();
         // The main screen is opened first here, as in the other shots that call hub, so the
         // season info is already in.
         PvpGroupViewFrame::m_pThis->Show({}, {1, 5, 1, 0, 44}, 2);
         shots::play(1);
     }},
    {"PvpRomViewFrame",
     [] {
         hub();
         PvpRomViewFrame::m_pThis->Show([](int) {});
         shots::play(1);
     }},
    {"PvpSeasonFrame",
     [] {
         hub();
         PvpSeasonFrame::m_pThis->Show(1);
         MSG_RESP_PVP_GROUP_INFO all = bracket();
         // Session and division are taken from the main frame and the group is the one passed to
         // Show, so that the made bracket belongs to the group on screen.
         all.session = u8(PvpMainFrame::m_pThis->GetShownSession());
         all.division = u8(PvpMainFrame::m_pThis->GetDivision());
         all.group = 1;
         PvpSeasonFrame::m_pThis->Reflash(all);
         shots::play(1);
     }},
    {"PvpReportViewFrame",
     [] {
         // Both players and the match are passed in directly, so this shot needs no hub.
         PvpReportViewFrame::m_pThis->Show(player("Wick", 1), player("Moth", 2), {{1, 2, 3}, {1, 2, 1}, 1, 2, 1, 1, 0});
         shots::play(1);
     }},
    {"PvpTeamViewFrame",
     [] {
         MSG_REQUEST_PVP_PLAYER_LINE_UP request{};
         const MsgPVPPlayer wick = player("Wick", 1);
         request.user = 9030;
         PvpTeamViewFrame::m_pThis->Show(request, &wick);
         shots::play(1);
     }},
    {"PvpQuizFrame",
     [] {
         hub();
         PvpQuizFrame::m_pThis->Show(1);
         MSG_RESP_PVP_GUESS_INFO all{};
         // Takes just the sixteen players from the bracket, as the quiz has no use for the matches
         // here.
         all.players = bracket().players;
         all.division = 1;
         all.position = 3;
         all.pool = 12480;
         all.bets = 312;
         PvpQuizFrame::m_pThis->RefreshGroupInfo(all);
         shots::play(1);
     }},
    {"PvpPrivilegeFrame",
     [] {
         PvpPrivilegeFrame::m_pThis->Show(true);
         shots::play(1.5f);
     }},
    {"PvpRankFrame",
     [] {
         PvpRankFrame::m_pThis->Show(true);
         shots::play(1.5f);
     }},
    {"PvpVsFrame",
     [] {
         hub();
         // The frame opens before the made rival is handed to Player_Season, so that this answer
         // is the one it ends up showing.
         PvpVsFrame::m_pThis->Show();
         MSG_RESP_PVP_PRELIM_RIVAL rival{};
         rival.user = 9030;
         rival.rival = player("Wick of Mill", 0);
         rival.won = {1, 0, 1};
         rival.battlesLeft = 3;
         rival.refreshesLeft = 4;
         rival.points = 68;
         Player_Season::m_pThis->Server_RespPvpPrelimRival(&rival);
         shots::play(1.5f);
     }},
    {"PvpHistoryFrame",
     [] {
         PvpHistoryFrame::m_pThis->Show();
         // The server's own answer is heard first, so that it can't come in later and replace the
         // made history.
         shots::hearAnswers();
         MsgInfoFrame::m_pThis->ShowMsg("");  // nothing is written yet
         const auto& sessions = StaticDB::GetPvpKing().sessions;
         // Without sessions there is no last one to read, since back() needs a list that isn't
         // empty. The shot then ends with the frame as it stands.
         if (sessions.empty()) return;
         MSG_RESP_PVP_SEASON_HONOR all{};
         all.groups = all.isFirst = all.count = all.season = 1;
         all.session = u8(sessions.back().PlayID);
         MSG_RESP_PVP_SEASON_HONOR::Group group{};
         group.number = 1;
         // The loop goes by reference, so the name and head are written into the group itself.
         // Every place gets the same player.
         for (MSG_PVP_HONOR& one : group.best) {
             std::string("Fern of Ford").copy(one.name, sizeof one.name - 1);
             one.head = {11, 0};
         }
         // The group is copied as it is now, so it has to be filled before this line. One group at
         // byte 32 agrees with the count of 1.
         std::memcpy(all.bytes + 32, &group, sizeof group);
         PvpHistoryFrame::m_pThis->Server_RespPvpSeasonHonorInfo(all);
         shots::play(1);
     }},
    {"PvpQuizGiftBagFrame",
     [] {
         PvpQuizGiftBagFrame::m_pThis->Show(3);
         shots::play(1);
     }},
};
