#pragma once
#include "engine/Geometry.h"
#include "map/INode.h"

enum AttackType : i32 { Attack_Plain = 0 };
enum E_HitKind : i32 { Hit_Missed = 0, Hit_Normal = 1, Hit_Strong = 2 };

// A battle event that is to be shown.
struct ActionData {
    struct Target {
        engine::Weak<INode> node;
        int amount = 0, value = 0, kind = 0;
    };
    static constexpr int SkillEvent = 4;
    static std::shared_ptr<ActionData> make();

    engine::Weak<INode> target, source;  // of hurt, death and collecting both are the same
    int amount = 0;                      // of hit points: positive is damage, negative healing
    int value = 0;                       // a skill, a percentage, what was collected
    // On the map when set, else the cell.
    std::optional<engine::Point> position;
    engine::Point cell;
    u8 direction = 0;         // of the source
    bool sourceDies = false;  // with this event
    u8 kind = 0;
    u8 variant = 0;  // of the source's action list
    std::vector<Target> others;
    int building = -1;  // the attacking one's id
    E_HitKind hit = Hit_Normal;
    AttackType attack = Attack_Plain;
    std::shared_ptr<ActionData> next;  // that is shown with it, after it
};
