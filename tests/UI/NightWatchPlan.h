#pragma once
#include <gtest/gtest.h>

#include "localdata/UserLocalData.h"

// Saves a layout with a hero's post and some towers, as the editor does.
inline void planNightWatch() {
    BuildingLayout layout;
    int key = 0;
    for (auto [type, x, y] : {std::tuple(15, 7, 7), {8, 13, 7}, {8, 7, 13}, {33, 1, 1}, {32, 13, 13}}) {
        ++key;
        layout[key] = {.heroIds = {}, .key = key, .type = type, .x = x, .y = y};
    }
    layout[1].heroIds = {1};
    layout[2].heroIds = {2, 3};
    ASSERT_TRUE(UserLocalData::s_pInstance->UpdateLayout(ULD_TEAM_DEFEND, 0, layout));
    UserLocalData::s_pInstance->FlushData(ULD_TEAM_DEFEND);
}
