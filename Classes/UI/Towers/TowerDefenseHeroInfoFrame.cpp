/*
 * Shows the team and the chosen effects during a battle. Both come from the running battle: the
 * fighters from the main frame, and the cards from EndlessTowerProcessor. The cards serve twice,
 * as they give the heroes their stars and fill the effect cells.
 */
#include "Classes/UI/Towers/TowerDefenseHeroInfoFrame.h"

#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/AlertSkillDesFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "battle/EndlessTowerProcessor.h"
#include "uitoolkit/D_Canvas.h"

// The battle continues below, and may bring cards meanwhile.
void TowerDefenseHeroInfoFrame::_beginData() {
    constexpr int Slots = 6;
    FormBase2::_beginData();
    // Each card taken while the form is open leads to a new filling, so stars and effects keep up
    // with the battle.
    Listen(TowerCardTaken, [this] { _fillAnew(); });
    const EffectCards& cards = EndlessTowerProcessor::Instance()->GetCardInfo();
    const std::vector<MSG_RESP_GCS_BATTLE_DATA::Fighter>& fighters =
        TowerDefenseMainFrame::m_pThis->battle.GetFighters();
    ForEach("#CanvasHero%d", 0, Slots - 1, [&](D_Canvas& cell, int place) {
        // Places beyond the last fighter get null and are hidden, as are fighters whose hero isn't
        // in the table.
        const auto* fighter = place < int(fighters.size()) ? &fighters[size_t(place)] : nullptr;
        const T_TDHero* hero = fighter ? StaticDB::GetTDHeroDatas(fighter->hero) : nullptr;
        cell.setVisible(hero);
        if (!hero) return;
        const KqEffectCard stars = GetTowerStars(cards, fighter->hero);
        ShowTowerHero(cell, *hero);
        // The model depends on the stars as well as the hero, so the stars are looked up first.
        cell.Get<D_ItemNewCanvas>("HeroNode")->SetHero(u16(GetTowerModel(*hero, stars)));
        cell.Text("LabelLv", "Lv %d", fighter->values[1]);
        ShowTowerStars(cell, "CanvasStar.ImageStar%d", 0, stars);
    });

    // Only effect cards with a table row for their ID and level are kept, so the cells fill
    // without gaps. Cards in the order hero, effect, hero, effect fill cells 0 and 1; effects
    // after the sixth aren't shown.
    std::vector<const T_TDEffectInfo*> effects;
    for (const KqEffectCard& card : cards)
        if (const T_TDEffectInfo* effect =
                card.type == Card_Effect ? StaticDB::GetTDSkillDatas(card.id, card.level) : nullptr)
            effects.push_back(effect);
    if (D_Control* caption = GetControl("Caption")) caption->setVisible(!effects.empty());
    ForEach("#CanvasSkill%d", 0, Slots - 1, [&](D_Canvas& cell, int i) {
        cell.setVisible(i < int(effects.size()));
        if (i >= int(effects.size())) return;
        const T_TDEffectInfo* effect = effects[size_t(i)];
        cell.Image("ImageIcon", effect->Icon);
        cell.Text("LabelLv", "Lv %d", effect->level);
        // Captures the effect pointer by value, since the vector and the index are gone by the
        // time of the click.
        cell.OnClick([=](D_Control*) { AlertSkillDesFrame::m_pThis->Show(*effect, true); });
    });
}
