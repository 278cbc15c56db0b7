#include <filesystem>

#include "engine/Files.h"
#include "engine/Format.h"
#include "localdata/DownloadResources.h"
#include "localdata/DownloadRoleResources.h"
#include "map/NodeManager.h"
#include "xml/ByteReader.h"

using engine::Files;
using engine::format;

static constexpr const char* IndexFile = "kq_data/Plist.data";

// ---- the index

bool NodeManager::_ReadPlistData() {
    std::string file = IndexFile;
    const std::string downloaded = Files::instance()->getWritablePath() + IndexFile;
    if (DownloadResources::m_pThis->ChkDataVersionIsLoad() && Files::instance()->exists(downloaded)) file = downloaded;
    if (!Files::instance()->exists(file)) return false;
    const std::string bytes = Files::instance()->read(file).value_or("");
    ByteReader data(bytes);
    for (u32 entries = data.take<u32>(); entries > 0 && !data.isEmpty(); --entries) {
        DT_NodeInfo& node = m_sheets[data.take<i32>()];
        for (u32 statuses = data.take<u32>(); statuses > 0 && !data.isEmpty(); --statuses) {
            std::vector<DT_SpriteFrame>& frames = node.statuses[data.take<u8>()];
            for (u32 count = data.take<u32>(); count > 0 && !data.isEmpty(); --count)
                frames.push_back(data.take<DT_SpriteFrame>());
        }
    }
    for (u32 particles = data.take<u32>(); particles > 0 && data.left() >= sizeof(DT_Particle); --particles) {
        const auto particle = data.take<DT_Particle>();
        m_particles[particle.key] = particle;
    }
    return true;
}

bool NodeManager::_SavePlistData() const {
    if (!std::filesystem::is_directory(Files::instance()->fullPath("kq_data"))) return false;
    std::string bytes;
    const auto put = [&](const auto& value) { bytes += AsBytes(value); };
    put(u32(m_sheets.size()));
    for (const auto& [place, node] : m_sheets) {
        put(i32(place));
        put(u32(node.statuses.size()));
        for (const auto& [status, frames] : node.statuses) {
            put(status);
            put(u32(frames.size()));
            for (const DT_SpriteFrame& frame : frames) put(frame);
        }
    }
    put(u32(m_particles.size()));
    for (const auto& [place, particle] : m_particles) put(particle);
    return Files::instance()->write(Files::instance()->fullPath(IndexFile), bytes);
}

// ---- frames

// Where a role's sheet lies: in the package, or in a pack that comes later. Empty when there is none yet.
static std::string sheetFile(const std::string& role, int status) {
    const Files& files = *Files::instance();
    const std::string tail = format("/%s/%d.pvr.ccz", role.c_str(), status);
    const char* pack = DownloadRoleResources::GetDirName(role);
    std::vector<std::string> places = {(DownloadRoleResources::IsInFirstHalf(role) ? "animation2" : "animation") +
                                       tail};
    if (DownloadRoleResources::IsOpenFunction()) places.push_back(files.getWritablePath() + pack + tail);
    places.push_back(pack + tail);
    for (const std::string& place : places)
        if (files.exists(place)) return place;
    return "";
}

static engine::SpriteFrame* cut(engine::Texture* sheet, const DT_SpriteFrame& from, const StaticOffset& offset) {
    engine::SpriteFrame* frame =
        engine::SpriteFrame::create(sheet, engine::Rect(from.x, from.y, from.width, from.height), from.rotated, {},
                                    engine::Size(from.sourceWidth, from.sourceHeight));
    frame->setOffset({offset.x * NodeScale::inverse, offset.y * NodeScale::inverse});
    return frame;
}

bool NodeManager::CheckIsPlist(NodeInfo* info, NodeStatus* status, int index) {
    if (!info) return false;
    const auto node = m_sheets.find(key(info->nodeId, info->level - 1));
    if (node == m_sheets.end()) return false;
    const auto frames = node->second.statuses.find(status->id);
    if (frames == node->second.statuses.end()) return false;
    status->fromSheet = true;

    const std::string& role = status->textureName;
    const std::string file = sheetFile(role, status->id);
    engine::Texture* sheet = file.empty() ? nullptr : engine::TextureCache::instance()->load(file);
    if (!sheet) {
        // A damaged one is fetched again; what the package holds stays.
        const std::string& writable = Files::instance()->getWritablePath();
        if (DownloadRoleResources::IsOpenFunction() && file.starts_with(writable)) std::remove(file.c_str());
        DownloadRoleResources::m_pThis->AddDownloadRole(role, true);
        return false;
    }
    if (index < 0 || index >= static_cast<int>(std::min(frames->second.size(), status->frames.size()))) return false;
    const DT_SpriteFrame& from = frames->second[index];
    const std::vector<StaticOffset>& offsets = status->frameOffsets;
    status->frames[index] =
        cut(sheet, from, index < static_cast<int>(offsets.size()) ? offsets[index] : StaticOffset{});
    if (!status->frameSize) {
        const StaticOffset first = offsets.empty() ? StaticOffset{} : offsets[0];
        status->frameSize = offsets.empty() ? engine::Size(from.width, from.height)
                                            : engine::Size(from.width + NodeScale::inverse * std::abs(first.x),
                                                           from.height * 0.5f + NodeScale::inverse * first.y);
    }
    return true;
}

// ---- particles

static engine::ParticleConfig configOf(const DT_Particle& p) {
    engine::ParticleConfig config;
    config.maxParticles = p.maxParticles;
    config.angle = p.angle;
    config.angleVariance = p.angleVariance;
    config.duration = p.duration;
    config.blend = {u32(p.blendFuncSource), u32(p.blendFuncDestination)};
    config.startColor = p.startColor;
    config.startColorVariance = p.startColorVariance;
    config.finishColor = p.finishColor;
    config.finishColorVariance = p.finishColorVariance;
    config.startParticleSize = p.startParticleSize;
    config.startParticleSizeVariance = p.startParticleSizeVariance;
    config.finishParticleSize = p.finishParticleSize;
    config.finishParticleSizeVariance = p.finishParticleSizeVariance;
    config.sourcePosition = p.sourcePosition;
    config.sourcePositionVariance = p.sourcePositionVariance;
    config.rotationStart = p.rotationStart;
    config.rotationStartVariance = p.rotationStartVariance;
    config.rotationEnd = p.rotationEnd;
    config.rotationEndVariance = p.rotationEndVariance;
    config.emitterType = p.emitterType;
    config.gravity = p.gravity;
    config.speed = p.speed;
    config.speedVariance = p.speedVariance;
    config.radialAcceleration = p.radialAcceleration;
    config.radialAccelVariance = p.radialAccelVariance;
    config.tangentialAcceleration = p.tangentialAcceleration;
    config.tangentialAccelVariance = p.tangentialAccelVariance;
    config.rotationIsDir = p.rotationIsDir;
    config.maxRadius = p.maxRadius;
    config.maxRadiusVariance = p.maxRadiusVariance;
    config.minRadius = p.minRadius;
    config.rotatePerSecond = p.rotatePerSecond;
    config.rotatePerSecondVariance = p.rotatePerSecondVariance;
    config.particleLifespan = p.particleLifespan;
    config.particleLifespanVariance = p.particleLifespanVariance;
    return config;
}

engine::ParticleSystem* NodeManager::GetParticleSystemQuad(const NodeInfo* info) {
    if (!info) return nullptr;
    const auto ready = m_particles.find(key(info->nodeId, info->level - 1));
    if (ready == m_particles.end())
        return engine::ParticleSystem::create(format("animation2/particle/%s.plist", info->fileName.c_str()));
    const std::string name(ready->second.texture, strnlen(ready->second.texture, sizeof ready->second.texture));
    engine::Texture* texture =
        engine::TextureCache::instance()->load(format("animation2/particle/%s.png.pvr.ccz", name.c_str()));
    return texture ? engine::ParticleSystem::create(configOf(ready->second), texture) : nullptr;
}
