#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Building;
class BuildingBindHeroExpLevel;
class Hero;

// The battle against the world boss.
class WorldBossOneBattleFrame : public BaseFrame {
  public:
    static inline Single<WorldBossOneBattleFrame> m_pThis;
    using BaseFrame::Show;
    void Show(BaseFrame*) { UnbuiltScreen("WorldBossOneBattleFrame::Show"); }
    void ClearData() { m_monsters.clear(); }
    int GetNextMonster() { return ++m_lastMonster; }
    void AddMonster(int id, int hp) { m_monsters[id] = hp; }
    const std::map<int, int>& GetMonsters() const { return m_monsters; }  // the hit points that they came with
    void SetMonsterTime(int) { Unbuilt("WorldBossOneBattleFrame::SetMonsterTime"); }  // frames until others come
    void setLabelBattleId(int) { Unbuilt("WorldBossOneBattleFrame::setLabelBattleId"); }
    void setBtnAttrCanvasEnable(bool) { Unbuilt("WorldBossOneBattleFrame::setBtnAttrCanvasEnable"); }
    void ResetBuildingSure() { Unbuilt("WorldBossOneBattleFrame::ResetBuildingSure"); }

    // ---- the city that faces the boss
    std::vector<Hero*> GetHeroes() { return Unbuilt("WorldBossOneBattleFrame::GetHeroes"); }
    std::vector<Building*> GetBuildings() { return Unbuilt("WorldBossOneBattleFrame::GetBuildings"); }
    bool IsCanFightHero(Hero*, int, int) { return Unbuilt("WorldBossOneBattleFrame::IsCanFightHero"); }
    std::vector<int> GetBuildingBindHero(int) { return Unbuilt("WorldBossOneBattleFrame::GetBuildingBindHero"); }
    const std::vector<BuildingBindHeroExpLevel>* GetBuildingBindHeroLevelInfo(int) {
        return Unbuilt("WorldBossOneBattleFrame::GetBuildingBindHeroLevelInfo");
    }
    void BuildingBindHero(int, const std::vector<u32>&) { Unbuilt("WorldBossOneBattleFrame::BuildingBindHero"); }
    void BindHeroBase(Building*, Hero*) { Unbuilt("WorldBossOneBattleFrame::BindHeroBase"); }  // null: nobody

    bool IsFighting() { return Unbuilt("WorldBossOneBattleFrame::IsFighting"); }

  private:
    std::map<int, int> m_monsters;
    int m_lastMonster = 0;
};
