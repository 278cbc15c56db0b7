#pragma once
void RequestLeagueReset();
