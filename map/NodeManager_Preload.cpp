#include "map/EffectPlayer2.h"
#include "map/NodeManager.h"

// Too many to be read for every player
static bool isRare(int nodeId) {
    constexpr std::array Rare{10671, 10681, 10691, 10713, 10721, 1849};
    return (nodeId >= 60000 && nodeId < 62000) || std::ranges::count(Rare, nodeId) > 0;
}

static void readEffects(const NodeInfo& info) {
    enum { Type_File = 24, Type_Reference = 26, Type_Action = 27, Type_Moving = 30, Type_Delayed = 36 };
    EffectPlayer2* effects = EffectPlayer2::GetInstance();
    if (info.type == Type_File || info.type == Type_Reference || info.type == Type_Action || info.type == Type_Moving)
        effects->GetSettingsList(info.nodeId, 0);
    if (info.type == Type_Reference)
        for (const auto& [status, data] : info.kindData)
            if (const auto* effect = info.kind<EffectRef>(status)) effects->GetSettingsList(effect->effectId, 0);
    if (info.type == Type_Delayed)
        if (const auto* effect = info.kind<DelayEffectInfo>(0)) effects->GetSettingsList(effect->effectId, 0);
}

void NodeManager::CheckNodeTest2(int count) {
    for (auto entry = m_catalogue.upper_bound(m_lastChecked); entry != m_catalogue.end() && count > 0;
         ++entry, --count) {
        m_lastChecked = entry->first;
        const NodeInfo& info = entry->second;
        if (isRare(info.nodeId)) continue;
        GetNode(info.nodeId, info.level);
        readEffects(info);
    }
}
