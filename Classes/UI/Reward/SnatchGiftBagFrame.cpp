/*
 * Shows how a shared gift was divided: one row per share, the largest first, and below them what
 * the player himself got. Show does everything in one pass over the sorted shares, in which it
 * also finds his own. That share then decides whether his amount or a line of explanation appears.
 */
#include "Classes/UI/Reward/SnatchGiftBagFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_SnatchGiftbag.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_ListBox.h"

void SnatchGiftBagFrame::_initUI() {
    SetShadeVisible(true, true);
    Click("#Close", [this] { Close(false); });
}

void SnatchGiftBagFrame::Show(const MSG_RESP_SNATCH_GIFT_BAG_INFO& gift) {
    constexpr int From = 181002, Today = 181003, AllGone = 181004, Enough = 181006;
    constexpr const char* Medals[] = {"numglodbk", "numsilverbk", "numcopperbk"};
    Show();
    // If the window didn't open, its controls must not be touched.
    if (!IsShow()) return;
    std::vector<SnatchShare> shares;
    // Copied out of the message, which is const, so that they can be sorted.
    for (SnatchShare share : gift.shares()) shares.push_back(share);
    // Stable, so that equal amounts keep the order they have in the message.
    std::ranges::stable_sort(shares, std::greater{}, [](const SnatchShare& share) { return u32(share.amount); });
    auto* list = Get<D_ListBox>("#List");
    list->Build(int(shares.size()));
    // Empty means that the player has no share, which a plain 0 couldn't tell from a share of 0.
    std::optional<u32> own;
    for (size_t i = 0; i < shares.size(); ++i) {
        D_Canvas& row = *list->Data(int(i));
        row.Text("Item.Id.Num", "%d", i + 1);
        // The first three places get a medal. Later rows have to hide the image and must not read
        // beyond the end of Medals.
        row.Visible("Item.Id.Img", i < std::size(Medals));
        if (i < std::size(Medals)) row.Image("Item.Id.Img", "ui/res/chatnew/%s.png", Medals[i]);
        row.Text("Item.Label", PlainText(TextOf(shares[i].name)));
        row.Text("Item.Num", "%d", u32{shares[i].amount});
        if (shares[i].user == GetUserId()) own = u32{shares[i].amount};
    }
    const int today = Player_Role::GetRole().dailyGiftSnatches, most = StaticDB::GetSnatchSettings().RobNum;
    Get<D_AvatarCanvas>("#Avatar")->SetAvatar(HeadInfo(gift.avatar));
    TextId("#T_1", From, PlainText(gift.name()));
    TextId("#T_3", Today, today, most);
    // Exactly one of the two is visible: the player's amount, or the line that is filled below.
    Visible({{"#Res", own.has_value()}, {"#T_2", !own}});
    Text("#Res.Num", "%d", own.value_or(0));
    const bool isGone = gift.state == gift.Closed || gift.IsAllGone();
    // The daily limit comes first: if the player has used up his snatches and the gift is gone
    // too, he reads about the limit. If neither is the case, the line is empty.
    Text("#T_2", today >= most ? GetTextInfo(Enough) : isGone ? GetTextInfo(AllGone) : "");
}
