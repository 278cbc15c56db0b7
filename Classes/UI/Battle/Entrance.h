#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Features.h"
#include "Classes/UI/Common/EventHelpFrame.h"

// The way into a mode: its card in the battle hall, and its row on the main screen while the mode runs. Each entrance
// is a row in the Entrances.cpp beside the mode's screens, with its function's number in kq_data/GuideHelp.xml:
//   static const Entrance s_campaign(Function_Campaign, {.screen = "DungenMainNewFrame", .progress = progress});
struct Entrance {
    struct MainScreen {
        bool (*runs)() = nullptr;  // null: never listed
        u32 (*left)() = nullptr;   // seconds left; null: the row shows no time
        bool needsTime = false;    // not listed before its end is known
        bool leadsToHall = false;  // opens the mode's card in the hall, not the mode
        bool (*isBarred)() = nullptr;
        void (*enter)() = nullptr;  // where a tap does otherwise than in the hall
        NC::Event<> opened = {};
    };
    struct Rules {
        const char* screen = nullptr;         // class of the mode's screen
        void (*enter)() = nullptr;            // called instead of showing the screen
        bool (*isBarred)() = nullptr;         // true if the player can't enter from the hall; says why
        bool (*isGrey)() = nullptr;           // true: the card is grey, even if its own conditions are met
        std::string (*progress)() = nullptr;  // the player's progress, on a card with "Room"
        std::function<void()> ranking{}, help{};
        MainScreen main = {};
    };
    Entrance(int function, Rules rules);
    static const Rules* Get(int function);  // null: the function has no entrance

    static void Enter(const Rules& rules);
    static void Tap(int function);  // as a tap on the main screen
};

// Each tells the player what is missing for a mode.
bool LacksArena();      // the arena's building
bool LacksIdleArena();  // also true while the arena is being improved
bool LacksHeroCamp();
bool LacksFeature(GameFeatureType feature);
bool LacksPower(int function);  // the battle power that stands on the function's card

bool IsWithinPower(const char* screen);  // true if the player has the battle power on the screen's card; says nothing
bool HasAllianceHall();                  // true if the player has an alliance and its hall; says nothing

// What the server says about a function.
bool IsFunctionOpen(int function);
bool IsFunctionClosed(int function);               // a function without news counts as open
u32 FunctionTime(int function);                    // seconds until the function closes
u32 KnownFunctionTime(int function, u32 seconds);  // for features that know the time better; the hall shows it, too

// A window with the rules of a mode, from ids of texts.
std::function<void()> LongHelp(int text, int title);
std::function<void()> ShortHelp(int text, int title = 68);
std::function<void()> EventHelp(E_EventHelpType type);
std::function<void()> EventHelp(int rules, int rewards);
std::function<void()> ScreenOf(const char* screen);
