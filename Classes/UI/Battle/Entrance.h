#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/UI/Common/EventHelpFrame.h"

// How players get into a mode: by its card in the battle hall, and by its row on the main screen while it runs. Each is
// a row in the Entrances.cpp beside the mode's screens, with its function's number in kq_data/GuideHelp.xml:
//   static const Entrance s_campaign(9, {.screen = "DungenMainNewFrame", .progress = progress});
struct Entrance {
    struct MainScreen {
        bool (*runs)() = nullptr;  // null: never listed
        u32 (*left)() = nullptr;   // seconds; null: it shows no time
        bool needsTime = false;    // it isn't listed before its end is known
        bool leadsToHall = false;  // to its card, not into the mode
        bool (*isBarred)() = nullptr;
        NC::Event<> opened = {};
    };
    struct Rules {
        const char* screen = nullptr;         // its class, built or not
        void (*enter)() = nullptr;            // instead of showing it
        bool (*isBarred)() = nullptr;         // when a player would enter from the hall; says why
        bool (*isGrey)() = nullptr;           // its card, beside what the card itself tells
        std::string (*progress)() = nullptr;  // how far the user has come, on a card with "Room"
        std::function<void()> ranking{}, help{};
        MainScreen main = {};
    };
    Entrance(int function, Rules rules);
    static const Rules* Get(int function);  // null: it leads nowhere

    static void Enter(const Rules& rules);
    static void Tap(int function);  // on the main screen
};

// What is missing for a mode; each says so.
bool LacksArena();      // the building
bool LacksIdleArena();  // or it is being improved
bool LacksHeroCamp();
bool LacksFeature(int feature);  // of Player_Power
bool LacksPower(int function);   // that stands on its card

bool IsWithinPower(const char* screen);  // the user has what stands on the card that leads there; says nothing
bool HasAllianceHall();                  // and an alliance; says nothing

// What the server tells of a function.
bool IsFunctionOpen(int function);
bool IsFunctionClosed(int function);               // untold counts as open
u32 FunctionTime(int function);                    // seconds until it closes
u32 KnownFunctionTime(int function, u32 seconds);  // the feature knows better: the hall shows that, too

// Rules of a mode, by text ids.
std::function<void()> LongHelp(int text, int title);
std::function<void()> ShortHelp(int text, int title = 68);
std::function<void()> EventHelp(E_EventHelpType type);
std::function<void()> EventHelp(int rules, int rewards);
std::function<void()> ScreenOf(const char* screen);
