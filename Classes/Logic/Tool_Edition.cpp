/*
 * Compares g_Lang to tell whether one particular language is set; the other functions pass their
 * names to Unbuilt and return its result where they have one.
 */
#include "Classes/Logic/Tool_Edition.h"

#include "Classes/Logic/Configuration.h"
#include "engine/Log.h"

// CentreParts asks this to choose the end from which it lays out its controls.
bool IsArial() { return g_Lang == 15; }
bool IsUIVer(u8) { return Unbuilt("IsUIVer"); }
bool IsKvoIOSVersion() { return Unbuilt("IsKvoIOSVersion"); }
bool IsGPCurrencyPriceFlag() { return Unbuilt("IsGPCurrencyPriceFlag"); }
bool IsAdsGameIDFlag() { return Unbuilt("IsAdsGameIDFlag"); }
bool IsTapjoyFlag() { return Unbuilt("IsTapjoyFlag"); }
bool IsPushOfferFlag() { return Unbuilt("IsPushOfferFlag"); }
bool IsShowForum() { return Unbuilt("IsShowForum"); }
bool IsSubscribeFlag() { return Unbuilt("IsSubscribeFlag"); }
void ShowMsg(int) { Unbuilt("ShowMsg"); }
void PushMessage(E_PushConfigType, int, bool) { Unbuilt("PushMessage"); }
void DoCheckNotify(bool) { Unbuilt("DoCheckNotify"); }
void SetFontTTF(bool) { Unbuilt("SetFontTTF"); }
