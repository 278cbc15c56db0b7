#pragma once

union SDL_Event;

// Hands a mouse, its wheel and a keyboard to the game as a finger, a pinch and the phone's keys.
void handleInput(const SDL_Event& event);
