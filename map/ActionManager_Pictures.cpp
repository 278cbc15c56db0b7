/*
 * Finds the picture for one frame of a status and puts it on a sprite. ShowCurFrame takes it from
 * the status's frames, and goes to _loadFrame when there is none or when a placeholder is due for
 * another look. _loadFrame asks NodeManager first, then looks for files: by role and status, or by
 * a path with the frame's number in it. fallbackFrames holds the frames whose role pictures were
 * not found, and missedAt keeps these from being looked for on each call.
 */
#include "Classes/Logic/Tools/FormatText.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Log.h"
#include "localdata/DownloadRoleResources.h"
#include "map/ActionManager.h"
#include "map/NodeManager.h"

using engine::Files;
using engine::format;
using engine::Size;
using engine::SpriteFrame;

namespace Kq_SAME_NAME {

static SpriteFrame* picture(const std::string& file) {
    engine::Texture* texture = Files::instance()->exists(file) ? engine::TextureCache::instance()->load(file) : nullptr;
    return texture ? SpriteFrame::create(texture, {{}, texture->getContentSize()}) : nullptr;
}

// The frame that is shown until the role's pictures have been downloaded.
static SpriteFrame* placeholder(NodeStatus& status, int frame) {
    // The insert succeeds only for a frame not yet noted, so the log gets one line for the frame
    // and not one for each retry.
    if (status.fallbackFrames.insert(i16(frame)).second)
        engine::log("no picture %d of status %d of role %s yet", frame, status.id, status.textureName.c_str());
    DownloadRoleResources::m_pThis->AddDownloadRole(status.textureName, true);
    return picture("animation/21117/0_0.png.pvr.ccz");
}

// A role's pictures lie in the package, or in a pack that comes later.
static SpriteFrame* rolePicture(const NodeStatus& status, int frame) {
    const std::string& role = status.textureName;
    const char* pack = DownloadRoleResources::GetDirName(role);
    // The frame's number follows the status's with nothing between: status 3, frame 12 of role 500
    // is /500/312.png.pvr.ccz.
    const std::string tail = format("/%s/%d%d.png.pvr.ccz", role.c_str(), status.id, frame);
    if (status.fromSheet) return picture(pack + tail);
    const char* folder = DownloadRoleResources::IsInFirstHalf(role) ? "animation2" : "animation";
    if (SpriteFrame* shipped = picture(folder + tail)) return shipped;
    if (DownloadRoleResources::IsOpenFunction())
        if (SpriteFrame* downloaded = picture(Files::instance()->getWritablePath() + pack + tail)) return downloaded;
    return picture(pack + tail);
}

// The path has a place for the frame's number.
static SpriteFrame* numberedPicture(const NodeStatus& status, int frame) {
    const std::string file = FormatText(status.textureName, {frame});
    if (SpriteFrame* found = picture(file)) return found;
    if (SpriteFrame* downloaded = picture(Files::instance()->getWritablePath() + file)) return downloaded;
    engine::log("missing picture: %s", file.c_str());
    // Not noted in fallbackFrames, so _loadFrame takes it for the real picture and does not mark
    // the frame for another look.
    return picture("animation/21340/0_6.png.pvr.ccz");
}

// With NodeScale::inverse at 1, a picture of 100 by 80 with the offset (-10, 20) gives 110 by 60.
// A frame without an offset gives the picture's full size.
static Size sizeOf(const SpriteFrame* picture, const NodeStatus& status, int frame) {
    const Size size = picture->getRect().size;
    if (frame >= static_cast<int>(status.frameOffsets.size())) return size;
    const StaticOffset offset = status.frameOffsets[frame];
    return {size.width + std::abs(offset.x) * NodeScale::inverse, size.height / 2 + offset.y * NodeScale::inverse};
}

SpriteFrame* ActionManager::_loadFrame(NodeInfo* info, NodeStatus& status, int frame) {
    if (NodeManager::GetInstance()->CheckIsPlist(info, &status, frame)) {
        status.fallbackFrames.erase(i16(frame));
        return status.frames[frame];
    }
    const bool isRole = status.textureName.find('/') == std::string::npos;
    SpriteFrame* found = isRole ? rolePicture(status, frame) : numberedPicture(status, frame);
    if (found)
        status.fallbackFrames.erase(i16(frame));
    else if (!isRole || !(found = placeholder(status, frame)))
        return nullptr;
    // The first picture found here sets the size for the whole status, even if it is a
    // placeholder.
    if (!status.frameSize) status.frameSize = sizeOf(found, status, frame);
    if (status.fromSheet && !status.fallbackFrames.contains(i16(frame))) {  // of these only a placeholder is kept
        // With null kept here, ShowCurFrame comes back to _loadFrame each time it shows this
        // frame.
        status.frames[frame] = nullptr;
        return found;
    }
    if (frame < static_cast<int>(status.frameOffsets.size())) {
        const StaticOffset offset = status.frameOffsets[frame];
        found->setOffset({offset.x * NodeScale::inverse, offset.y * NodeScale::inverse});
    }
    status.frames[frame] = found;
    return found;
}

void ActionManager::ShowCurFrame(NodeInfo* info, engine::Sprite* sprite, NodeStatus* status, int frame,
                                 int mirrorCount) {
    if (status->frames.empty()) status->frames.resize(std::max<int>(status->frameCount, 0));
    if (mirrorCount > 0) {
        const float scale = sprite->getScaleX();
        const bool isMirrored = frame >= status->frameCount;
        // Frames from frameCount on reuse earlier pictures, flipped: with 5 pictures and a
        // mirrorCount of 8, the frames 5, 6 and 7 show 3, 2 and 1.
        if (isMirrored) frame = mirrorCount - frame;
        if (isMirrored == (scale > 0)) sprite->setScaleX(-scale);
    }
    if (frame < 0 || frame >= static_cast<int>(status->frames.size())) return;
    SpriteFrame* shown = status->frames[frame];
    const auto isMissing = [&] { return status->fallbackFrames.contains(i16(frame)); };
    const i64 now = engine::Director::instance()->now().seconds;
    // A placeholder is not looked at again within the second that missedAt holds, a time that all
    // frames of the status share. A frame with no picture at all is tried on every call.
    if (!shown || (isMissing() && status->missedAt != now)) {  // looking for files takes long
        shown = _loadFrame(info, *status, frame);
        status->missedAt = isMissing() ? now : 0;
    }
    if (!shown) return;
    sprite->setFrame(shown);
    sprite->setOpacityModifiesColor(true);
}

}  // namespace Kq_SAME_NAME
