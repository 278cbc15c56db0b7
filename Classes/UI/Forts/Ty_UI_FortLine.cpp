/*
 * Draws the row of points between two forts and lights those that a line-up has yet to pass.
 * m_distances, summed up when the points are made, turns the time left into a place on the line,
 * both for TroopEnter, which sends the line-up's node along the points, and for Update, which
 * lights them. The node moves by engine actions, while m_walkers counts the same time on its own.
 * Entering, leaving and reserving call Update(0) to redraw at once.
 */
#include "Classes/UI/Forts/Ty_UI_FortLine.h"

#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/Ty_UI_Troop.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_UI.h"

constexpr float March = Rules::FortMarch;

Ty_UI_FortLine::Ty_UI_FortLine(D_Canvas& map, const T_Ty_FortLineData& data) : m_data(data) {
    const D_Image* look = TerritoryFrame::GetPointTemplate();
    for (engine::Point at : data.points) {
        auto* point = engine::autorelease(new D_Image(look->_width(), look->_height()));
        point->SetSizeMode(look->GetSizeMode());
        point->SetImage("ui/res/dunge/unlock_path.png");
        point->setIgnoreAnchor(false);
        point->setAnchor({0.5f, 0.5f});
        point->setPosition(at * D_UI::m_pThis->GetFixedScale());
        map.Append(point, FormatText("%d_%d_%d", {data.first, data.second, m_points.size()}));
        // Running sum: gaps of 30 and 40 give 0, 30 and 70.
        m_distances.push_back(
            m_points.empty() ? 0 : m_distances.back() + m_points.back()->getPosition().distance(point->getPosition()));
        m_points.push_back(point);
    }
    m_lit.resize(m_points.size());
}

void Ty_UI_FortLine::TroopExit(int lineup) {
    m_walkers.erase(lineup);
    Update(0);
}

void Ty_UI_FortLine::TroopReserve(int lineup, u8 from) {
    // With no time left it isn't marching; Update keeps it for its reservation.
    m_walkers[lineup] = {from == m_data.first, true, 0};
    Update(0);
}

void Ty_UI_FortLine::TroopUnreserve(int lineup) {
    const auto walker = m_walkers.find(lineup);
    if (walker == m_walkers.end()) return;
    walker->second.isReserved = false;
    Update(0);
}

// The line-up starts at the point that it would have reached by now.
void Ty_UI_FortLine::TroopEnter(int lineup, u8 from, float seconds) {
    // At least a second remains, so Update(0) below doesn't remove the walker at once.
    const float left = std::clamp(seconds, 1.f, March), length = m_distances.back();
    WalkUnit& walker = m_walkers[lineup];
    walker.isForward = from == m_data.first;
    walker.left = left;
    const float covered = std::clamp(length * (1 - left / March), 0.f, std::max(length - 0.1f, 0.f));
    const size_t segments = m_points.size() - 1;
    // Counts from the starting end: on five points, step 1 going backwards is point 3.
    const auto point = [&](size_t n) { return walker.isForward ? n : segments - n; };
    const auto reached = [&](size_t n) { return std::abs(m_distances[point(n)] - m_distances[point(0)]); };
    size_t at = 0;
    while (at + 1 < segments && reached(at + 1) <= covered) ++at;
    engine::Node* node = TerritoryFrame::m_pThis->GetTroop(lineup)->GetNode();
    node->stopAllActions();
    node->setPosition(m_points[point(at)]->getPosition());
    std::vector<engine::IntervalAction*> steps;
    // The segments left share the time evenly: 6 seconds over three make 2 each, whatever their
    // lengths.
    for (size_t next = at + 1; next <= segments; ++next)
        steps.push_back(engine::act::moveTo(left / float(segments - at), m_points[point(next)]->getPosition()));
    node->runAction(engine::act::sequence(steps));
    Update(0);
}

void Ty_UI_FortLine::Update(float dt) {
    if (m_walkers.empty() && std::ranges::count(m_lit, true) == 0) return;
    for (auto next = m_walkers.begin(); next != m_walkers.end();) {
        // Stepped on first, as erasing ends the iterator's life.
        const auto at = next++;
        WalkUnit& walker = at->second;
        const bool walked = walker.left > 0;
        walker.left -= dt;
        // Arrival removes even a reserved walker; one that is merely reserved had no time to begin
        // with and stays.
        if (walker.left <= 0 && (walked || !walker.isReserved)) m_walkers.erase(at);
    }
    std::vector<bool> lit(m_points.size());
    const float length = m_distances.back();
    for (const auto& [lineup, walker] : m_walkers) {
        const float covered = std::clamp(length * (1 - walker.left / March), 0.f, length);
        for (size_t i = 0; i < lit.size(); ++i) {
            // Halfway along points at 0, 30 and 70, going forward lights 70, going backwards 0 and
            // 30.
            const bool isAhead = walker.isForward ? m_distances[i] >= covered : m_distances[i] <= length - covered;
            lit[i] = lit[i] || isAhead || walker.isReserved;
        }
    }
    for (size_t i = 0; i < lit.size(); ++i)
        if (lit[i] != m_lit[i])
            m_points[i]->SetImage(lit[i] ? "ui/res/territory/light.png" : "ui/res/dunge/unlock_path.png");
    m_lit = lit;
}
