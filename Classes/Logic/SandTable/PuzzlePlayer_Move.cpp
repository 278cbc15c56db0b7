// The hero walks, and gathers.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/FloatingGain.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/SandTable/STL_EventInfoFrame.h"
#include "Classes/UI/SandTable/STMainFrame.h"
#include "Classes/UI/SandTable/ST_StreasureChestFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterFrame.h"
#include "uitoolkit/D_Control.h"

// ---- choosing a plot

void PuzzlePlayer::PickUpMapCell(int plot) {
    // A tap first tries to gather from the plot. Only if nothing was gathered does it choose the
    // plot; a tap beside the fields passes -1, which clears the choice.
    SandTableField* field = GetField(plot);
    if (!m_marker) return;
    if (!field || !GainResource(field, true)) Pick(field ? plot : -1);
}

// Moves the choice to a plot, or clears it with -1. The hero doesn't walk yet: the way is only
// drawn, and MoveTo measures it again.
void PuzzlePlayer::Pick(int plot) {
    if (!CanMsgExcute()) return;
    // Has to run before m_picked changes, because the old field is found through it.
    if (SandTableField* before = GetPicked(); before && m_picked != plot) before->SetSelected(false);
    m_picked = plot;
    m_path.clear();
    m_scene->ClearAllPath();
    if (SandTableField* field = GetPicked()) {
        field->SetSelected(true);
        // The answer is not looked at, so a way that is too long for the stamina is drawn as well.
        MeasureMovePath(field, m_path);
        m_scene->DrawPath(m_heroPlot, m_path);
        // A way that isn't empty also proves that m_marker is set, since MeasureMovePath finds
        // none without it. The hero turns towards the first plot of the way.
        if (!m_path.empty() && m_marker->node) {
            const engine::Point from = m_scene->GetCellPosition(m_heroPlot),
                                to = m_scene->GetCellPosition(m_path.front());
            const int direction = ActionPlayer::GetDir(from.x, from.y, to.x, to.y);
            ActionPlayer::GetInstance()->PlayAction(m_marker->node, Action_Stand, direction, 0, true);
        }
    }
    STMainFrame::m_pThis->RefreshTipBtn(true);
}

// The path leaves out the hero's own plot, so its size is the price in stamina. Five plots with 5
// stamina give Route_Open; with 4 they give Route_TooFar, and the path stays filled.
PuzzlePlayer::E_Route PuzzlePlayer::MeasureMovePath(const SandTableField* field, std::vector<int>& path) const {
    path.clear();
    if (!field || !m_marker || !m_isReady) return Route_None;
    if (field->GetId() == m_heroPlot) return Route_Here;
    path = m_region.FindPath(m_heroPlot, field->GetId());
    return path.empty() ? Route_None : int(path.size()) > m_stamina ? Route_TooFar : Route_Open;
}

void PuzzlePlayer::SetSp(int stamina) {
    // Remembers whether the last change was a gain: 10 to 12 sets it, 12 to 11 clears it, and an
    // equal value leaves it as it was.
    if (stamina != m_stamina) m_spreads = stamina > m_stamina;
    m_stamina = stamina;
}

void PuzzlePlayer::BuySp() {
    constexpr int Most = 4000, Bread = 86, EnoughCandles = 34354;
    if (!CanMsgExcute() || Refuse(m_stamina >= Most, EnoughCandles)) return;
    // Either a usable item or a purchase left at this level is enough to go on.
    const bool canHelp = CItemMgr::m_pThis->CanUseItem(Bread) || m_boughtStamina < StaticDB_ST::GetBuySp(GetLevel());
    if (!Refuse(!canHelp, Phrase::NoMoreTries)) FunctionHelp::WantToDo(Help_TableEnergy, {}, nullptr);
}

// ---- the walk: plot by plot, each for a point of stamina

void PuzzlePlayer::MoveTo(int plot) {
    // Measured into a local path, so that a refused walk leaves the drawn one alone.
    std::vector<int> path;
    if (!CanMsgExcute() || MeasureMovePath(GetField(plot), path) != Route_Open) return;
    m_path = path;
    m_isMoving = true;
    m_scene->DrawPath(m_heroPlot, m_path);
    // The server hears of the target and the whole price once, before the first step. The steps
    // that follow are only counted and played here.
    RequestMovePlotPoint(plot, u32(m_path.size()));
    _step();
}

// Pays one stamina and sends the figure to the first plot of m_path. _onRoleMoveEnd takes that
// plot off and calls this again, until the way or the stamina has run out and _arrive ends the
// walk.
void PuzzlePlayer::_step() {
    constexpr u16 Step = 1045;
    if (m_path.empty() || m_stamina < 1 || !m_marker->node) return _arrive();
    SetSp(m_stamina - 1);
    AudioManager::m_pThis->PlayEffect(Step, false);
    _showChanges();
    const engine::Point to = m_scene->GetCellPosition(m_path.front());
    ActionPlayer::GetInstance()->MoveTo(m_marker->node, int(to.x), int(to.y), false);
}

bool PuzzlePlayer::_onRoleMoveEnd(INode*) {
    // A move that ends after _stopMove, or without a way, changes nothing.
    if (!m_isMoving || m_path.empty()) return true;
    // The hero's plot changes only when the figure has got there, and must be read before the plot
    // is erased.
    m_heroPlot = m_path.front();
    m_path.erase(m_path.begin());
    _step();
    return true;
}

void PuzzlePlayer::_stopMove() {
    // Does nothing unless a walk is on. The flag falls before the figure is stopped, so a late end
    // of the move is ignored. The hero stays on the last plot he reached, which is not visited.
    if (!std::exchange(m_isMoving, false)) return;
    m_path.clear();
    if (!m_marker || !m_marker->node) return;
    m_marker->node->stop();
    ActionPlayer::GetInstance()->ClearPath(m_marker->node);
    m_scene->ClearAllPath();
}

void PuzzlePlayer::_arrive() {
    // Cleared first: while it is set, _waits would put the messages back into the cache that
    // Update is to handle below.
    m_isMoving = false;
    m_path.clear();
    m_scene->ClearAllPath();
    if (m_marker->node)
        ActionPlayer::GetInstance()->PlayAction(m_marker->node, Action_Stand, m_marker->node->direction, 0, true);
    _visitPlot();
    Update(0);  // handles messages that came meanwhile
}

// An event goes before monsters, and both go before a fixed event or a chest, which are reached
// only when nothing active stands on the plot.
void PuzzlePlayer::_visitPlot() {
    if (!CanMsgExcute()) return;
    Pick(m_heroPlot);
    SandTableField* field = GetField(m_heroPlot);
    if (!field) return;
    if (field->GetEvent() && field->IsActive()) return STL_EventInfoFrame::m_pThis->Show(m_heroPlot);
    if (field->GetMonsterHeamId() && field->IsActive())
        return SandTableMonsterFrame::m_pThis->ShowTeam(field->GetMonsterHeamId());
    if (field->GetAdvancedEvent() == field->FixedEvent) RequestAdvancedEventTrigger(Trigger_Fixed, m_heroPlot);
    if (field->GetAdvancedEvent() == field->Chest) ST_StreasureChestFrame::m_pThis->Show(true);
}

// ---- gathering: a tap on one building also gathers from all others that are ready

bool PuzzlePlayer::HasRoomForEssence() const { return my<Player_Wealth>()->GetBlueEssence() < MostEssence; }

// The control isn't used, so GainResource can ask the same question with null.
bool PuzzlePlayer::IsTouchable(D_Control*) {
    return CanMsgExcute() && !FrameManager::m_pThis->IsShowPop() && !ChatFrame::m_pThis->IsExpanded();
}

void PuzzlePlayer::CollectTouched(D_Control* tip) { GainResource(GetField(tip->getTag()), true); }

// Returns true only if a request was sent. The amount shown is reckoned here; the server's answer
// sets the storage later.
bool PuzzlePlayer::GainResource(SandTableField* field, bool isAutomatic) {
    constexpr u16 Gathered = 167;
    if (!IsTouchable(nullptr) || !field || !field->IsRes()) return false;
    if (m_picked >= 0 && m_picked != field->GetId()) Pick(-1);
    const T_STL_BuildLvlInfo* level = field->GetLevel();
    if (!level || !field->GetStorage() || field->GetUpgradeLeft() || !HasRoomForEssence() ||
        (isAutomatic && !field->IsWorthCollecting()) ||
        (!isAutomatic && !field->IsOwer() && !field->IsWorthCollecting()))
        return false;
    // Must be read before the request, which empties the field. With 500 stored and room for 200,
    // the sign shows 200.
    const int amount = std::min(field->GetStorage(), int(MostEssence - my<Player_Wealth>()->GetBlueEssence()));
    field->RequestGainRes();
    // The storage counts as empty until the answer comes; otherwise other messages would fill it again.
    if (const auto well = m_builds.find(field->GetId()); well != m_builds.end()) {
        well->second.storage = 0;
        well->second.at = ServerNow();
    }
    if (const auto held = m_pvpFields.find(field->GetId()); held != m_pvpFields.end()) {
        held->second.storage = held->second.collectable = 0;
        // The time held has to move on together with the moment below. Held 100 at 1000 means
        // since 900; at 1600 it must be 700, or the protection would begin anew.
        held->second.held = u32(field->GetHeld());
        held->second.at = ServerNow();
    }
    if (field->node) {
        ActionPlayer::GetInstance()->PlayCollectAction(
            field->node, int(i64(amount) * 100 / std::max<i64>(level->Resources_Stored, 1)));
        ShowFloatingGain(field->node, amount, {255, 255, 0});
        field->Refresh();
    }
    AudioManager::m_pThis->PlayEffect(Gathered, false);
    // Below zero no sweep is running. It is raised before the call because _sweep comes back here
    // for each field and would otherwise start another.
    if (m_sweepNext < 0) {
        m_sweepNext = 0;
        _sweep();
    }
    return true;
}

// Gathers from eight fields at most and returns, with m_sweepNext as the place to go on from. If
// the eighth lies on plot 40, the next call starts at 41. Reaching the end sets -1, so a later tap
// can start afresh.
void PuzzlePlayer::_sweep() {
    constexpr int AtOnce = 8;
    int gathered = 0;
    for (auto each = m_fields.lower_bound(m_sweepNext); each != m_fields.end(); ++each) {
        m_sweepNext = each->first + 1;
        if (GainResource(each->second.get(), true) && ++gathered == AtOnce) return;
    }
    m_sweepNext = -1;
}
