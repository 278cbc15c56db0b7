// The infinity realm. Its data are invented here, so that the pictures don't depend on the time of day.
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/InfinityRealm/InfinityRealmAllTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmApplicationListFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmBattleReportFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmCreateTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmCrystalFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmItemUseForm.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMainFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMapManualFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMiniGameFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmRankFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmRewardFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmShopFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmShopItemInfoFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmTeamInfoFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmUnlockLayerFrame.h"
#include "desktop/studio/Shots.h"

static RealmName name(const std::string& text) {
    RealmName name{};
    // Longer texts are cut so that the last character of the zeroed array stays zero and ends the
    // name.
    text.copy(name.text.data(), name.text.size() - 1);
    return name;
}

static MSG_IR_TEAM_MEMBER member(i64 user, const char* called, int layer) {
    // Everything but the id and name follows from the layer. Layer 1 gives head 21, power 1350 and
    // 40 points; layer 2 gives head 31, power 1500 and 80 points.
    MSG_IR_TEAM_MEMBER one{};
    one.user = user;
    one.name = name(called);
    one.head = {u16(11 + 10 * layer), 0};
    one.power = 1200 + 150 * layer;
    one.points = 40 * layer;
    one.layer = u8(layer);
    one.helps = 3;
    // Fills five heroes with the ids 17, 27, 37, 47 and 57, and with 20 to 24 as their fourth
    // value.
    for (size_t i = 0; i < 5; ++i) one.heroes[i] = {u16(17 + 10 * i), 0, 0, u8(20 + i), 0, {}};
    return one;
}

static MSG_RESP_IR_SEASON_INFO season(int event) {
    // Builds a complete record, so that each telling replaces the whole state and nothing is left
    // from an earlier picture. Only the event differs between callers.
    MSG_RESP_IR_SEASON_INFO record{};
    // The record bears the player's own id, and the same id heads the team below, so the player is
    // found among its members.
    record.user = GetUserId();
    record.seconds = record.phaseSeconds = 2100;
    record.resources = {4, 7};
    record.points = 260;
    record.unlockItems = 1;
    record.stamina = 64;
    record.staminaSeconds = 14;
    record.rank = 6;
    record.event = event;
    record.phase = Player_InfinityRealm::Phase_Exploring;
    record.shopSeconds = 420;
    record.bosses = record.layer = 1;
    // Has to match the number of offers filled in below, which is six.
    record.goodsCount = 6;
    record.buff = {2, 4};
    record.cards = {0, 1, 0, 2, 0, 0, 1, 0, 3, 0, 0, 0};
    record.crystals = {2, 0, 1, 0, 3, 1};
    // Only the first element names its type, which lets the braces of the others be read as
    // further elements of the same array.
    record.offers = {RealmGoods{101, 0}, {102, 1}, {103, 0}, {104, 0}, {105, 0}, {107, 0}};
    record.lineUp = {CellHero{1, 2, 0}};
    record.encounter.name = name("Wick of Ford");
    record.team.id = 111;
    record.team.rank = 3;
    record.team.name = name("Lantern Bearers");
    // Goes with the application list, whose applicants are sent separately by the entry for that
    // window.
    record.team.hasApplicants = 1;
    // Two members share the player's layer and the third is one layer further, so the picture
    // shows a team that is spread out.
    record.team.members = {member(GetUserId(), "Traveller", 1), member(9004, "Moth of Hollow", 1),
                           member(9011, "Fern of Ford", 2)};
    record.helpRewards = 2;
    return record;
}

static void tell(int event = 0) {
    // The handler takes a pointer, so the record is kept in a local variable for the length of the
    // call.
    MSG_RESP_IR_SEASON_INFO record = season(event);
    Player_InfinityRealm::m_pThis->Server_RespInfinityRealmSrasonInfo(&record);
}

template <class Screen>
static void show() {
    // The state is sent before the window opens, so it has something to draw from its first frame.
    // Screens that need more, such as a list, call this first and add their own message
    // afterwards.
    tell();
    Screen::m_pThis->Show(true);
    shots::play(0.5f);
}

static void showHub() {
    tell();
    // Opening this window leads to a real answer from the server, which would replace the invented
    // season. Hearing the answers out first makes sure that the second telling is the last word.
    InfinityRealmMainFrame::m_pThis->Show();
    shots::hearAnswers();
    tell();  // again, since the server's own answer has come meanwhile
    shots::play(0.5f);
}

template <int Event>
static void explore() {
    // The event number is what sets these pictures apart: 0 leaves the layer without an event,
    // while 101 or 104, say, puts a monster or a boss there.
    tell(Event);
    InfinityRealmExploreFrame::m_pThis->Show(1);
    shots::play(0.5f);
}

static const Shot s_shots[] = {
    {"InfinityRealmMainFrame", showHub},
    {"InfinityRealmExploreFrame", explore<0>},
    {"InfinityRealmExploreFrame.monster", explore<101>},
    {"InfinityRealmExploreFrame.boss", explore<104>},
    {"InfinityRealmExploreFrame.find", explore<105>},
    {"InfinityRealmExploreFrame.statue", explore<107>},
    {"InfinityRealmExploreFrame.player", explore<108>},
    {"InfinityRealmTeamInfoFrame",
     [] {
         tell();
         InfinityRealmTeamInfoFrame::m_pThis->Show();
         // The window needs a moment to build its members before the button of the first one can
         // be tapped. The tap then opens that member's details, and the second pause lets them
         // appear.
         shots::play(0.5f);
         shots::tap(InfinityRealmTeamInfoFrame::m_pThis->GetControl("#CanvasMember1.CanvasInfo.BtnInfo.ImageUp"));
         shots::play(0.5f);
     }},
    {"InfinityRealmAllTeamFrame", show<InfinityRealmAllTeamFrame>},
    {"InfinityRealmCreateTeamFrame", [] { InfinityRealmCreateTeamFrame::m_pThis->Open(); }},
    {"InfinityRealmApplicationListFrame",
     [] {
         // The window must be open before the list is sent, because the list goes to the window
         // itself and not to the player object.
         show<InfinityRealmApplicationListFrame>();
         MSG_RESP_IR_TEAM_CHECK_LIST list{};
         // Both flags together say that this one message is the entire list, so the window waits
         // for no further part.
         list.flags = Part_First | Part_Last;
         list.count = 2;
         const IRUserInfo users[] = {{9005, {21, 0}, 1310, name("Cinder of Hollow")},
                                     {9019, {31, 0}, 1620, name("Otter of Mill")}};
         // The applicants are laid down from byte 16 as raw bytes, so count must equal the length
         // of the array.
         std::memcpy(list.bytes + 16, users, sizeof users);
         InfinityRealmApplicationListFrame::m_pThis->RespApplicationInfo(list);
         shots::play(0.5f);
     }},
    {"InfinityRealmRankFrame",
     [] {
         InfinityRealmRankFrame::m_pThis->Show(Activity_InfinityRealm, true);
         shots::play(0.5f);
     }},
    {"InfinityRealmRankFrame.teams",
     [] {
         tell();
         InfinityRealmRankFrame::m_pThis->Show(Activity_InfinityRealm, true);
         shots::play(0.5f);
         // The window opens on another tab, so the one for teams is reached by a tap, with a pause
         // before and after it.
         shots::tap(InfinityRealmRankFrame::m_pThis->GetControl("#CanvasTabs.Tab2"));
         shots::play(0.5f);
     }},
    {"InfinityRealmBattleReportFrame",
     [] {
         // Works like the application list: the window opens first, then gets its rows in a single
         // message that is marked as first and last.
         show<InfinityRealmBattleReportFrame>();
         MSG_RESP_IR_BATTLE_REPORT list{};
         list.flags = Part_First | Part_Last;
         list.count = 3;
         // The rows run from the newest to the oldest, the second 100 and the third 1000 before
         // the first. Fixed times keep the picture the same on every run.
         const MsgIRReportInfo rows[] = {{1'700'000'000, 104, 1, 40, 40, name("Moth of Hollow")},
                                         {1'699'999'900, 104, 1, 0, 62, name("Moth of Hollow")},
                                         {1'699'999'000, 205, 2, 0, 10, name("Fern of Ford")}};
         std::memcpy(list.bytes + 16, rows, sizeof rows);
         InfinityRealmBattleReportFrame::m_pThis->RespInfinityRealmReportInfo(list);
         shots::play(0.5f);
     }},
    {"InfinityRealmShopFrame", show<InfinityRealmShopFrame>},
    {"InfinityRealmShopItemInfoFrame",
     [] {
         // The goods are given directly, so no season has to be told first.
         InfinityRealmShopItemInfoFrame::m_pThis->Show({101, 0}, 0);
     }},
    {"InfinityRealmMapManualFrame", show<InfinityRealmMapManualFrame>},
    {"InfinityRealmMiniGameFrame", show<InfinityRealmMiniGameFrame>},
    {"InfinityRealmCrystalFrame", show<InfinityRealmCrystalFrame>},
    {"InfinityRealmItemUseForm",
     [] {
         // The season is told first, so the form opens on the invented record and not on the
         // player's real one.
         tell();
         InfinityRealmItemUseForm::m_pThis->ShowItem();
     }},
    {"InfinityRealmRewardFrame",
     [] {
         // The rewards are all passed in the call, six of them, so this window needs no message
         // either.
         InfinityRealmRewardFrame::m_pThis->Show(
             {{211, 0, 40}, {212, 0, 40}, {58, 0, 1}, {217, 0, 1}, {1, 0, 2000}, {5, 112, 2}});
     }},
    {"InfinityRealmUnlockLayerFrame",
     [] {
         tell();
         InfinityRealmUnlockLayerFrame::m_pThis->Open();
     }},
};
