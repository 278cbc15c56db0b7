#pragma once
#include "Classes/Logic/Player.h"
#include "engine/Log.h"

class BaseFrame;

// Offers to revive the user's fallen heroes before a battle.
class ReviveHeroFrame {
  public:
    // done: whether they are revived. Without fallen heroes nothing is asked.
    static void CheckRevive(BaseFrame*, const std::function<void(bool revived)>& done) {
        const auto& heroes = GetMainPlayer()->GetHeroList();
        if (std::ranges::any_of(heroes, [](const auto& hero) { return !PlayerBase::GetHeroByIdIsDead(int(hero.first)); }))
            Unbuilt("ReviveHeroFrame::CheckRevive");
        done(false);
    }
};
