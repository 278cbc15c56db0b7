/*
 * Stages pictures of the holy fire event in whichever stage a picture needs. tell gives the client
 * an invented state, and hub wraps it with joining an alliance, opening the main window and
 * choosing a tab. Because the real server also answers, the invented state is sent again after its
 * answers have been heard. The plunder pictures add a list of rival alliances on top, and the
 * battle windows at the end are shown without any of this.
 */
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "Classes/UI/HolyFire/HolyFireBattleReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireNewFormationForm.h"
#include "Classes/UI/HolyFire/HolyFireNewHelpFightFrame.h"
#include "Classes/UI/HolyFire/HolyFireRankFrame.h"
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireThirdAtkOptFrame.h"
#include "Classes/UI/HolyFire/HolyFireThirdBuffFrame.h"
#include "desktop/studio/Shots.h"

static Player_HolyFire* fire() { return Player_HolyFire::m_pThis; }

// Sends the client a stage, whatever the server's stage is.
static void tell(E_HolyFireStage stage, u8 difficulty = 255) {
    MSG_RESP_FLAME_INFO_NEW info{};
    info.stage = stage;
    // The default of 255 stands for no difficulty chosen, and hub reads it that way when it picks
    // the tab.
    info.difficulty = difficulty;
    info.openDifficulties = 2;
    info.takesPart = 1;
    info.kind = Flame_Silent;
    info.seconds = 1234;
    info.attacks = 6;
    info.fires = 84;
    info.flames = 1310;
    info.level = 4;
    fire()->Server_RespFlameInfoNew(&info);
}

static void takePart() {
    shots::joinAlliance();
    shots::play(1);
}

template <E_HolyFireStage Stage, u8 Difficulty = 255>
static void hub() {
    // The alliance comes first, before the client is told that it takes part in the event.
    takePart();
    tell(Stage, Difficulty);
    HolyFireFrame::m_pThis->Show(false);
    shots::hearAnswers();  // the window has asked for the real stage
    tell(Stage, Difficulty);
    // Without a difficulty the stage's number serves as the number of its tab, so the two
    // enumerations must stay in step. With one, as in hub<HolyFire_Climb, 1>, the map is shown
    // instead.
    HolyFireFrame::m_pThis->SetTab(Difficulty == 255 ? E_HolyFireFrameTab(Stage) : HolyFireTab_Map);
}

static void alliances() {
    takePart();
    MSG_RESP_FLAME_GUILD_INFO targets{};
    // One message carries the whole list, so it is marked as both the first and the last part.
    targets.isFirst = targets.isLast = 1;
    targets.count = 5;
    for (int i = 0; i < targets.count; ++i) {
        MsgFlameGuildInfo alliance{};
        alliance.alliance = i + 3;
        // The flames fall from 2100 by 330 a step, down to 780 for the fifth alliance.
        alliance.flames = u32(2100 - 330 * i);
        alliance.banner = i + 1;
        std::string("Alliance " + std::to_string(i + 1)).copy(alliance.name.data(), 31);
        // The records lie one behind the other from byte 16, so the third starts at 16 plus twice
        // the size of a record.
        std::memcpy(targets.bytes + 16 + sizeof alliance * size_t(i), &alliance, sizeof alliance);
    }
    fire()->Server_RespFlameGuildInfo(&targets);
    hub<HolyFire_Plunder>();
}

static void cities() {
    alliances();
    HolyFireFrame::m_pThis->Close(false);
    // front on an empty list would be undefined, so the shot gives up here when no target was
    // taken in.
    if (fire()->GetTargets().empty()) throw shots::Nothing();
    HolyFireThirdAtkOptFrame::m_pThis->Show(fire()->GetTargets().front());
    shots::play(2);
    // Restores the plunder stage after the window has had time to run, in case a real answer
    // replaced it.
    tell(HolyFire_Plunder);
}

template <class Form>
static void form() {
    // These windows open above the map, so the main window is put there first.
    hub<HolyFire_Climb, 1>();
    Form::m_pThis->Show(true);
    shots::play(1);
}

static void end(u8 result) {
    MSG_RESP_FINISHBATTLE message{};
    message.result = result;
    message.money = 14;
    message.rewardCount = 2;
    const std::array<TypeResInfoBig, 2> rewards{{{1, 0, 800}, {5, 21, 2}}};
    // The two rewards start at byte 600, and rewardCount must agree with their number.
    std::memcpy(message.bytes + 600, rewards.data(), sizeof rewards);
    HolyFireBattleReportFrame::m_pThis->Show(&message);
}

static const Shot s_shots[] = {
    {"HolyFireFrame", hub<HolyFire_Climb>},
    {"HolyFireFrame.map", hub<HolyFire_Climb, 1>},
    {"HolyFireFrame.rest", hub<HolyFire_Rest>},
    {"HolyFireFrame.buildings", hub<HolyFire_Defence>},
    {"HolyFireFrame.alliances", alliances},
    {"HolyFireThirdAtkOptFrame", cities},
    {"HolyFireThirdBuffFrame",
     [] {
         alliances();
         HolyFireThirdBuffFrame::m_pThis->Show();
     }},
    {"HolyFireNewFormationForm",
     [] {
         hub<HolyFire_Climb, 1>();
         HolyFireNewFormationForm::m_pThis->Show(0, true);
         shots::play(1);
     }},
    {"HolyFireNewHelpFightFrame", form<HolyFireNewHelpFightFrame>},
    {"HolyFireRankFrame", form<HolyFireRankFrame>},
    {"HolyFireReportFrame", form<HolyFireReportFrame>},
    {"HolyFireBattleFrame",
     [] {
         // The cast reaches the Show without arguments that BaseFrame declares. The status is then
         // set by hand, as no fight is being sent.
         static_cast<BaseFrame*>(HolyFireBattleFrame::m_pThis.get())->Show();
         HolyFireBattleFrame::m_pThis->SetStatus(Sending_Fight);
     }},
    {"HolyFireBattleReportFrame", [] { end(100); }},
    {"HolyFireBattleReportFrame.lost", [] { end(40); }},
};
