/*
 * Puts a hero's present values beside those of his next form and asks the server for the
 * promotion. The form keeps only the hero's id and looks him up whenever it fills, so it picks up
 * the new form after a promotion. The promote button is enabled during filling, once the level has
 * reached its limit; the right to promote is checked only at the tap. The server's answer leads to
 * a refill, followed by light and sound.
 */
#include "Classes/UI/AllianceCity/CD_HeroPromotionFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CityHeroPanel.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Main = "HeroPromotionCanvs", *Picture = "HeroPromotionCanvs.HeroCanvs.HeroImg",
                     *Ground = "HeroPromotionCanvs.HeroCanvs.BkImage",
                     *Star = "HeroPromotionCanvs.AtrCanvs.StarCanvs.CurImg";

void CD_HeroPromotionFrame::Show(u16 hero) {
    // Has to be set before the form opens, because filling it looks the hero up by this id.
    m_hero = hero;
    FormBase::Show(true);
}

void CD_HeroPromotionFrame::_initUI() {
    Click("BackImg", [this] {
        Close(false);
        CD_HeroFrame::m_pThis->ShowHeroInfo(u16(m_hero), CDHERO_INFO_SKILL);
    });
    Click(std::string(Main) + ".UpgradeCanvs", &CD_HeroPromotionFrame::_promote);
}

void CD_HeroPromotionFrame::_setText() {
    constexpr std::pair<const char*, int> Captions[] = {{"GradeCanvs", 34071},
                                                        {"AttackCanvs", 1007},
                                                        {"LifeCanvs", 1001},
                                                        {"AtkSpeedCanvs", 34120},
                                                        {"MoveSpeedCanvs", 34034}};
    TextId("TitleLabel", 115112);
    TextId(std::string(Main) + ".UpgradeCanvs.Label", 1805);
    for (const auto& [row, text] : Captions) TextId(std::string(Main) + ".AtrCanvs." + row + ".Label", text);
}

void CD_HeroPromotionFrame::_initData() {
    Hero* hero = GetConsortiaPlayer()->GetHeroById(m_hero);
    // The hero may be gone by now. In that case nothing is touched and the form keeps what it
    // showed.
    if (!hero || !hero->info) return;
    // A NextID of 0 means that no further form exists. Then "next" stays null and "then" falls
    // back to the present form, so the rows below can be worked out without a test for null.
    const T_HeroInfo &info = *hero->info, *next = info.NextID ? StaticDB::GetHeroInfo(u16(info.NextID)) : nullptr;
    const T_HeroInfo& then = next ? *next : info;
    auto& main = *Get<D_Canvas>(Main);
    // On a refill the old effects may still be running. The one on the star especially has to go,
    // as a hero just promoted may no longer be ready for another promotion.
    for (const char* shining : {Ground, Picture, Star}) _stopUIEffect(shining);
    main.Image("HeroCanvs.HeroImg", GetHeroPortrait(info));
    main.TextId("HeroCanvs.NameLabel", info.NameID);
    PlayBreathingAnim(GetControl(Picture));
    _playUIEffect(33, Ground);
    _playUIEffect(38, Picture);

    const int level = hero->level;
    const auto row = [&](const char* name, const std::string& now, const std::string& later) {
        main.Text(FormatText("AtrCanvs.%s.CurNum", {name}), now);
        // Without a next form the right column is blanked, which also removes the figures of a
        // hero shown earlier.
        main.Text(FormatText("AtrCanvs.%s.NewNum", {name}), next ? later : "");
    };
    const auto number = [](i64 value) { return std::to_string(value); };
    main.Image("AtrCanvs.StarCanvs.CurAwakeImg", GetHeroAwakeResources(info.Awake));
    main.Image("AtrCanvs.StarCanvs.NewAwakeImg", GetHeroAwakeResources(then.Awake));
    main.Visible("AtrCanvs.StarCanvs.NewAwakeImg", next);
    row("StarCanvs", number(info.Star), number(then.Star));
    // A promotion raises the limit and leaves the level as it is: 20/20 might become 20/30.
    row("GradeCanvs", FormatText("%d/%d", {level, info.MaxLvl}), FormatText("%d/%d", {level, then.MaxLvl}));
    // The present value comes from the hero himself, the later one from the table as base plus
    // growth for each level after the first. A base of 100 and a growth of 12 give 100 + 12 * 19 =
    // 328 at level 20. The product is taken in 64 bits so that it can't overflow an int.
    row("AttackCanvs", number(hero->GetAttack()), number(then.Attack + i64{then.Attack_Grow} * (level - 1)));
    row("LifeCanvs", number(hero->GetMaxHP()), number(then.HP + i64{then.HP_Grow} * (level - 1)));
    row("AtkSpeedCanvs", number(info.Attack_Speed), number(then.Attack_Speed));
    row("MoveSpeedCanvs", number(info.Move_Speed), number(then.Move_Speed));
    // Both conditions are needed: a hero in his last form can also be at his level limit, but has
    // nothing to become.
    const bool isReady = next && level >= info.MaxLvl;
    main.Enable("UpgradeCanvs", isReady);
    if (isReady) _playUIEffect(Star, {17, 18});
}

void CD_HeroPromotionFrame::_doClose() {
    for (const char* shining : {Ground, Picture, Star}) _stopUIEffect(shining);
    FormBase::_doClose();
}

void CD_HeroPromotionFrame::_promote() {
    constexpr int OnlyTheLeader = 115107;
    // The level was already weighed when the button was enabled, so only the member's right
    // remains to be checked.
    if (!my<Player_Domain>()->HaveConsortiaAuthority(Alliance_Promote)) return ShowMsg(OnlyTheLeader);
    RequestGuildHeroStar(u16(m_hero));
}

void CD_HeroPromotionFrame::RespUpgradeHeroStar() {
    constexpr int Light = 52, Slot = 1;
    constexpr u16 Fanfare = 901;
    if (!IsShow()) return;
    // The refill comes first because _initData stops the effects on the picture, and the light
    // would be cut short with them.
    _fillAnew();
    _playUIEffect(Light, Picture, Slot);
    AudioManager::m_pThis->PlayEffect(Fanfare);
}
