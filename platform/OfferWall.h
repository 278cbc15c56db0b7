// Outside features that the operators switch on and off.
#pragma once

// ---- the advertising partner's rewarded videos
bool IsTapJoyPlacementContentVideoOfferOpen();
void MyReqTapJoyPlacementVideoOffer();     // opens it, when there is one
int OnPlacementContentStatus(int status);  // whether the advertising partner has an offer
void ResetTapJoyStatus();                  // it is unknown again

// ---- web pages
bool IsLiveWebcastOpen();
bool IsHeroPropWebShowOpen();  // see GotoHeroPropWebShow
bool IsInstagrameOpen();
