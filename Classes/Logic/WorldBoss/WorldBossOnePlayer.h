#pragma once
#include "Classes/Logic/City/EditPlayer.h"

// A copy of the user's city that he lays out against a world boss. Its heroes are copies, too: at home nothing changes.
class WorldBossOnePlayer : public EditPlayer {
  public:
    WorldBossOnePlayer() : EditPlayer(Player_WorldBoss) {}
    void CopyCity();    // as it was laid out last; the first time, as it is at home
    void SaveLayout();  // on this device
    void PickUpGameObject(GameObject* object, bool group) override;
    void MoveEndGameObject(GameObject* object, u16 x, u16 y) override;
    void MoveNodeByBuilding(Building& building);  // looks at it, and picks it up
    bool IsRemoving() const override { return false; }

    // ---- who guards it
    std::vector<Hero*> GetHeroes();
    bool IsCanFightHero(const Hero& hero, int post, int currentMark);  // post: 0 a hero's, 1 a totem
    void BindHeroBase(Building* building, Hero* hero);                 // null: nobody
    void BuildingBindHero(int tower, const std::vector<u32>& heroes);
    std::vector<i32> GetBuildingBindHero(int building);

  private:
    EditScene* _scene() const override;
    void _refreshScreen() override;
    void _takenAway(Building& building) override;
    void _copyHeroes();
    void _post(Building& building, const std::vector<i32>& heroes);
};

inline WorldBossOnePlayer* GetWorldBossOnePlayer() {
    static WorldBossOnePlayer player;
    return &player;
}
