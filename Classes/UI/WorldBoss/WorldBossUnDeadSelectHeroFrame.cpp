/*
 * Picks one hero for the fight against the undead boss and shows both sides for comparison.
 * Opening it clears the choice, fills the list, and draws an empty left side and the boss on the
 * right. A tap in the list stores the hero's id in m_hero and redraws the left side, which also
 * unlocks the start button. Both sides go through _showFighter for portrait and level and through
 * ShowPowers for the rest. Starting closes the frame but leaves m_hero set here, so GetHeroes can
 * still name the hero afterwards.
 */
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Logic/WorldBoss/UndeadBoss.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Hero/FighterPowers.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Own = "CanvasMain.CanvasLeft", *Boss = "CanvasMain.CanvasRight", *Start = "#BtnStart";

static PowerCells cellsOf(D_Canvas& cell, bool hasPet) {
    return {.pet = hasPet ? cell.Get<D_PetCanvas>("PetCanvas") : nullptr,
            .skill = cell.Get<D_TalentCanvas>("SkillCanvas"),
            .talent = cell.Get<D_TalentCanvas>("TalentCanvas"),
            .soulArms = cell.Get<D_TalentCanvas>("SoulArmsSkillCanvas"),
            .runes = {cell.Get<D_ItemNewCanvas>("ItemNewCanvas1"), cell.Get<D_ItemNewCanvas>("ItemNewCanvas2")}};
}

// Empties the list before adding the single cell, so repeated choices don't pile up entries. The
// reference holds until the next call for the same list.
static D_Canvas& onlyCell(D_ListBox& list) {
    list.RemoveAll();
    return *list.Append()->Get<D_Canvas>("CanvasCell1");
}

std::vector<i32> WorldBossUnDeadSelectHeroFrame::GetHeroes() const {
    return m_hero ? std::vector{m_hero} : std::vector<i32>{};
}

void WorldBossUnDeadSelectHeroFrame::_initUI() {
    Click("Close", [this] { Close(true); });
    Click(Start, &WorldBossUnDeadSelectHeroFrame::_start);
    m_heroes.Bind(this, "#ListBoxHeroes", &FillHeroToChoose);
    m_heroes.OnClick(this, &WorldBossUnDeadSelectHeroFrame::_choose);
    // The unary plus turns each lambda into a plain function pointer.
    m_heroes.OnHighlight(
        this, +[](WorldBossUnDeadSelectHeroFrame*, D_Canvas& cell, Hero*&) { cell.SetGray(true); },
        +[](WorldBossUnDeadSelectHeroFrame*, D_Canvas& cell, Hero*&) { cell.SetGray(false); });
}

void WorldBossUnDeadSelectHeroFrame::_initData() {
    m_hero = 0;
    std::vector<Hero*> heroes;
    HeroFilterByPreference(heroes, Get<D_Canvas>("CanvasMain"), 0);
    m_heroes.BindAndSelect(std::move(heroes), -1);
    _showOwn(nullptr);
    _showBoss();
}

void WorldBossUnDeadSelectHeroFrame::_choose(Hero* hero) {
    m_hero = hero->id;
    _showOwn(hero);
}

void WorldBossUnDeadSelectHeroFrame::_showFighter(const char* side, Hero& hero) {
    auto& panel = *Get<D_Canvas>(side);
    panel.Image("ImgHero", GetHeroPicture(*hero.info));
    panel.TextId("LabelName", hero.info->NameID);
    panel.Image("CanvasStar.ImageStar", hero.GetAwakeStarIcon());
    panel.Text("CanvasStar.LabelStar", "%d", hero.GetAwakeStarLevel());
    panel.TextId("LabelLv", Phrase::Level, hero.level);
}

void WorldBossUnDeadSelectHeroFrame::_showOwn(Hero* hero) {
    Get<D_Canvas>(Own)->Visible({{"ImgHero", hero},
                                 {"CanvasStar", hero},
                                 {"CanvasStar.ImageStar", hero},
                                 {"CanvasStar.LabelStar", hero},
                                 {"LabelLv", hero},
                                 {"Img1", hero},
                                 {"LabelName", hero},
                                 {"LabelSelectHeroTip", !hero}});
    Get(Start)->SetTouchEnable(hero);
    Grey(Start, !hero);
    auto& powers = onlyCell(*Get<D_ListBox>("#ListBoxLeft"));
    // The loop treats EmptyCanvas like the other controls, so the line after it must come later:
    // it sets the placeholder to the opposite of the rest.
    for (D_Control* cell : powers.GetControls()) cell->setVisible(hero);
    powers.Visible("EmptyCanvas", !hero);
    if (!hero) return;
    _showFighter(Own, *hero);
    ShowPowers(cellsOf(powers, true), *hero);
}

void WorldBossUnDeadSelectHeroFrame::_showBoss() {
    const WB_UndeadBoss boss = WorldBossMgr::m_pThis->GetSelf().boss;
    // Clears the former boss even if Visit has no hero to hand over and the callback doesn't run.
    Get<D_ListBox>("#ListBoxRight")->RemoveAll();
    // The callback holds boss by reference, so this needs Visit to call it before returning.
    UndeadBoss::Visit([&](Hero& hero) {
        _showFighter(Boss, hero);
        auto& powers = onlyCell(*Get<D_ListBox>("#ListBoxRight"));
        // PetCanvas is left out, as cellsOf is told below that there is no pet.
        for (const char* part :
             {"SkillCanvas", "TalentCanvas", "ItemNewCanvas1", "ItemNewCanvas2", "SoulArmsSkillCanvas"})
            powers.Visible(part);
        powers.Visible("EmptyCanvas", false);
        // The skill comes from the hero; talent, runes and soul arms come from the boss record.
        ShowPowers(cellsOf(powers, false), {.skill = hero.GetSkillId(),
                                            .talent = boss.talentId,
                                            .runes = boss.runeIds,
                                            .soulArmsSkill = boss.soulArmsId,
                                            .showsCap = true});
        Text("CanvasMain.CanvasCenter.LabelScore", "%u", boss.score);
    });
}

void WorldBossUnDeadSelectHeroFrame::_start() {
    Close(true);
    my<Player_BossBattles>()->DoRequestWorldBossUnDeadStart();
}
