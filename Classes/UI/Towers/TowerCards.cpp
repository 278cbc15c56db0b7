/*
 * Fills the front of a tower card and sends a copy of a taken card to the heroes' button.
 * TurnTowerCard first hides the parts of the front, then lets showStars, showSkill or showOverflow
 * turn on those that suit the card. FlyTowerCard relies on what they left visible, so a card has
 * to be turned before it can fly.
 */
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "uitoolkit/D_Label.h"

// ---- the front of a card

static void makeScrollable(D_Canvas& front) {
    constexpr const char* Scroll = "LabelDescScroll";
    for (const char* path : {"CanvasDes.LabelDes", "CanvasUpLv.LabelDes", "CanvasStar.LabelDes"}) {
        auto* text = front.Get<D_Label>(path);
        // Slots are used again for other cards, so the scrolling label is created only if its
        // canvas doesn't have one yet.
        if (!text->GetCanvas()->GetControl(Scroll)) text->CreateScrollLabel(Scroll, text->GetCanvas());
    }
}

// A hero's talents change the effect of his stars.
static int starTypeOf(const T_TDHero& hero) {
    const MSG_GCS_HERO_DATA* own = my<Player_TowerDefence>()->GetTDHeroInfo(hero.HeroID);
    // The highest star type among the hero's talents wins: types 1 and 2 give 2. Talents of 0 or
    // without a row are skipped, and a hero without data of his own keeps type 0.
    int type = 0;
    for (u16 talent : own ? own->talents : decltype(own->talents){})
        if (const T_TDHeroTalent* row = talent ? StaticDB::GetTDHeroTalentInfo(hero.TalentGroup, talent) : nullptr)
            type = std::max(type, row->StarType);
    return type;
}

static void showStars(D_Canvas& front, const KqEffectCard& card) {
    const T_TDHero* hero = StaticDB::GetTDHeroDatas(card.hero);
    // Without a row for the hero all parts stay hidden, as TurnTowerCard left them.
    if (!hero) return;
    // ImageCamp is turned on explicitly, because showOverflow may have hidden it on the same slot
    // before.
    front.Visible({{"CanvasItem", true}, {"CanvasItem.ImageCamp", true}, {"CanvasStar", true}});
    ShowTowerHero(*front.Get<D_Canvas>("CanvasItem"), *hero, {.hero = "ItemNode"});
    // Comes after ShowTowerHero, so that the model chosen for this card is the one that stays in
    // the cell.
    front.Get<D_ItemNewCanvas>("CanvasItem.ItemNode")->SetHero(u16(GetTowerModel(*hero, card, true)));
    ShowTowerStars(front, "CanvasStar.ListStar.ImageStar%d", 0, card);
    if (const T_TDHeroStar* star = StaticDB::GetTDHeroStarInfo(hero->StarGroup, starTypeOf(*hero), card.level))
        front.TextId("CanvasStar.LabelDes", star->Describe, star->Parm);
}

// Shows a skill, and the hero in this battle to whom it belongs.
static void showSkill(D_Canvas& front, const KqEffectCard& card, const T_TDEffectInfo& skill) {
    // Level 1 marks the skill as new, a higher level shows the arrow instead.
    front.Visible({{"CanvasSkill", true},
                   {"CanvasUpLv", true},
                   {"CanvasUpLv.CanvasNew", card.level == 1},
                   {"CanvasUpLv.CanvasLv.ImgUp", card.level > 1}});
    front.Image("CanvasSkill.ImgSkillIcon", skill.Icon);
    front.TextId("CanvasUpLv.LabelDes", skill.Describe);
    front.Text("CanvasUpLv.CanvasLv.LabelLvs", "Lv %d", card.level);
    CentreRow(front.Get<D_Canvas>("CanvasUpLv.CanvasLv"), 0);
    const auto& fighters = TowerDefenseMainFrame::m_pThis->battle.GetFighters();
    bool isForSome = false;
    front.ForEach("CanvasUpLv.CanvasHeroList.CanvasHero%d", 0, 2, [&](D_Canvas& cell, int i) {
        // Just the first three heroes of the skill have a cell. A vacant place gives 0, which
        // matches no fighter, because TowerBattlePanel::Begin leaves out fighters without a hero.
        const int id = i < int(skill.AwakeHero.size()) ? skill.AwakeHero[size_t(i)] : 0;
        const bool fights = std::ranges::count(fighters, id, &TowerBattlePanel::Fighter::hero) > 0;
        const T_TDHero* hero = fights ? StaticDB::GetTDHeroDatas(id) : nullptr;
        cell.setVisible(hero);
        if (hero) ShowTowerHero(cell, *hero, {.hero = "ItemNode"});
        isForSome |= hero != nullptr;
    });
    CentreRow(front.Get<D_Canvas>("CanvasUpLv.CanvasHeroList"), 4);
    // The list and its hint disappear together if none of the heroes shown here takes part in the
    // battle.
    front.Visible({{"CanvasUpLv.CanvasHeroList", isForSome}, {"CanvasUpLv.LabelTips", isForSome}});
}

static void showOverflow(D_Canvas& front, const T_TDEffectInfo& effect) {
    // An effect with a skill mark is shown by its icon, any other by the first of its awards.
    const bool isSkill = effect.SkillMarkID > 0;
    front.Visible({{"CanvasDes", true}, {"CanvasSkill", isSkill}, {"CanvasItem", !isSkill}});
    front.TextId("CanvasDes.LabelName", effect.Name);
    front.TextId("CanvasDes.LabelDes", effect.Describe);
    if (isSkill) return front.Image("CanvasSkill.ImgSkillIcon", effect.Icon);
    // No hero is shown here, so the camp's picture has to go. showStars brings it back.
    front.Visible("CanvasItem.ImageCamp", false);
    if (!effect.Award.empty())
        front.Get<D_ItemNewCanvas>("CanvasItem.ItemNode")->SetTypeResInfoBig(effect.Award.front());
}

void TurnTowerCard(D_Canvas& slot, const KqEffectCard& card) {
    slot.Visible({{"Canvasback", false}, {"CanvasFront", true}});
    D_Canvas& front = *slot.Get<D_Canvas>("CanvasFront");
    makeScrollable(front);
    // Parts left from the slot's previous card would otherwise show beside the new ones.
    for (const char* part : {"CanvasItem", "CanvasSkill", "CanvasDes", "CanvasUpLv", "CanvasStar"})
        front.Visible(part, false);
    if (card.isHeros()) return showStars(front, card);
    const T_TDEffectInfo* effect = StaticDB::GetTDSkillDatas(card.id, card.level);
    // If there is no row for this id and level, the front stays without any of its parts.
    if (effect) card.type == Card_Effect ? showSkill(front, card, *effect) : showOverflow(front, *effect);
}

// ---- a card that the player has taken

void FlyTowerCard(D_Canvas& slot) {
    D_Canvas& front = *slot.Get<D_Canvas>("CanvasFront");
    // The first visible part flies and ends the function, so at most one copy sets off. If neither
    // is visible, nothing happens.
    for (const char* part : {"CanvasItem", "CanvasSkill"}) {
        auto* shown = front.Get<D_Canvas>(part);
        if (!shown || !shown->isVisible()) continue;
        auto* flying = static_cast<D_Canvas*>(shown->Clone());
        // An item cell's data is handed to the copy separately, before it sets off.
        if (auto* item = dynamic_cast<D_ItemNewCanvas*>(shown->GetControl("ItemNode")))
            item->CloneData(flying->Get<D_ItemNewCanvas>("ItemNode"));
        const engine::Size size = shown->getContentSize();
        return TowerDefenseMainFrame::m_pThis->battle.FlyToHeroes(flying,
                                                                  shown->toWorld({size.width / 2, size.height / 2}));
    }
}
