#pragma once
#include "engine/Handler.h"
#include "engine/Node.h"

// Plays small numbered effects on controls and screens.
class UIEffectPlayer : public engine::Ref {
  public:
    static UIEffectPlayer* GetInstance();
    // The handle of the running effect, or -1.
    int PlayEffect(int id, engine::Node* parent, engine::Node* container = nullptr,
                   engine::Handler<void(int)> done = {}, int status = 0, engine::Node* anchor = nullptr);
    void StopEffect(int handle, int silent = 0);
};
