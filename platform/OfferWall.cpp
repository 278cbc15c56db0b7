#include "platform/OfferWall.h"

#include "engine/Log.h"

int OnPlacementContentStatus(int) { return Unbuilt("OnPlacementContentStatus"); }
void ResetTapJoyStatus() { Unbuilt("ResetTapJoyStatus"); }
