/*
 * Shows a codex hero at his highest level and his first skill level by level, with an exchange for
 * chips where the codex allows it. Refresh draws everything from GetHeroInfo() and three
 * remembered choices: the skill level, the open half of the page and the awake picture.
 * Refresh(false) sets these back to their defaults, while a change of chips calls Refresh(true)
 * and keeps them. The picture is not drawn here but asked for with HeroPictureWanted.
 */
#include "Classes/UI/Hero/HeroMainManualHeroSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Hero/SoulStones.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertSimpleChipExchangeFrame.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/Lacking.h"

// Constructing this object registers the page, which is how HostPage::Find can give it to the hero
// screen.
static const HostPage s_page(MainTab_Codex, HeroMainManualHeroSubFrame::m_pThis);

static int lastSkillLevel(const T_HeroInfo& hero) { return StaticDB::GetHeroSkillLevel(hero.Id, UINT32_MAX); }

void HeroMainManualHeroSubFrame::_initUI() {
    Click("#ButtonAwake", [this] {
        m_showsAwake = !m_showsAwake;
        _showPicture();
    });
    Click("#ButtonExchange", [this] {
        const T_HeroManualInfo* codex = StaticDB::GetHeroManualInfo(GetHeroInfo()->Id);
        if (!CItemMgr::m_pThis->CheckItemIsFull(codex->Item, 1, this))
            AlertSimpleChipExchangeFrame::m_pThis->Show4SoulStone(GetHeroInfo()->Id, true);
    });
    // The buttons make no click sound themselves: _openPage plays it, and only when the page
    // really changes.
    Click(
        "#ButtonProperty", [this] { _openPage(false); }, Audio_None);
    Click(
        "#ButtonSkill", [this] { _openPage(true); }, Audio_None);
    for (const auto& [button, step] : {std::pair{"#ButtonPre", -1}, {"#ButtonNext", 1}})
        Click(button, [this, step] {
            // With 5 levels, a step on from 5 gives 6 and is clamped back to 5. std::max keeps the
            // upper bound at 1 or more, since std::clamp is undefined when it lies below the lower
            // one.
            m_level = std::clamp(m_level + step, 1, std::max(lastSkillLevel(*GetHeroInfo()), 1));
            _refreshSkillInfo();
        });
}

void HeroMainManualHeroSubFrame::_initData() {
    Listen(HeroChipsChanged, [this] { Refresh(true); });
}

void HeroMainManualHeroSubFrame::Refresh(bool keep) {
    if (!IsShow() || !GetHeroInfo()) return;
    if (!keep) {
        m_level = 1;
        m_showsSkill = true;
        m_showsAwake = false;
    }
    Visible("#ButtonAwake", StaticDB::GetHeroAwarkInfo(GetHeroInfo()->Id));
    _showPicture();
    _refreshExchange();
    _refreshPropertyList();
    _refreshSkillInfo();
    Visible({{"#CanvasSkill", m_showsSkill},
             {"#CanvasProperties", !m_showsSkill},
             {"#ButtonSkill.ImageSelected", m_showsSkill},
             {"#ButtonProperty.ImageSelected", !m_showsSkill}});
}

void HeroMainManualHeroSubFrame::_openPage(bool skill) {
    if (std::exchange(m_showsSkill, skill) == skill) return;
    PlayClickSound();
    Refresh(true);
}

void HeroMainManualHeroSubFrame::_showPicture() {
    const T_HeroAwakeInfo* awake = StaticDB::GetHeroAwarkInfo(GetHeroInfo()->Id);
    // Without an awake record the hero's own picture is shown, even if m_showsAwake is set.
    const T_HeroInfo* shown = m_showsAwake && awake ? StaticDB::GetHeroInfo(awake->NextId) : GetHeroInfo();
    Image("#ButtonAwake.Image", m_showsAwake ? "ui/res/HeroNew/hero_awak01.png" : "ui/res/HeroNew/hero_awak.png");
    NC::Notify(HeroPictureWanted, GetHeroPicture(*shown));
}

void HeroMainManualHeroSubFrame::_refreshExchange() {
    const T_HeroManualInfo* codex = StaticDB::GetHeroManualInfo(GetHeroInfo()->Id);
    // There are three cases: no codex record hides both controls, a hero for soul stones gets the
    // button, and any other gets the label. Past the return below, codex is therefore not null.
    const bool isForChips = codex && IsForSoulStones(*GetHeroInfo(), *codex);
    Visible({{"#ButtonExchange", isForChips}, {"#LabelNotExchange", codex && !isForChips}});
    if (!isForChips) return;
    const int held = my<Player_HeroChips>()->GetHeroManualChip(GetHeroInfo()->Id);
    Text("#ButtonExchange.Canvas.Label", "%d/%d", held, codex->ExchangeNum);
    ShowLacking(*this, "#ButtonExchange.Canvas.Label", held < codex->ExchangeNum);
    CentreRow(Get<D_Canvas>("#ButtonExchange.Canvas"), 5);
    Enable("#ButtonExchange", held >= codex->ExchangeNum);
}

void HeroMainManualHeroSubFrame::_refreshPropertyList() {
    const T_HeroInfo& hero = *GetHeroInfo();
    // Level 1 has the base value and each further level adds the growth once: attack 100 with
    // growth 10 and MaxLvl 50 gives 100 + 10 * 49 = 590. Of these values only attack and HP grow.
    const int levels = hero.MaxLvl - 1;
    const std::pair<Hero_Attr, i32> values[] = {{Attr_Attack, hero.Attack + hero.Attack_Grow * levels},
                                                {Attr_HP, hero.HP + hero.HP_Grow * levels},
                                                {Attr_AttackSpeed, hero.Attack_Speed},
                                                {Attr_MoveSpeed, hero.Move_Speed},
                                                {Attr_Tenacity, hero.Tenacity},
                                                {Attr_HitDamage, hero.Hit_DMG},
                                                {Attr_Dodge, hero.Dodge},
                                                {Attr_Accuracy, hero.Roquet},
                                                {Attr_Critical, hero.Crit}};
    std::vector<T_HeroProperty> rows;
    // The figures go into next because the list below hides the column of current values.
    for (const auto& [attribute, value] : values) rows.push_back({.attr = attribute, .next = value});
    Get<D_HeroPropertyListBox>("#ListBoxProperty")->SetDatas(rows, {.hideCurrent = true, .showArrow = false});
}

void HeroMainManualHeroSubFrame::_refreshSkillInfo() {
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(GetHeroInfo()->Skill1), u8(m_level));
    Enable("#ButtonPre", m_level > 1);
    Enable("#ButtonNext", m_level < lastSkillLevel(*GetHeroInfo()));
    TextId("#ButtonSkill.LabelLv", Phrase::Lv, m_level);
    // The step buttons and the level label are already set, so the player can still step away from
    // a level without a record; the icon, name and text then stay as they were.
    if (!skill) return;
    Image("#ButtonSkill.ImageIcon", "icon/skillnew/%s.png", skill->Icon.data());
    TextId("#LabelSkillName", skill->NameId);
    ScrollText("#LabelSkillDesc", GetTextInfo(int(skill->TextId)));
}
