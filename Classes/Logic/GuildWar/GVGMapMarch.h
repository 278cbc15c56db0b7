#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"

enum E_MarchType : u8 { March_Return, March_Attack, March_Garrison };
enum E_MarchKind : int { MarchOf_Foreigner, MarchOf_Ally, MarchOf_User, March_Settling };

// A march from one plot to another. The world, the plot where it waits, the line-up and the picture share it.
class GVGMapMarch : public std::enable_shared_from_this<GVGMapMarch> {
  public:
    static std::shared_ptr<GVGMapMarch> Create(const MsgGVGMapMarchOther& record);
    static std::shared_ptr<GVGMapMarch> Create(E_MarchKind kind, const MsgGVGMapMarch& record);

    void StartMove(bool anew);      // anew: the march has waited, and its whole way lies ahead
    bool Update(float seconds);     // true: the march has arrived
    void LocationPosition() const;  // moves the view along with the march
    int GetTravelTime() const;

    // Where the march is on its way, which may lead through gates.
    struct Leg {
        i32 from = 0, to = 0;
        float left = 0, time = 0;  // seconds of this leg
        int total = 0;             // seconds of all legs; 0: no way
    };
    Leg GetLeg() const;
    std::vector<i32> GetPoints() const;

    E_MarchKind kind = MarchOf_Foreigner;
    E_MarchType type = March_Return;
    u8 team = 0, nation = 0;
    bool isStarted = false;
    i32 alliance = 0, from = 0, to = 0;
    std::array<i32, 2> relays{};  // gates on the way; 0: none
    i64 user = 0;                 // 0: the march of a stranger
    float left = 0;
    int path = -1;  // the drawn path on the map; -1: none

  private:
    void _onMoveEnd();
    std::string _getName() const;
};
