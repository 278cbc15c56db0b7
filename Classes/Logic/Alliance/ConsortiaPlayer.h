#pragma once
#include "Classes/Logic/Battle/MonsterRush.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/DomainHandler.h"

struct T_BuildLvlInfo;
struct BuildingLevel;

// Who and what defends the alliance's city.
struct AllianceCity {
    u32 seed = 0;
    std::vector<MSG_GUILD_HERO_BATTLE_INFO> heroes;
    std::vector<MSG_RESP_DOMAIN_BUILDINFO_TEMP> buildings;
};

// The Domain: the city that an alliance builds together, while the player is there. Player_Domain holds what is known
// of it elsewhere.
//
// The player enters by GoToDomain and leaves by ReturnHome. A battle that begins there stores the city away, and its
// end brings the city back.
class ConsortiaPlayer : public PlayerBase {
  public:
    static ConsortiaPlayer* Instance();
    ConsortiaPlayer() : PlayerBase(Player_AllianceCity) {}
    void ResetAll() override;
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    MSG_RESP_CONSORTIAMYSELF* GetConsortiaMySelf() override;  // the player's own record
    void SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF* record) override;
    bool IsMember();
    void Update(float seconds);

    // ---- coming and going
    void GoToDomain(const MSG_RESP_CONSORTIAMYSELF* own);
    void ReturnHome();
    void OnEnterBackground();
    bool OnEnterForeground();  // false: the city can't be entered any more
    bool IsLoaded() const { return m_state == Load_Done; }

    // ---- buildings
    void SetDomainBuildinfo(const std::vector<MSG_RESP_DOMAIN_BUILDINFO_TEMP>& buildings) { m_buildings = buildings; }
    void RespOperateBuild(int operation, const MSG_RESP_DOMAIN_BUILDINFO_TEMP& entry, bool isLast);
    void Server_RespUpgradeWall(MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST* message);
    void UpdateDomainBuilding();  // shows the alliance's present banner
    bool CreateBuilding(u16 baseId);
    void PickUpGameObject(GameObject* object, bool flag) override;
    bool CheckBuildMove(Building* building) override;
    void MoveEndGameObject(GameObject* object, u16 x, u16 y) override;
    void MoveNodeByBuilding(Building* building);  // moves the view to the building, and picks it up

    // ---- how many buildings of a kind there may be: the level of the alliance's hall settles it
    int GetBuildingMaxNumByID(u16 baseId);
    int GetBuildingLimitNumByID(u16 baseId);
    // The hall's next level that allows more than `count`; 0: none does.
    int GetBuildingNextLevelByID(u16 baseId, int count);
    int GetLimitLvl(u16 baseId);
    // The first condition that isn't met; null: all are.
    const BuildingLevel* CheckBuildingDepend(const T_BuildLvlInfo* level);

    // ---- heroes
    void SetGuildHeroInfo(const std::vector<MSG_RESP_GUILD_HERO_INFO_TEMP>& heroes) { m_heroEntries = heroes; }
    void UpdateGuildHero(const MSG_RESP_GUILD_HERO_INFO_TEMP& entry);
    bool IsCanPromotion(Hero* hero) const;
    bool IsCanDonateStar(Hero* hero) const;  // true while the hero's next promotion still needs stars
    bool IsCanDonateExp(Hero* hero) const;
    bool IsExpFull(Hero* hero) const;
    bool IsSkillExpFull(Hero* hero) const;
    bool IsHaveHeroByBaseID(u16 baseId);  // or another form of this hero
    void MyRequestSetGuildHeroBase(int building, int hero);
    void RespSetGuildHeroBase(int building, int hero, bool isLast);
    void RespGuildDonateList(MSG_RESP_GUILD_DONATE_LIST* message) { m_donations = *message; }
    const MSG_RESP_GUILD_DONATE_LIST& GetDonateList() const { return m_donations; }

    // ---- the defence
    const AllianceCity& GetCity() const { return m_city; }
    const std::vector<MonsterRush>& GetMonsterRushes() const { return m_rushes; }
    bool IsDefended() const { return m_result.won; }
    void MyRequestGuildDefend(int level);
    void Resume();
    void MyRequestGuildDefendVideo();
    void ClearGuildDefendBattle();
    void ServerRespGuildDefend(MSG_RESP_GUILD_DEFEND* message);
    void ServerRespGuildDefendBuild(MSG_RESP_GUILD_DEFEND_BUILD* message);
    void ServerRespGuildDefendHero(MSG_RESP_GUILD_DEFEND_HERO* message);
    void ServerRespGuildDefendMonsterSoldier(MSG_RESP_GUILD_DEFEND_MONSTER_SOLDIER* message);
    void ServerRespGuildDefendMonsterHero(MSG_RESP_GUILD_DEFEND_MONSTER_HERO* message);
    void ServerRespGuildDefendResult(MSG_RESP_GUILD_DEFEND_RESULT* message);
    void ServerRespGuildDefendGetReward(MSG_RESP_GUILD_DEFEND_GET_REWARD* message);

  private:
    enum E_LoadState { Load_Idle, Load_Running, Load_Done, Load_StoredAway };
    void _beginLoading();
    void _stopLoading();
    void _loadGame(float);
    void _loadComplete();
    bool _load_StaticDB();
    bool _load_Delay();
    bool _load_Building();
    bool _load_UI();

    Building* _create(const MSG_RESP_DOMAIN_BUILDINFO_TEMP& entry);
    void _respBuildCompleted(Building* building);
    void _delayBatchBuildingMoveEnd(float);
    int _countIn(const T_BuildLvlInfo* hall, u16 baseId) const;
    Hero* _createHero(const MSG_RESP_GUILD_HERO_INFO_TEMP& entry);
    template <class Message>
    void _record(const Message& message);
    void _createVideo(const MSG_RESP_GUILD_DEFEND& beginning);

    using Step = bool (ConsortiaPlayer::*)();
    static const std::array<Step, 4> Steps;
    E_LoadState m_state = Load_Idle;
    size_t m_step = 0;
    int m_counter = 0;
    std::vector<MSG_RESP_DOMAIN_BUILDINFO_TEMP> m_buildings;  // as the server told them
    std::vector<MSG_RESP_GUILD_HERO_INFO_TEMP> m_heroEntries;
    struct Move {
        Building* building;
        u16 x, y;
    };
    std::vector<Move> m_moves;  // buildings that were moved in this frame
    MSG_RESP_GUILD_DONATE_LIST m_donations{};

    bool m_isAwaited = false, m_isReplaying = false;  // both: the battle
    AllianceCity m_city;
    std::vector<MonsterRush> m_rushes;  // in the order in which they come
    MSG_RESP_GUILD_DEFEND_RESULT m_result{};
    std::map<u16, std::string> m_recorded;  // the messages that the battle was made of, by their kind
};

inline ConsortiaPlayer* GetConsortiaPlayer() { return ConsortiaPlayer::Instance(); }
