/*
 * Paints the heroes of a line-up from network records. ShowLineHeroes() walks the child canvases
 * alongside the heroes, has showHero() fill in the portrait, then adds strength and warning.
 */
#include "Classes/UI/GuildWar/GVGLineHeroes.h"

#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ProgressEx.h"

// The count is capped by the array, so 5 claimed in an array of 3 gives 3. The span points into
// the line, which must outlive it.
std::span<const MSG_HERO_SHOW_LINE> HeroesOf(const MsgGVGLotDefendLine& line) {
    return std::span(line.heroes).first(std::min<size_t>(line.count, line.heroes.size()));
}

static void showHero(D_Canvas& cell, const MSG_HERO_SHOW_LINE& record) {
    Hero* hero = GameObjectManager::m_pThis->Create<Hero>(record.baseId);
    if (!hero) return;
    hero->level = record.level;
    hero->SetTalentID(record.talent);
    hero->SetTopLevel(record.topLevel);
    cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(hero);
    cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->ShowCamp(true);
    // The hero was made just to fill the cell and has to be released here, or each repaint would
    // leave one behind.
    GameObjectManager::m_pThis->DestoryObject(hero);
}

void BlinkWarning(D_Control& warning, bool isShown) {
    namespace act = engine::act;
    // Cells are repainted, so an earlier blink must end before another starts.
    warning.stopAllActions();
    warning.setVisible(isShown);
    if (!isShown) return;
    warning.setOpacity(0);
    warning.runAction(act::forever(act::sequence({act::fadeIn(1), act::fadeOut(1)})));
}

void ShowLineHeroes(D_Canvas& canvas, const MsgGVGLotDefendLine& line, int takes) {
    const auto heroes = HeroesOf(line);
    const int most = Player_GVG::m_pThis->GetDB(GVG_Present)->GetStrength();
    for (size_t place = 0; D_Canvas * found : CanvasesIn(&canvas)) {
        D_Canvas& cell = *found;
        // Canvases beyond the last hero are hidden.
        const bool isThere = place < heroes.size();
        cell.setVisible(isThere);
        if (!isThere) continue;
        const MSG_HERO_SHOW_LINE& hero = heroes[place++];
        showHero(cell, hero);
        if (D_Control* warning = cell.GetControl("ImageWarning")) BlinkWarning(*warning, hero.strength < takes);
        if (cell.GetControl("Label")) cell.Text("Label", "%d/%d", hero.strength, most);
        cell.Get<D_ProgressEx>("ProgressHp")->SetMaximum(most);
        // The bar stops at its maximum, while the label shows the real number, such as 120/100.
        cell.Get<D_ProgressEx>("ProgressHp")->SetContentValue(std::min<int>(hero.strength, most));
        cell.SetGray(!hero.strength);
    }
}
