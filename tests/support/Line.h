// What befalls a player's line to the server, and how he comes back.
#pragma once
#include "tests/support/Game.h"

void loseFirstAnswer(Game& game, u16 request);  // it is on its way when the line falls silent
void outlastSilence(Game& game);                // until the game has given up the line and taken it up again
void missHeartbeat(Game& game);                 // the same, though nothing else is lost
void reconnect(Game& game);                     // the line breaks, and the alert's button leads into the city
void loadAnew(Game& game);                      // a new login, as far as its loading screen
void logInAgain(Game& game);
