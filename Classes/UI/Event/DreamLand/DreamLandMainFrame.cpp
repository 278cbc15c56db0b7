/*
 * Runs the main screen of the event: the board, the multiple, the plays, the red tips and the
 * clock. News comes to _onRefreshView, which either updates the labels, plays the effect of a dig
 * or blast, or redraws everything through _refreshAll. m_isStale marks a board that may have
 * missed news and forces the full redraw. _update runs every second, closes the season and asks
 * for new data when the next play is due.
 */
#include "Classes/UI/Event/DreamLand/DreamLandMainFrame.h"

#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/DreamLand/DreamLandAtlasFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandRankFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "uitoolkit/D_Canvas.h"

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
static const MSG_RESP_AC_DREAMLAND_INFO& info() { return player().GetDreamLandInfo(); }

void DreamLandMainFrame::_initUI() {
    for (int cell = 0; cell < Cells; ++cell) {
        const std::string path = FormatText("#CanvasCenter.ImgGrid%d", {cell + 1});
        // Row plus column decides the colour, which gives a chequered board: cell 0 is even, its
        // right neighbour odd.
        const bool isEven = (cell / DreamLandColumns + cell % DreamLandColumns) % 2 == 0;
        Image(path, isEven ? "ui/res/DreamLand/Square1.png" : "ui/res/DreamLand/Square2.png");
        Click(
            path, [this, cell] { _onClickGrid(cell); }, Audio_None);
        // Added in the order of the cells, so the index in m_grids is the cell's number.
        m_grids.push_back(Get(path));
        m_grids.back()->SetZoomEnable(false);
    }
    Visible("#CanvasCenter.Model", false);
    int multiple = 1;
    // The three buttons stand for 1, 10 and 100.
    for (int i = 1; i <= 3; ++i, multiple *= 10) {
        const std::string button = FormatText("#CanvasMultiple%d", {i});
        Text(button + ".Label", "X%d", multiple);
        Click(
            button,
            [multiple] {
                if (!player().IsInSettlement(Activity_DreamLand))
                    RequestDreamLandGameOperate(Dream_Multiply, 0, 0, u8(multiple));
            },
            Audio_None);
    }
    Click("#TopLeft.BtnClose", [this] { Close(false); });
    Click("#CanvasLeft.BtnMaual", [] { EventShopFrame::m_pThis->Show(Shop_DreamLand); });
    Click("#CanvasLeft.BtnRank", [] { DreamLandRankFrame::m_pThis->Show(true); });
    Click("#BtnGift", &DreamLandMainFrame::_openGifts);
    Click("#CanvasAtlas", [] { DreamLandAtlasFrame::m_pThis->Show(true); });
}

void DreamLandMainFrame::_initData() {
    Listen(DreamLandChanged, &DreamLandMainFrame::_onRefreshView);
    Listen(SecondPassed, &DreamLandMainFrame::_update);
    Listen(MiniGameGiftBought, &DreamLandMainFrame::_refreshReds);
    Listen(MiniGameTimesChanged, &DreamLandMainFrame::_onRefreshLabel);
    Listen(DayBegun, &DreamLandMainFrame::_updateInitDailyData);
    Listen(SessionResumed, [this] {
        // News may have been missed while the connection was gone, so the next DreamLandChanged
        // redraws all, even if the board looks the same.
        m_isStale = true;
        _updateInitDailyData();
    });
    const bool isOver = player().IsInSettlement(Activity_DreamLand);
    // Items still on the board when the season is over are collected on opening.
    if (isOver && _isHasRewards()) RequestDreamLandGameOperate(Dream_CollectAll);
    // Must come before _update(0), which ends the screen if the season is over and this canvas is
    // hidden.
    Visible("#CanvasEnd", isOver);
    _refreshAll();
    _update(0);
}

void DreamLandMainFrame::Close(bool animated) {
    if (!IsShow()) return;
    BaseFrame2::Close(animated);
    auto* board = Get<D_Canvas>("#CanvasCenter");
    // The board's actions stop before its pieces are removed, so that none goes on without them.
    board->stopAllActions();
    for (const Piece& piece : m_pieces) board->RemoveControl(piece.canvas);
    // The canvases are gone from the board, so their pointers must not be kept.
    m_pieces.clear();
}

// Another screen has covered the board, and ended its movements.
void DreamLandMainFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    _refreshAll();
}

bool DreamLandMainFrame::_isHasRewards() const {
    // Contents from Dream_Item upwards count as items.
    return std::ranges::any_of(info().cells, [](const DreamLandCell& cell) { return cell.content >= Dream_Item; });
}

// ---- news from the server

void DreamLandMainFrame::_refreshAll() {
    if (!IsShow()) return;
    m_isStale = false;
    // Ends running movements before the cells are drawn anew.
    Get("#CanvasCenter")->stopAllActions();
    _onRefreshGrids();
    _onRefreshMultiple();
    _onRefreshLabel();
    _refreshReds();
}

void DreamLandMainFrame::_onRefreshView(int change) {
    constexpr int PlayCame = 0, PackBought = 8;
    if (!IsShow()) return;
    // Only the contents are compared, cell by cell, with what was last drawn.
    const bool isSameBoard =
        std::ranges::equal(info().cells, m_shown, {}, &DreamLandCell::content, &DreamLandCell::content);
    const bool isBeside = change == PlayCame || change == PackBought || change == Dream_Claim ||
                          change == Dream_Exchange ||
                          (change == Dream_Multiply && !_isHasRewards());  // items tell what they bring
    // If the board is the same and the change is of a kind that doesn't touch it, the labels are
    // enough and running movements go on.
    if (!m_isStale && isSameBoard && isBeside) {
        _onRefreshMultiple();
        _onRefreshLabel();
        return _refreshReds();
    }
    // Only a dig and a blast have an effect to play; other changes, and a stale board, are drawn
    // at once.
    if (m_isStale || (change != Dream_Dig && change != Dream_Blast)) return _refreshAll();
    _onPlayGridEffect(change);
    // The redraw follows later, which leaves time for the effect.
    _redrawSoon();
    _onRefreshLabel();
}

void DreamLandMainFrame::_onRefreshLabel() {
    Text("#LabelPhysical", "%d/%d", player().GetGameTimes(Activity_DreamLand), StaticDB::GetDreamLandConfig().Max);
}

void DreamLandMainFrame::_onRefreshMultiple() {
    int multiple = 1;
    for (int i = 1; i <= 3; ++i, multiple *= 10)
        Visible(FormatText("#CanvasMultiple%d.ImgSelect", {i}), info().multiple == multiple);
}

void DreamLandMainFrame::_refreshReds() {
    _refreshRedTip("#CanvasAtlas", player().IsCommonRedTip(Activity_DreamLand, Reward_Own));
    _refreshRedTip("#BtnGift", player().IsCommonRedTip(Activity_DreamLand, Reward_Gift));
}

void DreamLandMainFrame::_updateInitDailyData() {
    constexpr int Hub = 181;
    // Asks only while this screen is among the manager's frames, covered or not.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) RequestAcTag(Events_Markets, Hub, 0);
}

void DreamLandMainFrame::_update(float) {
    const i64 left = TimeLeft(player().GetActivityEndTime(Activity_DreamLand));
    const bool isOver = left <= Player_MiniGame::LastDay;
    // A screen opened before the last day still hides CanvasEnd, so it ends when that day starts.
    // One opened during the last day shows the canvas and stays until no time is left.
    if (left <= 0 || (isOver && !Get("#CanvasEnd")->isVisible())) {
        return FrameManager::m_pThis->EndScreen(this);
    }
    // Comes after the check for the end, so that a covered screen is ended as well.
    if (!IsShow()) return;
    Visible({{"#BtnGift", !isOver}, {"#CanvasEnd", isOver}});  // after the last day comes the next season
    for (int i = 1; i <= 3; ++i) Get(FormatText("#CanvasMultiple%d", {i}))->SetTouchEnable(!isOver);
    Text("CanvasMain.LabelTime", FormatTimeWith2Unit(u32(left), false));
    // The countdown shows only if a next play is due and the plays are below the maximum.
    const bool waits = info().nextPlay && info().plays < StaticDB::GetDreamLandConfig().Max;
    Visible("#LabelPhysicalTime", waits);
    if (!waits) return;
    Text("#LabelPhysicalTime", FormatTimeWith2Unit(u32(TimeLeft(info().nextPlay)), false));
    // The wait is over, so new data is requested. This repeats each second until the info names a
    // later time or the plays are full.
    if (!TimeLeft(info().nextPlay)) _updateInitDailyData();
}

// Packs that would exceed the limit of plays can't be bought.
void DreamLandMainFrame::_openGifts() {
    MiniGameCommonGiftFrame::m_pThis->Show(Activity_DreamLand);
    MiniGameCommonGiftFrame::m_pThis->SetButtonClickPreCallback([](const MiniGameCommonGiftFrame::Gift& gift) {
        constexpr int Plays = 59, Most = 65'000, TooMany = 2876;
        const auto plays = std::ranges::find(gift.rewards, Plays, &TypeResInfoBig::kind);
        // A pack without plays fits at once. With 64,990 plays in hand, a pack of 10 just fits and
        // one of 11 is refused.
        const bool fits =
            plays == gift.rewards.end() || plays->amount + player().GetGameTimes(Activity_DreamLand) <= Most;
        // True lets the purchase go on.
        return !Refuse(!fits, TooMany);
    });
}
