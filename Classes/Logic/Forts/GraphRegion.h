#pragma once
#include "Classes/Logic/Forts/Stronghold.h"

namespace kqwalk {

// Finds the way between two forts over the fewest lines. Of equal ways it takes the one whose forts stand first in the
// file. Lines can be closed and opened again.
class GraphRegion {
  public:
    void InitRegionInfo(const Stronghold& map);
    void StartSearch(u8 from, u8 to);
    const std::vector<u8>& GetPathList() const { return m_path; }  // includes both ends; empty: there is no way
    void BlockFort(u8 fort) { _touch(fort, false); }
    void DredgeFort(u8 fort) { _touch(fort, true); }
    void BlockLine(u8 a, u8 b) { _set(a, b, false); }
    void DredgeLine(u8 a, u8 b) { _set(a, b, true); }

  private:
    size_t _index(u8 fort) const { return size_t(std::ranges::find(m_forts, fort) - m_forts.begin()); }
    void _set(u8 a, u8 b, bool isOpen);
    void _touch(u8 fort, bool isOpen);

    std::vector<u8> m_forts;                // in the file's order
    std::vector<std::vector<char>> m_open;  // by the forts' places in m_forts
    std::vector<std::pair<u8, u8>> m_lines;
    std::vector<u8> m_path;
};

}  // namespace kqwalk
