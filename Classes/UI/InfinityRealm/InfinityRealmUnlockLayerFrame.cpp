/*
 * Asks whether to open the next layer and acts on the answer. Open shows the question and then has
 * _refresh fill in how many bosses and items the player has against what the layer needs. The
 * answer goes to _unlock, which looks at the realm anew, since things may have changed while the
 * question stood open.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmUnlockLayerFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "uitoolkit/Lacking.h"

static Player_InfinityRealm* realm() { return Player_InfinityRealm::m_pThis; }

void InfinityRealmUnlockLayerFrame::Open() {
    constexpr int Question = 195007, WithItems = 2;
    // _refresh reads the next layer without a check, so the question must not appear when there is
    // none.
    if (!realm()->GetLayer(1)) return;
    Show(Phrase::Notice, Question, [](bool confirmed, int button) {
        if (confirmed) _unlock(button == WithItems);
    });
    SetButtonIconVisible(true);
    _refresh();
}

static bool showHeld(D_Canvas& row, i64 held, int needed) {
    row.Text("Label", "%d/%d", held, needed);
    ShowLacking(row, "Label", held < needed, {{254, 38, 38}});
    CentreRow(&row, 6);
    return held >= needed;
}

void InfinityRealmUnlockLayerFrame::_refresh() {
    constexpr int FightThem = 195032;
    const T_InfinityRealmInfo* next = realm()->GetLayer(1);
    const bool hasBeaten = showHeld(*Get<D_Canvas>("#CanvasBoss"), realm()->GetSeason().bosses, next->Requirement);
    const bool hasItems = showHeld(*Get<D_Canvas>("#CanvasItem"), GetResNum(RealmReward_Unlock, 0), next->Transmit);
    // With 3 of 5 bosses beaten the button offers the fight, and _unlock then leads to the
    // exploration.
    SetButtonOKTextId(hasBeaten ? Phrase::GoThere : FightThem);
    SetButtonIconText(Phrase::GoThere);
    SetButtonIconEnabled(hasItems);
}

void InfinityRealmUnlockLayerFrame::_unlock(bool withItems) {
    const T_InfinityRealmInfo* next = realm()->GetLayer(1);
    if (Player_InfinityRealm::IsLockdown() || !next) return;
    // Only the way by bosses is counted here; the items are checked by the enabling of their
    // button.
    if (!withItems && realm()->GetSeason().bosses < next->Requirement)
        return InfinityRealmExploreFrame::m_pThis->Show(realm()->GetSeason().layer);
    RequestInfinityRealmOperate({.operation = Realm_Unlock, .amount = withItems});
}
