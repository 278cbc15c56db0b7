/*
 * Holds what is known of the alliance's city: its heroes, its buildings and the monster rushes
 * against it. GetConsortiaPlayer makes one instance at its first call and hands out the same one
 * from then on, so its callers share this state. SetMonsterRushes replaces the whole list of
 * rushes, while the city is changed in place.
 */
#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "Classes/UI/Common/UnbuiltScreen.h"
#include "battle/MonsterRush.h"

// Who and what defends the alliance's city.
struct AllianceCity {
    // The filler keeps the other fields at their offsets; order and widths have to stay as they
    // are.
    struct WIRE Hero {
        u16 id, baseId, talent, filler;
        u8 level, skillLevel;
    };
    struct WIRE Building {
        u32 filler;
        u16 x, y, id;
        u8 kind, level;  // these count from 0
        u16 hero, filler2;
    };
    u32 seed = 0;
    std::vector<Hero> heroes;
    std::vector<Building> buildings;
};

// The city of the alliance.
class ConsortiaPlayer : public PlayerBase {
  public:
    ConsortiaPlayer() : PlayerBase(Player_AllianceCity) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    bool IsMember();  // the user belongs to an alliance
    // A reference to the stored city: whatever the caller writes there is seen by the others at
    // once.
    AllianceCity& GetCity() { return m_city; }
    const std::vector<MonsterRush>& GetMonsterRushes() const { return m_rushes; }
    void SetMonsterRushes(std::vector<MonsterRush> rushes) { m_rushes = std::move(rushes); }
    void GoToDomain(const MSG_RESP_CONSORTIAMYSELF*) { UnbuiltScreen("ConsortiaPlayer::GoToDomain"); }
    void Update(float) { Unbuilt("ConsortiaPlayer::Update"); }
    void OnEnterBackground() { Unbuilt("ConsortiaPlayer::OnEnterBackground"); }
    bool OnEnterForeground() { return Unbuilt("ConsortiaPlayer::OnEnterForeground"); }
    void ServerRespGuildDefendReplay(const char*) { Unbuilt("ConsortiaPlayer::ServerRespGuildDefendReplay"); }

  private:
    AllianceCity m_city;
    std::vector<MonsterRush> m_rushes;  // against the alliance's city, as they come
};

inline ConsortiaPlayer* GetConsortiaPlayer() {
    static ConsortiaPlayer player;
    return &player;
}
