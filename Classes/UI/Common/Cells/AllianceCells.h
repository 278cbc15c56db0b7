// What lists of alliances and of their members show alike, and what keeps the player out of an alliance.
#pragma once
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "uitoolkit/D_ListBinder.h"

void ShowBanner(D_Paths& place, std::string_view image, int banner);  // hidden if there is no such banner
void ShowJoinPower(D_Paths& cell, u32 power);  // "LabelPower", red if the player's battle power is lower

// Fills "ImageFlag", "LabelName" and "LabelCount".
template <class Entry>
void ShowAlliance(D_Paths& cell, const Entry& alliance) {
    ShowBanner(cell, "ImageFlag", alliance.bannerId);
    cell.Text("LabelName", PlainText(TextOf(alliance.name)));
    cell.Text("LabelCount", "%d/%d", alliance.memberCount, alliance.memberMax);
}

void ShowPost(D_Paths& cell, int post, i64 donation);   // fills "Image", and "LabelJob" or "Label"
void ShowHead(D_Paths& cell, HeadInfo head, i64 user);  // fills "AvatarCanvas"; a tap opens the member's card
void ShowPresence(D_Paths& cell, const MSG_RESP_CONSORTIAMEMBER_TEMP& member);  // fills "LabelState"

void ShowRoom(D_Paths& place, std::string_view editBox);  // tells how much may be typed, while the edit box is empty

// Shows five items to a row, each row a "ListRow" of the style ItemRow.xml.
void ShowItemRows(D_Paths& screen, std::string_view list, const std::vector<TypeResInfoBig>& entries);

// Both functions tell the player why.
bool IsBarredFromAlliances();
bool IsRefusedBy(int members, int most, u32 joinPower);

// The server's page numbers aren't trusted.
inline bool IsPage(int index) { return index >= 0 && index < 100'000; }
inline int PagesOf(i64 entries, int pageSize) { return int((std::max<i64>(entries, 0) + pageSize - 1) / pageSize); }

// Calls `f` for every page that a list holds, because a changed entry may have moved those behind it.
template <class F>
void AskAgain(const D_ListBinder& list, F ask) {
    constexpr int PageSize = 10;
    for (int page = 0; page <= std::max(list.Count() - 1, 0) / PageSize; ++page) ask(page);
}
