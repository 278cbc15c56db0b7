/*
 * Reads node descriptions ahead of time in small portions, and compares packed pictures with their
 * sources for developers. Both walk through m_catalogue and call GetNode just for its side effect,
 * the reading of the description; the node itself isn't used.
 */
#include "Classes/Logic/Tools/FormatText.h"
#include "map/EffectPlayer2.h"
#include "map/NodeManager.h"

// Nodes that most players never see; there are too many to read in advance.
static bool isRare(int nodeId) {
    constexpr std::array Rare{10671, 10681, 10691, 10713, 10721, 1849};
    return (nodeId >= 60000 && nodeId < 62000) || std::ranges::count(Rare, nodeId) > 0;
}

// Needs a description that has been read, because the effects that others refer to stand in
// kindData. A reference loads its own settings and those of the effect of each status.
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
    // m_lastChecked is the key of the last entry handled, so each call goes on behind it. With 100
    // entries and a count of 30, four calls handle 30, 30, 30 and 10. Rare nodes are skipped but
    // use up the count too, so CheckCount() steps reach the end.
    for (auto entry = m_catalogue.upper_bound(m_lastChecked); entry != m_catalogue.end() && count > 0;
         ++entry, --count) {
        m_lastChecked = entry->first;
        const NodeInfo& info = entry->second;
        if (isRare(info.nodeId)) continue;
        GetNode(info.nodeId, info.level);
        readEffects(info);
    }
}

// ---- for developers

void NodeManager::_CheckNodeTest(TestInfo& test) {
    constexpr size_t Folder = std::string_view("animation").size(), Ending = std::string_view(".pvr.ccz").size();
    const auto load = [](const std::string& file) { return engine::TextureCache::instance()->load(file); };
    const engine::Texture* packed = load(test.path);
    // The length check keeps the subtraction below from wrapping around.
    if (!packed || test.path.size() < Folder + Ending) return;
    // "animation/a/1.pvr.ccz" has 21 characters; the 4 from position 9 on are "/a/1", which gives
    // "temp/a/1".
    const engine::Texture* source = load("temp" + test.path.substr(Folder, test.path.size() - Folder - Ending));
    test.result = source ? TestInfo::Result_Packed : TestInfo::Result_NoSource;
    const float width = source ? source->getContentSize().width : 0;
    if (width > 0) test.ratio = packed->getContentSize().width / width;
}

std::vector<NodeManager::TestInfo> NodeManager::CheckNodeTest() {
    enum { Type_Frames = 0, Type_Still = 1, FirstRole = 5000, LastRole = 20000 };
    std::vector<TestInfo> tests;
    for (auto& [place, info] : m_catalogue) {
        const bool isStill = info.type == Type_Still;
        if ((info.nodeId >= FirstRole && info.nodeId <= LastRole) || (info.type != Type_Frames && !isStill)) continue;
        GetNode(info.nodeId, info.level);  // reads the node's description
        for (const auto& [id, status] : info.statuses)
            for (int frame = 0; frame < (isStill ? 1 : status.frameCount); ++frame) {
                // A still node has one picture per status, under the plain name; otherwise the
                // name is a pattern that takes the frame number.
                const std::string path = isStill ? status.textureName : FormatText(status.textureName, {frame});
                _CheckNodeTest(tests.emplace_back(TestInfo{.path = path, .hasBlend = info.blendSrc > 0}));
            }
    }
    return tests;
}
