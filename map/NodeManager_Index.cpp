/*
 * Keeps the places of sprite frames and the settings of particle systems in one binary index.
 * _ReadPlistData fills m_sheets and m_particles from it, while _InitAllPlist fills the same two
 * maps from property lists and has _SavePlistData write them out. Reader and writer must agree on
 * the order and width of every value, since the bytes carry no names or types.
 */
#include <filesystem>

#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/PropertyList.h"
#include "localdata/DownloadResources.h"
#include "localdata/DownloadRoleResources.h"
#include "map/NodeFiles.h"
#include "map/NodeManager.h"
#include "xml/ByteReader.h"

using engine::Files;
using engine::format;

static constexpr const char* IndexFile = "kq_data/Plist.data";

bool NodeManager::_ReadPlistData() {
    std::string file = IndexFile;
    const std::string downloaded = Files::instance()->getWritablePath() + IndexFile;
    // A downloaded index replaces the one of the package only while DownloadResources reports its
    // data version as loaded; otherwise it is passed over, even if it exists.
    if (DownloadResources::m_pThis->ChkDataVersionIsLoad() && Files::instance()->exists(downloaded)) file = downloaded;
    if (!Files::instance()->exists(file)) return false;
    const std::string bytes = Files::instance()->read(file).value_or("");
    ByteReader data(bytes);
    for (u32 entries = data.take<u32>(); entries > 0 && !data.isEmpty(); --entries) {
        // A key that occurs twice gets its frames appended to the earlier ones; a particle with a
        // repeated key replaces the earlier one.
        DT_NodeInfo& node = m_sheets[data.take<i32>()];
        for (u32 statuses = data.take<u32>(); statuses > 0 && !data.isEmpty(); --statuses) {
            std::vector<DT_SpriteFrame>& frames = node.statuses[data.take<u8>()];
            u32 count = data.take<u32>();
            // The count comes from the file, so the reservation is capped by what the remaining
            // bytes can hold: with 40 bytes left and 18 per frame, room for 2 is reserved,
            // whatever the count says.
            frames.reserve(std::min<size_t>(count, data.left() / sizeof(DT_SpriteFrame)));
            for (; count > 0 && !data.isEmpty(); --count) frames.push_back(data.take<DT_SpriteFrame>());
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
    // The type of the argument decides how many bytes are written, hence the casts: a bare size()
    // would take the width of size_t, and the reader takes a u32.
    const auto put = [&](const auto& value) { bytes += AsBytes(value); };
    put(u32(m_sheets.size()));
    for (const auto& [place, node] : m_sheets) {
        // As 32 bits, a key has room for level indexes from 0 to 213 with node ids below 10000000.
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

// ---- making the index

static std::vector<DT_SpriteFrame> readSheet(const std::string& file) {
    engine::PropertyList sheet;
    std::vector<DT_SpriteFrame> frames;
    if (!sheet.readFile(file)) return frames;
    // The order of this loop becomes the frame number by which CheckIsPlist looks a frame up.
    for (const auto& [name, frame] : engine::readSheet(sheet, nullptr)) {
        const engine::Rect rect = frame->getRect();
        const engine::Point offset = frame->getOffset();
        const engine::Size source = frame->getOriginalSize();
        frames.push_back({i16(rect.origin.x), i16(rect.origin.y), i16(rect.size.width), i16(rect.size.height),
                          i16(offset.x), i16(offset.y), i16(source.width), i16(source.height), frame->isRotated(), 0});
    }
    return frames;
}

bool NodeManager::_InitAllPlist(const std::string& root) {
    enum { Type_Role = 3, Type_IndexedParticles = 15, Type_Particles = 17 };
    if (Files::instance()->exists(IndexFile)) return false;
    for (auto& [place, info] : m_catalogue) {
        if (info.type == Type_IndexedParticles || info.type == Type_Particles) {
            engine::ParticleConfig config;
            if (config.readFile(root + "/animation2/particle/" + info.fileName + ".plist"))
                m_particles[place] = DT_Particle::of(place, config);
        }
        if (info.type != Type_Role) continue;
        // Fills info.statuses, which the loop below walks through.
        NodeFiles::Role(info);
        for (const auto& [id, status] : info.statuses) {
            const std::string& role = status.textureName;
            const char* folder = DownloadRoleResources::IsInFirstHalf(role) ? "animation2" : "animation";
            const std::string file = format("%s/%s/%s/%d.plist", root.c_str(), folder, role.c_str(), id);
            if (status.frameCount != 0 && Files::instance()->exists(file))
                m_sheets[place].statuses[u8(id)] = readSheet(file);
        }
    }
    return _SavePlistData();
}
