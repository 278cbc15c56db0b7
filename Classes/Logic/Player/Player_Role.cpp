/*
 * Empties the shared role and ban records through an AtLogin callback.
 */
#include "Classes/Logic/Player/Player_Role.h"

#include "Classes/Logic/Player/Moments.h"

static const AtLogin s_clear([] {
    Player_Role::GetRole() = {};
    Player_Role::GetBanRecord() = {};
});
