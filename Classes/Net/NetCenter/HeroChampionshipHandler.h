#pragma once

void RequestHeroChampionshipInfo();
