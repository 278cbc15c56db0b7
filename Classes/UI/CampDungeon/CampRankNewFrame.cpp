/*
 * Shows one of three rankings in a single window around a shared RankingBoard. Show stores the
 * ranking, and _initData then binds the board to the list that fits it and asks for the ranking's
 * number. A page that arrives goes to _showTime, and the rows are filled by _fillClimber or
 * _fillFighter. When the countdown ends, it turns the board to the player's own page again; a
 * ranking that is decided has no countdown.
 */
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_CampBoss.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/RewardPlaces.h"
#include "Classes/UI/Common/TimeLabel.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"

// These are macros so that the compiler can join them with literals: CLIMBERS ".ListBox" becomes
// "CanvasMain.CanvasListBox.ListBox".
#define CLIMBERS "CanvasMain.CanvasListBox"
#define FIGHTERS "CanvasMain.CanvasListBox2"
constexpr const char* Clock = "#LabelTime";

constexpr RankingLook look(const char* list, const char* own, const char* unranked) {
    return {.list = list,
            .pages = "CanvasMain.PagePickerCanvas",
            .own = own,
            .unranked = unranked,
            .loading = "CanvasMain.LabelLoading",
            .empty = "#CanvasEmpty",
            .tellsTurning = true,
            .turnsOnce = true,
            .ownIsListed = true,
            .badge = "ImgRankNumBg"};
}

// The ranking is stored before the form opens, because _initData takes the list, the title and the
// row filler from it.
void CampRankNewFrame::Show(E_CampRanking ranking, bool animated) {
    m_ranking = ranking;
    FormBase2::Show(animated);
}

void CampRankNewFrame::_initUI() {
    m_board.OnPage([this](const MSG_RESP_RANKINFO& page) { _showTime(page); });
}

void CampRankNewFrame::_initData() {
    constexpr int OnTheStairs = 917184, AgainstTheBoss = 917622;
    const bool isBoss = m_ranking == CampRank_Boss;
    Visible({{CLIMBERS, !isBoss}, {FIGHTERS, isBoss}});
    SetTitle(GetTextInfo(isBoss ? AgainstTheBoss : OnTheStairs));
    if (isBoss)
        m_board.Bind(this, look(FIGHTERS ".ListBox", FIGHTERS ".CanvasSelfCell", FIGHTERS ".LabelNone"),
                     &CampRankNewFrame::_fillFighter);
    else
        m_board.Bind(this, look(CLIMBERS ".ListBox", CLIMBERS ".CanvasSelfCell", CLIMBERS ".LabelNone"),
                     &CampRankNewFrame::_fillClimber);
    // The order must follow the enum: CampRank_Boss is 1 and opens 8, CampRank_Forbidden is 2 and
    // opens 18.
    constexpr int Rankings[] = {7, 8, 18};  // by E_CampRanking
    m_board.Open(Rankings[m_ranking]);
    Visible(isBoss ? FIGHTERS ".LabelNone" : CLIMBERS ".LabelNone");
    Get(Clock)->GetCanvas()->setVisible(!_isDecided());
    // This text stands only until a page arrives and _showTime starts the real countdown.
    Text(Clock, "4h0s");
    Listen(SecondPassed, [this](float) { CentreRow(Get(Clock)->GetCanvas(), 0); });
}

// The countdown's callback uses the board, so it is stopped before the form closes.
void CampRankNewFrame::_doClose() {
    StopTimeLeft(Get<D_Label>(Clock));
    FormBase2::_doClose();
}

// A final ranking doesn't change.
bool CampRankNewFrame::_isDecided() const {
    const E_BossSeason season = Player_Camp::m_pThis->GetBossSeasonState();
    return m_ranking == CampRank_Boss && (season == BossSeason_Counting || season == BossSeason_Podium);
}

// When a ranking is renewed, the screen asks for it again.
void CampRankNewFrame::_showTime(const MSG_RESP_RANKINFO& page) {
    Get(Clock)->GetCanvas()->setVisible(!_isDecided());
    if (_isDecided()) return;
    // The extra second keeps a value of 0 or less from asking again at once: 90 ends in 91
    // seconds, -5 in 1 second.
    ShowTimeLeft(Get<D_Label>(Clock), ServerNow() + std::max(i32(page.ownSecondValue), 0) + 1,
                 [this] { m_board.Turn(RankingBoard::OwnPage); });
    CentreRow(Get(Clock)->GetCanvas(), 0);
}

void CampRankNewFrame::_fillClimber(D_Canvas& row, const Ranked& climber) {
    const E_CampTower tower = m_ranking == CampRank_Forbidden ? CampTower_Forbidden : CampTower_Plain;
    const int floor = int(climber.secondValue), ms = climber.thirdValue;
    constexpr int Floors = 42, ForbiddenFloors = 137;
    row.HideLeftovers({"BtnMore"});
    row.Get<D_ResImage>("ResImage1")->SetResID(tower == CampTower_Forbidden ? ForbiddenFloors : Floors);
    row.Text("LabelValue1", "%d", floor);
    // The tenths are cut off, not rounded: 83456 ms gives 1 minute, 23 seconds and 456 / 100 = 4,
    // so "01:23.4".
    row.Text("LabelValue2", "%02d:%02d.%d", ms / 60'000, ms % 60'000 / 1000, ms % 1000 / 100);
    // The question goes to the player's own Player_Camp and concerns the floor above the
    // climber's. Floor 0 is ruled out first.
    const bool isLast = floor && Player_Camp::m_pThis->IsCampDungeonFirstAttack(tower, floor + 1);
    row.Visible("#ButtonBattle", isLast);
    // The tower and the floor are copied into the click, because climber is a reference that may
    // be gone by then.
    row.Click("#ButtonBattle", [this, tower, floor] {  // replays the battle
        Close(false);
        Player_Camp::m_pThis->AttackCampDungeon(tower, floor);
    });
}

void CampRankNewFrame::_fillFighter(D_Canvas& row, const Ranked& fighter) {
    row.Image("Image", Player_Camp::GetFloorSilhouette(Player_Camp::m_pThis->GetBossCamp()));
    row.Text("LabelValue1", "X%d", fighter.secondValue);
    row.Text("LabelValue2", "%d", fighter.thirdValue);
    std::vector<TypeResInfoBig> rewards;
    // A rank without a reward gives null; the empty list still goes to FillRewardPlaces.
    if (const std::vector<TypeResInfo>* ofRank = StaticDB::GetCBRankReward(fighter.rank))
        for (const auto& [kind, id, amount] : *ofRank) rewards.push_back({u16(kind), u16(id), amount});
    FillRewardPlaces(*row.Get<D_Canvas>("CanvasItems"), rewards);
}
