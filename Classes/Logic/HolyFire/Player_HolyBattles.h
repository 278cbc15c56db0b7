#pragma once
#include "battle/BattleBonus.h"
#include "battle/IBaseProcessor.h"
#include "battle/SceneBattleRecord.h"

union MSG_RESP_DIVINITY_BATTLEDATA_INFO;
union MSG_RESP_EQUIP_EFFECT_BATTLEDATA_INFO;
union MSG_RESP_HOLY_BATTLEDATA_INFO;

// What relics, equipment and divinity bring into the next battle. The server tells it before the battle, for each side.
class Player_HolyBattles {
  public:
    void SetHolyBattleData(IBaseProcessor* battle) const;
    void BattleHolyClear();

    void Server_RespBattleHoly(MSG_RESP_HOLY_BATTLEDATA_INFO* message);
    void Server_RespEquipEffectBattleData(MSG_RESP_EQUIP_EFFECT_BATTLEDATA_INFO* message);
    void Server_RespDivinityBattleData(MSG_RESP_DIVINITY_BATTLEDATA_INFO* message);

  private:
    template <class Record>
    using BySide = std::map<i64, std::vector<Record>>;
    BySide<HolyBattleData> m_relics;
    BySide<EquipEffectBattleHeroData> m_equipment;
    BySide<DivinityBattleHeroData> m_divinity;
};
