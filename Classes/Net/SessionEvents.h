#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// A connection that fell silent is taken up again. What the server has answered meanwhile may be lost.
inline constexpr NC::Event<> SessionResumed{4388};

// For what outlives the screens:
//   static const AtResume s_resume([] { WorldBossMgr::m_pThis->Resume(); });
//   static const AtResume s_resume(1338, [] { GetEditPlayer()->Resume(); });  // unless this request is still to go
struct AtResume {
    explicit AtResume(void (*run)()) { NC::AddListener(SessionResumed, this, run); }
    AtResume(u16 request, void (*run)());
};
