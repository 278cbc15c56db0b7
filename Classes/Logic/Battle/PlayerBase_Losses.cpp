// A side's losses in a battle, as the simulation tells them.
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/BattleMode.h"

// Stands for a missing barracks, post or extra value in a report.
static constexpr int None = -1;

// The barracks with the most soldiers of this kind.
static int barracksOf(const std::map<i32, SoldierCounts>& all, int soldier) {
    // Starting at INT_MIN lets a barracks with a count of 0 be chosen too. On a tie the lowest id
    // wins: with 5 soldiers each in barracks 3 and 7 the answer is 3.
    int most = INT_MIN, barracks = None;
    for (const auto& [id, soldiers] : all)
        if (const auto found = soldiers.find(soldier); found != soldiers.end() && found->second > most) {
            most = found->second;
            barracks = id;
        }
    return barracks;
}

void PlayerBase::BattleLosingSoldier(int soldier, int barracks) {
    auto& soldiers = GetCompleteSoldiers();
    // The given barracks may not be in the list; then the loss goes to the one that holds the most
    // of this kind. If there is none, find fails below and nothing is reported.
    if (!soldiers.contains(barracks)) barracks = barracksOf(soldiers, soldier);
    const auto home = soldiers.find(barracks);
    if (home == soldiers.end()) return;
    const auto held = home->second.find(soldier);
    // Spared troops keep the user's count unchanged, but the loss is still passed on to
    // BattleLosing. Other sides are booked in either case.
    const bool isBooked = m_kind != Player_User || !Player_Battle::AreTroopsSpared();
    if (isBooked && held != home->second.end()) --held->second;
    BattleLosing(Player_Battle::Loss_Soldier, soldier, barracks, None);
}

void PlayerBase::BattleLosingHero(int id) {
    const BattleRules& mode = BattleMode::Of(GameLogic::m_pThis->GetState());
    const auto show = mode.heroFell ? mode.heroFell : BattleScreen::HeroFell<BattleFrame>;
    // In such a mode the fall is just displayed, and no loss is reported.
    if (mode.fallenHero == Fallen_Shown) return show(id);

    const auto report = [&](int post) { BattleLosing(Player_Battle::Loss_Hero, id, post, None); };
    const bool isUser = m_kind == Player_User;
    if (mode.fallenHero == Fallen_InTeam) {
        if (isUser) show(id);
        return report(None);
    }
    Hero* hero = GetHeroById(id);
    // An unknown hero is still reported, without a post and without a display.
    if (!hero) return report(None);
    const int post = hero->GetHeroSiteID();
    if (mode.isLeague) hero->deadInBattle = true;
    if (isUser)
        show(id);
    else if (BattleFrame* frame = BattleFrame::m_pThis.Shown())
        frame->BattleHeroDead(id, false);
    report(post);
}

void PlayerBase::BattleLosingBuilding(int building, int hp, int extra) {
    // The hit points travel in the place where other kinds carry an id, and the building comes
    // second.
    if (GetBuilding(building)) BattleLosing(Player_Battle::Loss_Building, hp, building, extra);
}

// A server that follows the battle already knows the losses.
void PlayerBase::BattleLosing(int kind, int a, int b, int c) {
    if (SceneBattleInterface::Instance()->GetSceneBattleMode()) return;
    // The defender's report carries the extra value, cut to 8 bits, which keeps None at -1. The
    // user's own report leaves it out, and in the guide nothing is sent.
    if (m_kind != Player_User)
        RequesDefenderBattleLosing(kind, a, b, static_cast<i8>(c));
    else if (!StepManager::m_pThis->IsGuide())
        RequesBattleLosing(kind, a, b);
}
