/*
 * Small helpers that the realm's screens share: they show members' heads and stamina, tell the
 * cost of a search, and run the two dialogs for using stamina items and for a pending notice. They
 * keep no state of their own but read the season from Player_InfinityRealm at each call.
 */
#include "Classes/UI/InfinityRealm/RealmParts.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmItemUseForm.h"

int NameOfRealmLayer(int layer) { return layer == 2 ? 195078 : layer == 3 ? 195080 : 195076; }

int RealmSearchCost() {
    constexpr int FreeSearch = 1;  // the gift of a statue
    const Player_InfinityRealm* realm = Player_InfinityRealm::m_pThis;
    const T_InfinityRealmInfo* layer = realm->GetLayer();
    // Without a layer, as with the gift, the cost is 0.
    return layer && realm->GetSeason().buff.id != FreeSearch ? layer->Stamina : 0;
}

void ShowRealmPlace(D_Canvas& place, i64 user, const HeadInfo& head) {
    place.Visible({{"Avatar", user > 0}, {"CanvasEmpty", user <= 0}});
    if (user <= 0) return;
    auto* avatar = place.Get<D_AvatarCanvas>("Avatar");
    avatar->SetAvatar(head);
    avatar->SetTouchUserId(user);
}

void ShowRealmStamina(D_Paths& screen, const char* label) {
    const Player_InfinityRealm* realm = Player_InfinityRealm::m_pThis;
    screen.Text(label, "%d/%d", i64(realm->GetSeason().stamina), realm->GetMostStamina());
}

void AddRealmStamina(bool keepsHours) {
    // Without a stamina item there is nothing to pick, so the gifts of the activity are shown
    // instead.
    if (GetResNum(RealmReward_Stamina, 0) < 1) return MiniGameCommonGiftFrame::m_pThis->Show(Activity_InfinityRealm);
    InfinityRealmItemUseForm* form = InfinityRealmItemUseForm::m_pThis;
    form->ShowItem();
    form->SetCallback([=] {
        // Checked when the player confirms, because the form may have stayed open until the
        // lockdown began.
        if (keepsHours && Player_InfinityRealm::IsLockdown()) return;
        RequestInfinityRealmOperate({.operation = Realm_UseStamina, .amount = u8(form->GetPickerValue())});
    });
}

bool TellRealmNotice(std::function<void()> read) {
    enum { None, Confirmed };
    constexpr int Texts[] = {195047, 195048};
    const u8 notice = Player_InfinityRealm::m_pThis->GetSeason().notice;
    // Notices count from 1: 1 shows Texts[0], 2 shows Texts[1], and 0 or 3 shows nothing.
    if (notice == None || notice > std::size(Texts)) return false;
    Player_InfinityRealm::m_pThis->ForgetNotice();
    AlertSimpleFrame* alert = AlertSimpleFrame::m_pThis;
    alert->SetCallback({});  // drops a question that is still open, without an answer
    alert->Close(false);
    alert->Show(Phrase::Notice, Texts[notice - 1], [=](bool, int) {
        // Only notice 1 is reported back; read runs after either.
        if (notice == Confirmed) RequestInfinityRealmOperate({.operation = Realm_ReadNotice});
        if (read) read();
    });
    return true;
}
