#include "uitoolkit/Picture.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Frame.h"

using namespace engine;

SpriteFrame* FindPicture(D_CtrlImgType type, std::string& name, const D_Control* owner) {
    if (type == Img_Frame) {
        SpriteFrame* frame = SpriteFrameCache::instance()->find(name);
        if (!frame) ReportControl(owner, "no picture in the loaded sheets: " + name);
        return frame;
    }
    if (type != Img_File || name.empty()) return nullptr;
    if (!Files::instance()->exists(name)) {
        const std::string packed = name + ".pvr.ccz";
        if (!Files::instance()->exists(packed)) {
            ReportControl(owner, "no picture file: " + std::exchange(name, ""));
            return nullptr;
        }
        name = packed;
    }
    Texture* texture = TextureCache::instance()->load(name);
    if (!texture) ReportControl(owner, "not a picture: " + name);
    return texture ? SpriteFrame::create(texture, Rect({}, texture->getContentSize())) : nullptr;
}

void ReportControl(const D_Control* control, const std::string& fault) {
    std::string path = control->GetName();
    for (const D_Canvas* canvas = control->GetCanvas(); canvas && canvas->GetCanvas(); canvas = canvas->GetCanvas())
        path = canvas->GetName() + '.' + path;
    const D_Canvas* main = control->GetMainCanvas();
    const D_Frame* frame = main ? D_UI::m_pThis->FindFrame(main) : nullptr;
    const std::string line = (frame ? frame->GetFile() : main ? main->GetName() : "") + ": " + path + ": " + fault;
    static std::set<std::string> said;
    if (said.insert(line).second) log("%s", line.c_str());
}
