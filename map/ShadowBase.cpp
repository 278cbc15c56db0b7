/*
 * Picks, scales and places the shadows of nodes. The table is read from XML once, at its first
 * use, and doesn't change afterwards; AddShadow looks a node up there and falls back to a default
 * picture for roles. A node points to its one shadow, which is a child of some batch, so
 * RemoveShadow and ReplaceShadow first check that this batch is the parent.
 */
#include "map/ShadowBase.h"

#include "engine/Log.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Image.h"
#include "xml/Tinyxml_loader.h"

using engine::Point;
using engine::Rect;

namespace {

struct ShadowInfo {
    i32 flag = xml("flag");  // number of the shadow's picture
    i16 ox = xml("ox"), oy = xml("oy");
    float scale = xml("scale");
};

struct SpecialInfo {  // nodes that share one entry
    i32 start = xml("start"), end = xml("end");
    i32 nodeId = xml("nodeId"), level = xml("level");
};

struct ShadowTable {
    i32 defaultFlag = 0;  // for roles without an entry
    std::string file;
    std::map<int, Rect> pictures;
    std::map<i64, ShadowInfo> nodes;  // by catalogue key
    std::vector<SpecialInfo> special;

    ShadowTable();
    static const ShadowTable& get() {
        // A file that can't be read isn't tried again: the table then stays empty.
        static const ShadowTable table;
        return table;
    }
    Rect picture(int flag) const {
        const auto found = pictures.find(flag);
        return found == pictures.end() ? Rect() : found->second;
    }
    const ShadowInfo* find(const NodeInfo& node) const {
        // Levels count from 1 and keys from 0. The constructor subtracts 1 in the same way, so
        // both places must change together.
        i64 place = NodeManager::key(node.nodeId, node.level - 1);
        const auto covers = [&](const SpecialInfo& s) { return node.nodeId >= s.start && node.nodeId <= s.end; };
        const auto range = std::find_if(special.begin(), special.end(), covers);
        // A range from 100 to 109 with nodeId 100 and level 1 gives its nodes, both ends included
        // and whatever their level, the entry of node 100 at level 1. The first range that fits
        // wins.
        if (range != special.end()) place = NodeManager::key(range->nodeId, range->level - 1);
        const auto found = nodes.find(place);
        return found == nodes.end() ? nullptr : &found->second;
    }
};

// Only the order of the file's three lists tells them apart.
ShadowTable::ShadowTable() {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/node/Shadow.xml");
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    if (!root) {
        engine::log("the table of shadows can't be read");
        return;
    }
    defaultFlag = root("defalut");
    file = std::string(root("ShadowFileName"));
    const XmlRow pictureList = root.begin(), nodeList = pictureList.next(), specialList = nodeList.next();
    for (XmlRow row : pictureList) pictures[row("Id")] = Rect(row("x"), row("y"), row("w"), row("h"));
    for (XmlRow node : nodeList)
        for (XmlRow level : node) nodes[NodeManager::key(node("Id"), i32(level("Id")) - 1)] = Read<ShadowInfo>(level);
    for (XmlRow row : specialList) special.push_back(Read<SpecialInfo>(row));
}

}  // namespace

ShadowBase* ShadowBase::create() {
    auto* shadows = engine::autorelease(new ShadowBase);
    shadows->m_texture = engine::TextureCache::instance()->load(ShadowTable::get().file);
    return shadows;
}

void ShadowBase::AddShadow(INode* node, float x, float y) {
    if (!node) return;
    // The old shadow may be in another batch.
    if (node->shadow) std::exchange(node->shadow, nullptr)->removeFromParent();
    const NodeInfo* info = node->GetNodeInfo();
    // A node that fails here has already lost its old shadow and gets no new one.
    if (!info || !m_texture) return;
    const ShadowTable& table = ShadowTable::get();
    // Only x decides: with x = 0 a y that was passed in is ignored.
    const Point place = x == 0 ? node->getPosition() : Point(x, y);

    engine::Sprite* shadow = nullptr;
    if (const ShadowInfo* entry = table.find(*info)) {
        shadow = engine::Sprite::create(m_texture, table.picture(entry->flag));
        shadow->setScale(entry->scale);
        shadow->setPosition(place + Point(entry->ox, entry->oy));
    } else {
        constexpr float FullSize = 150;
        const bool isRole = info->type == 3 || info->type == 24;
        // Only types 3 and 24 get the default picture, and a roleValue of 75 scales it to 0.5. For
        // the others node->shadow stays null.
        if (table.defaultFlag < 1 || !isRole || info->roleValue < 1) return;
        shadow = engine::Sprite::create(m_texture, table.picture(table.defaultFlag));
        shadow->setScale(info->roleValue / FullSize);
        shadow->setPosition(place);
    }
    addChild(shadow);
    shadow->setVisible(node->isVisible());
    node->shadow = shadow;
}

void ShadowBase::RemoveShadow(INode* node) {
    if (!node || !node->shadow || node->shadow->getParent() != this) return;
    // The pointer is cleared before the removal, so the node never points to a shadow that is
    // gone.
    removeChild(std::exchange(node->shadow, nullptr));
}

void ShadowBase::ReplaceShadow(INode* node, float x, float y) {
    if (!node->shadow || node->shadow->getParent() != this) return;
    node->shadow->setPosition(x == 0 ? node->getPosition() : Point(x, y));
}

// Shows a shadow in an image, without a batch or a node. The flag is a picture's number in the
// table, not a node's, and the rectangle cuts that picture out of the shared file.
void ShadowBase::SetShadowTexture(D_Image* image, int flag, float scale) {
    const ShadowTable& table = ShadowTable::get();
    const Rect picture = table.picture(flag);
    image->setContentSize(picture.size);
    image->SetImage(table.file);
    image->SetImageRect(picture);
    image->setScale(scale);
}
