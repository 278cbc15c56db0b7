// Losing the line to the server in several ways, and coming back.
#pragma once
#include "tests/support/Game.h"

void loseFirstAnswer(Game& game, u16 request);  // the line falls silent while the answer to `request` is on its way
void outlastSilence(Game& game);                // runs until the game has given up the silent line and connected again
void missHeartbeat(Game& game);                 // only the heartbeat's answer is lost, and the game connects again
// The server's answers to what `act` asks are lost: the game finds the line silent, and takes it up again.
void loseAnswers(Game& game, const std::function<void()>& act);
void takeUpLine(Game& game);  // as above, with nothing lost
// The server does what `tap` asks for, but nobody repeats its answer, as where an operator's proxy has confirmed it.
// The player logs in again.
void loseForGood(Game& game, u16 request, const std::function<void()>& tap);
void reconnect(Game& game);     // the line breaks, and the player logs in again
void tapReconnect(Game& game);  // the alert's button leads back into the city
void loadAnew(Game& game);      // runs a new login, up to its loading screen
void logInAgain(Game& game);
