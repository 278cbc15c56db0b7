/*
 * Reads sheets, which are property lists that describe pictures on one texture, into frames found
 * by name. addSheet loads the list and its texture, has readSheet build the frames and stores
 * them; m_sheets keeps each file's names so that removeSheet can erase them.
 */
#include "engine/PropertyList.h"
#include "engine/Sprite.h"

namespace engine {

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect) { return create(texture, rect, false, {}, rect.size); }

SpriteFrame* SpriteFrame::create(Texture* texture, Rect rect, bool rotated, Point offset, Size originalSize) {
    auto* frame = new SpriteFrame;
    frame->m_texture = texture;
    frame->m_rect = rect;
    frame->m_rotated = rotated;
    frame->m_offset = offset;
    frame->m_originalSize = originalSize;
    return autorelease(frame);
}

SpriteFrameCache* SpriteFrameCache::instance() {
    static auto* cache = new SpriteFrameCache;
    return cache;
}

static SpriteFrame* readFrame(PropertyValue frame, int format, Texture* texture) {
    // Format 0 spreads its numbers over separate keys and has no turned pictures; of the others,
    // only format 2 may turn them.
    if (format == 0) {
        const Rect rect(frame["x"].number(), frame["y"].number(), frame["width"].number(), frame["height"].number());
        const Point offset(frame["offsetX"].number(), frame["offsetY"].number());
        const Size original(std::abs(frame["originalWidth"].number()), std::abs(frame["originalHeight"].number()));
        return SpriteFrame::create(texture, rect, false, offset, original);
    }
    return SpriteFrame::create(texture, frame["frame"].rect(), format == 2 && frame["rotated"].boolean(),
                               frame["offset"].point(), frame["sourceSize"].size());
}

std::vector<std::pair<std::string, SpriteFrame*>> readSheet(const PropertyList& sheet, Texture* texture) {
    std::vector<std::pair<std::string, SpriteFrame*>> frames;
    const int format = sheet.root()["metadata"]["format"].integer();
    // An unknown format yields no frames, so the sheet's list of names stays empty and the next
    // addSheet reads the file again.
    if (format < 0 || format > 2) return frames;
    sheet.root()["frames"].each([&](const std::string& name, PropertyValue frame) {
        frames.emplace_back(name, readFrame(frame, format, texture));
    });
    return frames;
}

static Texture* sheetTexture(const std::string& file, PropertyValue metadata) {
    // The name in the metadata goes first. Otherwise "ui/icons.plist" leads to "ui/icons.png".
    if (Texture* named = loadTextureBeside(file, metadata["textureFileName"].text())) return named;
    return TextureCache::instance()->load(file.substr(0, file.rfind('.')) + ".png");
}

void SpriteFrameCache::addSheet(const std::string& file, const std::string& textureFile) {
    auto& names = m_sheets[file];
    const auto present = [&](const std::string& name) { return m_frames.contains(name); };
    // Reads the file again if even one frame is gone, for example after removeUnused, which leaves
    // the names in m_sheets.
    if (!names.empty() && std::all_of(names.begin(), names.end(), present)) return;
    PropertyList list;
    if (!list.readFile(file)) return;
    Texture* texture =
        textureFile.empty() ? sheetTexture(file, list.root()["metadata"]) : TextureCache::instance()->load(textureFile);
    if (!texture) return;
    names.clear();
    for (const auto& [name, frame] : readSheet(list, texture)) {
        m_frames.emplace(name, frame);  // existing frames stay
        names.push_back(name);
    }
}

SpriteFrame* SpriteFrameCache::find(const std::string& name) const {
    const auto found = m_frames.find(name);
    return found == m_frames.end() ? nullptr : found->second.get();
}

void SpriteFrameCache::removeSheet(const std::string& file) {
    const auto sheet = m_sheets.find(file);
    if (sheet == m_sheets.end()) return;
    // Sprites that show these frames go on working: they hold the texture, not the frame.
    for (const std::string& name : sheet->second) m_frames.erase(name);
    m_sheets.erase(sheet);
}

void SpriteFrameCache::removeUnused() {
    // A count of 1 means that only this map still holds the frame.
    std::erase_if(m_frames, [](const auto& entry) { return entry.second->references() == 1; });
}

}  // namespace engine
