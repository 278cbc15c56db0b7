// What battles begin with, and what the server is told of their course.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"

union MSG_RESP_BATTLE_OPERATION {
    RECORD(12, 4602);
    AT(4, u32 seed; u8 mode; u8 spellAoeLine; u8 bridge);
};

union MSG_RESP_BATTLEBASEHERO {
    RECORD(1024, 1044);
    AT(4, u16 count);
    LIST(6, u16, 509, heroes, count);
};

// A side of an arena battle, as the server has it.
union MSG_RESP_BATTLE_HERO_DATA {
    RECORD(944, 2022);
    AT(4, u8 attacks, count, isFirst);
    LIST(24, MSG_BATTLE_HERO_INFO, 10, heroes, count);
};

union MSG_RESP_BATTLE_UPLOAD {
    RECORD(8, 4606);
    AT(4, u8 bridge; u8 command);
};

// What the player did in some frames of a battle. It replaces each frame's whole state: from it and the seed the server
// gets the same battle. It is sent as long as its operations are.
union REQUEST_BATTLE_OPERATION {
    RECORD(432);
    static constexpr int Room = 50;
    struct Operation {
        static constexpr u8 LastOfFrame = 0x10;
        u16 id;
        i16 x, y;  // on the map
        u8 flags;  // an E_BattleOperation, and a bit for the end of the frame
        u8 site;   // the place that a hero guards in the tower defence
    };
    struct Operations {
        std::array<Operation, Room> list;
    };
    AT(4, u32 sequence; std::array<u32, 4> framesWithOperations);
    AT(28, u16 randomSum; u8 frameCount; u8 count);
    AT(32, Operations operations);
};

enum E_BattleOperation : u8 {
    Operation_Legion = 0,
    Operation_EnergyBall = 1,
    Operation_Soldier = 3,
    Operation_Hero = 4,
    Operation_Magic = 5,
    Operation_HeroWave = 13,
    Operation_SoldierWave = 14,
    Operation_MoveMagic = 15
};
