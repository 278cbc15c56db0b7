#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"

class Player;
union MSG_RESP_BUILDINFO;
union MSG_RESP_BUILDINGBINDHERO;
union MSG_RESP_CHOOSEPLAYER_HEROINFO;
union MSG_RESP_CHOOSE_PROTECTORS_INFO;
union MSG_RESP_EXTENDHEROINFOEX;
union MSG_RESP_HEROINFOEX;
union MSG_RESP_NEW_HEROSKINUP_INFO;
union MSG_RESP_HERO_STATIONED_INFO;
union MSG_RESP_SOLDIERINFO;
union MSG_RESP_SOLDIERLEVEL;

// The opponent whom the player visits or attacks. The same messages fill this city as fill the player's own; when it is
// attacked, it joins the battle as it arrives.
class ChoosePlayer : public PlayerBase {
  public:
    ChoosePlayer() : PlayerBase(Player_Opponent) {}
    void ResetAll() override;
    void UpdatePlayerData(E_UpdatePlayerType kind) override;
    void SetPlunderSacle(float scale) override;
    void SetSceneSkinId(int map) override;
    void PickUpGameObject(GameObject* object, bool flag) override;

    void SetAttacked(bool attacked) { m_isAttacked = attacked; }  // false: only visited
    bool IsAttacked() const { return m_isAttacked; }
    void SetModel(bool isModel) { m_isModel = isModel; }  // true: other players may copy this city's layout
    bool IsModel() const { return m_isModel; }
    void SetHeadInfo(HeadInfo head);
    const HeadInfo& GetHeadInfo() const { return m_head; }
    u16 GetProtectorLvl(u8 camp) const;

    // ---- the opponent's city, as it arrives
    void Server_RespBuildingInfo(MSG_RESP_BUILDINFO* message);
    void Server_RespHeroInfo(MSG_RESP_HEROINFOEX* message);
    void Server_RespExtendHeroinfo(MSG_RESP_EXTENDHEROINFOEX* message);
    void Server_RespBuildingBindHero(MSG_RESP_BUILDINGBINDHERO* message);
    void Server_RespStationedHeroInfo(MSG_RESP_HERO_STATIONED_INFO* message);
    void Server_RespSoldierInfo(MSG_RESP_SOLDIERINFO* message);
    void Server_RespSoldierLevel(MSG_RESP_SOLDIERLEVEL* message);
    void Server_RespChoosePlayerHeroInfo(MSG_RESP_CHOOSEPLAYER_HEROINFO* message);
    void Server_RespChooseProtectorsInfo(MSG_RESP_CHOOSE_PROTECTORS_INFO* message);
    void Server_RespHeroSkinUpgradeInfo(MSG_RESP_NEW_HEROSKINUP_INFO* message);
    void Server_RespEquipmentInfo(MSG_RESP_EQUIPMENT_INFO* message);

    // ---- battles that are made of data that the client already has
    void CreateTeamDefendBattle();
    void CreateGuildDefendBattle();
    void CreateTDBattle(int stage);
    void CreateDefensiveBattle(E_Game_State state);                    // of the player's own city
    void CreateDefensiveBattle(E_Game_State state, PlayerBase& city);  // of the city given, which may be a copy

  private:
    void _defend(const struct BuildInfoEntry& entry, Building* building);
    void _addCampBonuses(Hero* hero) const;
    void _copyHeroes(PlayerBase& city);
    void _copyBuildings(PlayerBase& city);
    void _copySoldiers(Player& user);
    void _copyBindings(PlayerBase& city);
    void _copyProfile(Player& user);
    void _defend(const union TeamPlayer& record);
    Hero* _enlist(const struct TeamHero& record, const struct TeamPet& petRecord);

    bool m_isAttacked = false, m_isModel = false;
    HeadInfo m_head{};
    struct Camp {
        u8 stars = 0;
        std::array<u8, 7> points{};
        u16 protector = 0;
    };
    std::array<Camp, 5> m_camps{};
    std::map<int, EquipmentDataInfo> m_equipment;  // by id; heroes point to the pieces that they wear
};

ChoosePlayer* GetChoosePlayer();

// The next opponent, without anything of the last one. The screen is covered until the battle begins.
ChoosePlayer* FaceOpponent();
