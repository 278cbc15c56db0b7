/*
 * Lets the player select, merge, move, add, delete and serve dishes, and turns the server's
 * answers into movements. A click that passes _checkOpt ends in _operate, which sends a request
 * and leaves the board unchanged. The answer reaches _refresh through MiniGameChanged: with
 * m_isCurrent set, _refreshOpt reads the change from record() and plays it, otherwise the whole
 * record is copied. While dishes fly, m_board may therefore differ from record(). The energy, the
 * countdowns and the red dots are refreshed separately.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCarnFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnTipFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonTasksForm.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

// Gives the player's own record, not a copy: _refreshOpt and _updateSecond reset fields in it once
// they have dealt with them.
static MSG_RESP_AC_CARNIVAL_INFO& record() { return Player_MiniGame::m_pThis->GetCarnivalInfo(); }

void MiniGameCarnFrame::_initUI() {
    Visible({{"#E_A", false}, {"#E_B", false}});
    for (int box = 0; box < CarnivalBoard::Boxes; ++box) {
        const std::string path = FormatText("#Boxs.A%d", {box});
        // Boxes are added in order, so the index in m_dishes is the box number that _dishIn relies
        // on.
        m_dishes.push_back(Get<D_Canvas>(path + ".C"));
        Click(path, [this, box] { _clickBox(box); });
    }
    Click("#BtnBp", [] { MiniGameCommonBPFrame::m_pThis->Show(Activity_Carnival); });
    Click("#BtnTasks", [] { MiniGameCommonTasksForm::m_pThis->Show(Activity_Carnival, 0, true); });
    Click("#Add", &MiniGameCarnFrame::_add);
    Click("#Del", &MiniGameCarnFrame::_delete);
    Click("#V", [this] {
        if (m_selected != None) MiniGameCarnTipFrame::m_pThis->Show(m_board[m_selected].dish);
    });
    Click("#TopLeft.BtnClose", [this] { Close(false); });
}

void MiniGameCarnFrame::_initData() {
    _stopAllEffect();
    _selItem(None);
    // With m_isCurrent false, the _refresh at the end copies the whole board instead of playing an
    // old change.
    m_isCurrent = m_isLastDay = false;
    m_hasEnergy.reset();
    Listen(SecondPassed, &MiniGameCarnFrame::_updateSecond);
    Listen(MiniGameChanged, &MiniGameCarnFrame::_refresh);
    Listen(MiniGameTimesChanged, &MiniGameCarnFrame::_refreshTop);
    Listen(MiniGamePassChanged, &MiniGameCarnFrame::_refreshReds);
    Listen(MiniGameTasksChanged, &MiniGameCarnFrame::_refreshReds);
    Listen(DayBegun, &MiniGameCarnFrame::_updateInitDailyData);
    Listen(SessionResumed, [this] {  // an answer may be lost
        m_isCurrent = false;
        _updateInitDailyData();
    });
    _refresh(Activity_Carnival);
}

// Dishes that were flying when another screen covered the board would never arrive.
void MiniGameCarnFrame::ShowFrame() {
    m_isCurrent &= IsShow();
    BaseFrame2::ShowFrame();
}

void MiniGameCarnFrame::Close(bool animated) {
    _stopAllEffect();
    BaseFrame2::Close(animated);
}

bool MiniGameCarnFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (!_isTop()) return rises;
    // News that came while the frame was hidden only cleared m_isCurrent, so the board catches up
    // here.
    if (!m_isCurrent) _refresh(Activity_Carnival);
    _refreshTop();
    _refreshReds();
    return rises;
}

// ---- what the player does

bool MiniGameCarnFrame::_isActivityOver(int textId) const {
    const bool isOver = Player_MiniGame::m_pThis->IsInSettlement(Activity_Carnival);
    // A textId of 0 just asks, without a message, as _updateSecond does.
    if (textId > 0) Refuse(isOver, textId);
    return isOver;
}

bool MiniGameCarnFrame::_checkOpt(int box) const {
    constexpr size_t MostAtOnce = 20;
    if (!m_rewards.empty()) return true;
    // A serving in flight, including its second dish, which has no Flight, blocks the whole board.
    // A move blocks its two boxes: while a dish flies from 3 to 7, box 7 is refused but box 5 is
    // not, nor is a call without a box.
    return m_flying.size() < MostAtOnce && std::ranges::none_of(m_flying, [=](const auto& flying) {
               const auto& flight = flying.second;
               if (!flight || flight->change == Carnival_Served) return true;
               return box != None && flight->change == Carnival_Moved &&
                      (flight->first == box || flight->second == box);
           });
}

void MiniGameCarnFrame::_selItem(int box) {
    if (m_selected != None) _dishIn(m_selected)->Visible("ImgSel", false);
    m_selected = box;
    if (box != None) _dishIn(box)->Visible("ImgSel");
    // The buttons also stay while a deleted dish is still flying, although nothing is selected
    // then. That is why the click on #V checks m_selected.
    const bool isWanted = m_isDeleting || box != None || std::ranges::any_of(m_flying, [](const auto& flying) {
                              return flying.second && flying.second->change == Carnival_Deleted;
                          });
    if (isWanted != Get("#Del")->isVisible()) Get("#Del.a1")->setScale(1);
    Visible({{"#Del", isWanted}, {"#V", isWanted}});
}

void MiniGameCarnFrame::_clickBox(int box) {
    if (box == m_selected || !_checkOpt(box)) return;
    const CarnivalCell cell = m_board[box];
    // Equal dishes merge even in a box that is neither open nor locked, but a move needs an open
    // one. An open box with another dish is a move too, and _refreshOpt then shows an exchange.
    // Two equal dishes of the highest kind do neither, and the click selects the second box
    // instead.
    if (m_selected != None && cell.state != Cell_Locked) {
        const CarnivalPlace from = CarnivalBoard::PlaceOf(m_selected), to = CarnivalBoard::PlaceOf(box);
        const bool areEqual = m_board[m_selected].dish == cell.dish;
        if (areEqual && !CarnivalBoard::IsHighest(cell.dish)) return _operate(Carnival_Merge, from, to);
        if (!areEqual && cell.state == Cell_Open) return _operate(Carnival_Move, from, to);
    }
    if (cell.state == Cell_Open && cell.dish) _selItem(box);
}

void MiniGameCarnFrame::_add() {
    constexpr int NoRoom = 192617, NoEnergy = 192618;
    // The checks stop at the first that fails, so a full board without energy gives just the
    // message about room.
    if (_checkOpt() && !Refuse(m_board.IsFull(), NoRoom) && !Refuse(!record().energy, NoEnergy)) _operate(Carnival_Add);
}

void MiniGameCarnFrame::_delete() {
    if (m_selected != None && _checkOpt(m_selected)) _operate(Carnival_Delete, CarnivalBoard::PlaceOf(m_selected));
}

void MiniGameCarnFrame::_serve(size_t row) {
    if (row >= m_board.GetTargets().size() || !_checkOpt()) return;
    const CarnivalDishTarget target = m_board.GetTargets()[row];
    const auto dishes = m_board.DishesFor(target);
    // The target goes by its id and not its row, since _refreshOpt looks it up again when the
    // answer comes.
    _operate(Carnival_Serve, CarnivalBoard::PlaceOf(dishes[0]), CarnivalBoard::PlaceOf(dishes[1]), target.id);
}

void MiniGameCarnFrame::_operate(E_CarnivalOperation operation, CarnivalPlace first, CarnivalPlace second, u8 target) {
    MSG_REQUEST_CARNIVAL_GAME_OPERATE request{};
    request.operation = operation;
    request.first = first;
    request.second = second;
    request.target = target;
    RequestMiniGameCarnivalOperate(request);
    // The selection ends with the request, before the server has answered.
    _selItem(None);
}

// ---- news from the server

void MiniGameCarnFrame::_refresh(E_ACTIVITY_TYPEID activity) {
    if (activity != Activity_Carnival) return;
    if (!IsShow()) {
        m_isCurrent = false;
        return;
    }
    // The flag is set in the same step as it is read: the first news after a gap copies
    // everything, and later news is played as single changes.
    std::exchange(m_isCurrent, true) ? _refreshOpt() : _copyAll();
    _refreshTop();
    _refreshReds();
}

void MiniGameCarnFrame::_refreshOpt() {
    // Taking the change out of the record keeps the next MiniGameChanged from playing it a second
    // time.
    const auto change = E_CarnivalChange(std::exchange(record().change, 0));
    const bool hasDishes = change == Carnival_Merged || change == Carnival_Moved, isServed = change == Carnival_Served;
    if (change == Carnival_NewTargets) return _syncDishTarget();
    if (!hasDishes && !isServed && change != Carnival_Added && change != Carnival_Deleted) {
        if (m_flying.empty() && m_rewards.empty()) _copyAll();  // a new season has another board
        return;
    }

    Flight flight{.change = change, .first = CarnivalBoard::BoxOf(record().first)};
    if (change != Carnival_Deleted) flight.second = CarnivalBoard::BoxOf(record().second);
    // Without the boxes it needs, a change cannot be shown as a flight, so the whole record is
    // copied.
    if (flight.first == None || (hasDishes && flight.second == None)) return _copyAll();
    if (isServed) {
        const auto& targets = m_board.GetTargets();
        const auto served = std::ranges::find(targets, record().target, &CarnivalDishTarget::id);
        const auto fits = [&](size_t i, int box) { return box == None || served->dishes[i] == m_board[box].dish; };
        // The end check must come first, because fits reads the target that was found. The dishes
        // are compared with the board as it is shown, which may be behind the record.
        if (served == targets.end() || !fits(0, flight.first) || !fits(1, flight.second)) {
            for (int box : {flight.first, flight.second}) _refreshBoxItem(box, true);
            // While rewards fly, _syncDishTarget would return without drawing, so the present
            // targets are just drawn again.
            return m_rewards.empty() ? _syncDishTarget() : _refreshDishTarget();
        }
        flight.row = size_t(served - targets.begin());
        flight.target = *served;
    }
    _playOpt(flight);
    if (change != Carnival_Moved) return;
    // A dish in the first box after the move means that two dishes changed places. For a move from
    // 3 to 7, the other one then flies from 7 to 3; otherwise box 3 is redrawn from the record.
    if (record().cells[flight.first].dish)
        _playOpt({.change = change, .first = flight.second, .second = flight.first});
    else
        _refreshBoxItem(flight.first, true);
}

void MiniGameCarnFrame::_syncDishTarget() {
    // While rewards are flying, the shown targets are left as they are.
    if (!m_rewards.empty()) return;
    m_board.CopyTargets(record());
    _refreshDishTarget();
}

void MiniGameCarnFrame::_updateInitDailyData() {
    constexpr int Hub = 179;
    // Asks for new data only while the frame is among the FrameManager's frames.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) RequestAcTag(Events_Markets, Hub, 0);
}

// ---- counts and buttons around the board

void MiniGameCarnFrame::_updateSecond(float) {
    const i64 end = Player_MiniGame::m_pThis->GetActivityEndTime(Activity_Carnival);
    // Comes before the IsShow check, so the screen is ended even while it is hidden.
    if (!TimeLeft(end)) return FrameManager::m_pThis->EndScreen(this);
    if (!IsShow()) return;
    // The exchange makes this happen once, when the settlement begins, and not each second.
    if (_isActivityOver(0) && !std::exchange(m_isLastDay, true)) _refreshReds();
    Text("#Time", FormatTimeWith2Unit(u32(TimeLeft(end)), false));

    const i64 refresh = record().refresh;
    for (const char* part : {"#TimeCD", "NewGuests"})
        if (D_Control* control = GetControl(part)) control->setVisible(refresh);
    if (!refresh) return;
    Text("#TimeCD", FormatTimeWith2Unit(u32(TimeLeft(refresh)), false));
    if (TimeLeft(refresh)) return;
    // Cleared before the request, or each further second would send another one until the answer
    // arrives.
    record().refresh = 0;
    _updateInitDailyData();
}

void MiniGameCarnFrame::_refreshTop() {
    constexpr u16 Plenty = 753;
    if (!IsShow()) return;
    const T_MiniGame_Carnival& rules = StaticDB::GetMiniGameCarnivalInfo();
    const bool hasEnergy = record().energy;
    Text("#Num", "%d/%d", Player_MiniGame::m_pThis->GetGameTimes(Activity_Carnival),
         Player_MiniGame::m_pThis->IsBpVip(Activity_Carnival) ? rules.Max_Energy_BP : rules.Max_Energy);
    // An empty m_hasEnergy differs from both true and false, so the first call after _initData
    // draws the button. Later calls leave it alone until the energy runs out or returns.
    if (std::exchange(m_hasEnergy, hasEnergy) != hasEnergy) {
        ShowLacking(*this, "#Add.N", !hasEnergy);
        Get("#Add")->ResetEffectTags(hasEnergy ? std::vector{Plenty} : std::vector<u16>());
    }
    // Fills in the time at once instead of waiting for the next SecondPassed.
    _updateSecond(0);
}

void MiniGameCarnFrame::_refreshReds() {
    const auto* player = Player_MiniGame::m_pThis.get();
    _refreshRedTip("#BtnBp", player->IsCommonRedTip(Activity_Carnival, Reward_Pass));
    _refreshRedTip("#BtnTasks", player->IsCommonRedTip(Activity_Carnival, Reward_Task));
}
