// The line-ups and preferences that the server keeps as texts, by their kind.
#pragma once

void RequestLocalTeam(int kind);
void RequestUpdateLocalTeam(int kind, int part, const char* text);
