#pragma once

int OnPlacementContentStatus(int status);  // whether the advertising partner has an offer
void ResetTapJoyStatus();                  // it is unknown again
