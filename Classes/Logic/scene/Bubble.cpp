/*
 * Builds and updates the signs that hang on a building's node as tips: picture bubbles, texts,
 * numbers and progress bars. No list of them is kept; each is found again by its tag among the
 * node's children, so a tag must be unique on its node. Bubbles are hidden and reused, whereas a
 * bar is removed for good and has to be returned to ProgressManager. Bars follow a fixed order:
 * MakeBar, then FillBar as often as needed, then RemoveBar.
 */
#include "Classes/Logic/scene/Bubble.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/scene/ProgressManager.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

namespace act = engine::act;
using engine::autorelease;

static constexpr int PulseTag = 99, PictureZ = 10;
static int scaled(float units) { return static_cast<int>(units * NodeScale::base); }

static D_Canvas* makeIcon(INode* node, const Bubble::Icon& icon) {
    auto* bubble = autorelease(new D_Canvas(scaled(icon.bubble.width), scaled(icon.bubble.height)));
    auto* background = autorelease(new D_Image(bubble->_width(), bubble->_height()));
    background->SetSizeMode(Size_Stretch);
    background->SetImage("ui/res/collect_bkg.png.pvr.ccz");
    bubble->Append(background, "ImgBkg");

    auto* picture = autorelease(new D_Image(0, 0));
    picture->SetSizeMode(Size_Fit);
    picture->setZ(PictureZ);
    bubble->Append(picture, "CollectImg");

    for (D_Control* control : {static_cast<D_Control*>(background), static_cast<D_Control*>(picture)}) {
        // Without a handler nothing takes taps; with one, the picture always does and the
        // background only if the rim counts too.
        if (!icon.tapped || (control == background && !icon.isRimTapped)) continue;
        control->SetTouchEnable(true);
        control->AppendEvent(Evt_Click, icon.tapped);
        control->SetEventCheck({GetSelfScene(), &SelfScene::_onImgCheckClick});
        control->SetEvtPriority(1);
    }
    node->AddTip(bubble);
    bubble->setTag(icon.tag);
    return bubble;
}

D_Canvas* Bubble::ShowIcon(INode* node, const Icon& icon, const std::string& picture, int value) {
    D_Canvas* bubble = Find(node, icon.tag);
    if (picture.empty()) {
        Hide(node, icon.tag);
        return bubble;
    }
    // The handler, the rim setting and the bubble's size matter only here, when the bubble is
    // made. Later calls change just the picture, its size and place, and the value.
    if (!bubble) bubble = makeIcon(node, icon);
    auto* image = bubble->Get<D_Image>("CollectImg");
    const int width = scaled(icon.size.width);
    image->setContentSize(engine::Size(width, scaled(icon.size.height)));
    // Centres the picture and then shifts it by x: at scale 1, a picture of 57 in a bubble of 97
    // starts at 20.
    image->setPosition((bubble->_width() - width) / 2 + icon.x * NodeScale::base, scaled(icon.y));
    image->SetImage(picture);
    // Either control may be the one that is tapped, so all of them carry the value.
    for (D_Control* control : bubble->GetControls()) control->setTag(value);
    Show(bubble);
    return bubble;
}

// Makes a new tip at each call, unlike ShowNumber, so the caller has to look for an existing one
// first.
D_Canvas* Bubble::MakeText(INode* node, int tag, int textId, int width) {
    constexpr int Narrow = 75, Height = 55;
    auto* tip = autorelease(new D_Canvas(scaled(width), scaled(Height)));
    auto* background = autorelease(new D_Image(tip->_width(), tip->_height()));
    background->SetSizeMode(Size_Stretch);
    background->SetImage("ui/res/tip_full.png.pvr.ccz");
    tip->Append(background, "ImgBkg");
    // A tip of up to 75 gets a label of 55, which leaves 10 on each side at the default width; a
    // wider tip is filled by its label.
    auto* label = autorelease(new D_Label(scaled(width > Narrow ? width : 55), scaled(Height)));
    label->SetBmpFont("font_1.fnt", false);
    label->SetFontSize((16 + g_FontFixed) * NodeScale::base);
    label->SetWidthLimit(true);
    label->SetTextId(textId);
    label->setPosition((tip->_width() - label->_width()) / 2, scaled(5));
    label->setZ(PictureZ);
    tip->Append(label, "LabelFull");
    node->AddTip(tip);
    tip->setTag(tag);
    return tip;
}

void Bubble::ShowNumber(INode* node, int tag, int number) {
    auto* label = Find<D_Label>(node, tag);
    if (!label) {
        label = autorelease(new D_Label(scaled(100), scaled(60)));
        label->SetBmpFont("font_4.fnt", true);
        label->SetFontSize(60);
        node->AddTip(label);
        label->setTag(tag);
        label->setPosition(0, -30);
    }
    label->SetText(number);
}

// ---- a bar

enum E_BarTag { Tag_Bar = 250, Tag_Time = 251 };

void Bubble::MakeBar(INode* node, int tag, int width, const char* fill) {
    engine::Node* holder = engine::Node::create();
    const auto add = [&](D_Control* part, int partTag, float y) {
        // Without this the anchor set next would not count, and the parts would not be centred
        // over the holder.
        part->setIgnoreAnchor(false);
        part->setAnchor({0.5f, 0});
        part->setPosition(0, y);
        holder->addChild(part, 0, partTag);
    };
    D_ProgressEx* bar = ProgressManager::m_pThis->CreateEx(width, 24);
    bar->SetProBackground(Img_File, "ui/res/pro3/pro_hero_bkg.png");
    bar->SetContentImage(Img_File, fill);
    add(bar, Tag_Bar, 0);
    auto* time = autorelease(new D_Label(width, 40));
    time->SetBmpFont("font_1.fnt", false);
    time->SetFontSize(40 + g_FontFixed);
    add(time, Tag_Time, 24);
    node->AddTip(holder);
    holder->setTag(tag);
}

D_ProgressEx* Bubble::BarOf(INode* node, int tag) {
    engine::Node* holder = node->getChildByTag(tag);
    return holder ? static_cast<D_ProgressEx*>(holder->getChildByTag(Tag_Bar)) : nullptr;
}

// Needs a bar that MakeBar has put on this node under the same tag.
void Bubble::FillBar(INode* node, int tag, int total, int done, const std::string& left) {
    D_ProgressEx* bar = BarOf(node, tag);
    bar->SetMaximum(total);
    bar->SetContentValue(done);
    static_cast<D_Label*>(node->getChildByTag(tag)->getChildByTag(Tag_Time))->SetText(left);
}

void Bubble::RemoveBar(INode* node, int tag) {
    engine::Node* holder = node->getChildByTag(tag);
    if (!holder) return;
    // The bar is found through its holder, so it must go back to the manager before the holder is
    // removed.
    ProgressManager::m_pThis->DestoryEx(BarOf(node, tag));
    node->RemoveTip(holder);
}

// ---- showing and hiding

void Bubble::Show(D_Canvas* bubble) {
    bubble->setVisible(true);
    // A hidden bubble keeps its pulse, so showing it again must not add a second one.
    if (bubble->getActionByTag(PulseTag)) return;
    // The sizes inside were already multiplied by the base scale: at a base of 2, a width of 97
    // became 194 and is halved here.
    bubble->setScale(1 / NodeScale::base);
    engine::IntervalAction* grow = act::scaleBy(0.3f, 1.1f);
    // The reverse shrinks by the same factor, so the bubble is back at its scale after each beat
    // and doesn't drift.
    engine::Action* pulse = act::forever(act::sequence({grow, grow->reverse()}));
    pulse->setTag(PulseTag);
    bubble->runAction(pulse);
}

void Bubble::Hide(INode* node, int tag) {
    if (D_Canvas* bubble = Find(node, tag)) bubble->setVisible(false);
}
