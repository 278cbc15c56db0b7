#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

namespace engine {
class Scene;
}

// The pointer that guides a new player.
class PlayerGuide {
  public:
    static inline Single<PlayerGuide> m_pThis;
    void SetVisible(bool, bool) { Unbuilt("PlayerGuide::SetVisible"); }
    void Init(engine::Scene*) { Unbuilt("PlayerGuide::Init"); }
};
