/*
 * Finds the sheet of a role, cuts single frames out of it on demand, and makes particle systems.
 * The places of frames come from m_sheets and the particle settings from m_particles, both under
 * key(nodeId, level - 1): node 7012 at level 2 has the key 10007012. A role whose sheet can't be
 * loaded is handed to DownloadRoleResources, and the caller gets false until the sheet is there.
 */
#include "engine/Files.h"
#include "engine/Format.h"
#include "localdata/DownloadRoleResources.h"
#include "map/NodeManager.h"

using engine::Files;
using engine::format;

// ---- frames

// The file of a role's sheet, from the package or from a pack that is downloaded later. Empty if there is none yet.
static std::string sheetFile(const std::string& role, int status) {
    const Files& files = *Files::instance();
    const std::string tail = format("/%s/%d.pvr.ccz", role.c_str(), status);
    const char* pack = DownloadRoleResources::GetDirName(role);
    std::vector<std::string> places = {(DownloadRoleResources::IsInFirstHalf(role) ? "animation2" : "animation") +
                                       tail};
    if (DownloadRoleResources::IsOpenFunction()) places.push_back(files.getWritablePath() + pack + tail);
    places.push_back(pack + tail);
    // The first place that exists wins, so a sheet in the package goes before a downloaded one.
    for (const std::string& place : places)
        if (files.exists(place)) return place;
    return "";
}

static engine::SpriteFrame* cut(engine::Texture* sheet, const DT_SpriteFrame& from, const StaticOffset& offset) {
    engine::SpriteFrame* frame =
        engine::SpriteFrame::create(sheet, engine::Rect(from.x, from.y, from.width, from.height), from.rotated, {},
                                    engine::Size(from.sourceWidth, from.sourceHeight));
    // The offset of the description counts here, not the offsetX and offsetY of the index.
    frame->setOffset({offset.x * NodeScale::inverse, offset.y * NodeScale::inverse});
    return frame;
}

bool NodeManager::CheckIsPlist(NodeInfo* info, NodeStatus* status, int index) {
    if (!info) return false;
    const auto node = m_sheets.find(key(info->nodeId, info->level - 1));
    if (node == m_sheets.end()) return false;
    const auto frames = node->second.statuses.find(status->id);
    if (frames == node->second.statuses.end()) return false;
    // Set before the sheet is looked for, so a status is marked as coming from a sheet even while
    // its file is still to be downloaded.
    status->fromSheet = true;

    const std::string& role = status->textureName;
    const std::string file = sheetFile(role, status->id);
    engine::Texture* sheet = file.empty() ? nullptr : engine::TextureCache::instance()->load(file);
    if (!sheet) {
        // A damaged download is deleted, so that it is fetched again; files of the package stay.
        const std::string& writable = Files::instance()->getWritablePath();
        if (DownloadRoleResources::IsOpenFunction() && file.starts_with(writable)) std::remove(file.c_str());
        DownloadRoleResources::m_pThis->AddDownloadRole(role, true);
        return false;
    }
    // The index and the description each have their own number of frames; a frame must lie within
    // both.
    if (index < 0 || index >= static_cast<int>(std::min(frames->second.size(), status->frames.size()))) return false;
    const DT_SpriteFrame& from = frames->second[index];
    const std::vector<StaticOffset>& offsets = status->frameOffsets;
    status->frames[index] =
        cut(sheet, from, index < static_cast<int>(offsets.size()) ? offsets[index] : StaticOffset{});
    // Set once, by the first frame that is cut, whichever it is. A frame of 100 by 80 with a first
    // offset of (-10, 6) and an inverse scale of 2 gives 100 + 20 = 120 by 40 + 12 = 52; without
    // offsets it stays 100 by 80.
    if (!status->frameSize) {
        const StaticOffset first = offsets.empty() ? StaticOffset{} : offsets[0];
        status->frameSize = offsets.empty() ? engine::Size(from.width, from.height)
                                            : engine::Size(from.width + NodeScale::inverse * std::abs(first.x),
                                                           from.height * 0.5f + NodeScale::inverse * first.y);
    }
    return true;
}

// ---- particles

engine::ParticleSystem* NodeManager::GetParticleSystemQuad(const NodeInfo* info) {
    if (!info) return nullptr;
    const auto ready = m_particles.find(key(info->nodeId, info->level - 1));
    // Particles that the index lacks are read from their property list instead.
    if (ready == m_particles.end())
        return engine::ParticleSystem::create(format("animation2/particle/%s.plist", info->fileName.c_str()));
    const std::string file = format("animation2/particle/%s.png.pvr.ccz", ready->second.textureName().c_str());
    engine::Texture* texture = engine::TextureCache::instance()->load(file);
    return texture ? engine::ParticleSystem::create(ready->second.config(), texture) : nullptr;
}
