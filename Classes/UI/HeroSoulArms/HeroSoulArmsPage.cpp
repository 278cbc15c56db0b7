/*
 * Holds what the pages of the soul arms window share: reading an attribute's bonus, fitting a
 * skill text of unknown length into a scrolling view, and finding the hero and his soul arm
 * through HeroSoulArmsFrame. The hero is asked for at each call and not kept, so the pages follow
 * the window's current hero.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsPage.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsInfoAlertFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

i32 SoulArmsValueOf(const Hero& hero, Hero_Attr attribute) {
    // The attributes up to Attr_HP are stored in reverse, hence 1 - attribute; the later ones move
    // down by two, so 5 reads place 3.
    const int place = attribute <= Attr_HP ? 1 - attribute : attribute - 2;  // in the order of HeroBonus
    return i32(hero.add[Add_SoulArms][place]);
}

constexpr const char* View = "#ScrollView";

bool HasSoulArmsView(D_Paths& page) { return dynamic_cast<D_ScrollViewEx*>(page.GetControl(View)); }

// The names and texts get all the height they need, but no less than the picture beside them. All else stays above.
static void makeRoom(D_Canvas& skill) {
    auto* lines = skill.Get<D_Canvas>("CanvasLabels");
    auto* text = lines->Get<D_Label>("LabelSkillDesc");
    // The label takes the height of its text first, since the layout below measures the labels
    // with it.
    text->setContentSize({text->getContentSize().width, text->getFontContentSize().height});
    const int needed =
        std::max(int(Tool_forceDoLayout(lines, 3, {.column = true})), skill.Get("SoulArmsSkillCanvas")->_height());
    // With labels 80 high and 110 needed, growth is 30: the labels and background get 30 taller,
    // and the other parts move up by 30 because positions count from the bottom. A shorter text
    // gives a negative growth and shrinks the canvas again.
    const float growth = float(needed - lines->_height());
    for (D_Control* part : skill.GetControls()) {
        const bool grows = part == lines || part->GetName() == "ImageBg";
        if (grows)
            part->setContentSize({part->getContentSize().width, part->getContentSize().height + growth});
        else
            part->setPositionY(part->getPositionY() + growth);
    }
    skill.setContentSize({skill.getContentSize().width, skill.getContentSize().height + growth});
    Tool_forceDoLayout(lines, 3, {.column = true});  // from its new top
}

void FillSoulArmsView(D_Paths& page, const std::string& skillText) {
    constexpr float Gap = 7;
    auto& skill = *page.Get<D_Canvas>("#CanvasSkill");
    skill.Text("CanvasLabels.LabelSkillDesc", skillText);
    makeRoom(skill);
    auto* view = page.Get<D_ScrollViewEx>(View);
    const engine::Size size = view->getViewSize();
    const float height = std::max(size.height, Tool_forceDoLayout(view->GetContent(), Gap, {.column = true}));
    view->setContentSize({size.width, height});
    // The first layout measured the height; this one places the parts within the size just set.
    Tool_forceDoLayout(view->GetContent(), Gap, {.column = true});
    // Shows the top of the content: a view of 300 over content of 450 gets the offset -150.
    // Content that fits gets 0.
    view->AdjustViewOffset({0, size.height - height});
}

Hero* HeroSoulArmsPage::_hero() { return HeroSoulArmsFrame::m_pThis->GetHero(); }

const SoulArmsInfoNode* HeroSoulArmsPage::_arms() {
    const Hero* hero = _hero();
    return hero ? hero->soulArms : nullptr;
}

bool HeroSoulArmsPage::_canSubmit() {
    const D_Control* button = Get("#ButtonSubmit");
    return button->isVisible() && button->IsTouchEnable();
}

void HeroSoulArmsPage::_onClickButtonInfo(D_Control*) {
    PlayClickSound();
    if (const SoulArmsInfoNode* arms = _arms()) HeroSoulArmsInfoAlertFrame::m_pThis->Show(arms->id, true);
}
