/*
 * Runs the main screen of the event: it opens the side screens, shows counts and time, and decides
 * when the server's news may reach the board. The state itself stays in Player_Evolution and is
 * read anew for each redraw. News that comes while dragons move is only marked in m_isStale, and
 * _arrive draws it after the last one has stopped. Update hides the play controls on the last day
 * and ends the screen when no time is left.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirGiftFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRankFrame.h"
#include "uitoolkit/D_Canvas.h"

static const MSG_RESP_AC_EVOLUTION_INFO& info() { return my<Player_Evolution>()->GetEvolutionInfo(); }
static u32 mostStrength() { return my<Player_Evolution>()->GetEvolutionMaxStrength(); }

static void askAgain() {
    constexpr int Dragons = 177;
    RequestAcTag(Events_Markets, Dragons, 0);
}

void VazeriVizuruvirFrame::_initUI() {
    _bindBoard();
    Get("#ImgShade")->setZ(1);
    // The board's canvas lies above the shade, 2 against 1.
    Get("#CanvasUseMian")->setZ(2);
    Click("#BtnBp", [] { VazeriVizuruvirBPFrame::m_pThis->Show(); });
    Click("#BtnRank", [] { VazeriVizuruvirRankFrame::m_pThis->Show(0); });
    Click("#BtnGift", [] { VazeriVizuruvirGiftFrame::m_pThis->Show(true); });
    Click("#TopLeft.BtnClose", [this] { Close(true); });
    Click("#CanvasUseMian.BtnCancel", &VazeriVizuruvirFrame::_leaveItem);
    Click("#CanvasUseMian.BtnUse", &VazeriVizuruvirFrame::_swapChosen);
    Get<D_Canvas>("#CanvasItem")->ForEach("Canvas%d", 0, 3, [this](D_Canvas& cell, int n) {
        // Cell n stands for the item Dragons_FirstItem + n, and _refreshCounts relies on the same
        // numbering.
        cell.OnClick([this, n](D_Control*) { _openItem(Dragons_FirstItem + n); });
    });
    _initListBox();
}

void VazeriVizuruvirFrame::_initData() {
    _clearBoard();  // removes moves that another screen has interrupted
    m_isPending = m_isSwiped = m_isStale = false;
    // An old wait would keep Refresh below from taking the server's board.
    m_awaits = 0;
    if (GetControl("#a_1_0")) Visible("#a_1_0", IsArial());
    Listen(SecondPassed, &VazeriVizuruvirFrame::Update);
    Listen(EvolutionAnswered, &VazeriVizuruvirFrame::_refreshRed);
    Listen(SessionResumed, &VazeriVizuruvirFrame::_hearResumption);
    _leaveItem();
    _refreshRed();
    _listAchievements();
    Refresh(false);
    Update(0);
    // CanMove reads m_shown, so this has to follow Refresh, which fills it.
    if (!IsDragonsLastDay() && !DragonBoard::CanMove(m_shown)) _offerNewBoard();
}

void VazeriVizuruvirFrame::Close(bool animated) {
    // The cells are bound in _initUI, so without a root there is no board to clear.
    if (GetRoot()) _clearBoard();
    BaseFrame2::Close(animated);
}

bool VazeriVizuruvirFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    // The state may have changed while another screen covered this one.
    if (_isTop()) Refresh(false);
    return rises;
}

// After a new connection the awaited answers may be lost.
void VazeriVizuruvirFrame::_hearResumption() {
    m_awaits = 0;
    m_isPending = false;
    askAgain();
}

void VazeriVizuruvirFrame::_refreshRed() {
    _refreshRedTip("#BtnGift", my<Player_Evolution>()->IsEvolutionFreeGift());
    _refreshRedTip("#BtnBp", my<Player_Evolution>()->GetEvolutionBPRed());
}

// ---- news from the server

void VazeriVizuruvirFrame::Refresh(bool hasMoved) {
    // The wait ends even if the frame is hidden, or the next swipe would be held up for nothing.
    if (hasMoved) m_awaits = 0;
    if (!IsShow()) return;
    // Drawing now would throw moving dragons back to their homes. The mark is only added here,
    // never removed, so a second piece of news can't lose the first.
    m_isStale |= m_moving > 0;
    if (!m_moving) _redraw(hasMoved);
}

// A swipe and an item are told apart by the wait: if one is running, the swipe was refused and the
// server's board is drawn again.
void VazeriVizuruvirFrame::TakeBack() { _isAwaiting() ? Refresh(true) : UstItemRefresh(m_item); }

void VazeriVizuruvirFrame::_redraw(bool hasMoved) {
    // During the wait the known board is still the one before the swipe, so only the counts and
    // the item are refreshed.
    if (!_isAwaiting()) _takeBoard(hasMoved);
    _refreshCounts();
    UstItemRefresh(m_item);
}

void VazeriVizuruvirFrame::_refreshCounts() {
    constexpr int Best = 175054;
    for (int n = 0; n < 4; ++n)
        for (const char* label : {"#CanvasItem.Canvas%d.Label", "#CanvasUseMian.CanvasItem.Canvas%d.Label"})
            Text(FormatText(label, {n}), FormatText("%d", {DragonItemsHeld(Dragons_FirstItem + n)}));
    Text("#CanvasUseMian.LabelCount", "%d", info().score);
    Text("#CanvasUseMian.LabelMax", "%s %d", GetTextInfo(Best), info().best);
    Text("#TopRight.LabelCount", "%d/%d", info().strength, mostStrength());
    for (int i = 0; i < m_achievements.Count(); ++i)
        if (D_Canvas* cell = m_achievements.GetCellByIndex(i)) m_achievements.UpdateItemCell(cell);
}

// ---- time

void VazeriVizuruvirFrame::Update(float) {
    if (!IsShow()) return;
    if (!info().seconds) return FrameManager::m_pThis->EndScreen(this);
    _setEndState(IsDragonsLastDay());
    const bool grows = info().strength < mostStrength();
    Visible("#TopRight.LabelTime", grows);
    Text("#TopRight.LabelTime", FormatTimeWith2Unit(info().untilStrength, false));
    // At zero a point of strength is due, but it isn't added here: the server is asked for the new
    // state. At full strength nothing is due, so nothing is asked.
    if (!info().untilStrength && !IsDragonsLastDay() && grows) askAgain();
    Text("#Time", FormatTimeWith2Unit(info().seconds, false));
}

void VazeriVizuruvirFrame::_setEndState(bool isOver) {
    // The items vanish on the last day, so one in use has to be put away first.
    if (isOver && m_item) _leaveItem();
    Visible({{"#CanvasUseMian.CanvasEnd", isOver},
             {"#BtnGift", !isOver},
             {"#CanvasItem", !isOver},
             {"#TopRight", !isOver},
             {"#a_1", !isOver}});
    // Swipes are off while an item is in use, and once play is over.
    Get("#CanvasUseMian.CanvasBox")->SetTouchEnable(!isOver && !m_item);
}
