/*
 * Loads the ratios for GetRatios; GetAttackRatio has its own table and doesn't see them.
 */
#include "battle/ParaManager.h"

#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

void ParaManager::LoadRatio() {
    for (auto& row : m_ratios) row.fill(100);
    const auto document = Tinyxml_loader::LoadTiXmlCodument("kq_data/AttackRatio.xml");
    if (!document) return;
    for (XmlRow row : XmlRow(*document)) {
        const u32 attack = row("AttackType");
        if (attack >= m_ratios.size()) continue;
        // A short list leaves the rest of its row at 100, a long one is cut off.
        const std::vector<i32> ratios = row("Ratio");
        for (size_t i = 0; i < std::min(ratios.size(), m_ratios[attack].size()); ++i)
            m_ratios[attack][i] = static_cast<u16>(ratios[i]);
    }
}
