#pragma once
#include "Classes/Logic/scene/ActionData.h"

class D_ProgressEx;

constexpr int PanelTag = 200;  // tag of the node's child that shows its bars

// A unit's hit points as the battle has decided them; the bars follow when the blows are shown.
struct HpData {
    bool own = false;       // true: on the player's side
    int pendingDeaths = 0;  // deaths that are decided but not shown yet
    int maximum = 0, shield = 0;
    int hp = -1, rage = -1, extra = -1;                 // -1: not set
    D_ProgressEx *hpBar = nullptr, *rageBar = nullptr;  // borrowed from ProgressManager
    float hideTimer = 0;                                // seconds until the bar hides again
};

struct ModifyHpData {
    int value;
    AttackType attack;
};

// What the playback knows of a fighting node, until the battle is cleared.
struct BattleUnit {
    engine::Ptr<INode> node;
    engine::Weak<INode> link{node};       // shared by the node's events, so that each needn't make its own
    std::shared_ptr<ActionData> waiting;  // shown when the node's animation strikes
    std::optional<HpData> hp;
    std::deque<ModifyHpData> heals;  // heals that wait for room on the bar
    // Heals that were decided between the node's death and the moment when the death is shown.
    std::deque<int> revivedHeals;
    std::optional<int> revival;    // hit points with which the node rises after its death was shown
    std::vector<int> roleEffects;  // effects of buffs on the node's own picture
    engine::Weak<engine::Sprite> ruin;
    engine::Weak<INode> trapHero, trap;  // a trap and the hero hidden in it
};
