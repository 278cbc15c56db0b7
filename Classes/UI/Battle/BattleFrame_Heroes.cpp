// The heroes' hit points, and the share of the city that is destroyed.
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "battle/BattleMode.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

// Brings the news of the fight to the screen: the heroes' hit points, their deaths, the
// protector's energy and the share of the city that is destroyed. Changes to heroes in shared
// battles are handed on to the methods that work with slots; otherwise _heroRow finds the row in
// the list. While the frame is hidden, most calls do nothing, but BattleHeroDead still counts, so
// that its numbers are right later.
constexpr const char* Units = "CanvasSoldier.ListBoxSoldier";

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static const BattlePart& parts() { return BattleParts::Of(state()); }
static bool isShared() { return BattleMode::Of(state()).isShared; }

// ---- hit points

void BattleFrame::InitHeroHp(u32 hero, i32 most) { ModifyHeroHp(hero, most, most, 0); }

// A hero without a row is ignored.
void BattleFrame::ModifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield) {
    if (!IsShow()) return;
    if (isShared()) return _updateMultiPveHeroHp(int(hero), most, hp, shield);
    D_Canvas* row = _heroRow(int(hero));
    if (row) BattleScreen::ShowHp(*row, most, hp, shield);
}

static void showAsDead(D_Canvas* item) {
    item->Visible({{"ImgDead", true}, {"ProgressHp", false}});
    item->Get<D_ProgressEx>("ProgressHp")->EliminateShield();
}

// A fallen hero's row goes to the end of the list.
void BattleFrame::HeroDead(int id) {
    if (IsShow() && isShared()) return _multiPveHeroDead(id);
    auto* list = IsShow() ? Get<D_ListBox>(Units) : nullptr;
    int index = 0;
    D_Canvas* item = list ? _heroRow(id, &index) : nullptr;
    if (!item) return;
    // Where the rows are just for show, or the row is already the last, it is marked where it
    // stands. Otherwise it is removed and built anew at the end: of five rows, number 1 becomes
    // number 4, while number 4 stays.
    if (parts().beginsAtOnce || index == list->Count() - 1) return showAsDead(item);
    if (parts().contest == Contest_League && !m_battle.selected) _autoSelectNext();
    // Has to come before Remove, or the choice would point to a cell that is gone.
    if (m_battle.selected == item) _select(nullptr);
    list->Remove(index);
    Hero* hero = BattleScreen::FighterOf(id);
    if (!hero) return;
    // Appends the row as dead, so the hero isn't entered in m_battle.heroes again.
    _addHero(hero, true);
    ActionPlayer::GetInstance()->NodeDead(id, false);
}

// ---- the protector

void BattleFrame::ModifyProtector(i32 value) {
    if (IsShow()) BattleScreen::ShowProtectorEnergy(*this, value);
}

void BattleFrame::PlayProtectorSkill() {
    if (IsShow()) BattleScreen::PlayProtectorSkill(*this);
}

// ---- the share that is destroyed

// In rated battles, two fallen heroes of the defenders are worth one star.
void BattleFrame::BattleHeroDead(int id, bool recount) {
    PlayerBase* defender = GameLogic::m_pThis->GetBattlePlayer();
    if (recount) {
        m_defenders = m_deadDefenders = 0;
        if (defender)
            for (const auto& [number, hero] : defender->GetHeroList())
                m_defenders += !hero->deadInBattle && hero->GetHeroSiteID() != 0;
    } else if (const Hero* hero = defender ? defender->GetHeroById(id) : nullptr; hero && !hero->deadInBattle) {
        // A hero already flagged as dead isn't counted, so this call has to come before the flag
        // is set.
        ++m_deadDefenders;
    }
    if (!IsShow() || parts().contest != Contest_Rating) return;
    const int exp = StaticDB::GetBattlePassRating().HeroExp;
    // Integer division makes the pairs: with 3 of 5 fallen, 3 / 2 = 1 and 5 / 2 = 2, so the label
    // shows one HeroExp out of two.
    Text("CanvasDamage_Pass.HeroCanvas.LabelStar", "%d/%d", exp * (m_deadDefenders / 2), exp * (m_defenders / 2));
    Text("CanvasDamage_Pass.HeroCanvas.LabelNum", "%d", m_deadDefenders);
    Grey("CanvasDamage_Pass.HeroCanvas.ImageStar", m_deadDefenders < 2);
}

void BattleFrame::SetDamageStar(int percent, int stars) {
    if (!IsShow()) return;
    if (parts().contest == Contest_Rating) {
        const auto rating = StaticDB::GetBattlePassRating();
        Text("CanvasDamage_Pass.BuildCanvas.LabelNum", "%d%%", percent);
        // Reached and highest value: with FailExp 10, BuildExp 5 and 2 stars it reads 20/25, as
        // three stars are the most.
        Text("CanvasDamage_Pass.BuildCanvas.LabelStar", "%d/%d", rating.FailExp + stars * rating.BuildExp,
             rating.FailExp + 3 * rating.BuildExp);
    } else {
        Text("CanvasDamage.LabelDamage", "%d%%", percent);
        // Takes the old and the new number of stars, so m_battle.stars may change only after this.
        BattleScreen::StampStars(*this, m_battle.stars, stars);
    }
    m_battle.percent = percent;
    m_battle.stars = stars;
}
