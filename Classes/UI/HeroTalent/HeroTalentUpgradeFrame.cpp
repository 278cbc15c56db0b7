/*
 * Shows a hero's talent at its present level beside the next one, with the items the step costs,
 * and asks the server to raise it. One method, _refresh, redraws the form from m_hero and the
 * static tables; it runs on opening, when items change, when the form is on top again and after
 * the server's answer. A click on the upgrade button checks the cost, sets m_isWaiting and sends
 * the request; RespUpgradeTalent clears the flag and redraws.
 */
#include "Classes/UI/HeroTalent/HeroTalentUpgradeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

constexpr const char *Round = "CanvasMain.ImageRound", *Next = "CanvasMain.CanvasRight.CanvasLevelNext";

// The level, icon, name and text of a talent come from its first skill. The result is null for an
// unknown talent, so callers test it before use.
static const T_SkillInfo* skillOf(u16 talent) {
    const T_TalentInfo* info = StaticDB::GetTalentInfo(talent);
    return info ? StaticDB::GetSkillInfo(info->SkillID[0]) : nullptr;
}

void HeroTalentUpgradeFrame::Show(Hero* hero, bool animated) {
    // The hero must be in place before the form opens, because _refresh reads it. Clearing the
    // flag keeps a wait from an earlier opening from blocking the button.
    m_hero = hero;
    m_isWaiting = false;
    if (hero) FormBase2::Show(animated);
}

void HeroTalentUpgradeFrame::_initUI() {
    Click("#ButtonShop", [] { ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, true); });
    // Audio_None, because the handler plays the sound itself: a click that is ignored during a
    // wait stays silent.
    Click("#ButtonUpgrade", &HeroTalentUpgradeFrame::_onClickButtonUpgrade, Audio_None);
}

void HeroTalentUpgradeFrame::_initData() {
    _refresh();
    Listen(ItemChanged, &HeroTalentUpgradeFrame::_refresh);
}

void HeroTalentUpgradeFrame::Close(bool animated) {
    // The effects sit on controls of the layout, so they are stopped only if it exists, and before
    // the base class closes the form.
    if (GetRoot())
        for (const char* control : {Round, Next}) _stopUIEffect(control);
    FormBase2::Close(animated);
}

bool HeroTalentUpgradeFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (_isTop()) _refresh();
    return rises;
}

// The message itself isn't read: the new level comes from m_hero, which must already hold the new
// talent when this runs. The wait ends even if the form is gone.
void HeroTalentUpgradeFrame::RespUpgradeTalent(MSG_RESP_HERO_TALENT_LEVEL_UP*) {
    m_isWaiting = false;
    if (GetRoot()) _refresh();
}

void HeroTalentUpgradeFrame::_refresh() {
    constexpr int Highest = 8;
    // IsShow comes first, so a hidden form never reads m_hero.
    const T_SkillInfo* skill = IsShow() ? skillOf(m_hero->talentId) : nullptr;
    if (!skill) return;
    // Null means that there is no next level; the form then shows its maximum panel and hides the
    // price.
    const T_TalentUpgradeInfo* upgrade = StaticDB::GetTalentUpgradeInfo(m_hero->talentId);
    Image("CanvasMain.ImageIcon", "icon/skillnew/%s.png", skill->Icon.data());
    TextId("CanvasMain.LabelName", skill->NameId);
    Visible({{"#ButtonUpgrade.Canvas", upgrade},
             {"CanvasMain.CanvasRight", upgrade},
             {"#ItemNewCanvas", upgrade},
             {"#ButtonUpgrade.LabelMax", !upgrade},
             {"CanvasMain.CanvasLevelMax", !upgrade},
             {"#LabelHintMax", !upgrade},
             {"#ButtonShop", skill->Lvl < Highest}});
    Enable("#ButtonUpgrade", upgrade);
    PlaceRow(Get("#ButtonShop")->GetCanvas(), Gaps_Between);
    _fillLevel(upgrade ? "CanvasMain.CanvasRight.CanvasLevel" : "CanvasMain.CanvasLevelMax", skill);
    if (!upgrade) return;
    _fillLevel(Next, skillOf(upgrade->NextId));
    Get<D_ItemNewCanvas>("#ItemNewCanvas")
        ->SetItem(upgrade->Item,
                  {.count = upgrade->Need, .ownedCount = CItemMgr::m_pThis->GetItemNumByID(upgrade->Item)});
}

// A null skill writes empty texts, so that those of an earlier talent don't remain.
void HeroTalentUpgradeFrame::_fillLevel(const char* path, const T_SkillInfo* skill) {
    const std::string panel(path);
    Text(panel + ".LabelTitle", skill ? FormatText(GetTextInfo(Phrase::Level), {skill->Lvl}) : "");
    ScrollText(panel + ".LabelDesc", skill ? GetTextInfo(int(skill->TextId)) : "");
}

// ---- raising the talent

void HeroTalentUpgradeFrame::_onClickButtonUpgrade() {
    constexpr int NothingAbove = 34521;
    constexpr u16 Glow = 429, Risen = 482;
    if (m_isWaiting) return;
    PlayClickSound();
    const T_TalentUpgradeInfo* upgrade = StaticDB::GetTalentUpgradeInfo(m_hero->talentId);
    if (Refuse(!upgrade, NothingAbove)) return;
    // Owning exactly the needed number is enough: with a need of 5, 5 items go on to the request
    // and 4 lead to _tellMissing.
    if (CItemMgr::m_pThis->GetItemNumByID(upgrade->Item) < upgrade->Need) return _tellMissing(*upgrade);
    m_isWaiting = true;
    RequestUpgradeHeroTalent(u32(m_hero->id));
    // The effects start with the request, not with the answer. Stopping first lets one that still
    // runs begin anew.
    for (const auto& [effect, control] : {std::pair{Glow, Round}, {Risen, Next}}) {
        _stopUIEffect(control);
        _playUIEffect(effect, control);
    }
}

// The talent's level decides where the player can get more of the items.
void HeroTalentUpgradeFrame::_tellMissing(const T_TalentUpgradeInfo& upgrade) {
    constexpr int InShops = 34493, Rare = 36530, Nowhere = 2055;
    const T_SkillInfo* skill = skillOf(m_hero->talentId);
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(upgrade.Item);
    if (!skill || !item) return;
    // Level 7 gives InShops, 8 gives Rare and 9 gives Nowhere. _refresh hides the shop button from
    // level 8 on, in step with this.
    if (skill->Lvl > 8) return ShowMsg(Nowhere);
    MsgInfoFrame::m_pThis->ShowMsg(
        FormatText(GetTextInfo(skill->Lvl < 8 ? InShops : Rare), {GetTextInfo(item->NameId)}));
}
