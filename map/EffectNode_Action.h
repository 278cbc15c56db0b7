#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Plays an action list.
class EffectNode_Action : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("EffectNode_Action::Play"); }
};
