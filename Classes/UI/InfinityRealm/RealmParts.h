// Shared by the screens of the infinity realm.
#pragma once
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "uitoolkit/D_Canvas.h"

// Kinds of rewards that only the infinity realm gives.
enum E_RealmReward : u16 {
    RealmReward_Stamina = 56,  // items that bring stamina, kill a monster, or open the next layer
    RealmReward_Kill,
    RealmReward_Unlock,
    RealmReward_Points = 211,
    RealmReward_TeamPoints,
    RealmReward_Crystals = 215,  // the first kind of crystals
};

int NameOfRealmLayer(int layer);  // id of a text
int RealmSearchCost();            // in stamina

// Shows a member's head, or the sign of a free place.
void ShowRealmPlace(D_Canvas& place, i64 user, const HeadInfo& head);
template <class Users, class Heads>
void ShowRealmPlaces(D_Canvas& row, const Users& users, const Heads& heads) {
    row.ForEach("AvatNodeList.Avatar%d", 0, 3, [&](D_Canvas& place, int n) {
        ShowRealmPlace(place, i64(users[size_t(n)]), HeadInfo(heads[size_t(n)]));
    });
}

void ShowRealmStamina(D_Paths& screen, const char* label);
void AddRealmStamina(bool keepsHours);  // asks how many items to use; keepsHours: not shortly before midnight
// shows what happened while the player was away; false: nothing did
bool TellRealmNotice(std::function<void()> read = {});

// A list whose parts arrive one by one.
template <class Row>
class RealmList {
  public:
    template <class Part>
    bool Add(const Part& part) {  // true with the last part
        if (part.flags & Part_First) m_rows.clear();
        for (const Row row : part.rows()) m_rows.push_back(row);
        return part.flags & Part_Last;
    }
    std::vector<Row> Take() { return std::exchange(m_rows, {}); }

  private:
    std::vector<Row> m_rows;
};
