// The menu of a fort: sending a line-up, calling the alliance there, or watching the battle for it.
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/Ty_UI_Fort.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }

// Works out what a line-up could do about the fort in m_selected, which the manager has to know. A
// hidden order gets no button, while one with an error gets a grey button that still answers a tap
// with the reason. Barred is tested before the route, so it wins where NoWay would apply as well.
TerritoryFrame::Order TerritoryFrame::_orderFor(int index) {
    const TerritoryLineup* lineup = war()->GetTerritoryLineup(index);
    const auto status = war()->GetLineupStatus(index);
    const bool isMarching = war()->IsTerritoryLineupMoving(index);
    if (!lineup || status == war()->Lineup_Fighting) return {.isHidden = true};
    // A marching line-up can only go on from where it arrives: on its way from 3 to 5 it is
    // treated as standing at 5, so fort 5 offers no button for it.
    const u8 from = isMarching ? lineup->target : lineup->fort;
    if (from == m_selected) return {.isHidden = true};
    if (!war()->IsNeighbourFortCanGoTo(m_selected)) return {.error = Error_Barred};
    const MsgTerritoryFort* start = war()->GetTerritoryFort(from);
    if (!start) return isMarching ? Order{.isHidden = true} : Order{.error = Error_NoWay};
    const bool isOwn = start->owner == war()->GetConsortiaID();
    if (!isOwn || (status == war()->Lineup_Marching && start->inBattle)) return {.error = Error_NoWay};

    // A line-up can't pass through another alliance's fort, but can attack it at the end of its way.
    const bool isForeign = war()->GetTerritoryFort(m_selected)->owner != war()->GetConsortiaID();
    // The target is opened just for this search. Left open, it could let a later search lead
    // through it, since m_region keeps its state between calls.
    if (isForeign) m_region.DredgeFort(m_selected);
    m_region.StartSearch(from, m_selected);
    if (isForeign) m_region.BlockFort(m_selected);
    const std::vector<u8>& path = m_region.GetPathList();
    return path.empty() ? Order{.error = Error_NoWay} : Order{.path = path};
}

void TerritoryFrame::_fortClick(u8 id) {
    constexpr float Raised = 10, Lowered = 20;
    const float scale = D_UI::m_pThis->GetFixedScale();
    // This also clears m_selected, so the early returns below leave no fort selected.
    _hideOperatorBtn();
    const MsgTerritoryFort* fort = war()->GetTerritoryFort(id);
    const T_Ty_FortData* data = war()->GetMap().GetFort(id);
    if (!fort || !data) return;
    const bool isCamp = data->type == 1;
    if (isCamp && fort->owner != war()->GetConsortiaID()) return;
    m_selected = id;

    std::vector<std::pair<int, engine::Point>> buttons;
    for (int i = 0; i < TerritoryLineups; ++i) {
        const Order order = _orderFor(i);
        if (!order.isHidden) buttons.emplace_back(i, m_places[size_t(i)]);
        m_buttons[size_t(i)]->Grey("BkImg", order.error != Error_None);
    }
    // A single line-up takes the middle place. Two take the outer places 0 and 2, a little higher.
    if (buttons.size() == 1) buttons[0].second = m_places[1];
    if (buttons.size() == 2)
        for (size_t i : {0u, 1u}) buttons[i].second = {m_places[2 * i].x, m_places[2 * i].y + Raised * scale};
    const bool rallies = !isCamp && war()->IsHaveTyRallyQualification(), watches = !isCamp && fort->inBattle;
    const engine::Point left = m_places[Operator_Rally], right = m_places[Operator_Watch];
    // One order alone stands midway between the two places and lower: with (40, 30), (120, 30) and
    // a scale of 1 it gets (80, 10).
    const engine::Point alone{(left.x + right.x) / 2, (left.y + right.y) / 2 - Lowered * scale};
    if (rallies) buttons.emplace_back(Operator_Rally, watches ? left : alone);
    if (watches) buttons.emplace_back(Operator_Watch, rallies ? right : alone);
    if (!buttons.empty()) _showOperatorBtn(buttons);
}

void TerritoryFrame::_showOperatorBtn(const std::vector<std::pair<int, engine::Point>>& buttons) {
    namespace act = engine::act;
    const engine::Point centre(float(m_menu->_width() / 2), float(m_menu->_height() / 2));
    for (D_Canvas* button : m_buttons) {
        button->stopAllActions();
        button->setScale(1);
        button->setVisible(false);
    }
    m_menu->setVisible(true);
    m_menu->Visible("BkImg", false);
    m_menu->setPosition(GetFort(m_selected)->GetWidget()->getPosition());
    _showMainBtns(false);
    for (const auto& [number, place] : buttons) {
        D_Canvas* button = m_buttons[size_t(number)];
        // Each button overshoots by a sixth of its distance and then springs back. From a centre
        // of (100, 100) to a place at (160, 100) it first flies to (170, 100).
        const engine::Point beyond = place + (place - centre) / 6;
        button->setVisible(true);
        button->setPosition(centre);
        button->runAction(act::sequence({act::sineIn(act::moveTo(0.2f, beyond)), act::moveTo(0.03f, place)}));
    }
    m_menu->stopAllActions();
    m_menu->runAction(act::sequence({act::delay(0.1f), act::call([this] { m_menu->Visible("BkImg"); })}));
}

void TerritoryFrame::_hideOperatorBtn() {
    m_selected = 0;
    // With no menu open the main buttons and chat are left alone, instead of being shown again at
    // each touch of the map.
    if (!m_menu->isVisible()) return;
    m_menu->stopAllActions();
    m_menu->setVisible(false);
    _showMainBtns(true);
}

void TerritoryFrame::_optClick(int button) {
    const u8 fort = m_selected;
    if (button < TerritoryLineups) _optTeamMenu(button);
    if (button == Operator_Rally) war()->MyRequestTerritoryRally(fort);
    if (button == Operator_Watch) war()->MyRequestTerritoryWatch(fort);
    // Comes last because _optTeamMenu still needs m_selected, which this sets to zero.
    _hideOperatorBtn();
}

void TerritoryFrame::_optTeamMenu(int lineup) {
    constexpr int NoWay = 101022, Barred = 101023;
    // Worked out anew, as forts and line-ups may have changed since the menu was opened.
    const Order order = m_selected ? _orderFor(lineup) : Order{.isHidden = true};
    if (order.isHidden || Refuse(order.error == Error_NoWay, NoWay) || Refuse(order.error == Error_Barred, Barred) ||
        order.path.size() < 2)
        return;
    // The whole path is kept, but only its first step is requested: for 2, 3, 7 the line-up is
    // sent to 3. For one already marching nothing is requested now, and the path is only drawn.
    war()->SetReservePath(lineup, order.path);
    if (war()->IsTerritoryLineupMoving(lineup))
        SyncUIReservePath(lineup);  // the line-up marches on when it has arrived
    else
        war()->MyRequestTerritoryMove(lineup, order.path[1]);
}
