#pragma once

void RequestHeroBattleInfo();
