/*
 * Holds the state of one player and declares what can be done with it; derived classes must supply
 * UpdatePlayerData. Server messages enter through the Server_Resp methods, while screens and
 * battles read the results through the getters. Buildings, heroes and pets are kept as plain
 * pointers, and several members can point to the same object, so one that is destroyed has to
 * leave all of them first. Goblins and two of the messages are owned through unique pointers
 * instead. The virtual methods are the places where one kind of player can behave differently from
 * another.
 */
#pragma once
#include "Classes/Logic/Building.h"
#include "Classes/Logic/BuildingBindHeroExpLevel.h"
#include "Classes/Logic/HeroRecords.h"
#include "Classes/Logic/IPlayer.h"
#include "Classes/Logic/PlayerBase_Dungen.h"
#include "engine/Ref.h"

// Pointers and references are all this header needs of these types, so declaring them is enough;
// code that looks inside one must include its header.
class BaseScene;
class Goblin;
class Hero;
class Soldier;
struct ArtifactData;
struct T_NobilityInfo;
struct T_BuildSkinTalenInfo;
struct T_SkillInfo;
struct T_TalentInfo;
// The keyword must stay union, as declaring one of these as a struct would clash with its
// definition.
union MSG_RESP_BUILD_SKIN_INFO;
union MSG_RESP_CONSORTIAMYSELF;
union MSG_RESP_GOBLIN_EVENT_INFO;
union MSG_RESP_PETINFO;
union MSG_RESP_PET_EGG_HELPSPEED;
union MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP;
union MSG_RESP_PET_EGG_SELFHELPSPEED;
union MSG_RESP_PET_EGG_SPEEDHELPINFO;
union MSG_RESP_PET_POSSESSION_HERO;
union MSG_RESP_PET_SKILL_UPGRADE;
union MSG_RESP_PET_UPGRADE;
union MSG_RESP_PLAYER_PROFILE;
union MSG_RESP_PLAYER_PROFILE_HERO;
union MSG_RESP_UPDATE_PETINFO;
union MSG_RESP_UPGRADE_PETSKILLEXP;

// What kind of player an object stands for.
enum PlayerKind : u32 {
    // The numbers are fixed by hand and skip 9, so a new kind shouldn't shift the others.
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

// What has changed of a player.
enum E_UpdatePlayerType : int {
    // The values have gaps, for example from 10 to 14 and from 23 to 26, so they don't suit an
    // array without unused places.
    Update_Money = 1,
    Update_MaxMoney = 2,
    Update_Crystal = 3,
    Update_MaxCrystal = 4,
    Update_Credit = 5,
    Update_BattlePower = 6,
    Update_Buildings = 7,
    Update_StorageMoney = 8,
    Update_StorageCrystal = 9,
    Update_HonorPoint = 10,
    Update_MeritWealth = 14,
    Update_BlueEssence = 15,
    Update_RedEssence = 16,
    Update_ConsumptiveScore = 17,
    Update_ConsortiaWealth = 18,
    Update_GuildIntegral = 19,
    Update_VictoryBadge = 20,
    Update_Reputation = 21,
    Update_RunesMoney = 22,
    Update_SnatchGiftChip = 26,
    Update_Diamond = 27,
    Update_BPShopIntegral = 29,
};

// Chooses which of a skin's two additions GetPlayerBuildSkinAdd is asked for.
enum E_BuildSkinAddType : int { BuildSkin_Hp, BuildSkin_GS };

// A kind of resource, by the number that the resource tips have.
enum E_PlayerResType : int {};

using SoldierCounts = std::map<i32, i32>;  // by kind of soldier

// One of the lists in which the user groups his heroes.
struct PreferData {
    std::string name;
    bool changed = false;
    // Plain pointers that the list doesn't own: dropping a list leaves its heroes alive, and a
    // destroyed hero must be taken out first.
    std::vector<Hero*> heroes;
};

// One pet as it is laid out in a message, so the order and width of the fields are fixed; the same
// struct is also kept in m_petInfos.
struct WIRE MSG_RESP_PETINFO_TEMP {
    u32 skillExp;
    u16 id, cards, level, talent;  // cards: held for its next level
    u8 hero;                       // whom it possesses; 0: nobody
    u8 superPetGrade;
    // Brings the fields so far to 4 + 8 + 2 + 2 = 16 bytes, where the super pet attributes begin.
    u16 filler2;
    SUPER_PET_ATTR_INFO superPetAttributes;
    std::array<u32, 4> add;
};
// The first 16 bytes and the 16 of add leave 8 for the super pet attributes. A change in any
// field's width stops the build here.
static_assert(sizeof(MSG_RESP_PETINFO_TEMP) == 40);

// All that a player has and that a battle or a screen may need: the user's own object, and those of opponents, visited
// bases and the sides of game modes. Objects are reset at each login, never made anew.
class PlayerBase : public engine::Ref, public PlayerBase_Dungen {
  public:
    explicit PlayerBase(PlayerKind kind);
    ~PlayerBase() override;
    // The initialisers of the fields below run only when the object is constructed. A new field
    // therefore needs clearing on reset as well, or it would carry a value over from the login
    // before.
    virtual void ResetAll();
    // Pure virtual, so PlayerBase can't be created by itself.
    virtual void UpdatePlayerData(E_UpdatePlayerType kind) = 0;  // tells whoever shows the value

    BaseScene* GetScene() const;  // the scene that shows this player's buildings, or null

    // ---- profile
    void SetUserId(i64 id);
    i64 GetUserId() const { return m_userId; }
    void SetLogined(bool logined) { m_logined = logined; }
    bool IsLogined() const { return m_logined; }
    void SetName(const char* name);
    // Points into the object's own buffer: a later change of name shows through the same pointer,
    // and the pointer ends with the object.
    const char* GetName() const { return m_name.data(); }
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
    u32 GetPowerGrade() const { return m_powerGrade; }  // of an opponent: 5 is as strong as the user
    void SetProtectEndTime(u32 seconds);
    // Gives the seconds left, not a point in time, and cuts off the fraction: 59.9 gives 59.
    u32 GetProtectEndTime() const { return static_cast<u32>(m_protectTime); }
    // Kept in 16 bits, so counts above 65535 wrap: 70000 would be stored as 4464.
    void SetDeathSoldierCount(u32 count) { m_deadSoldiers = static_cast<u16>(count); }
    u32 GetDeathSoldierCount() const { return m_deadSoldiers; }
    virtual void SetSceneSkinId(int id) { m_sceneSkin = id; }
    int GetSceneSkinId() const { return m_sceneSkin; }
    void SetShowHeroList(MSG_RESP_PLAYER_PROFILE_HERO* message);
    // Dereferences the pointer without a check, so a profile must exist before this is called.
    const MSG_RESP_PLAYER_PROFILE& GetProfile() const { return *m_profile; }

    // ---- resources
    void SetCredit(int credit);  // the premium currency
    // Goes through SetCredit, so a change by an amount has the same effects as setting the total.
    // With 100 held, a delta of -30 calls SetCredit(70).
    void ModifyCredit(int delta) { SetCredit(m_credit + delta); }
    int GetCredit() const { return m_credit; }
    void SetDiamond(int diamonds);
    void ModifyDiamond(int delta) { SetDiamond(m_diamonds + delta); }
    int GetDiamond() const { return m_diamonds; }
    void SetMoney(int money);
    // Virtual while SetMoney isn't: a derived class can step in when money changes by an amount,
    // but not when the total is set through this class.
    virtual void ModifyMoney(int delta) { SetMoney(m_money + delta); }
    int GetMoney() const { return m_money; }
    void SetMaxMoney(int money);
    void ModifyMaxMoney(int delta) { SetMaxMoney(m_maxMoney + delta); }
    int GetMaxMoney() const { return m_maxMoney; }
    void SetCrystal(int crystal);
    virtual void ModifyCrystal(int delta) { SetCrystal(m_crystal + delta); }
    int GetCrystal() const { return m_crystal; }
    void SetMaxCrystal(int crystal);
    void ModifyMaxCrystal(int delta) { SetMaxCrystal(m_maxCrystal + delta); }
    int GetMaxCrystal() const { return m_maxCrystal; }
    void SetHonorPoint(int points);
    int GetHonorPoint() const { return m_honorPoints; }
    void SetHeroClip(int clips);
    // Adds straight to the field and doesn't pass through SetHeroClip, unlike ModifyMoney, which
    // uses its setter.
    void ModifyHeroClip(int delta) { m_heroClips += delta; }
    int GetHeroClip() const { return m_heroClips; }
    void ModifyStorageMoney(int delta);  // what can be robbed
    int GetStorageMoney() const { return m_storageMoney; }
    void ModifyStorageCrystal(int delta);
    int GetStorageCrystal() const { return m_storageCrystal; }
    virtual void SetPlunderSacle(float scale) { m_plunderScale = scale; }

    // ---- nobility and game modes
    const T_NobilityInfo* GetNobilibyInfo() const;  // of the present battle power
    void SetNobilityGainAward(i8 state);
    i8 GetNobilityGainAward() const { return m_nobilityAward; }
    void SetNobilityLvId(u8 id);
    u8 GetNobilityLvId() const { return m_nobilityLevel; }
    void SetGVGNobilityLvId(u8 id);
    u8 GetGVGNobilityLvId() const { return m_guildWarNobilityLevel; }
    const HeroBonus& GetNobilityAttr() const { return m_nobilityAdd; }
    std::string GetDefensiveBattleName(int battle) const;
    bool CheckCanEnterDefenviseBattle() const;
    bool CheckCanEnterHeroBattle() const;

    // ---- alliance
    virtual MSG_RESP_CONSORTIAMYSELF* GetConsortiaMySelf() { return m_alliance.get(); }
    virtual void SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF* message);
    u32 GetConsortiaMySelfBossTime() const { return m_allianceBossTime; }
    void SetAllianceName(std::string_view name);
    void UpdateConsortiaBuilding();  // its banner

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
    // 0 stands for having no alliance building, so callers needn't test the pointer themselves.
    int GetConsoritiaBuildingLevel() const { return m_allianceBuilding ? m_allianceBuilding->level : 0; }
    int GetBuildingNumByID(u16 id);
    int GetBuildingNumByIdLvl(u16 id, u8 level);
    int GetBuildingMaxNumByID(u16 id);
    int GetBuildingLimitNumByID(u16 id);
    int GetBuildingNextLevelByID(u16 id, int count);
    int GetBuildingQueueMax() const;
    // Replaces the number of extra queues and doesn't add to it.
    void SetBuildingQueueExtra(u8 queues) { m_extraQueues = queues; }
    u8 GetBuildingQueueExtra() const { return m_extraQueues; }
    int GetBuildingStorage(int id);
    const std::vector<Building*>& GetSoldierBuildings() const { return m_soldierBuildings; }
    virtual void _initBuilding();
    bool _addBuilding(Building* building, bool addToScene);  // false: its id is taken, or it has no static record
    void _showBuilding(Building* building);                  // on its scene
    void _takeBuilding(Building* building);                  // out of all lists
    void _removeBuilding(Building* building);                // and destroys it
    void _initSoldierBuilding();
    virtual void ApplyBuildingAttri(int id, bool apply);
    void _reFlashBuildingBindHerosNode(Building* building);
    void GetBuildingBindHerosValue(Building* building, int* level0, int* level1, int* level2);
    virtual std::vector<BuildingBindHeroExpLevel>* GetBuildingBindHeroLevelInfo(int building);
    // Looking up an unknown building creates an empty list for it, so the reference is good in any
    // case, but merely asking can make the map grow.
    std::vector<BuildingBindHeroExpLevel>& GetBuildingBindHeroLevels(int building) { return m_bindHeroLevels[building]; }

    virtual void PickUpGameObject(GameObject* object, bool flag);  // null: drops what is picked up
    GameObject* GetPickedUp() const { return m_pickedUp; }
    // The pointer is tested too, so a flag left over from an earlier pick doesn't count once
    // nothing is held.
    bool IsGroupPickedUp() const { return m_pickedUp && m_pickedUpFlag; }  // a line of walls
    virtual bool CheckBuildMove(Building* building);
    // Does nothing here and answers false; a kind of player that gains resources from buildings
    // overrides it.
    virtual bool GainresBuilding(Building*, bool) { return false; }
    // Empty here, so a move that ends has no effect unless a derived class overrides this.
    virtual void MoveEndGameObject(GameObject*, u16, u16) {}

    // ---- skins of buildings
    void Server_RespBuildSkinInfo(MSG_RESP_BUILD_SKIN_INFO* message);
    const T_BuildSkinLvlInfo* GetBuildSkinInfoBySkinID(int skin) const;
    const T_BuildSkinLvlInfo* GetBuildSkinBindInfo(int building) const;
    void GetBuildSkinInfo(int building, std::vector<const T_BuildSkinLvlInfo*>& skins) const;
    int GetPlayerBuildSkinAdd(Building* building, E_BuildSkinAddType type) const;
    int GetBuildSkinSumLvl(int type) const;
    const T_TalentInfo* GetBuildSkinTalentInfo(Building* building) const;
    const T_SkillInfo* GetBuildSkinSkillInfo(Building* building) const;
    bool CanExchangeBuildSkin(int type) const;  // 0: any type
    void SetBuildSkin(const T_BuildSkinLvlInfo* skin);  // the user has it, at this level
    // Replaces the skin bound to this building before. Only the pointer is stored, so the row must
    // outlive the binding.
    void BindBuildSkin(int building, const T_BuildSkinLvlInfo* skin) { m_boundSkins[building] = skin; }
    void SelectBuildSkinTalent(int type, int side);

    // ---- heroes
    std::map<u32, Hero*>& GetHeroList() { return m_heroes; }
    virtual Hero* GetHeroById(int id);
    // Static, so it answers for the user whichever player object it is called through.
    static bool GetHeroByIdIsDead(int id);  // true: the user has the hero, and it is alive
    // Ownership is judged by the count, so one hero with this base id is enough.
    bool IsHaveHeroByBaseID(u16 baseId) const { return GetHeroNumByBaseID(baseId) > 0; }
    int GetHeroNumByBaseID(u16 baseId) const;
    bool IsHaveEnoughtHeroNumByBaseID(u16 baseId, u8 count) const;
    Hero* GetHeroBySoulArmsID(u16 soulArms) const;
    static bool IsHeroAwake();
    virtual void RemoveHeroByID(int id);
    void _initHero();
    std::vector<HeroSkinLvlInfo>* GetHeroSkinLvlInfo(int mark);
    void _setHeroSkinLvl(int skin, int level);
    void _reflashHeroSkinLvlByHero(int mark);  // -1: all
    void _bindHeroBase(Building* building, Hero* hero);
    void GetSortedHeroes(std::vector<Hero*>& heroes) const;

    // ---- lists of preferred heroes
    std::vector<PreferData>& GetPreferList() { return m_preferLists; }
    // Stores the index unchecked; it is looked up only when the selected list is asked for, so it
    // must be set again if the lists move.
    void SetPreferSelect(int index) { m_preferSelected = index; }
    int GetPreferSelect() const { return m_preferSelected; }
    // Follows the selection at the time of the call, so the result can differ after
    // SetPreferSelect.
    PreferData* GetPreferSelectData() { return GetPreferDataByIndex(m_preferSelected); }
    PreferData* GetPreferDataByIndex(int index);
    bool AddPreferenceHero(int id);
    bool RemovePreferenceHero(int id);
    std::vector<Hero*>* GetPreferenceHero();
    int GetPreferHeroSize() { return GetPreferHeroSizeByIndex(m_preferSelected); }
    int GetPreferHeroSizeByIndex(int index);
    std::string GetPreferNameByIndex(int index);
    void SetPreferNameByIndex(int index, std::string name);
    void RemovePreferHero(int index);
    bool GetPreferIsChange();

    // ---- artifacts and soul arms
    const ArtifactData* GetArtifateDataByMark(int mark) const;
    void BindArtifactToHero(const ArtifactData* artifact);
    void InitIsNoGetSoulArms();
    u32 GetSoulArmsPoints() const;

    // ---- goblins
    void Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO* message);
    // Read access only: the map can't be changed through this, though the goblins it points to
    // can.
    const std::map<u32, std::unique_ptr<Goblin>>& GetGoblins() const { return m_goblins; }
    Goblin* GetGoblin(u32 slot) const;
    Goblin* GetGoblinFromBuilding(int building) const;
    Goblin* GetGoblinFromIndex(int slot) const;
    void RemoveGoblinFromBuilding(int building);
    void RemoveGoblinFromIndex(int slot);
    void DelGoblinBuilding(Building* building);
    int GetGoblinBuildingQueueNum() const;
    u8 GetGoblinBuildingQueueMax() const;
    int GetNewGobinNum() const;
    // The same number as GetNewGobinNum, under a second name.
    int GetUsableGoblinWithEventNum() const { return GetNewGobinNum(); }
    Goblin* GetUsableGoblinWithEventForNode() const;
    // A goblin's building number doubles as a state: below 0 it stands at no building, and -1 is
    // the value asked for here.
    bool OwnGobinEventNum() const { return GetGoblinFromBuilding(-1); }
    // The same search with the marker -2, so a goblin can't satisfy both this and
    // OwnGobinEventNum.
    bool OwnMiningGobinNum() const { return GetGoblinFromBuilding(-2); }
    bool OwnReceiveGobinNum() const;
    std::string GetGoblinRewardResIcon() const;
    void refreshNpcDailyData();

    // ---- pets
    std::map<u16, Hero*>& GetPetList() { return m_pets; }
    const MSG_RESP_PETINFO_TEMP* GetPetInfoById(u16 pet) const;
    Hero* GetPetDateById(u16 pet) const;
    Hero* GetPetDateByMarkId(u16 mark) const;
    Hero* GetPetDateByHeroId(u16 hero) const;
    Hero* GetPossessionHeroByPetId(u16 pet);
    int GetPetStarSum() const;
    void _bindHeroPet(int hero, int pet);
    void Server_RespPetInfo(MSG_RESP_PETINFO* message);
    void Server_RespUpdatePetInfo(MSG_RESP_UPDATE_PETINFO* message);
    void Server_RespPetUpGrade(MSG_RESP_PET_UPGRADE* message);
    void Server_RespPetSkillUpGrade(MSG_RESP_PET_SKILL_UPGRADE* message);
    void Server_RespPetSkillUpGradeByCard(MSG_RESP_UPGRADE_PETSKILLEXP* message);
    void Server_RespPetPossessionHero(MSG_RESP_PET_POSSESSION_HERO* message);
    void Server_RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP* message);
    void Server_RespPetEggSelfSpeedHelp(MSG_RESP_PET_EGG_SELFHELPSPEED* message);
    void Server_RespPetEggSpeedHelp(MSG_RESP_PET_EGG_HELPSPEED* message);
    void RespPetEggSpeedHelpInfo(MSG_RESP_PET_EGG_SPEEDHELPINFO* message);

    // ---- soldiers
    std::map<i32, SoldierCounts>& GetCompleteSoldiers() { return m_completeSoldiers; }
    // Hands out the map for changing; the soldiers are plain pointers, so erasing an entry doesn't
    // destroy them.
    std::map<i32, std::vector<Soldier*>>& GetSoldiersList() { return m_soldiers; }  // by the building they stand at
    u8 GetSoldierLevel(int kind) const;
    // Adds the kind if it is new and overwrites its level otherwise.
    void SetSoldierLevel(int kind, u8 level) { m_soldierLevels[kind] = level; }
    bool HasSoldierLevel(int kind, int level) const;  // false when the server hasn't sent any
    bool IsSoldierNeedTraining() const;

    // ---- losses in battle
    virtual void BattleLosingSoldier(int soldier, int building);
    virtual void BattleLosingHero(int hero);
    virtual void BattleLosingBuilding(int building, int hp, int extra);
    virtual void BattleLosing(int kind, int a, int b, int c);

  protected:
    void _initSoldier();
    void _initPet();
    void _initSoulArms();
    void _initArtifact();

  private:
    void _announceRank(u8 before, u8 now);
    void _updatePetInfo(const MSG_RESP_PETINFO_TEMP& pet);
    // The body is in PlayerBase_Goblin.cpp, so only code there can use this with a new test; a
    // call from another source file wouldn't link.
    template <class Test>
    Goblin* _findGoblin(Test test) const;
    Hero* _walkingPet(int hero);
    void _addHeroPetNode(int hero);
    void _removeHeroPetNode(int hero);
    void _forgetHero(Hero* hero);
    void _placeNode(Hero* hero, INode* building);
    void _resetBuildSkinTalenInfo();

    // Const, so an object stays the kind it was constructed as, even through a reset.
    const PlayerKind m_kind;
    // -1 until an id is set, as 0 could be taken for a real one.
    i64 m_userId = -1;
    bool m_logined = false;
    // Room for 32 bytes and the closing null, which GetName relies on. Characters of several bytes
    // use up the room faster.
    std::array<char, 33> m_name{};
    u8 m_head = 0, m_level = 0, m_gender = 0;
    u32 m_exp = 0, m_muteTime = 0, m_logoutTime = 0;
    int m_popularity = 0;
    int m_credit = 0, m_diamonds = 0, m_money = 0, m_maxMoney = 0, m_crystal = 0, m_maxCrystal = 0;
    int m_heroClips = 0, m_honorPoints = 0, m_storageMoney = 0, m_storageCrystal = 0;
    u32 m_battlePower = 0, m_highestBattlePower = 0, m_powerGrade = 0;
    u16 m_deadSoldiers = 0;
    int m_defensiveBattleAttempts = 0, m_heroTrialAttempts = 0;
    int m_sceneSkin = -1;
    // 1 leaves amounts as they are.
    float m_plunderScale = 1;
    bool m_nobilityGiftPrompt = false;
    i8 m_nobilityAward = 0;
    u8 m_nobilityLevel = 0, m_guildWarNobilityLevel = 0;
    HeroBonus m_nobilityAdd{};
    // Both message types are only declared here, and a unique pointer needs the full type to
    // delete its object. The destructor must therefore be defined in a source file that includes
    // them.
    std::unique_ptr<MSG_RESP_PLAYER_PROFILE> m_profile;
    std::unique_ptr<MSG_RESP_CONSORTIAMYSELF> m_alliance;
    u32 m_allianceBossTime = 0;

    std::map<i32, Building*> m_buildings;
    std::map<E_BuildingSubType, Building*> m_buildingsByType;  // of type 0, the last one added
    // Shortcuts to single buildings, null while there is none; they must be cleared when that
    // building goes.
    Building *m_cityCenter = nullptr, *m_allianceBuilding = nullptr, *m_smithy = nullptr;
    std::vector<Building*> m_soldierBuildings;
    u8 m_extraQueues = 0;
    // The rows belong to the static tables, so clearing these maps frees no skin. The bound skins
    // are keyed by building.
    std::map<i32, const T_BuildSkinLvlInfo*> m_skins, m_boundSkins;
    std::vector<const T_BuildSkinTalenInfo*> m_skinTalents;
    std::map<i32, i32> m_skinLevels;  // sums by type of skin
    const T_BuildSkinTalenInfo* m_skinTalent = nullptr;
    u16 m_skinTalentSide = 0;

    // Owns nothing by itself: erasing an entry leaves the hero alive.
    std::map<u32, Hero*> m_heroes;
    std::map<i32, std::vector<HeroSkinLvlInfo>> m_heroSkins;  // by the heroes' mark
    // A vector, so a pointer to one of its lists is good only until a list is added or removed.
    std::vector<PreferData> m_preferLists;
    int m_preferSelected = 0;

    // The map owns its goblins, keyed by slot; erasing one destroys it, and pointers handed out by
    // the getters end with it.
    std::map<u32, std::unique_ptr<Goblin>> m_goblins;
    std::map<u16, MSG_RESP_PETINFO_TEMP> m_petInfos;
    std::map<u16, Hero*> m_pets;
    // Leads from a hero to its pet, the opposite way from the hero field of a pet's record.
    std::map<i32, u16> m_petOfHero;
    bool m_petEggHelp = false;
    std::map<i32, SoldierCounts> m_completeSoldiers;
    std::map<i32, std::vector<Soldier*>> m_soldiers;
    // A kind without an entry has had no level set, which differs from a stored level of 0.
    std::map<i32, u8> m_soldierLevels;

  protected:
    // Protected, as are the fields below, so that derived classes can work on them directly.
    std::map<i32, std::vector<BuildingBindHeroExpLevel>> m_bindHeroLevels;  // by building
    float m_protectTime = 0;                                                // seconds left
    GameObject* m_pickedUp = nullptr;
    // Means something only while m_pickedUp isn't null.
    bool m_pickedUpFlag = false;
};
