#pragma once
#include "engine/Geometry.h"
#include "map/INode.h"

enum AttackType : i32 { Attack_Plain = 0 };
enum E_HitKind : i32 { Hit_Missed = 0, Hit_Normal = 1, Hit_Strong = 2 };

// A battle event that waits to be shown.
struct ActionData {
    struct Target {
        engine::Weak<INode> node;
        int amount = 0, value = 0, kind = 0;
    };
    static constexpr int SkillEvent = 4;
    static std::shared_ptr<ActionData> make();

    engine::Weak<INode> target, source;  // for hurt, death and collecting both are the same node
    int amount = 0;                      // hit points: positive is damage, negative healing
    int value = 0;                       // a skill, a percentage, or the collected amount
    // A point of the map; without it the cell counts.
    std::optional<engine::Point> position;
    engine::Point cell;
    u8 direction = 0;         // the direction of the source
    bool sourceDies = false;  // true: the source dies with this event
    u8 kind = 0;
    u8 variant = 0;  // the variant of the source's action list
    std::vector<Target> others;
    int building = -1;  // id of the attacking building
    E_HitKind hit = Hit_Normal;
    AttackType attack = Attack_Plain;
    std::shared_ptr<ActionData> next;  // an event that is shown directly after this one
};
