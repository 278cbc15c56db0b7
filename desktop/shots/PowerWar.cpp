/*
 * Pictures the power war by feeding the client invented season data. The function open does the
 * common work: it sends a stage, shows the main frame, lets the server's real answer come in, then
 * sends the wanted stage again. The castle's picture builds on the running stage and adds a list
 * of defenders.
 */
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/UI/PowerWar/PW_MainFrame.h"
#include "Classes/UI/PowerWar/PW_RankFrame.h"
#include "Classes/UI/PowerWar/PW_SelFrame.h"
#include "Classes/UI/PowerWar/PW_VsFrame.h"
#include "desktop/studio/Shots.h"

// Sends the client a stage, whatever the server's stage is.
static void tell(E_PowerWarStage stage) {
    // One bit per castle of the second side, lowest first. Bits 4 and 7 are clear, so castles 5
    // and 8 get a 0; the first side gets 1 throughout.
    constexpr int Standing = 0b101101111;
    MSG_RESP_POWERWAR_SEASON_INFO info{};
    info.next = info.end = 1500;
    info.stage = u8(stage);
    info.side = info.lastWinner = 1;
    info.grade = 7;
    std::array<PowerWarSide, 2> sides{};
    for (size_t i = 0; i < sides.size(); ++i) {
        sides[i].side = u8(i + 1);
        sides[i].share = i ? 42 : 58;
        sides[i].score = i ? 2310 : 2875;
        for (size_t castle = 0; castle < sides[i].castles.size(); ++castle)
            sides[i].castles[castle] = {u8(castle + 1), u8(!i || (Standing >> castle & 1))};
    }
    std::memcpy(info.bytes + 48, sides.data(), sizeof sides);
    Player_PowerWar::m_pThis->Server_RespPWInfo(&info);
}

static void open(E_PowerWarStage stage) {
    tell(stage);
    PW_MainFrame::m_pThis->Show();
    shots::play(2);  // until the server has sent its own stage
    tell(stage);
    // The server's stage may have closed the frame in the meantime.
    if (!PW_MainFrame::m_pThis->IsShow()) PW_MainFrame::m_pThis->Show();
    if (stage == PowerWar_Enrolling && !PW_VsFrame::m_pThis->IsShow()) PW_VsFrame::m_pThis->Show();
    shots::play(2);
    // Sent once more, in case another answer came during the play.
    tell(stage);
}

static void openCastle() {
    open(PowerWar_Running);
    MSG_RESP_POWERWAR_ENTER_CASTLE castle{};
    castle.castle = 1;
    castle.all = 17;
    // Ten of the 17 are listed.
    castle.count = 10;
    for (size_t i = 0; i < castle.count; ++i) {
        PowerWarPlayer player{};
        player.user = i64(9001 + i);
        player.head.avatar = u16(11 + 10 * (i % 4));
        // The last one, at i = 9, gets 5200 - 2790 = 2410.
        player.value = i32(5200 - 310 * i);
        std::string("Defender " + std::to_string(i + 1)).copy(player.name.data(), player.name.size() - 1);
        std::memcpy(castle.bytes + 24 + sizeof player * i, &player, sizeof player);
    }
    PW_SelFrame::m_pThis->Show();
    PW_SelFrame::m_pThis->Server_RespPWEnterCastle(castle);
}

static const Shot s_shots[] = {
    {"PW_MainFrame", [] { open(PowerWar_Running); }},
    {"PW_VsFrame",
     [] {
         open(PowerWar_Enrolling);
         shots::play(1.5f);  // until both camps have met
     }},
    {"PW_SelFrame", openCastle},
    {"PW_RankFrame",
     [] {
         open(PowerWar_Running);
         PW_RankFrame::m_pThis->Show(true);
         shots::play(2);
     }},
};
