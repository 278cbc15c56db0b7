#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// A connection that fell silent is taken up again. Answers that the server sent meanwhile may be lost.
inline constexpr NC::Event<> SessionResumed{4388};

// Runs when that happens, for objects that outlive the screens:
//   static const AtResume s_resume([] { WorldBossMgr::m_pThis->Resume(); });
//   static const AtResume s_resume(1338, [] { GetEditPlayer()->Resume(); });  // unless this request is still to go
struct AtResume {
    explicit AtResume(void (*run)()) { NC::AddListener(SessionResumed, this, run); }
    AtResume(u16 request, void (*run)());
};
