#include "Classes/Net/NetCenter/WorldBossHandler.h"

#include "Classes/Net/Message.h"

void RequestWorldBossLegionAttackHP(i64 damage, u8 value) {
    send<3316, 25>(me(), put<16, i64>(damage), put<24, u8>(value));
}
void RequestWorldBossLeaderAttackHP(i64 damage, u16 revivals) {
    send<3325, 26>(me(), put<16, i64>(damage), put<24, u16>(revivals));
}
void RequestWorldBossUnDeadAttackHP(int left, int full, int energy, u16 bosses, bool isHeroDead,
                                    const std::vector<WBUnDeadBossBallCount>& balls) {
    send<3327, 52>(me(), put<16, i32>(left), put<20, i32>(full), put<24, i32>(energy), put<28, u16>(bosses),
                   put<30, u8>(isHeroDead), list<32, WBUnDeadBossBallCount, 5>(balls).counted<31, u8>());
}
