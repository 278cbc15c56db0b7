#pragma once
#include "Classes/DBC/StaticDB_Building.h"
#include "battle/Region.h"

// A barrack whose soldiers come out when enemies are near.
struct T_BarrackParameter {
    u8 x, y;    // the barrack's first cell
    u8 radius;  // of the alert, in cells from its centre
    u8 halfNodeWidth, halfBaseWidth;
    const T_BuildInfo* info;

    Kq_Point_ centre() const { return {i16(x + halfNodeWidth), i16(y + halfNodeWidth)}; }
};

// The objects of a battle by camp and kind. All lists are in the order in which the objects came, and everything that
// decides something walks them in that order. Camps are 0, the defenders, and 1, the attackers.
//
// A dead object stays in its lists until the end of the frame; the region keeps it for another 500 frames, since spells
// and buffs may still name it.
class BattleLists {
  public:
    void SetCurrRegion(Region* region) {
        m_region = region;
        m_stage = &region->stage;
    }
    void BattleBegin(u8 ownCamp);
    void BattleCompleted() { BattleBegin(1); }

    // ---- adding
    void AddBattleSoldier(u8 camp, CBaseSoldier* soldier);
    void AddBattleHero(u8 camp, CBaseObject* hero);  // a summoned one joins the heroes at the end of the frame
    void AddBattleBuilding(u8 camp, CBaseObject* building) { m_sides[camp].buildings.push_back(building); }
    void AddBattleWall(u8 camp, CBaseObject* wall) { m_sides[camp].walls.push_back(wall); }
    void AddBattlePet(u8 camp, CBaseObject* pet) { m_sides[camp].pets.push_back(pet); }
    void AddBattleProtector(u8 camp, CBaseObject* protector) {
        m_sides[camp].protectors[i32(protector->owner)] = protector;
    }
    void AddTrapObject(CBaseObject* trap) { m_traps.push_back(trap); }
    void AddAlertBarrack(CBaseBuilding* barrack, u8 radius);

    // ---- the lists
    ObjectList& GetHumanList(u8 camp) { return m_sides[camp].soldiers; }
    ObjectList& GetHeroList(u8 camp) { return m_sides[camp].heroes; }
    ObjectList& GetFortification(u8 camp) { return m_sides[camp].buildings; }
    ObjectList& GetWallList(u8 camp) { return m_sides[camp].walls; }
    ObjectList& GetPetList(u8 camp) { return m_sides[camp].pets; }
    std::map<i32, CBaseObject*>& GetProtectors(u8 camp) { return m_sides[camp].protectors; }
    ObjectList& GetBarrackSoldiers(u8 camp, u16 barrack) { return m_sides[camp].barrackSoldiers[barrack]; }
    const std::map<i16, T_BarrackParameter>& GetBarrack() const { return m_barracks; }
    ObjectList& GetBarrackFoeman(i16 barrack) { return m_foes[barrack]; }
    ObjectList& GetTrapObject() { return m_traps; }
    void DelTrapObject(CBaseObject* trap);

    CBaseObject* GetBuilding(u8 camp) const;  // the first building
    int GetBuildingNum(u8 camp, bool withBosses) const;
    bool GetObjectNum(u8 camp) const;  // true if any soldier or hero lives
    bool GetHeroNum(u8 camp) const;    // true if any hero lives who wasn't summoned
    CBaseObject* GetBattleBossHero(u16 key) const;
    CBaseObject* GetBattleHero(u8 camp, u16 key) const;  // null if the hero is dead
    CBaseObject* GetObjectFromRegion(u16 primaryID) const;

    // ---- death
    void deleteINode(CBaseObject* object);
    void FreeBattleSort(CBaseObject* object);  // removes the object without waiting for a revival
    bool DealDeletedObject(int frame);         // at the end of a frame; true when a wall has fallen
    bool delBattleSort(CBaseObject* object);   // true for a wall
    void TransferSummon();
    void TruncateBattleVar(CBaseObject* object);  // releases the object at once
    void ClearDeletedNode() { m_reported.clear(); }

    void ClearTargetObject(u8 camp, const CBaseObject* object);  // null: all targets
    void ClearBattleVar(u8 camp);                                // for a camp that leaves

    // ---- barracks
    void BarrackAlert(i16 barrack, u8 camp);  // notes the camp's objects that are near the barrack
    void ClearAlertFoeman();
    bool OnBarrackArea(i16 barrack, int x, int y) const;
    bool OnBarrackFightArea(i16 barrack, const CBaseObject* object) const;

    // ---- what heroes add to the building that they are bound to
    void BuildingBindHero(CBaseObject* building, int key);
    const T_BuildingBindHeroLevelInfo& GetBuildingBindHero(const CBaseObject* building) const;
    void BuildingCastBuffer(CBaseObject* building, bool remove);  // weakens what the building aims at

  protected:
    Region* m_region = nullptr;
    SceneStage* m_stage = nullptr;
    bool isNear(Kq_Point_ centre, const CBaseObject* object, int radius) const;

  private:
    struct srt_BattleSort {
        std::map<u16, ObjectList> barrackSoldiers;
        ObjectList soldiers, heroes, buildings, walls;
        ObjectList pets;  // also heroes who were summoned in this frame
        u8 bossCount = 0;
        u16 newSummons = 0;
        std::map<i32, CBaseObject*> protectors;
    };
    struct BindHeroBonus {
        CBaseObject* weakened = nullptr;
        T_BuildingBindHeroLevelInfo sum{};
    };

    std::map<i16, T_BarrackParameter> m_barracks;
    std::map<i16, ObjectList> m_foes;
    ObjectList m_traps;
    std::array<srt_BattleSort, 2> m_sides;
    std::map<u16, BindHeroBonus> m_bindHeroes;  // by the building's primary id
    ObjectList m_deleted;                       // objects that died in this frame
    std::deque<CBaseObject*> m_recycling;
    std::vector<u16> m_reported;  // objects reported as dead since the last ClearDeletedNode()
    u8 m_ownCamp = 1;
};
