/*
 * Shows how a cooperative battle ended, in a dungeon or in the defence mode, and leads out of it.
 * The public Show stores mode, stage, difficulty and outcome from the server's result, and the
 * entry counter and the buttons read these fields later. The player may ask for the same stage
 * again through the frame that holds the room of that mode, or exit the room. LeaveBattle closes
 * report and battle and pops the game state; the dungeon frame calls it too when a repeated room
 * is answered.
 */
#include "Classes/UI/Coop/TeamDungeonBattleReportFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/Net/NetCenter/TeamRoomHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/PlaceDetails.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"

constexpr const char* RewardRow = "RewardCanvas";
constexpr const char *Again = "#ReBtn", *Exit = "#ExitBtn";

static const TeamStages& stagesOf(E_CoopMode mode) {
    return mode == Coop_Defence ? StaticDB::GetTeamDefences() : StaticDB::GetTeamDungeons();
}

void TeamDungeonBattleReportFrame::_initUI() {
    Click(Exit, &TeamDungeonBattleReportFrame::_exit);
    Click(Again, &TeamDungeonBattleReportFrame::_again);
    // The frame serves both modes and both difficulties, so the pass is looked up at the click and
    // not when the button is wired.
    Click("CanvasTimes.ImageAdd",
          [this] { FunctionHelp::WantToDo(Help_Item, CoopPasses[m_mode][m_isElite], nullptr); });
    Click("BtnReportDetail.ImageReportDetail", &TeamDungeonBattleReportFrame::_showDetails);
}

void TeamDungeonBattleReportFrame::_setText() {
    TextId("#ExitBtn.Label", 67);
    TextId("CanvasTimes.LabelTip", 36565);
}

void TeamDungeonBattleReportFrame::_initData() {
    // Show may centre the row when the exit button stands alone. Close restores this x, or the
    // shift would carry over into the next report.
    m_exitX = Get(Exit)->getPositionX();
    // Items matter too, because the add button depends on a usable pass.
    Listen({CoopEntriesChanged, ItemChanged}, &TeamDungeonBattleReportFrame::_refreshEntries);
}

void TeamDungeonBattleReportFrame::Show(const MSG_RESP_ROOM_DUNGEON_RESULT& result) {
    constexpr int Cheers = 71;
    m_mode = result.isDefence ? Coop_Defence : Coop_Dungeon;
    m_stage = result.stage;
    m_isElite = stagesOf(m_mode).IsElite(m_stage);
    m_hasWon = result.won == 1;
    // Must come before _refreshEntries, which does nothing while the frame is hidden.
    Show();
    Stage::m_pThis->SetSpeedUp(1, false);
    // Each mode's frame keeps its own room. Without a known master Again is hidden and the row is
    // centred.
    const i64 master = m_mode == Coop_Defence ? TeamDefendFrame::m_pThis->GetRoomMasterId()
                                              : TeamDungeonFrame::m_pThis->GetRoomMasterId();
    Visible({{Again, master != 0},
             {"BtnReportDetail", m_mode == Coop_Dungeon},
             {"BtnReportDetail.ImageReportDetail", m_mode == Coop_Dungeon}});
    // The frame is reused, and _again may have left the button disabled.
    Enable(Again);
    if (!master) CentreRow(Get(Again)->GetCanvas(), 0);
    PlaceDetails(Get("BtnReportDetail.ImageReportDetail"), master ? 740 : 600);
    Image("CanvasTimes.Image", m_isElite ? "ui/res/power_img2.png" : "ui/res/power_img.png");
    _refreshEntries();
    _fillRewards(result);
    Refuse(m_hasWon && !result.points, Phrase::NoPoints);
    BattleScreen::PlayEnding(*Get(RewardRow), result.won, Cheers);
    PlayerFestival::m_pThis->PlayFestivalItemEffect(GetControl(RewardRow));
}

void TeamDungeonBattleReportFrame::_fillRewards(const MSG_RESP_ROOM_DUNGEON_RESULT& result) {
    constexpr u16 Points = 56;
    const auto cell = [this](const char* name) {
        return Get<D_ItemNewCanvas>(FormatText("%s.%s.ItemNewCanvas", {RewardRow, name}));
    };
    // Points count only after a victory, while the item needs just an id and a count, whatever the
    // outcome.
    const bool hasPoints = m_hasWon && result.points, hasItem = result.item && result.itemCount;
    Visible({{"RewardCanvas.FirstReward", result.hasFirstReward == 1},
             {"RewardCanvas.IntegralReawrd", hasPoints},
             {"RewardCanvas.RandomReawrd", hasItem},
             {"RewardCanvas.IntegralReawrd.Canvas", result.isMarked == 1},
             {"RewardCanvas.RandomReawrd.Canvas", result.isMarked == 1}});
    if (result.hasFirstReward == 1)
        result.isSoul ? cell("FirstReward")->SetHeroSoul(result.firstReward, {.count = result.firstCount})
                      : cell("FirstReward")->SetItem(result.firstReward, {.count = result.firstCount});
    if (hasPoints) cell("IntegralReawrd")->SetRes(Points, {.count = result.points});
    if (hasItem) cell("RandomReawrd")->SetItem(u16(result.item), {.count = result.itemCount});
    PlaceRow(Get<D_Canvas>(RewardRow), Gaps_Around);
}

void TeamDungeonBattleReportFrame::_refreshEntries() {
    if (!IsShow()) return;
    const Player_Coop* coop = Player_Coop::m_pThis;
    const int left = coop->GetEntries(m_mode, m_isElite), most = stagesOf(m_mode).GetMostEntries(m_isElite);
    Text("CanvasTimes.Label", "%d/%d", left, most);
    Text("CanvasTimes.LabelCD", FormatTimeWith2Unit(coop->GetWait(m_mode), false));
    // With 2 of 5 normal entries left, the label reads 2/5 and the wait is shown. With 0 of 2
    // elite entries, the tip is shown and the wait is not. The add button appears in both cases if
    // the matching pass can be used.
    Visible({{"CanvasTimes.LabelCD", !m_isElite && left < most},
             {"CanvasTimes.LabelTip", m_isElite && left < 1},
             {"CanvasTimes.ImageAdd", left < most && CItemMgr::m_pThis->CanUseItem(CoopPasses[m_mode][m_isElite])}});
}

void TeamDungeonBattleReportFrame::_again() {
    if (Refuse(Player_Coop::m_pThis->GetEntries(m_mode, m_isElite) < 1, Phrase::NoEntries)) return;
    m_mode == Coop_Defence ? TeamDefendFrame::m_pThis->CreatOldRoom(m_stage)
                           : TeamDungeonFrame::m_pThis->CreatOldRoom(m_stage);
    // CreatOldRoom may return without sending anything, so the button is locked only while a
    // request of its own is under way. OfferAgain unlocks it.
    Enable(Again, !Awaited::IsBy(Get(Again)));
}

void TeamDungeonBattleReportFrame::OfferAgain() { Enable(Again); }

// LeaveBattle itself doesn't tell the server that the player leaves the room, so the request is
// sent here. That lets LeaveBattle also serve a player who goes on into a new room.
void TeamDungeonBattleReportFrame::_exit() {
    m_mode == Coop_Defence ? RequestTeamDefendExitRoom() : RequestTeamDungeonExitRoom();
    LeaveBattle();
}

void TeamDungeonBattleReportFrame::LeaveBattle() {
    Close(false);
    if (auto* battle = BattleFrame::m_pThis.existing()) battle->Close(true);
    const E_Game_State state = m_mode == Coop_Defence ? State_TeamDefendBattle : State_TeamDungeon;
    // If the game is already in another state, nothing is reset or popped.
    if (GameLogic::m_pThis->GetState() != state) return;
    GameLogic::m_pThis->GetBattlePlayer()->ResetAll();
    GameStateMgr::m_pThis->PopGameState(state);
}

void TeamDungeonBattleReportFrame::_showDetails() {
    BattleReportDetailFrame::m_pThis->Show(
        {.won = m_hasWon, .name = GetMainPlayer()->GetName(), .head = my<Player_Profile>()->GetHeadInfo()}, false,
        false);
}

// The argument is ignored: the report closes without animation. A call on a hidden report stops at
// once, so it doesn't clear the battle statistics a second time.
void TeamDungeonBattleReportFrame::Close(bool) {
    if (!IsShow()) return;
    PlayerFestival::m_pThis->StopFestivalRewardEffect();
    _stopUIEffect(RewardRow);
    Get(Exit)->setPositionX(m_exitX);
    Player_BattleStatic::m_pThis->Clear();
    BaseFrame2::Close(false);
}
