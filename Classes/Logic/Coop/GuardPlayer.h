#pragma once
#include "Classes/Logic/Player/PlayerBase.h"
#include "localdata/LocalRecords.h"

constexpr auto Player_Guard = PlayerKind(11);

// Night Watch: the player's part of the base that a team defends, while it is being built. Copies of the player's
// heroes serve there; the home city doesn't change.
class GuardPlayer : public PlayerBase {
  public:
    GuardPlayer() : PlayerBase(Player_Guard) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void MoveEndGameObject(GameObject* object, u16 x, u16 y) override;
    void Enlist();  // copies the heroes whom the player has now

    BuildingLayout GetLayout();
    void SetLayout(const BuildingLayout& layout);  // with the heroes who serve there
    void Turn();                                   // by a quarter turn
    int CountLeft(u16 baseId);                     // how many more buildings of this kind may stand
    bool Lay(u16 baseId);                          // false: none is left, or there is no room
    void Remove(Building* building);
    void Choose(Building* building);  // offers its buttons; null: none
    Building* GetChosen() const { return m_chosen; }

    // ---- one building of each kind; all others of the kind share its level and upgrade
    const std::map<u16, Building*>& GetKinds();
    void SetLevel(u16 baseId, u8 level);
    void Improve(u16 baseId, int seconds);  // starts this kind's upgrade and stops any other
    Building* GetImproved();                // the building that is being upgraded; null: none

    void Post(int post, int hero);  // hero 0: nobody
    void Bind(int tower, const std::vector<u32>& heroes);
    const std::vector<int>& GetBound(int tower) { return m_towers[tower]; }
    bool MayServe(const Hero& hero, int mark);  // mark: that of the hero who would be replaced

  private:
    Building* _place(u16 baseId, int x, int y);
    std::map<i32, std::vector<int>> m_towers;
    std::map<u16, Building*> m_kinds;
    Building* m_chosen = nullptr;
};

inline GuardPlayer* GetGuardPlayer() {
    static GuardPlayer player;
    return &player;
}
