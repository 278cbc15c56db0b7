/*
 * Keeps the catalogue of node descriptions and makes display nodes from it. GetNode finds the
 * entry for an id and level, _make reads its description and picks the class, and SetNode gives
 * the node a pointer to the entry. A mix node calls GetNode again for its parts. The statuses in
 * the entries also hold textures, which ReleaseUnusedTexture drops when nothing else refers to
 * them.
 */
#include "map/NodeManager.h"

#include "engine/Log.h"
#include "map/DataNode.h"
#include "map/MixNode.h"
#include "map/NodeFiles.h"
#include "map/NodeTypes.h"
#include "map/StaticNode.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Report.h"
#include "xml/Tinyxml_loader.h"

using engine::autorelease;

NodeManager* NodeManager::GetInstance() {
    if (!_Instance) {
        // Set before the catalogue is read, so a call to GetInstance during the reading finds this
        // object instead of making a second one.
        _Instance = new NodeManager;
        _Instance->_readCatalogue();
        _Instance->_ReadPlistData();
    }
    return _Instance;
}

void NodeManager::Clear() {
    // Pointers from GetNodeInfo die with the catalogue; the next GetInstance reads it anew.
    _Instance = nullptr;
    delete this;
}

void NodeManager::_readCatalogue() {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/node/NodeList.xml");
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    if (!root) return engine::log("the node catalogue can't be read");
    if (const float scale = root("NodeScaleBase"); scale > 0) {
        NodeScale::base = scale;
        NodeScale::inverse = 1 / scale;
    }
    NodeScale::panel = root.has("PanelUnit") ? float(root("PanelUnit")) : NodeScale::inverse;
    for (XmlRow node : root) {
        for (XmlRow level : node) {
            NodeInfo info = Read<NodeInfo>(level);
            info.nodeId = node("Id");
            const i64 place = key(info.nodeId, info.level - 1);
            m_catalogue.insert_or_assign(place, std::move(info));
        }
    }
}

// ---- finding descriptions

NodeInfo* NodeManager::GetNodeInfo(int nodeId, int& levelIndex) {
    // Goes down to the nearest lower level and leaves its index in levelIndex: level 5 with
    // entries only for 1 and 3 ends at index 2. A failed search leaves -1, which is why GetNode
    // sets the index again.
    for (; levelIndex >= 0; --levelIndex)
        if (const auto found = m_catalogue.find(key(nodeId, levelIndex)); found != m_catalogue.end())
            return &found->second;
    return nullptr;
}

// Some ids come in groups. The first id of a group replaces missing ones.
static int firstOfGroup(int nodeId) {
    // 80047 becomes 80031 in a group of 30; below, 10234 becomes 10231 in a group of 10.
    if (nodeId >= 80000) return (nodeId - 80001) / 30 * 30 + 80001;
    const bool isGrouped = nodeId > 70000 || (nodeId > 10000 && nodeId < 20000);
    return isGrouped ? (nodeId - 1) / 10 * 10 + 1 : nodeId;
}

INode* NodeManager::GetNode(int nodeId, int level) {
    int levelIndex = std::max(level, 1) - 1;
    NodeInfo* info = GetNodeInfo(nodeId, levelIndex);
    if (!info) {
        levelIndex = std::max(level, 1) - 1;
        nodeId = firstOfGroup(nodeId);
        info = GetNodeInfo(nodeId, levelIndex);
    }
    if (!info) {
        ReportMissing("xml/node/NodeList.xml", nodeId);
        // The caller still gets a node for an unknown id, but one without a catalogue entry.
        return autorelease(new StaticNode);
    }

    INode* node = _make(*info);
    if (!node) return nullptr;
    node->SetNode(info);
    constexpr int InterfaceNode = 20103;
    const float scale =
        (info->scale != 0 ? info->scale : 1) * (nodeId == InterfaceNode ? D_UI::m_pThis->GetFixedScale() : 1);
    if (scale != 1) node->setScale(node->getScale() * scale);
    return autorelease(node);
}

// ---- making nodes

enum E_NodeType : i8 { Type_Mix = 2, Type_Data = 5, Type_MovingMix = 18 };

INode* NodeManager::_makeMix(NodeInfo& info) {
    NodeFiles::Mix(info);
    auto* mix = new MixNode;
    // Guards against files whose nodes contain each other.
    static int depth = 0;
    // GetNode below comes back here for nested mixes. At depth 8 the mix stays without children,
    // which ends a cycle; an exit between the two depth changes would leave the count too high.
    constexpr int Deepest = 8;
    if (depth >= Deepest) return mix;
    ++depth;
    for (const MixNodePartInfo& part : info.mixParts) {
        INode* child = GetNode(part.partNodeId, 1);
        if (!child) continue;
        child->setRotation(part.rotation);
        child->setScale(child->getScale() * NodeScale::inverse * part.scale);
        // Flipping negates the scale set just above, so it must come after it. A MovableNode
        // ignores setScaleX and so flipX.
        if (part.flipX) child->setScaleX(-child->getScaleX());
        if (part.flipY) child->setScaleY(-child->getScaleY());
        child->setPosition(part.x * NodeScale::inverse, part.y * NodeScale::inverse);
        mix->addChild(child);
    }
    --depth;
    if (info.type == Type_MovingMix) mix->moveType = 3;
    return mix;
}

INode* NodeManager::_make(NodeInfo& info) {
    if (info.type == Type_Mix || info.type == Type_MovingMix) return _makeMix(info);
    if (info.type == Type_Data) {
        // The data file may change info.type. Then the second _make picks the class, and later
        // nodes of this entry skip this branch.
        NodeFiles::Data(info);
        return info.type == Type_Data ? new DataNode : _make(info);
    }
    return MakeNodeOfType(info);
}

// ---- changing the looks of nodes

bool NodeManager::UpdateNodeLevel(INode* node, int nodeId, int level, NodeInfo* current) {
    int levelIndex = std::max(level, 1) - 1;
    NodeInfo* info = GetNodeInfo(nodeId, levelIndex);
    if (!info || info == (current ? current : node->GetNodeInfo())) return false;
    const INode* sample = GetNode(nodeId, level);  // also reads the description
    node->SetNode(info);
    if (sample) node->setScale(sample->getScale());
    return true;
}

bool NodeManager::UpdateNodeId(INode* node, int nodeId, int level) {
    const INode* sample = GetNode(nodeId, level);
    if (!sample) return false;
    node->SetNode(sample->GetNodeInfo());
    node->setScale(sample->getScale());
    if (node->statusId < 0) return true;
    const int status = std::exchange(node->statusId, -999);
    node->Play(status);
    return true;
}

// ---- pictures that nobody sees

// A status has one reference on each frame's texture. Frames of a sheet share theirs.
static int ownReferences(const NodeStatus& status) {
    // In a sheet with 8 places of which 2 are null, the status holds 6 references.
    return status.fromSheet ? static_cast<int>(status.frames.size() - std::ranges::count(status.frames, nullptr)) : 1;
}

static bool isShown(const engine::Texture* texture, int ownReferences) {
    constexpr int OfTheCache = 1;
    // With those 6 and the cache's one, only an eighth reference means that something else uses
    // the texture.
    return texture && texture->references() > ownReferences + OfTheCache;
}

static bool isShown(const NodeInfo& info) {
    return std::ranges::any_of(info.statuses, [](const auto& entry) {
        const NodeStatus& status = entry.second;
        return isShown(status.texture, 1) ||
               std::ranges::any_of(status.frames, [own = ownReferences(status)](const engine::SpriteFrame* frame) {
                   return frame && isShown(frame->getTexture(), own);
               });
    });
}

void NodeManager::ReleaseUnusedTexture(bool keepsPlaying) {
    for (auto& [place, info] : m_catalogue) {
        if (keepsPlaying && isShown(info)) continue;
        for (auto& [id, status] : info.statuses) {
            // Counted before the loop, because clearing frames would lower the count for the
            // frames after them.
            const int own = ownReferences(status);
            for (auto& frame : status.frames)
                if (frame && !isShown(frame->getTexture(), own)) frame = nullptr;
            if (!isShown(status.texture, 1)) status.texture = nullptr;
        }
    }
}
