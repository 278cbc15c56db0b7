#pragma once
#include "engine/Std.h"

struct Options {
    std::string shot;           // the picture to save; needs no display
    std::string shots;          // the folder for a picture of every screen
    std::string only;           // of those pictures, the ones whose names begin so; commas part several
    int share = 1, shares = 0;  // of them, every so many; 0: all, shared among several games
    int language = 0;           // of a player who has chosen none; 0: the content's own
    int film = 0;               // seconds of those that move, ten pictures each
    int until = -1;             // the game state to end in; 0: the first frame
    std::string open;           // a screen to show once the city is
    std::string content;        // "": the sample, with the stand-in server
    std::string data;           // the writable folder
    std::string player;         // whose files in it; "": the first player's
    int width = 1024, height = 768;
    int stay = 0;  // seconds to play on before the picture is taken

    bool needsNoDisplay() const { return !shot.empty() || !shots.empty(); }
    bool isUnattended() const { return needsNoDisplay() || until >= 0; }

    // The exit code when there is nothing to play: after --help, or after a line that says what is wrong.
    std::optional<int> read(int count, char** arguments);
};
