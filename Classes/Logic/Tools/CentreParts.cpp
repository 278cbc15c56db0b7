/*
 * Centres two named controls together with the given spacing, starting from the far end where
 * IsArial holds. If either is missing, nothing moves.
 */
#include "Classes/Logic/Tools/CentreParts.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

void CentreParts(D_Paths& place, float spacing, const char* first, const char* second) {
    const std::vector<D_Control*> parts{place.GetControl(first), place.GetControl(second)};
    if (parts[0] && parts[1])
        Tool_forceDoLayoutCenter(parts[0]->GetCanvas(), spacing, {.fromFarEnd = IsArial(), .controls = &parts});
}
