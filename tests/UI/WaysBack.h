// The player has two homes, his city and the Domain. Every place that he enters leads back to the home that he left.
// A tour stops at one place after the other, twice at each, so that whatever one of them leaves behind meets the next.
// A mode adds its stops to a tour:
//   const Tour s_towers{"Towers", {City}, {{"Ramparts", mode<2>}}};
#pragma once
#include "tests/UI/BattlesByTouch.h"

enum E_Home { City, Domain };

struct AtHome;
using WayIn = std::function<void(AtHome&)>;
using Touches = std::vector<std::pair<const char*, const char*>>;  // controls: a screen, and a path on it

struct Stop {
    const char* name;
    WayIn enter;               // from the home's main screen
    Touches leave = {};        // The buttons that lead out. What is still open then closes as a home's screens do.
    bool leadsToCity = false;  // even if the player came from the Domain
};

struct Tour {
    Tour(const char* name, std::vector<E_Home> homes, std::vector<Stop> stops);
    static std::vector<std::pair<E_Home, const Tour*>>& All();

    const char* name;
    std::vector<Stop> stops;
};

// The player at home, strong enough for every mode, and a member of an alliance.
struct AtHome : BattlesByTouch {
    enum E_WayOut { ByButton, ByLostLine };

    void SetUp() override;
    void goTo(E_Home where);
    void visit(const Stop& stop, E_WayOut out);
    bool leadsBack(const Stop& stop, E_WayOut out);  // false: the player has been brought back to his home
    void expectWayOut();                             // the back key asks at last whether to leave the game
    void come();                                     // after each login

    // ---- for the ways in
    void openMode(int function);  // through the battle hall
    void waitUntil(int second);   // moves the server's clock to this second of an hour, or soon after
    void pass(int seconds);       // moves the server's clock and the game's
    bool soon(const std::function<bool()>& condition);
    bool reaches(E_Game_State state) {
        return soon([=] { return Game::state() == state; });
    }
    std::string shown();

    E_Home home = City;
    i64 later = 2400;  // most modes run then

  private:
    void closeAll();
    void closeTop();
    void expectNothingLeftOver();
    bool isOnMain(E_Home where);
    void expectHome(E_Home where);
};

template <int Function>
void mode(AtHome& at) {
    at.openMode(Function);
}

inline int failures() {  // of the present test
    return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count();
}

// From one way to a fight, by touches.
WayIn fight(WayIn way, Touches touches, E_Game_State state);

template <auto Fight>
void begun(AtHome& at) {  // somebody has been sent, so that the fight ends with a report
    ASSERT_NO_FATAL_FAILURE(Fight(at));
    at.game.tap(at.landing());
    at.game.run(1);
}
