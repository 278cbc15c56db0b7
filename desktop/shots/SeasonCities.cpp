/*
 * Poses the season city screens in a phase of the shot's choosing. A player in an alliance is
 * needed first, so the common step joins one and waits for the server's season info. It then
 * changes a copy of that info and hands it back as a new answer, which keeps real values such as
 * the opponent. The screens are opened after this, and the city map also gets a made state for
 * each of its forts.
 */
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/SeasonCities/NGBBattleReportFrame.h"
#include "Classes/UI/SeasonCities/NGBBattlefieldFrame.h"
#include "Classes/UI/SeasonCities/NGBCityDefenseFrame.h"
#include "Classes/UI/SeasonCities/NGBCityMapFrame.h"
#include "Classes/UI/SeasonCities/NGBMainFrame.h"
#include "Classes/UI/SeasonCities/NGBRankMainFrame.h"
#include "Classes/UI/SeasonCities/NGBReportFrame.h"
#include "Classes/UI/SeasonCities/NGBRewardFrame.h"
#include "Classes/UI/SeasonCities/NGBTeamInfoFrame.h"
#include "desktop/studio/Shots.h"

static Player_NGB* season() { return my<Player_NGB>(); }

// Sends the client a phase, whatever the server's phase is.
static void tell(E_NGBPhase phase, int day = 2) {
    shots::joinAlliance();
    // An alliance of 0 means that the season info hasn't arrived yet. Copying it earlier would
    // hand back an empty answer.
    shots::waitFor([] { return season()->GetNGBInfo().alliance > 0; });
    // This is a copy, so fields that aren't set below keep the server's values. The city shot
    // relies on that for the opponent.
    MSG_RESP_NGB_SEASON_INFO info = season()->GetNGBInfo();
    info.phase = phase;
    info.day = u8(day);
    info.won = 1;
    info.untilRefresh = 1000;
    info.secondsLeft = 432;
    info.role = 1;
    season()->Server_RespNGBInfo(&info);
}

template <E_NGBPhase Phase>
static void hub() {
    tell(Phase);
    NGBMainFrame::m_pThis->Show();
    shots::play(0.5f);
    // Told a second time, because in the half second after Show the server's answer can put its
    // own phase back.
    tell(Phase);
    shots::play(1);
}

// Works for a screen that has m_pThis and a Show taking a bool. It opens in the arrangement phase.
template <class Screen>
static void form() {
    tell(NGB_Arrangement);
    Screen::m_pThis->Show(true);
    shots::play(1);
}

static void city(int kind) {
    const auto* forts = StaticDB::GetNGBAMapInfo(kind);
    if (!forts) return;  // content without this city
    tell(NGB_Fight);
    MSG_RESP_NGB_ENTER_CITY city{};
    city.city = u8(kind);
    city.alliance = season()->GetNGBInfo().opponent;
    for (const T_NGBFort& fort : *forts) {
        NGBBuildingInfo state{};
        state.building = u16(fort.FortID);
        // The remainder of the fort id spreads the damage over 0, 2, 4 and 6, so the map shows
        // mixed states. Fort 5 has remainder 1, which gives damage 2 and the mark, and fort 7 gets
        // 6 without a mark.
        state.damage = u16(fort.FortID % 4 * 2);
        state.defender = 9001;
        state.isMarked = fort.FortID % 4 == 1;
        // States are packed from byte 24. The count gives the place and is raised afterwards, so
        // it ends as the number of forts.
        std::memcpy(city.bytes + 24 + sizeof state * city.count++, &state, sizeof state);
    }
    NGBCityMapFrame::m_pThis->Show(kind, false);
    // The frame is opened for the city first, and the forts reach it through this answer.
    season()->Server_RespNGBEnterCity(&city);
}

static const Shot s_shots[] = {
    {"NGBMainFrame", hub<NGB_Fight>},
    {"NGBMainFrame.decided", hub<NGB_Decided>},
    {"NGBBattlefieldFrame",
     [] {
         tell(NGB_Fight);
         NGBBattlefieldFrame::m_pThis->Show();
         shots::play(0.5f);
     }},
    {"NGBCityMapFrame", [] { city(2); }},
    {"NGBCityDefenseFrame", form<NGBCityDefenseFrame>},
    {"NGBRankMainFrame", form<NGBRankMainFrame>},
    {"NGBRewardFrame", form<NGBRewardFrame>},
    {"NGBReportFrame",
     [] {
         tell(NGB_Decided);
         NGBReportFrame::m_pThis->Show(1);
         shots::play(1);
     }},
    {"NGBTeamInfoFrame",
     [] {
         tell(NGB_Fight);
         NGBTeamInfoFrame::m_pThis->Show(GetUserId(), "Wick");
         shots::play(1);
     }},
    {"NGBBattleReportFrame",
     [] {
         MSG_RESP_NGB_ATTACK_BUILDING attack{};
         attack.won = 5;
         attack.damage = 2;
         attack.rewardCount = 1;
         const TypeResInfoBig reward{3, 0, 40};
         // One reward is packed at byte 40, which agrees with the count of 1 above.
         std::memcpy(attack.bytes + 40, &reward, sizeof reward);
         NGBBattleReportFrame::m_pThis->Show(attack);
     }},
};
