// What this edition of the client offers, and small hooks that many screens call.
#pragma once
#include "engine/Std.h"

enum E_PushConfigType : int;

bool IsArial();  // the language that is drawn with TrueType fonts, right to left
bool IsUIVer(u8 version);
bool IsKvoIOSVersion();
bool IsGPCurrencyPriceFlag();  // prices in the store's own format
bool IsAdsGameIDFlag();        // rewarded videos
bool IsTapjoyFlag();           // the offer wall
bool IsPushOfferFlag();
bool IsShowForum();
bool IsSubscribeFlag();

void ShowMsg(int textId);                                        // a toast
void PushMessage(E_PushConfigType kind, int textId, bool mark);  // mark: no other of this kind until it is cleared
void DoCheckNotify(bool request);
void SetFontTTF(bool on);  // restarts the session
