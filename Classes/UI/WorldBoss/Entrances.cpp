/*
 * Describes the way into the world boss screen in one static object.
 */
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Battle/Entrance.h"
#include "platform/Track.h"

// The manager is read inside lambdas, so it is needed when they are called and not while statics
// are being initialised.
static const Entrance s_worldBoss(Function_WorldBoss,
                                  {.screen = "WorldBossFrame",
                                   .isBarred = [] { return LacksFeature(Feature_WorldBosses); },
                                   .help = ShortHelp(110084),
                                   .main = {.runs = [] { return WorldBossMgr::m_pThis->GetActivityState() == 1; },
                                            .left = [] { return WorldBossMgr::m_pThis->GetActivityTime(); },
                                            .opened = Track::WorldBossOpened}});
