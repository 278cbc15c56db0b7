// What lists of alliances and of their members show alike, and what keeps the user out of an alliance.
#pragma once
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "uitoolkit/D_ListBinder.h"

void ShowBanner(D_Paths& place, std::string_view image, int banner);  // without such a banner it is hidden
void ShowJoinPower(D_Paths& cell, u32 power);                         // "LabelPower", red when the user hasn't so much

// "ImageFlag", "LabelName" and "LabelCount"
template <class Entry>
void ShowAlliance(D_Paths& cell, const Entry& alliance) {
    ShowBanner(cell, "ImageFlag", alliance.bannerId);
    cell.Text("LabelName", PlainText(TextOf(alliance.name)));
    cell.Text("LabelCount", "%d/%d", alliance.memberCount, alliance.memberMax);
}

void ShowPost(D_Paths& cell, int post, i64 donation);                           // "Image" and "LabelJob"
void ShowHead(D_Paths& cell, HeadInfo head, i64 user);                          // "AvatarCanvas"; a tap opens his card
void ShowPresence(D_Paths& cell, const MSG_RESP_CONSORTIAMEMBER_TEMP& member);  // "LabelState"

void ShowRoom(D_Paths& place, std::string_view editBox);  // how much may be typed, while it is empty

// Five to a row, each row a "ListRow" of the style ItemRow.xml.
void ShowItemRows(D_Paths& screen, std::string_view list, const std::vector<TypeResInfoBig>& entries);

// Both say why.
bool IsBarredFromAlliances();
bool IsRefusedBy(int members, int most, u32 joinPower);

// Servers may say anything.
inline bool IsPage(int index) { return index >= 0 && index < 100'000; }
inline int PagesOf(i64 entries, int pageSize) { return int((std::max<i64>(entries, 0) + pageSize - 1) / pageSize); }

// Every page that a list holds: what changed may have moved the entries behind it.
template <class F>
void AskAgain(const D_ListBinder& list, F ask) {
    constexpr int PageSize = 10;
    for (int page = 0; page <= std::max(list.Count() - 1, 0) / PageSize; ++page) ask(page);
}
