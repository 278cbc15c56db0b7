/*
 * Shows a pop-up that explains one resource with its name, icon, description and, where it makes
 * sense, the amount owned. Show opens the frame first and then fills it, and the gem part comes
 * before the description because it changes the space left for it. The places of the name and the
 * description are remembered once in _initUI, since later calls move both. ShowAsResurrection
 * borrows the whole path for money and then replaces what differs.
 */
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/StaticDB_SnatchGiftbag.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "platform/Service.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

enum { Money = 1, Crystal = 2, Gems = 3, Uncounted = 54, GiftChips = 141, HasNoAmount = 1 };

// The highest amount of a resource; 0: no limit. Resources that aren't listed only show an amount if the player has
// some.
static std::optional<int> LimitOf(int type) {
    // The result has three cases: no value for unlisted types, 0 for no limit, and a positive
    // limit. Limits that depend on the player or on settings are asked for on each call, as a
    // static map would keep their first values.
    static const std::map<int, int> limits = {{Gems, 0},         {4, 50'000'000},   {5, 0},
                                              {6, 5'000'000},    {7, 50'000'000},   {8, 50'000'000},
                                              {9, 10'000'000},   {18, 0},           {19, 0},
                                              {51, 0},           {55, 50'000'000},  {56, 50'000'000},
                                              {99, 0},           {142, 0},          {185, 50'000'000},
                                              {186, 50'000'000}, {187, 50'000'000}, {1063, 50'000'000}};
    if (type == Money) return GetMainPlayer()->GetMaxMoney();
    if (type == Crystal) return GetMainPlayer()->GetMaxCrystal();
    if (type == GiftChips) return StaticDB::GetSnatchSettings().Limit;
    const auto found = limits.find(type);
    return found == limits.end() ? std::nullopt : std::optional(found->second);
}

// "1200/5000", or the amount alone if there is no limit. Empty for resources without an amount.
static std::string GetAmount(const PlayerResInfo& info) {
    const i64 amount = GetResNumByResType(info.Id, false);
    const std::optional<int> limit = LimitOf(info.Id);
    // Gems have the limit 0, so owning none still gives "0". An unlisted type with amount 0 gives
    // an empty text, and with amount 7 it gives "7".
    if (info.Id == Uncounted || info.TipType == HasNoAmount || (!limit && amount < 1)) return "";
    return limit && *limit > 0 ? FormatText("%d/%d", {amount, *limit}) : std::to_string(amount);
}

void MainUIResTipInfoPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    for (const char* closes : {"ImageBg", "#ButtonClose"}) Click(closes, [this] { Close(false); });
    // The tag keeps the label's original height on the screen, as a whole number, for _showAmount
    // to return to. It must not be used for anything else.
    Get("#LabelName")->setTag(int(Get("#LabelName")->getPosition().y));
    const D_Control* content = Get("#LabelContent");
    m_contentPlace = {content->getPosition(), content->getContentSize()};
}

void MainUIResTipInfoPopFrame::Show(int type) {
    Show();
    // The frame may have no root even after Show; then there are no controls to fill.
    if (!GetRoot()) return;
    const PlayerResInfo* info = StaticDB::GetPlayerResInfo(u16(type));
    auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvas");
    cell->setVisible(info);
    // This must run before ScrollText below: it removes the old scrolling text and sets the size
    // in which the new one is laid out.
    _showGems(info && type == Gems && Service::isEdition("editionsShowingBoughtGems"));
    _showAmount(info ? GetAmount(*info) : "");
    // An unknown type leaves an open pop-up with a hidden icon and empty texts, so nothing of the
    // resource shown before remains.
    if (!info) {
        Text("#LabelName", "");
        return Text("#LabelContent", "");
    }
    TextId("#LabelName", info->NameID);
    ScrollText("#LabelContent", GetTextInfo(info->Tip));
    cell->SetRes(info->Id);
    const bool hasAmount = info->TipType != HasNoAmount;
    cell->SetQualityVisible(hasAmount);
    hasAmount ? PlaceRow(cell->GetCanvas(), 17) : CentreRow(cell->GetCanvas(), 5);
    PlaceRow(Get("#LabelAmount")->GetCanvas(), 4);
}

// Without an amount, the name moves to the middle of the picture's height.
void MainUIResTipInfoPopFrame::_showAmount(const std::string& amount) {
    Visible("#CanvasAmount", !amount.empty());
    Text("#LabelAmount", amount);
    D_Control &name = *Get("#LabelName"), &cell = *Get("#ItemNewCanvas");
    // With the picture at 100 and 80 high, a name 30 high goes to 100 + (80 - 30) / 2 = 125.
    name.setPositionY(amount.empty() ? cell.getPosition().y + float((cell._height() - name._height()) / 2)
                                     : float(name.getTag()));
}

// In countries where the law wants it, bought gems and free gems are listed separately.
void MainUIResTipInfoPopFrame::_showGems(bool shows) {
    Visible("#GemInfoCanvas", shows);
    // Exactly one of the two backgrounds is wanted at a time: the full one without the gem list,
    // the other one with it.
    for (const auto& [ground, isFull] : {std::pair("#ContentBkg", true), {"#ContentBkgS", false}})  // in some layouts
        if (D_Control* control = GetControl(ground)) control->setVisible(isFull != shows);
    // The list takes its strip from the bottom of the description. A description at 40 with height
    // 200 and a strip of 50 moves to 90 with height 150, so its upper end stays at 240. Starting
    // from the remembered place keeps repeated calls from adding up.
    const float strip = shows ? float(Get("#GemInfoCanvas")->_height()) : 0;
    auto& content = *Get<D_Label>("#LabelContent");
    content.RemoveScrollLabel();  // it has the size of before
    content.setVisible(true);
    content.setPositionY(m_contentPlace.minY() + strip);
    content.setContentSize({m_contentPlace.size.width, m_contentPlace.size.height - strip});
    if (!shows) return;
    const auto& role = my<Player_Role>()->GetRole();
    TextId("#GemRechargeLabel", 114);
    TextId("#GemGivingLabel", 115);
    Text("#GemRechargeNum", "%d", role.payCredit);
    Text("#GemGivingNum", "%d", role.freeCredit);
    // The numbers are placed last, because the width of the labels depends on their translated
    // text.
    PlaceAfter(Get("#GemRechargeLabel"), Get("#GemRechargeNum"), 4);
    PlaceAfter(Get("#GemGivingLabel"), Get("#GemGivingNum"), 4);
}

void MainUIResTipInfoPopFrame::ShowAsResurrection() {
    // Show has to come first, since it would overwrite the icon, name and description set below.
    // The empty amount also moves the name to the middle.
    Show(Money);
    if (!GetRoot()) return;
    Get<D_ItemNewCanvas>("#ItemNewCanvas")->Image("ImageIcon", "ui/res/territory/Resurrection.png");
    _showAmount("");
    TextId("#LabelName", 101038);
    ScrollText("#LabelContent", GetTextInfo(101039));
}
