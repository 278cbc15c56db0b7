#pragma once
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Player/Player.h"
#include "battle/CBaseSoldier.h"
#include "tests/support/Game.h"

// Records a video in which a soldier does something in every frame, and brings it to the video service. `spells` and
// `orders`, to the soldier: by the frame in which they are given; all spells have the id `spell`. Gives the soldier's
// id.
inline u16 RecordVideo(u32 report, E_Game_State battle, int frames, const std::map<int, u16>& spells = {},
                       u16 spell = 200, const std::map<int, u8>& orders = {}) {
    GameBattlePlayer* recorder = GameBattlePlayer::Instance();
    my<Player>()->_setCurReportId(report);
    recorder->Reset();
    recorder->GameVideoBegin(battle);
    MSG_BATTLE_INIT_SINGLE soldier{};
    soldier.type = Object_Soldier * 10 + 1;
    soldier.baseId = soldier.level = 1;
    soldier.x = soldier.y = 20;
    soldier.hp = 60;
    recorder->AddGameObjectData(&soldier);
    recorder->SetStartREC();
    CBaseSoldier object;
    object.primaryID = soldier.id;
    for (int frame = 1; frame <= frames; ++frame) {
        recorder->SetCurrFPS(u16(frame));
        recorder->ResetIndexGuid();
        recorder->AddGameObjectSection(&object)->damage = 1;
        if (const auto order = orders.find(frame); order != orders.end())
            recorder->AddGameObjectCommand(&object)->flags = order->second;
        if (const auto cast = spells.find(frame); cast != spells.end()) {
            CBaseSoldier caster;
            caster.primaryID = spell;
            MSG_BATTLE_INIT_SINGLE& entry = *recorder->AddGameObjectData(&caster, 0, 1, 0);
            entry.type = Object_Magic * 10 + 1;
            entry.baseId = cast->second;
            entry.x = entry.y = 30;
        }
        if (frame % 150 == 0) recorder->PackageBattleMsg(frame);
    }
    recorder->PackageBattleMsg(-1);
    return soldier.id;
}
