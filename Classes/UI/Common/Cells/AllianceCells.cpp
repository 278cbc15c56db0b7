/*
 * Fills cells of alliance screens from player, alliance and static data, and checks whether the
 * player may join. The Show functions find their controls by name in the place they are given, and
 * several adapt to layouts that lack a part or name it otherwise. The functions keep no state
 * between calls, so their order doesn't matter.
 */
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ListBox.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

void ShowBanner(D_Paths& place, std::string_view image, int banner) {
    constexpr u16 Shine = 527;
    const T_CorpsBannerInfo* info = StaticDB::GetCorpsBannerInfo(banner);
    place.Visible(image, info);
    if (!info) return;
    place.Image(image, info->ImageIcon);
    // The empty list is passed on purpose: a cell that showed a shining banner before must lose
    // the effect.
    place.Get(image)->ResetEffectTags(info->Cash >= 1 ? std::vector<u16>{Shine} : std::vector<u16>{});
}

void ShowJoinPower(D_Paths& cell, u32 power) {
    // Power equal to the demand is enough, as in IsRefusedBy.
    const bool isEnough = GetMainPlayer()->GetBattlePower() >= power;
    cell.Text("LabelPower", "%d", power);
    cell.Get<D_Label>("LabelPower")->SetColor(isEnough ? engine::Color(2, 123, 0) : engine::Color(255, 38, 38));
}

void ShowPost(D_Paths& cell, int post, i64 donation) {
    constexpr int Leader = 36099, Deputy = 36173;
    // The lookup takes an int, so a donation of 3000000000 is asked for as 2147483647 and a
    // negative one as 0.
    const T_ConsortiaJob* job = StaticDB::GetConsortiaJob(int(std::clamp<i64>(donation, 0, INT32_MAX)));
    const bool isLeading = post == Post_Leader || post == Post_Deputy;
    const bool isPage = cell.GetControl("JobImg");  // among other pictures and labels
    const char* image = isPage ? "JobImg" : "Image";
    const char* label = isPage ? "JobLabel" : cell.GetControl("LabelJob") ? "LabelJob" : "Label";
    cell.Visible(image, isLeading || job);
    // The two leading posts go before a job earned by donation. With neither, the picture is
    // hidden and the label emptied.
    if (isLeading) {
        cell.Image(image, post == Post_Leader ? "icon/Corps/president.png" : "icon/Corps/vicePresident.png");
        cell.TextId(label, post == Post_Leader ? Leader : Deputy);
    } else if (job) {
        cell.Image(image, job->JobImage);
        cell.TextId(label, job->NameID);
    } else {
        cell.Text(label, "");
    }
}

void ShowHead(D_Paths& cell, HeadInfo head, i64 user) {
    auto* avatar = cell.Get<D_AvatarCanvas>("AvatarCanvas");
    if (!avatar) return;
    avatar->SetAvatar(head);
    avatar->SetTouchUserId(user);
}

void ShowPresence(D_Paths& cell, const MSG_RESP_CONSORTIAMEMBER_TEMP& member) {
    constexpr u8 Offline = 255;
    constexpr int HoursAgo = 36140, HereNow = 38069;
    auto* label = cell.Get<D_Label>("LabelState");
    if (!label) return;
    const bool isOnline = member.onlineState != Offline;
    label->SetColor(isOnline ? engine::Color(2, 123, 0) : engine::Color(127, 87, 59));
    // An offlineTime below 1 is shown as 1.
    label->SetText(isOnline ? GetTextInfo(HereNow)
                            : FormatText(GetTextInfo(HoursAgo), {std::max<int>(member.offlineTime, 1)}));
}

void ShowRoom(D_Paths& place, std::string_view editBox) {
    constexpr int UpToLetters = 36023;
    auto* box = place.Get<D_EditBox>(editBox);
    // The limit is in bytes but the hint speaks of letters: 20 bytes give 10 letters at two bytes
    // each.
    const int bytes = IsArial() && !box->IsNumberOnly() ? 2 : 1;  // of a letter
    box->SetTip(FormatText(GetTextInfo(UpToLetters), {box->GetInputMaxLength() / bytes}));
}

bool IsBarredFromAlliances() {
    // The first reason that holds ends the check, so the second isn't tried.
    return Refuse(my<Player_Timers>()->GetTimers().consortiaJoin > 0, 36164) ||
           Refuse(my<Player_Consortia>()->IsInAlliance(), 36032);
}

bool IsRefusedBy(int members, int most, u32 joinPower) {
    // An alliance with 50 of 50 members is full.
    return Refuse(members >= most, 36037) || Refuse(joinPower > GetMainPlayer()->GetBattlePower(), 36034);
}

void ShowItemRows(D_Paths& screen, std::string_view path, const std::vector<TypeResInfoBig>& entries) {
    constexpr size_t PerRow = 5;
    auto* list = screen.Get<D_ListBox>(path);
    // Rounds up: 11 entries need (11 + 4) / 5 = 3 rows.
    list->Build(int((entries.size() + PerRow - 1) / PerRow));
    // Goes over cells, not entries, so that those left over in the last row are hidden.
    for (size_t i = 0; i < list->Count() * PerRow; ++i) {
        auto* row = list->Data(int(i / PerRow))->Get<D_Canvas>("ListRow");
        // Names count from 1: entry 7 stands in row 1 as CanvasItem_3.
        auto* cell = row->Get<D_ItemNewCanvas>(FormatText("CanvasItem_%d", {i % PerRow + 1}));
        cell->setVisible(i < entries.size());
        if (i < entries.size()) cell->SetTypeResInfoBig(entries[i]);
    }
}
