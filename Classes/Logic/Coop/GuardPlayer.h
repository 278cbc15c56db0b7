#pragma once
#include "Classes/Logic/Player/PlayerBase.h"
#include "localdata/LocalRecords.h"

constexpr auto Player_Guard = PlayerKind(11);

// His part of what a team defends, while he builds it. Copies of his heroes serve there; nothing of his city changes.
class GuardPlayer : public PlayerBase {
  public:
    GuardPlayer() : PlayerBase(Player_Guard) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void PickUpGameObject(GameObject* object, bool group) override;
    void MoveEndGameObject(GameObject* object, u16 x, u16 y) override;
    void Enlist();  // the heroes whom the user has now

    BuildingLayout GetLayout();
    void SetLayout(const BuildingLayout& layout);  // with those who serve there
    void Turn();                                   // by a quarter
    int CountLeft(u16 baseId);                     // how many more of them may stand
    bool Lay(u16 baseId);                          // false: none is left, or there is no room
    void Remove(Building* building);

    // ---- one building of each kind, whose level and upgrade all others share
    const std::map<u16, Building*>& GetKinds();
    void SetLevel(u16 baseId, u8 level);
    void Improve(u16 baseId, int seconds);  // no other than this one
    Building* GetImproved();                // null: none

    void Post(int post, int hero);  // 0: nobody
    void Bind(int tower, const std::vector<u32>& heroes);
    const std::vector<int>& GetBound(int tower) { return m_towers[tower]; }
    bool MayServe(const Hero& hero, int mark);  // mark: of whom he would replace

  private:
    Building* _place(u16 baseId, int x, int y);
    std::map<i32, std::vector<int>> m_towers;
    std::map<u16, Building*> m_kinds;
};

inline GuardPlayer* GetGuardPlayer() {
    static GuardPlayer player;
    return &player;
}
