// Features of partners, which the operators switch on and off.
#pragma once

// ---- the advertising partner's rewarded videos
bool IsTapJoyPlacementContentVideoOfferOpen();
void MyReqTapJoyPlacementVideoOffer();     // opens a video if there is one
int OnPlacementContentStatus(int status);  // status: whether the partner has an offer
void ResetTapJoyStatus();                  // forgets whether the partner has an offer

// ---- web pages
bool IsLiveWebcastOpen();
bool IsHeroPropWebShowOpen();  // see GotoHeroPropWebShow
bool IsInstagrameOpen();
