#pragma once
#include "Classes/Logic/Battle/PlayerBase_Dungen.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"
#include "Classes/Logic/City/PlayerBase_BuildSkin.h"
#include "Classes/Logic/City/PlayerBase_Goblin.h"
#include "Classes/Logic/City/PlayerBase_Soldier.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Hero/PlayerBase_Artifact.h"
#include "Classes/Logic/Hero/PlayerBase_Pet.h"
#include "Classes/Logic/Hero/PlayerBase_SoulArms.h"
#include "Classes/Logic/Player/IPlayer.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/PlayerBase_Prefer.h"
#include "Classes/Logic/Player/PlayerBase_Wealth.h"
#include "engine/Ref.h"

class BaseScene;
class Hero;
struct ConsortiaBossInfo;
struct T_NobilityInfo;
union MSG_RESP_CONSORTIAMYSELF;
union MSG_RESP_PLAYER_PROFILE;
union MSG_RESP_PLAYER_PROFILE_HERO;

// What kind of player an object stands for.
enum PlayerKind : u32 {
    Player_User = 1,
    Player_Opponent = 2,
    Player_Dungeon = 3,
    Player_Editor = 4,
    Player_SandTable = 5,
    Player_WatchedBattle = 6,
    Player_WorldBoss = 7,
    Player_AllianceCity = 8,
    Player_GuildWar = 10,
};

// A kind of resource, by its number in the table ResTip.
enum E_PlayerResType : int {};

// All that a player has and that a battle or a screen may need: of the signed-in player, of opponents, visited bases
// and the sides of game modes. Objects are reset at each login, never made anew.
//
// Each feature and its state is a base class in files of its own; this class holds what they share: the profile, the
// buildings and the heroes.
class PlayerBase : public engine::Ref,
                   public PlayerBase_Artifact,
                   public PlayerBase_BuildSkin,
                   public PlayerBase_Dungen,
                   public PlayerBase_Goblin,
                   public PlayerBase_Pet,
                   public PlayerBase_Prefer,
                   public PlayerBase_SoulArms,
                   public PlayerBase_Soldier,
                   public PlayerBase_Wealth {
  public:
    explicit PlayerBase(PlayerKind kind);
    ~PlayerBase() override;
    virtual void ResetAll();

    PlayerKind GetKind() const { return m_kind; }
    BaseScene* GetScene() const;  // the scene that shows this player's buildings, or null

    // ---- profile
    void SetUserId(i64 id);
    i64 GetUserId() const { return m_userId; }
    void SetLogined(bool logined) { m_logined = logined; }
    bool IsLogined() const { return m_logined; }
    void SetName(const char* name);
    const char* GetName() const { return m_name.c_str(); }
    void SetPopularity(int popularity) { m_popularity = popularity; }
    int GetPopularity() const { return m_popularity; }
    void SetExp(u32 exp) { m_exp = exp; }
    u32 GetExp() const { return m_exp; }
    void SetMutetime(u32 time) { m_muteTime = time; }
    u32 GetMutetime() const { return m_muteTime; }
    void SetLogoutTime(u32 time) { m_logoutTime = time; }
    u32 GetLogoutTime() const { return m_logoutTime; }
    void SetHead(u8 head) { m_head = head; }
    u8 GetHead() const { return m_head; }
    void SetLevel(u8 level) { m_level = level; }
    u8 GetLevel() const { return m_level; }
    void SetGender(u8 gender) { m_gender = gender; }
    u8 GetGender() const { return m_gender; }
    void SetBattlePower(u32 power);
    u32 GetBattlePower() const { return m_battlePower; }
    u32 GetHighestBattlePower() const { return m_highestBattlePower; }  // the highest since the login
    void SetProtectEndTime(u32 seconds);
    u32 GetProtectEndTime() const { return static_cast<u32>(m_protectTime); }
    void SetDeathSoldierCount(u32 count) { m_deadSoldiers = static_cast<u16>(count); }
    u32 GetDeathSoldierCount() const { return m_deadSoldiers; }
    virtual void SetSceneSkinId(int id) { m_sceneSkin = id; }
    int GetSceneSkinId() const { return m_sceneSkin; }
    void SetShowHeroList(MSG_RESP_PLAYER_PROFILE_HERO* message);
    MSG_RESP_PLAYER_PROFILE& GetProfile() const { return *m_profile; }  // the heroes that the player shows to others

    // ---- nobility and game modes
    const T_NobilityInfo* GetNobilibyInfo() const;  // the rank for the present battle power
    void SetNobilityGainAward(i8 state);
    i8 GetNobilityGainAward() const { return m_nobilityAward; }
    void SetNobilityLvId(u8 id);
    u8 GetNobilityLvId() const { return m_nobilityLevel; }
    void SetGVGNobilityLvId(u8 id);
    bool IsNobilityGiftPrompted() const { return m_nobilityGiftPrompt; }
    bool TakeNobilityGiftPrompt() { return std::exchange(m_nobilityGiftPrompt, false); }
    u8 GetGVGNobilityLvId() const { return m_guildWarNobilityLevel; }
    const HeroBonus& GetNobilityAttr() const { return m_nobilityAdd; }
    std::string GetDefensiveBattleName(int battle) const;
    bool CheckCanEnterDefenviseBattle() const;
    bool CheckCanEnterHeroBattle() const;

    // ---- alliance
    virtual MSG_RESP_CONSORTIAMYSELF* GetConsortiaMySelf() { return m_alliance.get(); }
    virtual void SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF* message);
    void SetConsortiaMySelfBoss(const ConsortiaBossInfo& boss);
    i64 GetConsortiaMySelfBossTime() const { return m_allianceBossTime; }  // when the alliance boss's phase ends
    void SetAllianceName(std::string_view name);
    void UpdateConsortiaBuilding();  // shows the alliance's banner

    // ---- buildings
    virtual std::map<i32, Building*>& GetBuildingList() { return m_buildings; }
    virtual Building* GetBuilding(int id);
    Building* GetBuildingByType(E_BuildingSubType subType) const;
    Building* GetBuildingByBaseId(u16 baseId);
    Building* GetBuildingByBaseIdMaxLvl(u16 baseId);
    Building* GetCityCenter() const { return m_cityCenter; }
    Building* GetSmithyBuilding() const { return m_smithy; }
    Building* GetConsortiaBuilding() const { return m_allianceBuilding; }
    int GetBuildingCount() const { return static_cast<int>(m_buildings.size()); }
    int GetConsoritiaBuildingLevel() const { return m_allianceBuilding ? m_allianceBuilding->level : 0; }
    int GetBuildingNumByID(u16 id);
    int GetBuildingNumByIdLvl(u16 id, u8 level);
    int GetBuildingMaxNumByID(u16 id);
    int GetBuildingLimitNumByID(u16 id);
    int GetBuildingNextLevelByID(u16 id, int count);
    int GetBuildingQueueMax() const;
    void SetBuildingQueueExtra(u8 queues) { m_extraQueues = queues; }
    u8 GetBuildingQueueExtra() const { return m_extraQueues; }
    int GetBuildingStorage(int id);
    virtual void _initBuilding();
    bool _addBuilding(Building* building, bool addToScene);  // false: the id is taken, or the static record is missing
    void _showBuilding(Building* building);                  // on the player's scene
    void _takeBuilding(Building* building);                  // removes the building from all lists
    void _removeBuilding(Building* building);                // removes and destroys the building
    void _initSoldierBuilding();
    virtual void ApplyBuildingAttri(int id, bool apply);
    void _reFlashBuildingBindHerosNode(Building* building);
    void GetBuildingBindHerosValue(Building* building, int* level0, int* level1, int* level2);
    virtual std::vector<BuildingBindHeroExpLevel>* GetBuildingBindHeroLevelInfo(int building);
    std::vector<BuildingBindHeroExpLevel>& GetBuildingBindHeroLevels(int building) {
        return m_bindHeroLevels[building];
    }

    virtual void PickUpGameObject(GameObject* object, bool flag);  // null: drops what is picked up
    GameObject* GetPickedUp() const { return m_pickedUp; }
    bool IsGroupPickedUp() const { return m_pickedUp && m_pickedUpFlag; }  // true: a line of walls is picked up
    virtual bool CheckBuildMove(Building* building);
    virtual bool GainresBuilding(Building*, bool) { return false; }
    virtual void MoveEndGameObject(GameObject*, u16, u16) {}

    // ---- heroes
    std::map<u32, Hero*>& GetHeroList() { return m_heroes; }
    virtual Hero* GetHeroById(int id);
    static bool GetHeroByIdIsDead(int id);  // true: the player has the hero, and the hero is alive
    bool IsHaveHeroByBaseID(u16 baseId) const { return GetHeroNumByBaseID(baseId) > 0; }
    int GetHeroNumByBaseID(u16 baseId) const;
    bool IsHaveEnoughtHeroNumByBaseID(u16 baseId, u8 count) const;
    Hero* GetHeroBySoulArmsID(u16 soulArms) const;
    static bool IsHeroAwake();
    virtual void RemoveHeroByID(int id);
    void _initHero();
    std::vector<HeroSkinLvlInfo>* GetHeroSkinLvlInfo(int mark);
    void _setHeroSkinLvl(int skin, int level);
    void _reflashHeroSkinLvlByHero(int mark);  // mark -1: all heroes
    void _bindHeroBase(Building* building, Hero* hero);
    void _placeNode(Hero* hero, INode* building);  // puts the hero or pet somewhere at the building
    void GetSortedHeroes(std::vector<Hero*>& heroes) const;

    // ---- losses in battle
    virtual void BattleLosingSoldier(int soldier, int building);
    virtual void BattleLosingHero(int hero);
    virtual void BattleLosingBuilding(int building, int hp, int extra);
    virtual void BattleLosing(int kind, int a, int b, int c);

  private:
    void _announceRank(u8 before, u8 now);
    void _forgetHero(Hero* hero);

    const PlayerKind m_kind;
    i64 m_userId = -1;
    bool m_logined = false;
    std::string m_name;
    u8 m_head = 0, m_level = 0, m_gender = 0;
    u32 m_exp = 0, m_muteTime = 0, m_logoutTime = 0;
    int m_popularity = 0;
    u32 m_battlePower = 0, m_highestBattlePower = 0, m_powerGrade = 0;
    u16 m_deadSoldiers = 0;
    int m_sceneSkin = -1;
    bool m_nobilityGiftPrompt = false;
    i8 m_nobilityAward = 0;
    u8 m_nobilityLevel = 0, m_guildWarNobilityLevel = 0;
    HeroBonus m_nobilityAdd{};
    std::unique_ptr<MSG_RESP_PLAYER_PROFILE> m_profile;
    std::unique_ptr<MSG_RESP_CONSORTIAMYSELF> m_alliance;
    i64 m_allianceBossTime = 0;

    std::map<i32, Building*> m_buildings;
    // Buildings of type 0; of each subtype the one added last.
    std::map<E_BuildingSubType, Building*> m_buildingsByType;
    Building *m_cityCenter = nullptr, *m_allianceBuilding = nullptr, *m_smithy = nullptr;
    std::vector<Building*> m_soldierBuildings;
    u8 m_extraQueues = 0;

    std::map<u32, Hero*> m_heroes;
    std::vector<Hero*> m_formerHeroes;                        // destroyed together with the other heroes
    std::map<i32, std::vector<HeroSkinLvlInfo>> m_heroSkins;  // by the heroes' mark

  protected:
    std::map<i32, std::vector<BuildingBindHeroExpLevel>> m_bindHeroLevels;  // by building
    float m_protectTime = 0;                                                // seconds left
    GameObject* m_pickedUp = nullptr;
    bool m_pickedUpFlag = false;
};
