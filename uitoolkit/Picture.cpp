/*
 * Turns the name of a picture into a sprite on a control. ReplacePicture asks FindPicture for a
 * frame, which looks up a frame name in the loaded sheets and sends a file name through
 * PictureFile before the texture is loaded. The caller's name is passed by reference all the way,
 * so afterwards it holds the file really used.
 */
#include "uitoolkit/Picture.h"

#include "engine/Files.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/Report.h"

using namespace engine;

std::string PictureFile(const std::string& name) {
    const std::string packed = name + ".pvr.ccz";
    const TextureCache& textures = *TextureCache::instance();
    if (textures.held(name)) return name;
    if (textures.held(packed)) return packed;
    if (Files::instance()->exists(name)) return name;
    return Files::instance()->exists(packed) ? packed : "";
}

SpriteFrame* FindPicture(D_CtrlImgType type, std::string& name, const D_Control* owner) {
    if (type == Img_Frame) {
        SpriteFrame* frame = SpriteFrameCache::instance()->find(name);
        if (!frame) ReportOnce(DescribeControl(owner), "no picture in the loaded sheets: " + name);
        return frame;
    }
    if (type != Img_File || name.empty()) return nullptr;
    // The name asked for is kept for the log, because PictureFile may leave `name` empty.
    const std::string wanted = std::exchange(name, PictureFile(name));
    if (name.empty()) {
        ReportOnce(DescribeControl(owner), "no picture file: " + wanted);
        return nullptr;
    }
    Texture* texture = TextureCache::instance()->load(name);
    if (!texture) ReportOnce(DescribeControl(owner), "not a picture: " + name);
    return texture ? SpriteFrame::create(texture, Rect({}, texture->getContentSize())) : nullptr;
}

void ReplacePicture(Sprite*& sprite, D_CtrlImgType type, std::string& name, D_Control* owner, Size size, int z) {
    owner->removeChild(sprite);
    sprite = Sprite::create(FindPicture(type, name, owner));
    sprite->setAnchor({});
    // An empty sprite has no size to divide by and keeps its scale.
    if (const Size picture = sprite->getContentSize(); picture.width && picture.height) {
        sprite->setScaleX(size.width / picture.width);
        sprite->setScaleY(size.height / picture.height);
    }
    owner->addChild(sprite, z);
}
