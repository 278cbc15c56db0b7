#pragma once
#include "map/CometNode3.h"

// A comet that flies off as soon as it plays, as far as its description says.
class CometNode4 : public CometNode3 {
  public:
    float MoveTo(float, float, float) override { return 0; }

  protected:
    void _Play(int status, float, bool, float speed) override {
        statusId = status;
        const auto* comet = nodeInfo ? nodeInfo->kind<CometData>(status) : nullptr;
        if (comet) CometNode3::MoveTo(speed, 0, comet->moveLen);
    }
};
