// What several screens of the infinity realm have in common.
#pragma once
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Realm_Notice = 68;  // the title of all questions there

// What is won there, among the kinds of rewards.
enum E_RealmReward : u16 {
    RealmReward_Stamina = 56,  // items: they bring stamina, kill whoever stands there, and open the next layer
    RealmReward_Kill,
    RealmReward_Unlock,
    RealmReward_Points = 211,
    RealmReward_TeamPoints,
    RealmReward_Crystals = 215,  // the first of their kinds
};

int NameOfRealmLayer(int layer);  // a text
int RealmSearchCost();            // in stamina

// A member's head, or the sign of a free place.
void ShowRealmPlace(D_Canvas& place, i64 user, const HeadInfo& head);
template <class Users, class Heads>
void ShowRealmPlaces(D_Canvas& row, const Users& users, const Heads& heads) {
    row.ForEach("AvatNodeList.Avatar%d", 0, 3, [&](D_Canvas& place, int n) {
        ShowRealmPlace(place, i64(users[size_t(n)]), HeadInfo(heads[size_t(n)]));
    });
}

void ShowRealmStamina(D_Paths& screen, const char* label);
void AddRealmStamina(bool keepsHours);                  // asks how many items; keepsHours: not shortly before midnight
bool TellRealmNotice(std::function<void()> read = {});  // what happened while he was away; false: nothing

// A list whose parts arrive one by one.
template <class Row>
class RealmList {
  public:
    template <class Part>
    bool Add(const Part& part) {  // true with the last one
        if (part.flags & Part_First) m_rows.clear();
        for (const Row row : part.rows()) m_rows.push_back(row);
        return part.flags & Part_Last;
    }
    std::vector<Row> Take() { return std::exchange(m_rows, {}); }

  private:
    std::vector<Row> m_rows;
};
