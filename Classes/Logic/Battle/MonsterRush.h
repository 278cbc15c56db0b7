#pragma once
#include "engine/Std.h"

// Monsters that appear together, at a frame of the battle.
struct MonsterRush {
    struct Soldiers {
        u16 baseId, count;
        u8 level;
    };
    struct Heroes {
        u16 baseId, firstId, talent, count;
        u8 level, skillLevel;
    };
    u16 frame;
    std::vector<Soldiers> soldiers;
    std::vector<Heroes> heroes;
};

// The rush of this frame, which joins the others if it is new.
inline MonsterRush& RushAt(std::vector<MonsterRush>& rushes, u16 frame) {
    const auto known = std::ranges::find(rushes, frame, &MonsterRush::frame);
    return known == rushes.end() ? rushes.emplace_back(MonsterRush{frame, {}, {}}) : *known;
}
