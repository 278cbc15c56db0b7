#pragma once

void RequestLocalTeam(int kind);  // the line-up of that kind as the server keeps it
