/*
 * Turns a number of seconds into a text in the largest unit that fits.
 */
#include "Classes/UI/Common/AgeText.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/FormatText.h"

std::string AgeText(i64 seconds) {
    // Ordered from longest to shortest, as the first match wins: 7200 gives 2 with the unit 3600.
    // Anything under 660 gets the fallback text.
    constexpr struct {
        i64 from, unit;  // unit 0: no number
        int text;
    } Ages[] = {{2592000, 0, 34949}, {86400, 86400, 34710}, {3600, 3600, 34709}, {660, 60, 34708}};
    for (auto [from, unit, text] : Ages)
        if (seconds >= from) return unit ? FormatText(GetTextInfo(text), {int(seconds / unit)}) : GetTextInfo(text);
    return GetTextInfo(34707);
}
