/*
 * Keeps the forts as a symmetric table of open connections and searches it breadth-first.
 * InitRegionInfo has to fill the table before a search. Blocking and dredging change only its
 * cells, so a path found earlier stays as it was until the next StartSearch.
 */
#include "Classes/Logic/Forts/GraphRegion.h"

using kqwalk::GraphRegion;

void GraphRegion::InitRegionInfo(const Stronghold& map) {
    *this = {};
    for (const T_Ty_FortData& fort : map.forts) m_forts.push_back(fort.id);
    m_open.assign(m_forts.size(), std::vector<char>(m_forts.size()));
    for (const T_Ty_FortLineData& line : map.lines) {
        m_lines.emplace_back(line.first, line.second);
        DredgeLine(line.first, line.second);
    }
}

void GraphRegion::_set(u8 a, u8 b, bool isOpen) {
    const size_t first = _index(a), second = _index(b);
    // _index gives m_forts.size() for an unknown fort, so such a pair is ignored.
    if (first < m_open.size() && second < m_open.size()) m_open[first][second] = m_open[second][first] = isOpen;
}

// Reopening a fort opens each of its lines, even one that BlockLine had closed by itself.
void GraphRegion::_touch(u8 fort, bool isOpen) {
    for (const auto& [a, b] : m_lines)
        if (a == fort || b == fort) _set(a, b, isOpen);
}

// Counts distances from the target, so that each step can take the first fort that is one line nearer.
void GraphRegion::StartSearch(u8 from, u8 to) {
    constexpr int Unreached = -1;
    m_path.clear();
    const size_t start = _index(from), target = _index(to);
    if (start >= m_forts.size() || target >= m_forts.size()) return;
    std::vector<int> distance(m_forts.size(), Unreached);
    std::vector<size_t> queue{target};
    distance[target] = 0;
    // The queue grows while it is read, hence the index instead of an iterator.
    for (size_t next = 0; next < queue.size(); ++next)
        for (size_t i = 0; i < m_forts.size(); ++i)
            if (m_open[queue[next]][i] && distance[i] == Unreached) {
                distance[i] = distance[queue[next]] + 1;
                queue.push_back(i);
            }
    if (distance[start] == Unreached) return;
    for (size_t at = start; m_path.push_back(m_forts[at]), at != target;) {
        size_t next = 0;
        while (!m_open[at][next] || distance[next] != distance[at] - 1) ++next;
        at = next;
    }
}
