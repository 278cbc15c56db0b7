#pragma once
#include "Classes/Logic/scene/ActionData.h"

class D_ProgressEx;

// A unit's hit points as the battle has decided them; its bars follow when the blows are shown.
struct HpData {
    bool own = false;       // on the user's side
    int pendingDeaths = 0;  // decided and not shown yet
    int maximum = 0, shield = 0;
    int hp = -1, rage = -1, extra = -1;                 // -1: not set
    D_ProgressEx *hpBar = nullptr, *rageBar = nullptr;  // lent by ProgressManager
    float hideTimer = 0;                                // seconds until the bar hides again
};

struct ModifyHpData {
    int value;
    AttackType attack;
};

// What the playback knows of a node that fights, until the battle is cleared.
struct BattleUnit {
    engine::Ptr<INode> node;
    engine::Weak<INode> link{node};       // so that those of its events needn't make one each time
    std::shared_ptr<ActionData> waiting;  // shown once its animation has struck
    std::optional<HpData> hp;
    std::deque<ModifyHpData> heals;  // until its bar has room for them
    std::deque<int> revivedHeals;    // decided between its death and the moment when that is seen
    std::optional<int> revival;      // hit points with which it rises when its death has been seen
    std::vector<int> roleEffects;    // of its buffs, on its own picture
    engine::Weak<engine::Sprite> ruin;
    engine::Weak<INode> trapHero, trap;  // a trap and the hero hidden in it
};
