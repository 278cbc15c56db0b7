/*
 * Places a tip with a text at a point and fits its height to the text. EndShowFrame only hides the
 * root, so the next ShowByStr makes the same window visible again instead of opening it.
 */
#include "Classes/UI/Common/PropertyTip.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Hero/Hero.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

void PropertyTip::Show(engine::Point at, Hero_Attr attribute) {
    ShowByStr(at, GetTextInfo(Hero::GetAttrNameId(attribute, false)));
}

void PropertyTip::ShowByStr(engine::Point at, const std::string& text) {
    IsShow() ? GetRoot()->SetVisible(true) : BaseTipFrame::Show();
    auto* canvas = Get<D_Canvas>("#TipCanvas");
    auto* label = canvas ? canvas->Get<D_Label>("LabelTip") : nullptr;
    if (!label) return;
    canvas->setPosition(at.x, at.y + 10);
    label->SetText(text, true);
    // Text 20 high gets a label of 40 and a ground of 52; text 90 high gets 90 and 102.
    const float height = std::max(label->getFontContentSize().height, 40.f);
    label->setContentSize({label->getContentSize().width, height});
    if (D_Control* ground = canvas->Get("ImgBg")) ground->setContentSize({ground->getContentSize().width, height + 12});
}

void PropertyTip::EndShowFrame() {
    if (IsShow()) GetRoot()->SetVisible(false);
}
