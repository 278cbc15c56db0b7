#pragma once
#include "engine/Std.h"

struct Options {
    std::string shot;   // file of the picture to save; needs no display
    std::string shots;  // the folder for a picture of every screen
    std::string only;   // takes only pictures whose names begin with one of these, parted by commas
    // Takes every `shares`th picture, from number `share` on. 0: all pictures, shared among several games.
    int share = 1, shares = 0;
    // Pixels at the display's edges that can't be seen
    int cutOutLeft = 0, cutOutRight = 0;
    int language = 0;     // for players who have chosen none; 0: the content's own language
    int film = 0;         // seconds to film pictures that move, ten pictures a second
    int until = -1;       // the game state to end in; 0: the first frame
    std::string open;     // a screen to open once the city is shown
    std::string content;  // "": the sample, with the stand-in server
    std::string data;     // the writable folder
    std::string player;   // the player whose files are used; "": the first player
    int width = 1024, height = 768;
    int stay = 0;  // seconds to play on before the picture is taken

    bool needsNoDisplay() const { return !shot.empty() || !shots.empty(); }
    bool isUnattended() const { return needsNoDisplay() || until >= 0; }

    // The exit code if there is nothing to play: after --help, or after a line that names a wrong option.
    std::optional<int> read(int count, char** arguments);
};
