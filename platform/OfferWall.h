#pragma once

int OnPlacementContentStatus(int status);  // whether the advertising partner has an offer
