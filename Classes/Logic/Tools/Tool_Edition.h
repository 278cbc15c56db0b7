// What this edition of the client offers, and small hooks that many screens call.
#pragma once
#include "engine/Std.h"

enum E_PushConfigType : int;

bool IsArial();  // true: the language is written from right to left, and drawn with TrueType fonts
bool IsUIVer(u8 version);
bool IsKvoIOSVersion();
bool IsGPCurrencyPriceFlag();  // true: prices are shown in the store's own format
bool IsAdsGameIDFlag();        // true: the edition has rewarded videos
bool IsTapjoyFlag();           // true: the edition has the offer wall
bool IsPushOfferFlag();
bool IsShowForum();
bool IsSubscribeFlag();

void ShowMsg(int textId);  // shows a toast
// mark: no other message of this kind follows until the mark is cleared.
void PushMessage(E_PushConfigType kind, int textId, bool mark);
void DoCheckNotify(bool request);
void SetFontTTF(bool on);  // restarts the session
