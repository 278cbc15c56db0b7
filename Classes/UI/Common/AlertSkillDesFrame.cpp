/*
 * Describes a skill or a rune in one dialog. Both Show overloads open the dialog first and then
 * reduce their argument to name, icon, level and description for _fill.
 */
#include "Classes/UI/Common/AlertSkillDesFrame.h"

#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/DBC/StaticDB_TDEffect.h"
#include "uitoolkit/D_Label.h"

void AlertSkillDesFrame::_initUI() {
    if (auto* text = Get<D_Label>("#LabelDes")) text->CreateScrollLabel("ScrollLabelDes", text->GetCanvas());
}

void AlertSkillDesFrame::_initData() { SetButtonOKVisible(false); }

void AlertSkillDesFrame::Show(const T_TDEffectInfo& skill, bool animated) {
    // The layout is built by the first show; before that _fill would find no controls to write to.
    Show(animated);
    _fill(skill.Name, skill.Icon, skill.level, GetTextInfo(skill.Describe));
}

void AlertSkillDesFrame::Show(const T_EndlessRune& rune, bool animated) {
    Show(animated);
    _fill(rune.NameID, "icon/EndlessRune/" + rune.Icon, rune.LvNum,
          FormatText(GetTextInfo(rune.TxtID), {double(rune.TxtNum)}));
}

void AlertSkillDesFrame::_fill(int name, const std::string& icon, int level, const std::string& description) {
    SetTitleId(name);
    Image("#Canvas.CanvasSkill.ImageIcon", icon);
    TextId("#Canvas.LabelLv", 74, level);
    Text("#LabelDes", description);
}
