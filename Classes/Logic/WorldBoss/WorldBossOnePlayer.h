#pragma once
#include "Classes/Logic/City/EditPlayer.h"

// A copy of the player's city that is laid out against a world boss. Its heroes are copies, too: the home city doesn't
// change.
class WorldBossOnePlayer : public EditPlayer {
  public:
    WorldBossOnePlayer() : EditPlayer(Player_WorldBoss) {}
    void CopyCity();    // with the last layout; the first time with that of the home city
    void SaveLayout();  // on this device
    void PickUpGameObject(GameObject* object, bool group) override;
    void MoveEndGameObject(GameObject* object, u16 x, u16 y) override;
    bool IsRemoving() const override { return false; }
    void RemoveBuilding(Building* building) override;  // the next tap on the map places it again

    // ---- the heroes who guard the city
    std::vector<Hero*> GetHeroes();
    bool IsCanFightHero(const Hero& hero, int post, int currentMark);  // post: 0 a hero post, 1 a totem
    void BindHeroBase(Building* building, Hero* hero);                 // hero null: nobody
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
